#pragma once
// Values of repeated columns. How many a row lists is up to whoever wrote the table, so nothing
// reads them by a fixed position without asking here.

#include <google/protobuf/repeated_field.h>

#include <cstdint>

// The value at a position counted from 0, or the fallback.
template <class Value>
Value elementOr(const google::protobuf::RepeatedField<Value>& values, int64_t position,
                Value fallback = {}) {
  return position >= 0 && position < values.size() ? values[static_cast<int>(position)] : fallback;
}

// The element at a position counted from 0, or null.
template <class Element>
const Element* elementAt(const google::protobuf::RepeatedPtrField<Element>& elements,
                         int64_t position) {
  const bool isThere = position >= 0 && position < elements.size();
  return isThere ? &elements[static_cast<int>(position)] : nullptr;
}
