#include "content/tables/checker/Tables.h"

#include <google/protobuf/descriptor.pb.h>

#include <algorithm>
#include <fstream>
#include <span>
#include <sstream>

using google::protobuf::Descriptor;
using google::protobuf::FieldDescriptor;
using google::protobuf::Message;
using google::protobuf::TextFormat;

namespace {

std::string schemaOf(const std::string& table) { return "Classes/CfgDescCpp/" + table + ".proto"; }

const FieldDescriptor* findColumn(const Message& row, const std::string& name) {
  const FieldDescriptor* column = row.GetDescriptor()->FindFieldByName(name);
  if (!column) throw std::runtime_error(row.GetDescriptor()->name() + " has no column " + name);
  return column;
}

// Texts come without their quotes, numbers as they are.
std::string valueText(const Message& row, const FieldDescriptor* column, int index) {
  if (column->cpp_type() == FieldDescriptor::CPPTYPE_STRING) {
    const auto* reflection = row.GetReflection();
    return index < 0 ? reflection->GetString(row, column)
                     : reflection->GetRepeatedString(row, column, index);
  }
  std::string text;
  TextFormat::PrintFieldValueToString(row, column, index, &text);
  return text;
}

void visitColumn(const Message& row, const TextFormat::ParseInfoTree& places,
                 std::span<const std::string> path,
                 const std::function<void(const Value&)>& visit) {
  const FieldDescriptor* column = findColumn(row, path.front());
  const bool repeated = column->is_repeated();
  const int count = repeated ? row.GetReflection()->FieldSize(row, column) : 1;
  for (int i = 0; i < count; ++i) {
    const int index = repeated ? i : -1;
    if (path.size() == 1) {
      const auto place = places.GetLocation(column, index);
      visit({valueText(row, column, index), row, place.line + 1, place.column + 1});
      continue;
    }
    const Message& inner = repeated ? row.GetReflection()->GetRepeatedMessage(row, column, i)
                                    : row.GetReflection()->GetMessage(row, column);
    visitColumn(inner, *places.GetTreeForNested(column, index), path.subspan(1), visit);
  }
}

}  // namespace

Tables::Tables(const std::filesystem::path& schemas, std::filesystem::path texts)
    : m_texts(std::move(texts)) {
  google::protobuf::FileDescriptorSet files;
  std::ifstream file(schemas, std::ios::binary);
  if (!files.ParseFromIstream(&file)) throw std::runtime_error(schemas.string() + " is damaged");
  for (const auto& schema : files.file()) m_schemas.BuildFile(schema);
}

void Tables::forEach(const std::string& name, const std::vector<std::string>& path,
                     const std::function<void(const Value&)>& visit) {
  const Table& found = table(name);
  std::vector<std::string> fromSet = {found.set->GetDescriptor()->field(0)->name()};
  fromSet.insert(fromSet.end(), path.begin(), path.end());
  visitColumn(*found.set, found.places, fromSet, visit);
}

bool Tables::hasColumn(const std::string& name, const std::string& column) const {
  const Descriptor* const set = setOf(name);
  return set && set->field(0)->message_type()->FindFieldByName(column);
}

std::vector<std::string> Tables::names() const {
  std::vector<std::string> names;
  for (const auto& entry : std::filesystem::directory_iterator(m_texts)) {
    const std::string name = entry.path().stem().string();
    if (m_schemas.FindFileByName(schemaOf(name))) names.push_back(name);
  }
  std::sort(names.begin(), names.end());
  return names;
}

std::string Tables::firstColumn(const std::string& name) {
  return table(name).set->GetDescriptor()->field(0)->message_type()->field(0)->name();
}

std::string Tables::place(const std::string& name, const Value& value) const {
  return file(name).string() + ":" + std::to_string(value.line) + ":" +
         std::to_string(value.column) + ": ";
}

const std::set<std::string>& Tables::values(const std::string& name, const std::string& column) {
  const auto [found, isNew] = m_values.try_emplace(name + "." + column);
  if (isNew) {
    forEach(name, {column}, [&](const Value& value) { found->second.insert(value.text); });
  }
  return found->second;
}

const Descriptor* Tables::setOf(const std::string& name) const {
  const auto* const schema = m_schemas.FindFileByName(schemaOf(name));
  return schema ? schema->message_type(schema->message_type_count() - 1) : nullptr;
}

Tables::Table& Tables::table(const std::string& name) {
  const auto [found, isNew] = m_tables.try_emplace(name);
  Table& table = found->second;
  if (!isNew) return table;

  const Descriptor* const set = setOf(name);
  std::ifstream file(this->file(name));
  if (!set || !file) throw std::runtime_error("there is no table " + name);

  table.set.reset(m_messages.GetPrototype(set)->New());
  TextFormat::Parser parser;
  parser.AllowPartialMessage(true);  // whoever encodes the table tells what a row lacks
  parser.WriteLocationsTo(&table.places);
  const std::string text = (std::ostringstream() << file.rdbuf()).str();
  if (!parser.ParseFromString(text, table.set.get())) {
    throw std::runtime_error(this->file(name).string() + " can not be read");
  }
  return table;
}

std::string columnText(const Message& row, const std::string& column) {
  return valueText(row, findColumn(row, column), -1);
}
