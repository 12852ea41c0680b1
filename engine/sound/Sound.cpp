/*
 * Plays one piece of music and up to kVoices effects through SDL_mixer, and tells a listener about
 * the requests. Calls go through Sound into its State, where each voice stands for the mixer
 * channel of the same index and each loaded effect is kept by path. Without a sound card the same
 * bookkeeping goes on, only the mixer is left out. Nothing is played before start(), and end()
 * throws the State away but keeps the listener. The limiter runs on the mixer's thread over the
 * finished mix.
 */
#include "engine/sound/Sound.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <array>
#include <climits>
#include <map>
#include <utility>

#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/sound/Limiter.h"

namespace eng {
namespace {

constexpr int kVoices = 32;
constexpr int kFrequency = 44100;
constexpr int kSamplesAhead = 1024;
constexpr uint64_t kAtOnce = 30;  // milliseconds; the ear takes equal sounds within them for one

using Chunk = std::unique_ptr<Mix_Chunk, decltype(&Mix_FreeChunk)>;
using Music = std::unique_ptr<Mix_Music, decltype(&Mix_FreeMusic)>;

// One effect that plays; its place in the list is its channel.
struct Voice {
  int id = 0;  // 0 is free
  std::string path;
  bool loop = false;
  bool pausedWithAll = false;
  bool pausedWithLoops = false;
  uint64_t since = 0;  // milliseconds

  bool isPaused() const { return pausedWithAll || pausedWithLoops; }
};

// Tables name sounds by a file in the sound folder, and "null" where there is none.
bool isNoSound(std::string_view path) {
  // Without a slash rfind() gives npos, and adding 1 wraps to 0, so the whole path is the name.
  // "sound/" and "sound/null" both mean no sound.
  const std::string_view name = path.substr(path.rfind('/') + 1);
  return name.empty() || name == "null";
}

bool isThere(std::string_view path) {
  if (files().exists(path)) return true;
  logOnce("[engine]sound %s is missing", std::string(path).c_str());
  return false;
}

}  // namespace

struct Sound::State {
  bool running = false;
  bool hasCard = false;
  std::function<void(const SoundCall&)> listener;

  Music music{nullptr, &Mix_FreeMusic};
  bool musicPlaying = false;
  bool musicPaused = false;

  Limiter limiter;
  std::map<std::string, Chunk, std::less<>> chunks;
  std::array<Voice, kVoices> voices;
  int lastId = 0;

  // Called on the sound card's thread.
  static void limit(void* state, Uint8* mix, int bytes) {
    // Reading the bytes as floats holds only because start() opens the device with AUDIO_F32SYS:
    // 8192 bytes are 2048 values, left and right in turns.
    static_cast<State*>(state)->limiter.limit(
        {reinterpret_cast<float*>(mix), static_cast<size_t>(bytes) / sizeof(float)});
  }

  void tell(const char* kind, std::string_view path = {}, bool loop = false, int id = 0) const {
    if (listener) listener({kind, std::string(path), loop, id});
  }

  // Null when the file is missing, broken or, without a sound card, not needed.
  Mix_Chunk* chunk(std::string_view path) {
    // A failure is kept as null too, so a broken file is not read again until it is unloaded.
    if (const auto known = chunks.find(path); known != chunks.end()) return known->second.get();
    const std::string name(path);
    Mix_Chunk* loaded = nullptr;
    const std::optional<std::string> bytes = hasCard ? files().read(path) : std::nullopt;
    // The mixer decodes into memory of its own, so the bytes may go when this returns; the 1 lets
    // it close the reader.
    if (bytes)
      loaded =
          Mix_LoadWAV_RW(SDL_RWFromConstMem(bytes->data(), static_cast<int>(bytes->size())), 1);
    if (bytes && !loaded) logOnce("[engine]sound %s is broken: %s", name.c_str(), Mix_GetError());
    return chunks.emplace(name, Chunk(loaded, &Mix_FreeChunk)).first->second.get();
  }

  // The index comes from the address, so the voice must be the one in the list and not a copy.
  int channelOf(const Voice& voice) const { return static_cast<int>(&voice - voices.data()); }

  Voice* find(int id) {
    // Free voices have the id 0, so asking for 0 must find none.
    const auto found = std::find_if(voices.begin(), voices.end(),
                                    [id](const Voice& voice) { return id && voice.id == id; });
    return found == voices.end() ? nullptr : &*found;
  }

