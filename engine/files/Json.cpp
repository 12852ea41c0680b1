/*
 * Reads JSON leniently: a typed getter yields a fallback where a key is missing or its value has
 * another kind. The getters go through find(), and the numeric ones also through toNumber(), which
 * keeps the range. read() takes a file through files() and parse() and lets just a whole object
 * through; the same complaint is logged once, however often the file is asked for.
 */
#include "engine/files/Json.h"

#include <rapidjson/error/en.h>

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/files/Files.h"

namespace eng::json {
namespace {

// Beyond this floats no longer tell neighbouring points apart.
constexpr double kLargest = 1e6;

const Value* itemAt(const Value& list, rapidjson::SizeType index) {
  return list.IsArray() && index < list.Size() ? &list[index] : nullptr;
}

float numberAt(const Value& list, rapidjson::SizeType index, float otherwise) {
  const Value* const item = itemAt(list, index);
  return item ? toNumber(*item, otherwise) : otherwise;
}

}  // namespace

std::optional<rapidjson::Document> read(std::string_view path) {
  const std::string name(path);
  const auto content = files().read(path);
  if (!content) {
    logOnce("[engine]%s is missing", name.c_str());
    return {};
  }
  rapidjson::Document document = parse(*content);
  if (document.HasParseError()) {
    logOnce("[engine]%s is broken at byte %zu: %s", name.c_str(), document.GetErrorOffset(),
            problem(document));
    return {};
  }
  if (!document.IsObject()) {
    logOnce("[engine]%s is broken: it holds no object", name.c_str());
    return {};
  }
  return document;
}

// The document copies its strings, so the text may go afterwards.
rapidjson::Document parse(std::string_view text) {
  rapidjson::Document document;
  // Iterative: a text of a million open brackets must not exhaust the stack.
  document.Parse<rapidjson::kParseIterativeFlag>(text.data(), text.size());
  return document;
}

const char* problem(const rapidjson::Document& document) {
  return rapidjson::GetParseError_En(document.GetParseError());
}

// The pointer leads into the document and holds while that lives unchanged.
const Value* find(const Value& object, const char* key) {
  if (!object.IsObject()) return nullptr;
  const auto member = object.FindMember(key);
  return member == object.MemberEnd() ? nullptr : &member->value;
}

bool flag(const Value& object, const char* key, bool absent) {
  const Value* const value = find(object, key);
  return value && value->IsBool() ? value->GetBool() : absent;
}

int integer(const Value& object, const char* key, int absent) {
  // Goes through float, which is exact for whole numbers up to the limit of 1e6; a fraction is cut
  // off, 2.9 to 2.
  return static_cast<int>(number(object, key, static_cast<float>(absent)));
}

float number(const Value& object, const char* key, float absent) {
  const Value* const value = find(object, key);
  return value ? toNumber(*value, absent) : absent;
}

std::string text(const Value& object, const char* key, std::string_view absent) {
  const Value* const value = find(object, key);
  if (!value || !value->IsString()) return std::string(absent);
  return {value->GetString(), value->GetStringLength()};
}

Point point(const Value& object, const char* key, Point absent) {
  const Value* const value = find(object, key);
  return value ? toPoint(*value, absent) : absent;
}

Color color(const Value& object, const char* key, Color absent) {
  const Value* const list = find(object, key);
  // The third item stands for the whole list: with fewer than three the colour is absent.
  if (!list || !itemAt(*list, 2)) return absent;
  const auto part = [list](rapidjson::SizeType index) {
    // Clamped before the cast, since a float beyond the range of uint8_t has no defined result:
    // 300 gives 255. An item that is no number counts as 255.
    return static_cast<uint8_t>(std::clamp(numberAt(*list, index, 255), 0.0f, 255.0f));
  };
  return {part(0), part(1), part(2)};
}

float toNumber(const Value& value, float otherwise) {
  if (!value.IsNumber()) return otherwise;
  // Clamped as a double, before 1e300 could overflow the float.
  return static_cast<float>(std::clamp(value.GetDouble(), -kLargest, kLargest));
}

Point toPoint(const Value& value, Point otherwise) {
  // Each axis falls back alone: [5] with a fallback of {1, 2} gives {5, 2}.
  return {numberAt(value, 0, otherwise.x), numberAt(value, 1, otherwise.y)};
}

}  // namespace eng::json
