package com.game.vondu;

import java.util.ArrayList;
import java.util.Arrays;
import java.util.List;

/**
 * What the game calls in the phone application. This one keeps the calls, one line each, and plays
 * the publisher's service.
 */
public class JavaHelper {
  static {
    System.loadLibrary("vondu");
  }

  private static final List<String> calls = new ArrayList<>();

  private static void note(String method, Object... values) {
    calls.add(method + Arrays.toString(values));
  }

  // --- Called by the game

  public static String getUmengDeviceToken() {
    return "push-token 枪魂 🔫";
  }

  public static void doSDKExit(int code) {
    note("doSDKExit", code);
  }

  public static void restartGame() {
    note("restartGame");
  }

  public static String doAction(String key, String value) {
    note("doAction", key, value);
    return "test phone";
  }

  public static void doSysNotify(String title, String first, String second, int number) {
    note("doSysNotify", title, first, second, number);
  }

  public static String getZelkUid() {
    return "z7";
  }

  public static void doZelkSubmitRoleInfo(
      String uid, String name, String level, int zone, String zoneName) {
    note("doZelkSubmitRoleInfo", uid, name, level, zone, zoneName);
  }

  public static void doZelkPay(
      int product, int money, String name, String order, String uid, String spare) {
    note("doZelkPay", product, money, name, order, uid, spare);
    throw new IllegalStateException("no money");
  }

  // --- Calls the game

  public static native void onZelkSDKLogin(boolean isSuccess, String info);

  public static native void onZelkSDKPayResult(String result);

  public static native void onSDKLogout(int code);

  // --- For the test

  public static String takeCalls() {
    String lines = String.join("\n", calls);
    calls.clear();
    return lines;
  }

  /** Answers as services do: from a thread of their own. */
  public static void answer(String loginInfo, String payResult, int logoutCode)
      throws InterruptedException {
    Thread service =
        new Thread(
            () -> {
              onZelkSDKLogin(true, loginInfo);
              onZelkSDKPayResult(payResult);
              onSDKLogout(logoutCode);
            });
    service.start();
    service.join();
  }
}
