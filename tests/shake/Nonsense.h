#pragma once
// Makes requests in which every member of every feature is filled, so that one serves any command.
// Most values are such as the role could really name, which gets them past a handler's first
// checks; among them stand extremes, repeated values and lists of any length.

#include <google/protobuf/dynamic_message.h>

#include <map>
#include <string>
#include <vector>

#include "server/Session.h"
#include "server/Store.h"
#include "tests/shake/Shaking.h"

class Nonsense {
public:
  explicit Nonsense(Dice& dice);

  // What that role might say, as things stand in the store.
  server::Request from(const server::Session& session, server::Store& store);

private:
  using Message = google::protobuf::Message;
  using Field = google::protobuf::FieldDescriptor;

  void fill(Message& message, int depth);
  size_t countOf(const Field& field, int depth);
  void put(Message& message, const Field& field, int depth);
  uint64_t number(const Field& field);
  std::string text(const Field& field);
  bool isWild() { return m_dice.below(100) < m_wildness; }

  Dice& m_dice;
  google::protobuf::LogSilencer m_quiet;  // about texts that are no UTF-8
  google::protobuf::DescriptorPool m_pool;
  google::protobuf::DynamicMessageFactory m_factory;

  // Of the request that is being made.
  size_t m_wildness = 0;                                  // in percent of its values
  std::map<std::string, std::vector<uint64_t>> m_likely;  // by the field's name
};
