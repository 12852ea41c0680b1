#pragma once
// Limits the effects in a crowded fight: only so many effects of hits and figures of buffs may
// start in each short window of time. Hits and buffs beyond that still act, unseen.

class EffectBudget {
public:
  EffectBudget();

  // Opens a new window when the present one is over.
  void updateAniEffNum(float seconds);

  // A fighter has started an effect.
  void countEffect() { ++m_effects; }
  int getCurAniTotalNum() const { return m_effects; }
  // Whether the next buff from a bullet or a skill may show its figure; counts it when it may.
  bool takeBuffFigure();

private:
  const float m_windowLength;
  const int m_mostBuffFigures;
  float m_windowAge = 0;
  int m_effects = 0;
  int m_buffFigures = 0;
};
