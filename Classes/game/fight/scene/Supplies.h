#pragma once
// What keeps the hero fighting: refills, medicine and revival. Each is taken from the bag while
// there is one; else it is offered for sale.

#include "engine/base/Object.h"

class CBaseFightScene;

class Supplies : public eng::Object {
public:
  explicit Supplies(CBaseFightScene& scene) : m_scene(scene) {}

  // Reads the panels' files before the fight begins.
  static void buildPanels();

  // The last weapon has run dry. A player who will not pay loses the fight.
  void doAllBulletOut();
  void doMedicalBtnClick();
  // The hero has fallen. Without a revival the fight is lost.
  void doHeroDieEvent();
  bool isRevivalOffered() const;
  // Stands him up with all hit points and no energy.
  void revive();

private:
  void offerRefill();
  void handleFillBulletEvent();
  void doMedicalEff();
  void doMedicalOut();
  void handleHeroReliveDoneEvent();

  CBaseFightScene& m_scene;
};
