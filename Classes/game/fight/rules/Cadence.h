#pragma once
// Lets a step of the frame rest now and then: Cadence{3} is due in three frames of every four.

class Cadence {
public:
  explicit Cadence(int framesInARow) : m_framesInARow(framesInARow) {}

  // To be asked once per frame.
  bool isDue() {
    m_frames = m_frames < m_framesInARow ? m_frames + 1 : 0;
    return m_frames != 0;
  }

private:
  int m_framesInARow;
  int m_frames = 0;
};
