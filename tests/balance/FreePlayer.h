#pragma once
// A player who pays nothing, on a server without a client. He does his tasks, uses up his stamina,
// and spends what they bring as the panel of defeat advises. Whether he wins is not fought out
// here: the caller knows how far he gets.
//
//   FreePlayer max(join("Max"));
//   while (max.winNextStage()) max.grow();

#include "Classes/rules/Gear.h"
#include "tests/player/Player.h"

class FreePlayer {
public:
  explicit FreePlayer(server::Player& player) : m_player(player) {}

  // With the tasks before it. False when the last is won, or his stamina is used up.
  bool winNextStage();
  // Until nothing more can be had.
  void grow();
  // All that a day brings, once: gifts, dungeons, elite stages and daily tasks, and stages for
  // the rest of his stamina.
  void playDay();
  // The next day comes for him alone.
  void sleep();

  server::Role role() const { return m_player.role(); }
  uint64_t power() const;

private:
  bool isAccepted(uint32_t command, const server::Request& request = {});
  void doTasks();
  bool winStage(uint32_t stage);
  void winEliteStages();
  void winDungeons();
  void claimDailyTasks();
  void useUpStamina();

  // In the city, to a player of his level.
  bool isOpen(unsigned entry) const;
  // Each takes one step, if he can.
  bool improveGenes();
  bool feedWeapon();
  bool feedEquipment();
  bool refit();
  bool evolve();
  bool strengthenElement();
  bool buyMaterial();

  bool feed(const rules::Gear& gear);
  bool eat(const rules::Gear& gear, uint32_t food, uint64_t units);
  bool advance(const rules::Gear& gear);
  void putOnTheBest();
  void fillArray();

  server::Player& m_player;
  int m_deedsToday = 0;
};
