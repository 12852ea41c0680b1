#pragma once
// Plays written notes with simple voices. A voice is a wave with an envelope; a sound or a piece of
// music is a few tunes at the same time. How they are written is told in docs/content.md.

#include <map>
#include <string>
#include <vector>

#include "content/tool/text/Source.h"

namespace content {

constexpr int kSampleRate = 44100;

class Synth {
public:
  // "voice NAME key=value ...": pitch and wave, then how it begins, fades, slides and is muffled.
  void addVoice(const Line& line);

  // The block of a "sound" line: "tune VOICE SECONDS NOTES [over=CHORDS] [times=] [at=] [volume=]"
  // each. A longer piece has such blocks as "part NAME" and plays them in its order="NAME NAME".
  // With loop=1 what still rings at the end goes on at the start.
  std::vector<float> play(const Line& sound) const;

private:
  struct Voice {
    std::string wave = "sine";
    double pitch = 440;  // of the note "x"
    double volume = 0.5;
    double attack = 0.004;
    double fade = 0.2;   // seconds until a third is left; 0: even until the note ends
    double slide = 0;    // octaves a second
    double tremble = 0;  // share of the pitch, six times a second
    double low = 0;      // what is higher than this is muffled
    double sweep = 0;    // octaves a second that "low" moves by
  };
  struct Note {
    const Voice* voice;
    double from, seconds, pitch, volume;
  };

  // Adds the tunes of a part to the score, and answers when it ends.
  double write(const Line& part, double from, bool loop, std::vector<Note>& score) const;
  std::vector<Note> notes(const Line& tune, const Voice& voice) const;
  static std::vector<float> playNote(const Note& note);
  const Voice& voice(const Line& line, const std::string& name) const;

  std::map<std::string, Voice> m_voices;
};

}  // namespace content
