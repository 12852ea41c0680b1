#pragma once
// Takes names from tables apart: "rifle_2", "move_to_the_right".

#include <string>
#include <vector>

namespace content {

// The words between the underscores, without an extension.
std::vector<std::string> nameWords(const std::string& name);
// "move_to_the_right.png" as a person would write it: "Move to the right".
std::string nameSentence(const std::string& name);
// The number at the end, 0 when there is none.
int nameNumber(const std::string& name);

}  // namespace content
