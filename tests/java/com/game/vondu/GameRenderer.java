package com.game.vondu;

/** Starts the game on the phone's screen. */
public class GameRenderer {
  public static native void nativeSetFolders(String resources, String writable);

  public static native void nativeInit(int width, int height);
}
