#pragma once
// Typed reads out of a JSON object. A wrong type throws, so a whole document is read as one run of
// plain lines inside one handler:
//
//   try {
//     code = GetJsonValue<int>(document, "code");
//     version = GetJsonValueDefault<int>(document, "ver", 0);
//   } catch (const JsonException& fault) {
//     eng::log("[error]Login, %s", fault.what());
//   }

#include <rapidjson/document.h>

#include <stdexcept>
#include <string>

class JsonException : public std::runtime_error {
public:
  JsonException(const char* field, const char* reason)
      : std::runtime_error(std::string("Fail to handle field ") + field + ", " + reason) {}
};

// T is int, const char* or const rapidjson::Value& (an object or an array).
template <class T>
T GetJsonValue(const rapidjson::Value& object, const char* member);

// Absent and null members answer the default.
template <class T>
T GetJsonValueDefault(const rapidjson::Value& object, const char* member, T absent);

template <>
int GetJsonValue(const rapidjson::Value& object, const char* member);
template <>
const char* GetJsonValue(const rapidjson::Value& object, const char* member);
template <>
const rapidjson::Value& GetJsonValue(const rapidjson::Value& object, const char* member);
template <>
int GetJsonValueDefault(const rapidjson::Value& object, const char* member, int absent);
template <>
const char* GetJsonValueDefault(const rapidjson::Value& object, const char* member,
                                const char* absent);
