/*
 * Generates table files from compiled protobuf schemas by way of dynamic messages. For each
 * schema, writeTables takes the file's last message as the set, adds rows to that set's first
 * field and saves it as the schema's name with .cfg. Rows are filled through reflection: fill
 * walks the columns, fillColumn stores one value, and the two call each other for nested messages.
 * Values follow from column name, row and element, so nothing is random.
 */
#include "bench/tables/TableWriter.h"

#include <google/protobuf/descriptor.pb.h>
#include <google/protobuf/dynamic_message.h>

#include <fstream>
#include <map>
#include <memory>
#include <string>

namespace {

using google::protobuf::FieldDescriptor;
using google::protobuf::Message;

constexpr int kElements = 3;

int rowsOf(const std::string& table) {
  static const std::map<std::string, int> large = {
      {"ItemCfg", 3000},    {"TextCfg", 4000},    {"NounCfg", 4000},   {"EquipmentCfg", 3000},
      {"WeaponCfg", 3000},  {"MonsterCfg", 3000}, {"SkillCfg", 2000},  {"BuffCfg", 2000},
      {"PackageCfg", 2000}, {"DebrisCfg", 1000},  {"WarMapCfg", 1000}, {"TaskCfg", 1000}};
  const auto found = large.find(table);
  return found == large.end() ? 200 : found->second;
}

// Most columns just count the rows; these must keep to a rule.
uint32_t numberIn(const FieldDescriptor& column, int row, int element) {
  const std::string& name = column.name();
  const auto number = static_cast<uint32_t>(row);
  if (name == "BagIdx") return number;
  if (name == "InitStep") return 0;
  // Goes up by one after 256 rows: rows 0 to 255 get 0, row 256 gets 1.
  if (name == "InitStar") return number / 256;
  if (name == "ComposeType") return number % 2 ? 3 : 6;
  // Elements of different rows do not collide: row 2 gets 6, 7 and 8, row 3 goes on with 9. Single
  // values start at 1, so row 0 does not get the number 0.
  return column.is_repeated() ? number * kElements + static_cast<uint32_t>(element) : number + 1;
}

void fill(Message& message, int row);

void fillColumn(Message& message, const FieldDescriptor& column, int row, int element) {
  const auto& access = *message.GetReflection();
  const uint32_t number = numberIn(column, row, element);
  const std::string text = column.name() + "_of_row_" + std::to_string(number);
  const bool isList = column.is_repeated();
  switch (column.cpp_type()) {
    case FieldDescriptor::CPPTYPE_STRING:
      if (isList) return access.AddString(&message, &column, text);
      return access.SetString(&message, &column, text);
    case FieldDescriptor::CPPTYPE_UINT64:
      return access.SetUInt64(&message, &column, number);
    case FieldDescriptor::CPPTYPE_INT32:
      return access.SetInt32(&message, &column, static_cast<int>(number));
    case FieldDescriptor::CPPTYPE_UINT32:
      if (isList) return access.AddUInt32(&message, &column, number);
      return access.SetUInt32(&message, &column, number);
    default:
      // Nested messages get the row but not the element, so the entries of a repeated message hold
      // equal values.
      return fill(isList ? *access.AddMessage(&message, &column)
                         : *access.MutableMessage(&message, &column),
                  row);
  }
}

void fill(Message& message, int row) {
  for (int i = 0; i < message.GetDescriptor()->field_count(); ++i) {
    const FieldDescriptor& column = *message.GetDescriptor()->field(i);
    const int elements = column.is_repeated() ? kElements : 1;
    for (int element = 0; element < elements; ++element) fillColumn(message, column, row, element);
  }
}

}  // namespace

void writeTables(const std::filesystem::path& folder) {
  google::protobuf::FileDescriptorSet schemas;
  std::ifstream compiled(VONDU_SCHEMAS, std::ios::binary);
  schemas.ParseFromIstream(&compiled);

  // The factory's messages use descriptors that the pool owns, so the pool is declared first and
  // destroyed last.
  google::protobuf::DescriptorPool pool;
  google::protobuf::DynamicMessageFactory factory;
  for (const auto& schema : schemas.file()) {
    // BuildFile needs the imports of a file in the pool already, so the set must list them before
    // the files that use them.
    const auto& file = *pool.BuildFile(schema);
    const auto& setType = *file.message_type(file.message_type_count() - 1);
    const std::string table = std::filesystem::path(schema.name()).stem();
    const std::unique_ptr<Message> set(factory.GetPrototype(&setType)->New());
    for (int row = 0; row < rowsOf(table); ++row) {
      fill(*set->GetReflection()->AddMessage(set.get(), setType.field(0)), row);
    }
    std::ofstream out(folder / (table + ".cfg"), std::ios::binary);
    set->SerializeToOstream(&out);
  }
}
