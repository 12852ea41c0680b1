#pragma once
// The rows of EntryCfg: the buttons that lead to the features. An entry inside a group has the
// group's id in its high byte.

enum EntryID : unsigned {
  ENTRY_ROLE = 1,
  ENTRY_EQUIPMENT = 2,
  ENTRY_WEAPONS_GROUP = 3,
  ENTRY_GROWTH_GROUP = 4,
  ENTRY_SOCIAL_GROUP = 5,
  ENTRY_CHALLENGE_GROUP = 6,
  ENTRY_BUSINESS_GROUP = 7,
  ENTRY_RANKINGS = 8,
  ENTRY_GOLD_STORE = 9,
  ENTRY_LOTTERY = 10,
  ENTRY_SOUL_CARDS = 11,
  ENTRY_CHAT = 12,
  ENTRY_MAIL = 13,
  ENTRY_TASKS = 14,
  ENTRY_SIGN_IN = 15,
  ENTRY_BUY_COINS = 16,
  ENTRY_DAILY_ACTS = 17,
  ENTRY_SETTINGS = 18,
  ENTRY_REFIT = 19,
  ENTRY_LIMITED_STORE = 20,
  ENTRY_ACTIVITIES = 21,
  ENTRY_SECRET_CHAT = 22,
  ENTRY_DAILY_DUNGEONS = 23,
  ENTRY_WAYS_TO_GROW = 24,
  ENTRY_WAR_MAP = 25,
  ENTRY_DAILY_ACTS_HINT = 26,  // the same door, for the lists of ways to grow
  ENTRY_DAILY_AWARD = 27,
  ENTRY_FIRST_CHARGE = 29,
  ENTRY_WEAPON_LIB = 769,
  ENTRY_WEAPON_ARRAY = 770,
  ENTRY_EVOLUTION = 1025,
  ENTRY_ELEMENTS = 1026,
  ENTRY_GENES = 1027,
  ENTRY_FRIENDS = 1281,
  ENTRY_GUILD = 1282,
  ENTRY_ARENA = 1537,
  ENTRY_TOWER = 1538,
  ENTRY_ELITE_STAGES = 1539,
  ENTRY_OUTSKIRTS = 1540,  // the entry scene, with the endless mode
  ENTRY_BLACK_MARKET = 1793,
  ENTRY_FRAGMENTS = 1794,
};

// The group that holds the entry; 0 for one that stands by itself.
constexpr unsigned groupOfEntry(unsigned entryID) { return entryID / 256; }