  // A volley of equal sounds would only be louder than everything else.
  int begunJustNow(std::string_view path) const {
    // A sound begun at 1000 answers for an equal one at 1020, which gets the same id; at 1030 a
    // new one begins.
    const uint64_t now = SDL_GetTicks64();
    const auto same = std::ranges::find_if(voices, [&](const Voice& voice) {
      return voice.path == path && !voice.loop && now - voice.since < kAtOnce;
    });
    return same == voices.end() ? 0 : same->id;
  }

  // A free voice, else the oldest one that would end by itself.
  Voice* voiceForNext() {
    Voice* oldest = nullptr;
    for (Voice& voice : voices) {
      // A voice keeps its id after its sound has run out, so the mixer is asked as well. Loops are
      // never taken over: when all voices loop, the answer is null.
      if (voice.id == 0 || (hasCard && !Mix_Playing(channelOf(voice)))) return &voice;
      if (!voice.loop && (!oldest || voice.id < oldest->id)) oldest = &voice;
    }
    return oldest;
  }

  // Answers the id, 0 when it cannot be played.
  int play(std::string_view path, bool loop) {
    // A known path needs no look at the files.
    if (!chunks.contains(path) && !isThere(path)) return 0;
    if (const int same = hasCard && !loop ? begunJustNow(path) : 0) return same;
    Mix_Chunk* const loaded = chunk(path);
    Voice* const voice = loaded || !hasCard ? voiceForNext() : nullptr;
    if (!voice) return 0;
    // The voice may still be playing when it is the oldest one. Stopping also leaves it free if
    // the new sound fails to begin.
    stop(*voice);
    if (hasCard && Mix_PlayChannel(channelOf(*voice), loaded, loop ? -1 : 0) < 0) return 0;
    // After the highest number the ids start again at 1, as 0 means none.
    lastId = lastId == INT_MAX ? 1 : lastId + 1;
    *voice = {.id = lastId, .path = std::string(path), .loop = loop, .since = SDL_GetTicks64()};
    return lastId;
  }

  void stop(Voice& voice) {
    if (hasCard) Mix_HaltChannel(channelOf(voice));
    voice = {};
  }
  // Each of the two pauses ends by itself: a voice goes on when none is left.
  void setPaused(Voice& voice, bool Voice::*pause, bool on) {
    // The mixer knows one pause per channel, so it is called only when the two flags together
    // change the outcome. A loop paused by both stays silent after resumeAllEffects() and goes on
    // after pauseLoops(false).
    const bool wasPaused = voice.isPaused();
    voice.*pause = on && voice.id != 0;
    if (!hasCard || voice.isPaused() == wasPaused) return;
    if (wasPaused)
      Mix_Resume(channelOf(voice));
    else
      Mix_Pause(channelOf(voice));
  }

