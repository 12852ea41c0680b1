#include "content/tool/sound/Synth.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <random>
#include <sstream>

namespace content {

namespace {

constexpr double kMostSeconds = 120;
constexpr double kRelease = 0.03;

double option(const Line& line, std::string_view key, double otherwise) {
  const Word* word = line.option(key);
  return word == nullptr ? otherwise : readNumber(line, word->text);
}

// "C4", "F#3": letter, perhaps a sharp, octave.
double pitchOf(const Line& line, const std::string& note) {
  constexpr std::string_view letters = "C D EF G A B";
  const size_t step = letters.find(note.empty() ? '?' : note[0]);
  const bool sharp = note.size() == 3 && note[1] == '#';
  if (step == std::string_view::npos || note.size() != (sharp ? 3 : 2) ||
      !std::isdigit(note.back())) {
    fail(line, "a note such as C4 or F#3, x, - or . and not \"" + note + "\"");
  }
  const double semitones =
      static_cast<double>(step) + (sharp ? 1 : 0) + 12 * (note.back() - '0' - 4);
  return 261.63 * std::exp2(semitones / 12);
}

double waveAt(const std::string& wave, double phase, std::minstd_rand& random) {
  const double turn = phase - std::floor(phase);
  if (wave == "square") return turn < 0.5 ? 0.6 : -0.6;
  if (wave == "saw") return 1.2 * turn - 0.6;
  if (wave == "triangle") return 4 * std::abs(turn - 0.5) - 1;
  if (wave == "noise") return 2.0 * (random() - 1) / random.max() - 1;
  if (wave == "bell") {
    const double angle = 2 * std::numbers::pi * phase;
    return 0.6 * std::sin(angle) + 0.25 * std::sin(3 * angle) + 0.15 * std::sin(5.4 * angle);
  }
  return std::sin(2 * std::numbers::pi * phase);
}

}  // namespace

void Synth::addVoice(const Line& line) {
  if (line.words.size() != 1) fail(line, "voice NAME key=value ...");
  Voice voice;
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
  constexpr std::string_view waves[] = {"sine", "square", "saw", "triangle", "noise", "bell"};
  if (std::find(std::begin(waves), std::end(waves), voice.wave) == std::end(waves)) {
    fail(line, "wave=sine, square, saw, triangle, noise or bell, not \"" + voice.wave + "\"");
  }
  m_voices[line.words[0].text] = voice;
}

const Synth::Voice& Synth::voice(const Line& line, const std::string& name) const {
  const auto found = m_voices.find(name);
  if (found == m_voices.end()) fail(line, "a voice, not \"" + name + "\"");
  return found->second;
}

std::vector<Synth::Note> Synth::notes(const Line& tune, const Voice& voice) const {
  const double step = readNumber(tune, tune.words[1].text);
  const double times = option(tune, "times", 1);
  const double volume = option(tune, "volume", 1);
  double at = option(tune, "at", 0);
  if (step <= 0 || times < 1 || times > 64 || at < 0) fail(tune, "a length above 0, times 1 to 64");

  std::vector<Note> notes;
  for (int i = 0; i < times; ++i) {
    std::istringstream words(tune.words[2].text);
    for (std::string word; words >> word; at += step) {
      if (word == "-" && !notes.empty()) {
        notes.back().seconds += step;
      } else if (word != ".") {
        const double pitch = word == "x" ? voice.pitch : pitchOf(tune, word);
        notes.push_back({at, step, pitch, volume});
      }
      if (at > kMostSeconds) fail(tune, "at most 120 seconds of sound");
    }
  }
  // The silence at the end counts, too: it keeps the tunes of a piece equally long.
  notes.push_back({at, 0, voice.pitch, 0});
  return notes;
}

void Synth::playNote(const Voice& voice, const Note& note, bool loop,
                     std::vector<float>& samples) const {
  const bool even = voice.fade <= 0;
  const double length = even ? note.seconds + kRelease : std::max(voice.fade * 5, note.seconds);
  const auto count = static_cast<size_t>(length * kSampleRate);
  const auto start = static_cast<size_t>(note.from * kSampleRate);
  std::minstd_rand random(7);
  double phase = 0, muffled = 0, smoother = 0;
  for (size_t i = 0; i < count; ++i) {
    const double t = static_cast<double>(i) / kSampleRate;
    const double tremble = 1 + voice.tremble * std::sin(2 * std::numbers::pi * 6 * t);
    phase += note.pitch * std::exp2(voice.slide * t) * tremble / kSampleRate;
    double value = waveAt(voice.wave, phase, random);
    if (voice.low > 0) {
      const double cut = std::min(voice.low * std::exp2(voice.sweep * t), 18000.0);
      const double share = 1 - std::exp(-2 * std::numbers::pi * cut / kSampleRate);
      muffled += (value - muffled) * share;
      smoother += (muffled - smoother) * share;
      value = smoother;
    }
    double loud = std::min(t / voice.attack, 1.0) * std::min((length - t) / kRelease, 1.0);
    if (!even) loud *= std::exp(-t / voice.fade);

    size_t at = start + i;
    if (loop) at %= samples.size();
    if (at >= samples.size()) return;
    samples[at] += static_cast<float>(value * loud * voice.volume * note.volume);
  }
}

std::vector<float> Synth::play(const Line& sound) const {
  const bool loop = option(sound, "loop", 0) != 0;
  double seconds = 0.01, first = 0;
  for (const Line& tune : sound.block) {
    if (tune.verb != "tune" || tune.words.size() != 3) fail(tune, "tune VOICE SECONDS \"NOTES\"");
    const Voice& with = voice(tune, tune.words[0].text);
    const double tail = loop ? 0 : std::max(with.fade * 5, kRelease);
    const auto played = notes(tune, with);
    if (first == 0) first = played.back().from;
    if (loop && std::abs(played.back().from - first) > 0.001) {
      fail(tune, "the length of the first tune, " + std::to_string(first) + " seconds and not " +
                     std::to_string(played.back().from));
    }
    for (const Note& note : played) {
      seconds = std::max(seconds, note.from + note.seconds + (note.volume > 0 ? tail : 0));
    }
  }

  std::vector<float> samples(static_cast<size_t>(seconds * kSampleRate));
  for (const Line& tune : sound.block) {
    const Voice& with = voice(tune, tune.words[0].text);
    for (const Note& note : notes(tune, with)) {
      if (note.volume > 0) playNote(with, note, loop, samples);
    }
  }

  // As loud as the sound is meant to be, however many tunes it has.
  const auto louder = [](float a, float b) { return std::abs(a) < std::abs(b); };
  const float peak = std::abs(*std::max_element(samples.begin(), samples.end(), louder));
  const auto gain = static_cast<float>(option(sound, "volume", 0.7)) / std::max(peak, 0.001F);
  for (float& sample : samples) sample *= gain;
  return samples;
}

}  // namespace content
