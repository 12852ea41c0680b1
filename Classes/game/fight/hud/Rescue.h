#pragma once
// What saves a fight for a price: a revival, or a refill of all weapons. It is paid with its item
// while the bag has one, else with gold.

#include <cstdint>

#include "engine/base/Object.h"

class Rescue {
public:
  static Rescue revival();
  static Rescue refill();

  uint32_t itemCount() const;
  uint32_t price() const { return m_price; }
  // Asks the server for it and shows the wait, after a question if it costs gold. The question
  // counts for as long as the asker lives.
  void buy(eng::Object& asker) const;

private:
  using Request = void (*)(bool withItem, uint32_t item, int bagIndex);

  Rescue(uint32_t item, uint32_t price, int question, Request request)
      : m_item(item), m_price(price), m_question(question), m_request(request) {}

  uint32_t m_item;
  uint32_t m_price;
  int m_question;
  Request m_request;
};
