/*
 * Turns parsed lines of notes into one array of mono samples. Voices have to be added before a
 * sound that uses them is played. For a sound, the tunes are first laid out as notes with a start,
 * a length and a pitch, and gathered in one score; parts follow each other in the order that the
 * sound gives. Then each different note is computed once, added to the samples at its places, and
 * the sum is scaled to the wanted volume. Notes point to the voices in the synth's map instead of
 * copying them.
 */
#include "content/tool/sound/Synth.h"

#include <algorithm>
#include <cmath>
#include <iterator>
#include <numbers>
#include <random>
#include <sstream>
#include <tuple>

namespace content {

namespace {

// Tested for each tune, counted from the start of its part, so an order of several parts can last
// longer.
constexpr double kMostSeconds = 120;
// Seconds in which a note sinks to silence at its end. Cut off at once, it would click.
constexpr double kRelease = 0.03;

double option(const Line& line, std::string_view key, double otherwise) {
  const Word* word = line.option(key);
  return word == nullptr ? otherwise : readNumber(line, word->text);
}

std::vector<std::string> wordsOf(const std::string& text) {
  std::istringstream stream(text);
  return {std::istream_iterator<std::string>(stream), {}};
}

// "C4", "F#3": letter, perhaps a sharp, octave. Or a step, 1 to 8, on the scale of a chord, such as
// "C4" or, in minor, "A3m".
double pitchOf(const Line& line, const std::string& note, std::string chord) {
  // Semitones above the root for the steps 1 to 8; step 8 is the octave.
  constexpr int major[] = {0, 2, 4, 5, 7, 9, 11, 12}, minor[] = {0, 2, 3, 5, 7, 8, 10, 12};
  if (!chord.empty() && note.size() == 1 && note[0] >= '1' && note[0] <= '8') {
    const bool isMinor = chord.back() == 'm';
    if (isMinor) chord.pop_back();
    // "3" on "A3m" is minor[2], 3 semitones above A3: 220 Hz becomes 261.63, which is C4. The
    // inner call gets no chord, so it goes no deeper.
    return pitchOf(line, chord, "") * std::exp2((isMinor ? minor : major)[note[0] - '1'] / 12.0);
  }
  // The place of a letter is its distance from C in semitones, with blanks where the sharps are: A
  // is at 9. An empty note is looked up as "?", which is not found and so fails below.
  constexpr std::string_view letters = "C D EF G A B";
  const size_t step = letters.find(note.empty() ? '?' : note[0]);
  const bool sharp = note.size() == 3 && note[1] == '#';
  if (step == std::string_view::npos || note.size() != (sharp ? 3 : 2) ||
      !std::isdigit(note.back())) {
    fail(line, "a note such as C4 or F#3, x, - or . and not \"" + note + "\"");
  }
  // Counted from C4, so A4 is 9 and gives 440 Hz, while A3 is 9 - 12 = -3 and gives 220.
  const double semitones =
      static_cast<double>(step) + (sharp ? 1 : 0) + 12 * (note.back() - '0' - 4);
  return 261.63 * std::exp2(semitones / 12);
}

double waveAt(const std::string& wave, double phase, std::minstd_rand& random) {
  // The phase counts whole turns of the wave; this is the place within the current one, from 0 up
  // to 1.
  const double turn = phase - std::floor(phase);
  if (wave == "square") return turn < 0.5 ? 0.6 : -0.6;
  if (wave == "saw") return 1.2 * turn - 0.6;
  if (wave == "triangle") return 4 * std::abs(turn - 0.5) - 1;
  // The generator's smallest number is 1, hence the - 1. The result lies between -1 and 1 and does
  // not depend on the phase, so pitch does not change noise.
  if (wave == "noise") return 2.0 * (random() - 1) / random.max() - 1;
  if (wave == "bell") {
    // Takes the whole phase and not turn: 5.4 is no whole number, so the third sine would jump at
    // the start of each turn. The three shares add up to 1.
    const double angle = 2 * std::numbers::pi * phase;
    return 0.6 * std::sin(angle) + 0.25 * std::sin(3 * angle) + 0.15 * std::sin(5.4 * angle);
  }
  return std::sin(2 * std::numbers::pi * phase);
}

}  // namespace

void Synth::addVoice(const Line& line) {
  if (line.words.size() != 1) fail(line, "voice NAME key=value ...");
  Voice voice;
  // Points into the local voice, so the loop below fills it by key; of a key given twice, the last
  // one counts.
  const std::pair<std::string_view, double*> numbers[] = {
      {"pitch", &voice.pitch}, {"volume", &voice.volume}, {"attack", &voice.attack},
      {"fade", &voice.fade},   {"slide", &voice.slide},   {"tremble", &voice.tremble},
      {"low", &voice.low},     {"sweep", &voice.sweep}};
  for (const Word& word : line.options) {
    const auto* found = std::find_if(std::begin(numbers), std::end(numbers),
                                     [&word](const auto& row) { return row.first == word.key; });
    if (word.key == "wave") {
      voice.wave = word.text;
    } else if (found != std::end(numbers)) {
      *found->second = readNumber(line, word.text);
    } else {
      fail(line, "a property of a voice, not \"" + word.key + "\"");
    }
  }
  // Checked here because waveAt plays a name that it does not know as a sine.
  constexpr std::string_view waves[] = {"sine", "square", "saw", "triangle", "noise", "bell"};
  if (std::find(std::begin(waves), std::end(waves), voice.wave) == std::end(waves)) {
    fail(line, "wave=sine, square, saw, triangle, noise or bell, not \"" + voice.wave + "\"");
  }
  // A second voice of the same name replaces the first. Notes hold pointers to these entries,
  // which a std::map does not move when others are added.
  m_voices[line.words[0].text] = voice;
}

const Synth::Voice& Synth::voice(const Line& line, const std::string& name) const {
  const auto found = m_voices.find(name);
  if (found == m_voices.end()) fail(line, "a voice, not \"" + name + "\"");
  return found->second;
}

std::vector<Synth::Note> Synth::notes(const Line& tune, const Voice& voice) const {
  // Seconds that one word of the notes lasts. write has made sure that the tune has its three
  // words.
  const double step = readNumber(tune, tune.words[1].text);
  const double times = option(tune, "times", 1);
  const double volume = option(tune, "volume", 1);
  double at = option(tune, "at", 0);
  if (step <= 0 || times < 1 || times > 64 || at < 0) fail(tune, "a length above 0, times 1 to 64");

  const Word* const over = tune.option("over");
  // Without "over" there is one empty chord, so the notes are still played once for each repeat,
  // and a step such as "5" fails in pitchOf.
  const std::vector<std::string> chords = over ? wordsOf(over->text) : std::vector<std::string>{""};
  std::vector<Note> notes;
  const auto write = [&](const std::string& word, const std::string& chord) {
    // With a step of 0.25, "C4 - . x" gives C4 at 0 for 0.5 seconds and x at 0.75, and the tune
    // ends at 1. A "-" before the first note has nothing to prolong and fails in pitchOf.
    if (word == "-" && !notes.empty()) {
      notes.back().seconds += step;
    } else if (word != ".") {
      const double pitch = word == "x" ? voice.pitch : pitchOf(tune, word, chord);
      notes.push_back({&voice, at, step, pitch, volume});
    }
    at += step;
    if (at > kMostSeconds) fail(tune, "at most 120 seconds of sound");
  };
  // Part of a repeat counts as a whole one: times=1.5 plays twice.
  for (int i = 0; i < times; ++i) {
    for (const std::string& chord : chords) {
      for (const std::string& word : wordsOf(tune.words[2].text)) write(word, chord);
    }
  }
  // The silence at the end counts, too: it keeps the tunes of a piece equally long.
  notes.push_back({&voice, at, 0, voice.pitch, 0});
  return notes;
}

std::vector<float> Synth::playNote(const Note& note) {
  const Voice& voice = *note.voice;
  const bool even = voice.fade <= 0;
  // An even note gets the release on top of its length. A fading one rings for at least five times
  // its fade, when exp(-5), less than 1 percent, is left.
  const double length = even ? note.seconds + kRelease : std::max(voice.fade * 5, note.seconds);
  std::vector<float> samples(static_cast<size_t>(length * kSampleRate));
  // The fixed seed makes noise come out the same in each build, and lets play reuse a note's
  // samples.
  std::minstd_rand random(7);
  double phase = 0, muffled = 0, smoother = 0;
  for (size_t i = 0; i < samples.size(); ++i) {
    const double t = static_cast<double>(i) / kSampleRate;
    const double tremble = 1 + voice.tremble * std::sin(2 * std::numbers::pi * 6 * t);
    // Summed sample by sample, since slide and tremble change the pitch on the way; pitch times t
    // would make the wave jump.
    phase += note.pitch * std::exp2(voice.slide * t) * tremble / kSampleRate;
    double value = waveAt(voice.wave, phase, random);
    if (voice.low > 0) {
      // The limit stays below 22050 Hz, half the sample rate, however far the sweep goes.
      const double cut = std::min(voice.low * std::exp2(voice.sweep * t), 18000.0);
      // How far the filter moves towards the new value in one sample: with low at 1000 Hz about
      // 0.13. It runs twice in a row, which muffles more steeply than once.
      const double share = 1 - std::exp(-2 * std::numbers::pi * cut / kSampleRate);
      muffled += (value - muffled) * share;
      smoother += (muffled - smoother) * share;
      value = smoother;
    }
    // Rises during the attack and sinks during the last 0.03 seconds. For an even note that is
    // just after its written length.
    double loud = std::min(t / voice.attack, 1.0) * std::min((length - t) / kRelease, 1.0);
    if (!even) loud *= std::exp(-t / voice.fade);
    // Only the voice's volume goes in here. The tune's is applied when play mixes, so loud and
    // quiet notes can share these samples.
    samples[i] = static_cast<float>(value * loud * voice.volume);
  }
  return samples;
}

double Synth::write(const Line& part, double from, bool loop, std::vector<Note>& score) const {
  double end = from;
  for (const Line& tune : part.block) {
    // Parts are played through the sound's order, not where they stand.
    if (tune.verb == "part") continue;
    if (tune.verb != "tune" || tune.words.size() != 3) fail(tune, "tune VOICE SECONDS \"NOTES\"");
    const auto played = notes(tune, voice(tune, tune.words[0].text));
    // The last note is the silent one that marks the end, so its start is the length of the tune,
    // "at" included.
    const double length = played.back().from;
    // In a loop the tunes have to end together, or one would fall silent before the start comes
    // round. The first tune sets the length; the tolerance absorbs the rounding of summed steps.
    if (loop && end > from && std::abs(length - (end - from)) > 0.001) {
      fail(tune, "the length of the first tune, " + std::to_string(end - from) +
                     " seconds and not " + std::to_string(length));
    }
    end = std::max(end, from + length);
    for (Note note : played) {
      // From the time within the part to the time within the whole sound.
      note.from += from;
      score.push_back(note);
    }
  }
  return end;
}

std::vector<float> Synth::play(const Line& sound) const {
  const bool loop = option(sound, "loop", 0) != 0;
  std::vector<Note> score;
  double end = write(sound, 0, loop, score);
  // Each part starts where the one before it ended, and the first after the tunes that stand
  // outside parts. A name may come several times.
  if (const Word* const order = sound.option("order")) {
    for (const std::string& name : wordsOf(order->text)) {
      const auto part = std::ranges::find_if(sound.block, [&name](const Line& line) {
        return line.verb == "part" && line.words.size() == 1 && line.words[0].text == name;
      });
      if (part == sound.block.end()) fail(sound, "a part of this sound, not \"" + name + "\"");
      end = write(*part, end, loop, score);
    }
  }
  // At least 441 samples, so that the search for the peak and the remainder below have something
  // to work on.
  double seconds = std::max(end, 0.01);
  for (const Note& note : score) {
    // Room for what rings on after the last notes. A loop keeps its exact length instead and wraps
    // the rest round.
    const double tail = std::max(note.voice->fade * 5, kRelease);
    if (!loop && note.volume > 0) seconds = std::max(seconds, note.from + note.seconds + tail);
  }

  // Most notes of a piece come again and again: each is played once.
  std::map<std::tuple<const Voice*, double, double>, std::vector<float>> played;
  std::vector<float> samples(static_cast<size_t>(seconds * kSampleRate));
  for (const Note& note : score) {
    if (note.volume <= 0) continue;
    // The volume is not part of the key, as it is applied while mixing.
    const auto [known, isNew] = played.try_emplace({note.voice, note.pitch, note.seconds});
    if (isNew) known->second = playNote(note);
    size_t at = static_cast<size_t>(note.from * kSampleRate);
    for (const float sample : known->second) {
      // In a loop of 1000 samples, what a note has for place 1000 is added at 0, so the end runs
      // into the start without a gap.
      if (loop) at %= samples.size();
      if (at >= samples.size()) break;
      samples[at++] += sample * static_cast<float>(note.volume);
    }
  }

  // As loud as the sound is meant to be, however many tunes it has.
  const auto louder = [](float a, float b) { return std::abs(a) < std::abs(b); };
  // Compared without the sign, as the strongest sample may be a negative one.
  const float peak = std::abs(*std::max_element(samples.begin(), samples.end(), louder));
  // A peak of 1.4 and a volume of 0.7 give a gain of 0.5. The lower bound avoids a division by
  // zero when the sound is silent.
  const auto gain = static_cast<float>(option(sound, "volume", 0.7)) / std::max(peak, 0.001F);
  for (float& sample : samples) sample *= gain;
  return samples;
}

}  // namespace content
