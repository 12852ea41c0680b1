// The command that makes sound files.

#include <sndfile.h>

#include <sstream>

#include "content/tool/Commands.h"
#include "content/tool/Stamp.h"
#include "content/tool/WholeFile.h"
#include "content/tool/sound/Synth.h"
#include "content/tool/text/TableNames.h"

namespace content {

namespace {

namespace fs = std::filesystem;

// The encoder hands back the pointer given to sf_open_virtual, so that has to be a
// std::ostringstream and nothing else.
std::ostringstream& streamOf(void* data) { return *static_cast<std::ostringstream*>(data); }

// Lets the encoder write into a stream in memory: of a full disk it would say nothing.
SF_VIRTUAL_IO kMemory{
    .get_filelen = [](void* to) { return static_cast<sf_count_t>(streamOf(to).view().size()); },
    .seek =
        [](sf_count_t offset, int from, void* to) {
          // Indexed by SEEK_SET, SEEK_CUR and SEEK_END, which are 0, 1 and 2, so the order
          // matters.
          constexpr std::ios::seekdir kFrom[] = {std::ios::beg, std::ios::cur, std::ios::end};
          streamOf(to).seekp(offset, kFrom[from]);
          return static_cast<sf_count_t>(streamOf(to).tellp());
        },
    .read = nullptr,
    .write =
        [](const void* bytes, sf_count_t count, void* to) {
          streamOf(to).write(static_cast<const char*>(bytes), count);
          return count;
        },
    .tell = [](void* to) { return static_cast<sf_count_t>(streamOf(to).tellp()); },
};

std::string encoded(const Line& line, const std::vector<float>& samples) {
  // The ending of the sound's name picks the format, so "step.ogg" becomes Vorbis in an Ogg file.
  const auto type = fs::path(line.words[0].text).extension();
  SF_INFO info{};
  info.samplerate = kSampleRate;
  info.channels = 1;
  if (type == ".ogg") info.format = SF_FORMAT_OGG | SF_FORMAT_VORBIS;
  if (type == ".mp3") info.format = SF_FORMAT_MPEG | SF_FORMAT_MPEG_LAYER_III;
  // info starts as zeros, so a format that is still 0 means that neither ending matched. This
  // comes before the encoder is opened, so there is nothing to close.
  if (info.format == 0) fail(line, "a name that ends in .ogg or .mp3");

  std::ostringstream sound;
  SNDFILE* out = sf_open_virtual(&kMemory, SFM_WRITE, &info, &sound);
  if (out == nullptr) throw Mistake(line.words[0].text + ": " + sf_strerror(nullptr));
  const auto count = static_cast<sf_count_t>(samples.size());
  // In pieces: the encoder keeps each call's samples on the stack.
  constexpr sf_count_t piece = 4096;
  sf_count_t done = 0;
  // 10000 samples go out as 4096, 4096 and 1808. A call that writes nothing ends the loop early,
  // with done still below count.
  while (done < count &&
         sf_write_float(out, samples.data() + done, std::min(piece, count - done)) > 0) {
    done += std::min(piece, count - done);
  }
  // Closing writes what the encoder still holds back, so it has to come before the stream's text
  // is taken. It also comes before the throw, so that a failed sound releases the encoder too.
  sf_close(out);
  if (done < count) throw Mistake(line.words[0].text + ": cannot be made");
  return std::move(sound).str();
}

// "named TABLE.COLUMN ...": each sound that these columns name must be described in this file.
void checkNames(const Line& line, TableNames& tables,
                const std::map<std::string, std::string>& sounds) {
  const Word* folder = line.option("folder");
  for (const Word& column : line.words) {
    for (const Named& named : tables.values(line, column.text)) {
      // With folder=ui, a table's "click.ogg" is looked up as "ui/click.ogg". The names in sounds
      // keep their endings, so the tables must give them as well.
      const std::string sound = (folder == nullptr ? "" : folder->text + "/") + named.value;
      if (!sounds.contains(sound)) {
        // Reported at the line of the table that holds the name, not at the "named" line that
        // asked.
        fail(named.place, "a sound of " + line.file + ", not \"" + named.value + "\"");
      }
    }
  }
}

}  // namespace

int makeSounds(Arguments args) {
  const fs::path content = args[0], folder = fs::path(args[1]) / "sound", stamp = args[3];
  Synth synth;
  TableNames tables(content / "tables");
  std::vector<Line> named;
  std::map<std::string, std::string> sounds;
  // Voices come first, as play looks them up by name and fails on one that it does not know.
  for (const Line& line : readSource(content / "sounds/voices.tune")) synth.addVoice(line);
  for (const Line& line : readSource(content / "sounds" / (args[2] + ".tune"))) {
    if (line.verb == "named") {
      // Kept for later, because a "named" line may stand above the sounds that it asks for.
      named.push_back(line);
      continue;
    }
    if (line.verb != "sound" || line.words.size() != 1) fail(line, "sound NAME");
    sounds[line.words[0].text] = encoded(line, synth.play(line));
  }
  // Nothing has been written yet, so a missing sound ends the command before it changes a file in
  // the folder.
  for (const Line& line : named) checkNames(line, tables, sounds);
  Files made;
  for (const auto& [name, sound] : sounds) {
    writeWhole(folder / name, sound);
    made.insert(folder / name);
  }
  // Comes last: filesRead is filled by checkNames, and made by the loop above.
  leaveStamp(stamp, folder.parent_path(), tables.filesRead(), made);
  return 0;
}

}  // namespace content
