#pragma once
// What the channel's account service reports back. There is no such service yet.

class ChannelInfoCallback {
public:
  static void resetSDKLoginInfo() {}
};
