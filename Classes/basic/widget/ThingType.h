#pragma once
// What kind of thing can be awarded, owned or paid; its config id is a row of the kind's own table.
// The numbers are the protocol's THING_TYPE, here without its messages.

enum ThingType : unsigned {
  THING_EXP = 1,
  THING_ITEM = 2,
  THING_EQUIPMENT = 3,
  THING_COIN = 4,
  THING_GOLD = 5,
  THING_WEAPON = 6,
  THING_ARENA_COIN = 7,
  THING_SPECIAL_ITEM = 8,
  THING_FRAGMENT = 9,
  THING_MANUAL = 10,
  THING_GENE = 11,
  THING_PART = 12,
};
