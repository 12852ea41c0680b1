#pragma once
// What the features do with lists, such as the repeated fields of a record.

#include <algorithm>
#include <span>
#include <vector>

#include "Classes/CVLib/CVRandom.h"

namespace server {

template <class List, class Value>
bool has(const List& list, const Value& value) {
  return std::ranges::find(list, value) != std::ranges::end(list);
}

template <class List, class Condition>
void eraseIf(List& list, Condition goes) {
  list.erase(std::remove_if(list.begin(), list.end(), goes), list.end());
}

// By chance. The list must not be empty.
template <class List>
auto drawOne(const List& list) {
  return list[CVLib::CRandom::Index(std::size(list))];
}

// Each at most once; all of them when the list is shorter.
template <class Element>
std::vector<Element> drawSome(std::span<const Element> list, size_t count) {
  std::vector<Element> drawn(list.begin(), list.end());
  count = std::min(count, drawn.size());
  for (size_t i = 0; i < count; ++i)
    std::swap(drawn[i], drawn[i + CVLib::CRandom::Index(drawn.size() - i)]);
  drawn.resize(count);
  return drawn;
}

}  // namespace server