  void setMusicPaused(bool paused) {
    if (!musicPlaying) return;
    musicPaused = paused;
    if (!hasCard) return;
    if (paused)
      Mix_PauseMusic();
    else
      Mix_ResumeMusic();
  }
};

Sound::Sound() : m_state(std::make_unique<State>()) {}
Sound::~Sound() = default;

// Starting again begins with a fresh State. Without a card, or when silent, running is still true,
// so calls are tracked and told to the listener.
void Sound::start(bool silent) {
  end();
  m_state->running = true;
  if (silent) return;
  Mix_Init(MIX_INIT_OGG | MIX_INIT_MP3);
  // Only as fractions can the sum of many sounds exceed full scale without being cut off.
  m_state->hasCard = Mix_OpenAudio(kFrequency, AUDIO_F32SYS, 2, kSamplesAhead) == 0;
  if (!m_state->hasCard) return log("[engine]no sound card: %s", Mix_GetError());
  Mix_AllocateChannels(kVoices);
  Mix_SetPostMix(&State::limit, m_state.get());
}

// The order matters: the mixer must let go of the State before it is replaced, and the replacing
// frees chunks and music, which needs the device still open.
void Sound::end() {
  State& state = *m_state;
  if (!state.running) return;
  // Copied because the reference dangles once m_state is replaced below.
  const bool hadCard = state.hasCard;
  if (hadCard) {
    Mix_HaltChannel(-1);
    Mix_SetPostMix(nullptr, nullptr);
  }
  auto listener = std::move(state.listener);
  m_state = std::make_unique<State>();
  m_state->listener = std::move(listener);
  if (hadCard) {
    Mix_CloseAudio();
    Mix_Quit();
  }
}

// --- Music

void Sound::playMusic(std::string_view path, bool loop) {
  State& state = *m_state;
  if (!state.running || isNoSound(path)) return;
  // The listener hears of the request even if the file turns out to be missing.
  state.tell("music", path, loop);
  state.music.reset();
  state.musicPaused = false;
  state.musicPlaying = isThere(path);
  if (!state.musicPlaying || !state.hasCard) return;
  state.music.reset(Mix_LoadMUS(files().fullPath(path).c_str()));
  // Here 1 plays the music once, while Mix_PlayChannel counts repeats and takes 0 for that.
  state.musicPlaying = state.music && Mix_PlayMusic(state.music.get(), loop ? -1 : 1) == 0;
  if (!state.musicPlaying)
    logOnce("[engine]music %s is broken: %s", std::string(path).c_str(), Mix_GetError());
}

void Sound::stopMusic() {
  if (!m_state->running) return;
  m_state->tell("stop music");
  if (m_state->hasCard) Mix_HaltMusic();
  m_state->musicPlaying = false;
}

void Sound::pauseMusic() {
  if (!m_state->running) return;
  m_state->tell("pause music");
  m_state->setMusicPaused(true);
}

void Sound::resumeMusic() {
  if (!m_state->running) return;
  m_state->tell("resume music");
  m_state->setMusicPaused(false);
}

// The mixer reports paused music as playing, hence the flag of our own. Without a card nothing
// runs out, so music counts as playing until it is stopped or replaced.
bool Sound::isMusicPlaying() const {
  if (!m_state->musicPlaying || m_state->musicPaused) return false;
  return !m_state->hasCard || Mix_PlayingMusic();
}

// --- Effects

int Sound::playEffect(std::string_view path, bool loop) {
  if (!m_state->running || isNoSound(path)) return 0;
  const int id = m_state->play(path, loop);
  m_state->tell("effect", path, loop, id);
  return id;
}

void Sound::stopEffect(int id) {
  Voice* const voice = m_state->find(id);
  if (!voice) return;
  // Told first, as stopping wipes the voice's path.
  m_state->tell("stop", voice->path, voice->loop, id);
  m_state->stop(*voice);
}

void Sound::stopAllEffects() {
  if (!m_state->running) return;
  m_state->tell("stop all");
  for (Voice& voice : m_state->voices) m_state->stop(voice);
}

void Sound::pauseAllEffects() {
  if (!m_state->running) return;
  m_state->tell("pause all");
  for (Voice& voice : m_state->voices) m_state->setPaused(voice, &Voice::pausedWithAll, true);
}

void Sound::resumeAllEffects() {
  if (!m_state->running) return;
  m_state->tell("resume all");
  for (Voice& voice : m_state->voices) m_state->setPaused(voice, &Voice::pausedWithAll, false);
}

// Lifts both pauses, so a loop goes on even while the other loops rest.
void Sound::resumeEffect(int id) {
  Voice* const voice = m_state->find(id);
  if (!voice) return;
  m_state->tell("resume", voice->path, voice->loop, id);
  m_state->setPaused(*voice, &Voice::pausedWithAll, false);
  m_state->setPaused(*voice, &Voice::pausedWithLoops, false);
}

// Touches only the loops that are there now; one begun later starts unpaused.
void Sound::pauseLoops(bool on) {
  if (!m_state->running) return;
  m_state->tell(on ? "pause loops" : "resume loops");
  for (Voice& voice : m_state->voices) {
    if (voice.loop) m_state->setPaused(voice, &Voice::pausedWithLoops, on);
  }
}

void Sound::preload(std::string_view path) {
  if (!m_state->running || isNoSound(path)) return;
  m_state->tell("preload", path);
  if (isThere(path)) m_state->chunk(path);
}

void Sound::unload(std::string_view path) {
  if (!m_state->running) return;
  m_state->tell("unload", path);
  // Voices that use the chunk are stopped before its memory goes.
  for (Voice& voice : m_state->voices) {
    if (voice.id != 0 && voice.path == path) m_state->stop(voice);
  }
  const auto known = m_state->chunks.find(path);
  if (known != m_state->chunks.end()) m_state->chunks.erase(known);
}

void Sound::unloadAll() {
  stopAllEffects();
  m_state->chunks.clear();
}

void Sound::setListener(std::function<void(const SoundCall&)> listener) {
  m_state->listener = std::move(listener);
}

// Never deleted, so closing the device is left to end().
Sound& sound() {
  static auto* const instance = new Sound;
  return *instance;
}

}  // namespace eng
