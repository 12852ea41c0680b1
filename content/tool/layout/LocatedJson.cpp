/*
 * Turns JSON text into a tree whose values know their line. The reader calls the builder for each
 * piece it meets; a key is held until its value arrives, and a stack of open lists and objects
 * tells where that value belongs. Lines come from the reader's position in the text, so reader and
 * builder must share one stream. Broken JSON fails with a line as well, found from the error's
 * offset.
 */
#include "content/tool/layout/LocatedJson.h"

#include <rapidjson/error/en.h>
#include <rapidjson/reader.h>

#include <algorithm>
#include <utility>

#include "content/tool/text/Source.h"

namespace content {

namespace {

// Builds the tree while the reader walks through the text.
class Builder {
public:
  Builder(const rapidjson::StringStream& stream, std::string_view text)
      : m_stream(stream), m_text(text) {}

  Json result;

  // A null keeps the type none but is still added under its key, so find returns it rather than a
  // null pointer.
  bool Null() { return put({}); }
  bool Bool(bool value) { return put({.type = Json::Type::flag, .flag = value}); }
  // All numbers end up as double, so a check needs only one number type. Whole numbers beyond 2^53
  // may lose their last digits.
  bool Int(int value) { return Double(value); }
  bool Uint(unsigned value) { return Double(value); }
  bool Int64(int64_t value) { return Double(double(value)); }
  bool Uint64(uint64_t value) { return Double(double(value)); }
  bool Double(double value) { return put({.type = Json::Type::number, .number = value}); }
  // Returning false would stop the reader, which calls this only when told to pass numbers as
  // strings.
  bool RawNumber(const char*, rapidjson::SizeType, bool) { return false; }
  bool String(const char* text, rapidjson::SizeType length, bool) {
    return put({.type = Json::Type::text, .text = std::string(text, length)});
  }
  bool StartObject() { return open(Json::Type::object); }
  bool Key(const char* text, rapidjson::SizeType length, bool) {
    m_key.assign(text, length);
    return true;
  }
  bool EndObject(rapidjson::SizeType) { return close(); }
  bool StartArray() { return open(Json::Type::list); }
  bool EndArray(rapidjson::SizeType) { return close(); }

private:
  Json* add(Json value) {
    // The stream only moves forward, so the lines are counted once.
    const size_t here = std::min(m_stream.Tell(), m_text.size());
    m_line += int(std::count(m_text.begin() + long(m_counted), m_text.begin() + long(here), '\n'));
    m_counted = std::max(m_counted, here);
    value.line = m_line;
    // Taking the key empties it, so the elements of a list do not inherit the key of the list.
    value.key = std::exchange(m_key, {});

    Json& place = m_open.empty() ? result : m_open.back()->items.emplace_back();
    place = std::move(value);
    return &place;
  }
  bool put(Json value) {
    add(std::move(value));
    return true;
  }
  bool open(Json::Type type) {
    // The pointer stays valid while it is open: its parent's items grow only after this one is
    // closed, so they cannot move in memory before.
    m_open.push_back(add({.type = type}));
    return true;
  }
  bool close() {
    m_open.pop_back();
    return true;
  }

  const rapidjson::StringStream& m_stream;
  std::string_view m_text;
  size_t m_counted = 0;
  int m_line = 1;
  std::string m_key;
  std::vector<Json*> m_open;
};

}  // namespace

// Returns the first match in the file's order. The pointer is valid only as long as the items are
// unchanged.
const Json* Json::find(std::string_view name) const {
  const auto found = std::ranges::find(items, name, &Json::key);
  return found == items.end() ? nullptr : &*found;
}

Json readJson(const std::filesystem::path& file) {
  // Stream and builder only refer to this text, so it must live until the parsing is done.
  const std::string text = readWhole(file);
  rapidjson::StringStream stream(text.c_str());
  Builder builder(stream, text);
  rapidjson::Reader reader;
  if (const auto result = reader.Parse(stream, builder); !result) {
    const auto end = text.begin() + long(std::min(result.Offset(), text.size()));
    Line place;
    place.file = file.string();
    place.number = 1 + int(std::count(text.begin(), end, '\n'));
    fail(place, std::string("sound JSON: ") + rapidjson::GetParseError_En(result.Code()));
  }
  // A member is not moved on return by itself; without the move the whole tree would be copied.
  return std::move(builder.result);
}

}  // namespace content
