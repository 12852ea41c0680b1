/*
 * Turns the text form of a table into the bytes that the masters read. The message type is not
 * compiled in but looked up at run time in the schema set that the build produced, so a table
 * needs only its name. The text may leave out required columns; these are filled in between
 * parsing and serializing.
 */
#include "tests/tables/TableText.h"

#include <google/protobuf/descriptor.pb.h>
#include <google/protobuf/dynamic_message.h>
#include <google/protobuf/text_format.h>

#include <fstream>
#include <memory>
#include <stdexcept>

namespace {

using google::protobuf::FieldDescriptor;
using google::protobuf::Message;
using google::protobuf::Reflection;

// Setting a column to 0 or "" also marks it as present, which is what a required column needs.
// Whatever is not listed is taken for a message, so a required column of another plain type needs
// its own case.
void setEmpty(Message& message, const FieldDescriptor& column) {
  const Reflection& access = *message.GetReflection();
  switch (column.cpp_type()) {
    case FieldDescriptor::CPPTYPE_UINT32:
      return access.SetUInt32(&message, &column, 0);
    case FieldDescriptor::CPPTYPE_INT32:
      return access.SetInt32(&message, &column, 0);
    case FieldDescriptor::CPPTYPE_UINT64:
      return access.SetUInt64(&message, &column, 0);
    case FieldDescriptor::CPPTYPE_STRING:
      return access.SetString(&message, &column, "");
    default:
      access.MutableMessage(&message, &column);
  }
}

// Works down through nested messages. A single message column is created even where the text has
// none, while a repeated one gets no new elements; only those already there are completed.
void complete(Message& message) {
  const Reflection& access = *message.GetReflection();
  for (int i = 0; i < message.GetDescriptor()->field_count(); ++i) {
    const FieldDescriptor& column = *message.GetDescriptor()->field(i);
    if (column.is_required() && !access.HasField(message, &column)) setEmpty(message, column);
    if (column.cpp_type() != FieldDescriptor::CPPTYPE_MESSAGE) continue;
    if (!column.is_repeated()) {
      complete(*access.MutableMessage(&message, &column));
      continue;
    }
    for (int element = 0; element < access.FieldSize(message, &column); ++element) {
      complete(*access.MutableRepeatedMessage(&message, &column, element));
    }
  }
}

// The schemas as the build compiled them.
const google::protobuf::DescriptorPool& schemas() {
  // Built once, at the first call, and kept until the process ends, so the descriptors stay valid
  // for all callers.
  static const auto* const pool = [] {
    auto* const all = new google::protobuf::DescriptorPool;
    google::protobuf::FileDescriptorSet files;
    std::ifstream compiled(VONDU_SCHEMAS, std::ios::binary);
    files.ParseFromIstream(&compiled);
    // BuildFile needs a file's imports in the pool already, so the set must list them before the
    // files that use them.
    for (const auto& file : files.file()) all->BuildFile(file);
    return all;
  }();
  return *pool;
}

}  // namespace

std::string encodeTable(const std::string& table, const std::string& text) {
  const auto* const schema = schemas().FindFileByName("Classes/CfgDescCpp/" + table + ".proto");
  if (!schema) throw std::runtime_error("no schema for " + table);

  // Must outlive the message made from it, so it is declared before the message and destroyed
  // after it.
  google::protobuf::DynamicMessageFactory factory;
  // The last message of a schema is taken as the whole table, so row types must be declared above
  // it.
  const auto* const setType = schema->message_type(schema->message_type_count() - 1);
  const std::unique_ptr<Message> set(factory.GetPrototype(setType)->New());
  google::protobuf::TextFormat::Parser parser;
  // Without this the parser would refuse a row that lacks a required column, before complete()
  // could add it.
  parser.AllowPartialMessage(true);
  if (!parser.ParseFromString(text, set.get())) throw std::runtime_error("not " + table);
  complete(*set);
  return set->SerializeAsString();
}
