#pragma once
// Reads JSON that anybody may have edited or cut short: what is missing or of another kind counts
// as absent, and numbers stay within what the engine can reckon with.
//
//   const auto file = json::read("ui_v2/share.plist");
//   if (!file) return;                                        // told in the log
//   json::forEach(*file, "bones", [](const json::Value& bone) { json::text(bone, "name"); });

#include <rapidjson/document.h>

#include <optional>
#include <string>
#include <string_view>

#include "engine/base/Types.h"

namespace eng::json {

using Value = rapidjson::Value;

// Nothing when the file is missing or holds no JSON object; logged once.
std::optional<rapidjson::Document> read(std::string_view path);

// For a text from elsewhere: HasParseError() tells whether it is JSON at all, and problem() what is
// wrong with it.
rapidjson::Document parse(std::string_view text);
const char* problem(const rapidjson::Document& document);

// Null when it is missing, or when this is no object at all.
const Value* find(const Value& object, const char* key);

bool flag(const Value& object, const char* key, bool absent = false);
int integer(const Value& object, const char* key, int absent = 0);
float number(const Value& object, const char* key, float absent = 0);
std::string text(const Value& object, const char* key, std::string_view absent = "");
Point point(const Value& object, const char* key, Point absent = {});
Color color(const Value& object, const char* key, Color absent = {});

// The same for the items of a list.
float toNumber(const Value& value, float otherwise = 0);
Point toPoint(const Value& value, Point otherwise = {});

template <class F>
void forEach(const Value& object, const char* key, F function) {
  const Value* const list = find(object, key);
  if (!list || !list->IsArray()) return;
  for (const Value& item : list->GetArray()) function(item);
}

}  // namespace eng::json
