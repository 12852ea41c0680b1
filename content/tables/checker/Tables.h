#pragma once
// Reads the texts of the tables, and tells where in its file every value stands. Columns are found
// by their names, as the rules for references and the descriptions of pictures ask for them.

#include <google/protobuf/descriptor.h>
#include <google/protobuf/dynamic_message.h>
#include <google/protobuf/text_format.h>

#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

// One value of a column. "row" is the message that holds it, for a look at its neighbours.
struct Value {
  std::string text;
  const google::protobuf::Message& row;
  int line;
  int column;
};

class Tables {
public:
  // "schemas" is the compiled form of all schemas, as protoc's --descriptor_set_out writes it.
  Tables(const std::filesystem::path& schemas, std::filesystem::path texts);

  // Calls "visit" for every value of the column; the path leads from the row, as {"Award", "Coin"}.
  // Throws std::runtime_error when there is no such table or column.
  void forEach(const std::string& table, const std::vector<std::string>& path,
               const std::function<void(const Value&)>& visit);

  // Whether the schemas know this column of the row itself.
  bool hasColumn(const std::string& table, const std::string& column) const;

  // The tables that have a text.
  std::vector<std::string> names() const;
  std::string firstColumn(const std::string& table);

  // Every value of a column of the row itself.
  const std::set<std::string>& values(const std::string& table, const std::string& column);

  // Where the value stands, as "FILE:LINE:COLUMN: ".
  std::string place(const std::string& table, const Value& value) const;

private:
  struct Table {
    std::unique_ptr<google::protobuf::Message> set;
    google::protobuf::TextFormat::ParseInfoTree places;
  };
  // The message of all rows, which is the last one of every schema; null without a schema.
  const google::protobuf::Descriptor* setOf(const std::string& table) const;
  Table& table(const std::string& name);
  std::filesystem::path file(const std::string& table) const { return m_texts / (table + ".txt"); }

  std::filesystem::path m_texts;
  google::protobuf::DescriptorPool m_schemas;
  google::protobuf::DynamicMessageFactory m_messages;
  std::map<std::string, Table> m_tables;
  std::map<std::string, std::set<std::string>> m_values;
};

// The value of a single column as it stands in a text; throws when the row has no such column.
std::string columnText(const google::protobuf::Message& row, const std::string& column);
