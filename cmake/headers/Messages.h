#pragma once
// The envelopes, with all messages in them.

#include "Classes/ProtoDescCpp/ClientSvrMsg.pb.h"
#include "cmake/headers/Standard.h"
