/*
 * Looks each member up through memberOf, checks its type and throws a JsonException when it does
 * not fit. The reads with a default answer absent and null members themselves and leave the rest
 * to the throwing ones.
 */
#include "Classes/basic/tool/JsonValue.h"

#include "engine/files/Json.h"

namespace {

const rapidjson::Value& memberOf(const rapidjson::Value& object, const char* name) {
  // A default Value is null, so an absent member fails the type checks like a null one. It is
  // static because a reference to it is returned.
  static const rapidjson::Value nothing;
  const rapidjson::Value* const member = eng::json::find(object, name);
  return member ? *member : nothing;
}

}  // namespace

template <>
int GetJsonValue(const rapidjson::Value& object, const char* member) {
  const rapidjson::Value& value = memberOf(object, member);
  if (!value.IsInt()) throw JsonException(member, "not int");
  return value.GetInt();
}

template <>
const char* GetJsonValue(const rapidjson::Value& object, const char* member) {
  const rapidjson::Value& value = memberOf(object, member);
  if (!value.IsString()) throw JsonException(member, "not string");
  // The text still belongs to the JSON value and must not be used after that is gone.
  return value.GetString();
}

template <>
const rapidjson::Value& GetJsonValue(const rapidjson::Value& object, const char* member) {
  const rapidjson::Value& value = memberOf(object, member);
  if (!value.IsObject() && !value.IsArray()) throw JsonException(member, "not object");
  return value;
}

template <>
int GetJsonValueDefault(const rapidjson::Value& object, const char* member, int absent) {
  // The default does not cover a wrong type, which still throws.
  return memberOf(object, member).IsNull() ? absent : GetJsonValue<int>(object, member);
}

template <>
const char* GetJsonValueDefault(const rapidjson::Value& object, const char* member,
                                const char* absent) {
  return memberOf(object, member).IsNull() ? absent : GetJsonValue<const char*>(object, member);
}
