#pragma once
// What the client and the server must both know of a command.

#include <cstdint>

namespace rules {

// Whether it only asks. Asked twice it is answered by what is true then, and nothing is done twice.
// The protocol's names tell: a question has the word QUERY in its own.
bool isQuestion(uint32_t command);

}  // namespace rules
