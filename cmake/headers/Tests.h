#pragma once
// The same for the tests.

#include <gmock/gmock.h>

#include "cmake/headers/Client.h"
