// The commands that make picture files.

#include <atomic>
#include <future>

#include "content/tool/Commands.h"
#include "content/tool/Stamp.h"
#include "content/tool/draw/Sheet.h"

namespace content {

namespace {

namespace fs = std::filesystem;

// Draws one description, hands the pictures to "write", which answers its files, and leaves the
// stamp.
template <typename Write>
int make(Arguments args, const std::string& description, const Write& write) {
  const fs::path content = args[0], resources = args[1], stamp = args[3];
  const Book book(content / "pictures/parts", resources / "fonts");
  TableNames tables(content / "tables");
  const Files made =
      write(Gallery(book, tables).draw(content / "pictures" / description), resources);

  // Asked after the drawing, so that files read on the way are in the stamp.
  auto read = book.filesUsed();
  // merge takes the entries out of its source, hence the copy.
  read.merge(std::set(tables.filesRead()));
  leaveStamp(stamp, resources, read, made);
  return 0;
}

// Packing PNGs takes longer than drawing them.
Files writeAll(const std::vector<Picture>& pictures, const fs::path& resources) {
  // The helpers share this counter. Each next++ hands out an index once, so no picture is written
  // twice, and a helper that gets small pictures simply takes more.
  std::atomic<size_t> next = 0;
  const auto work = [&] {
    Files made;
    for (size_t i = next++; i < pictures.size(); i = next++) {
      const Picture& picture = pictures[i];
      if (picture.sheet.empty()) {
        writeGamePicture(picture.surface, resources / picture.name);
        made.insert(resources / picture.name);
      } else {
        made.merge(writeSheet({picture}, resources / (picture.sheet + ".plist")));
      }
    }
    return made;
  };
  // Has to be declared after "next" and "work". If get throws, the remaining futures are destroyed
  // first and wait for their threads, which still use the counter.
  std::vector<std::future<Files>> helpers;
  for (int i = 0; i < 4; ++i) helpers.push_back(std::async(std::launch::async, work));
  Files made;
  for (std::future<Files>& helper : helpers)
    made.merge(helper.get());  // throws what has stopped it
  return made;
}

}  // namespace

// args[2] names both the description and the sheet made from it; args[3], read in make, is the
// stamp.
int makeSheet(Arguments args) {
  return make(args, "sheets/" + args[2] + ".art",
              [&](const auto& pictures, const fs::path& resources) {
                return writeSheet(pictures, resources / (args[2] + ".plist"));
              });
}

int makeImages(Arguments args) { return make(args, "images/" + args[2] + ".art", writeAll); }

}  // namespace content
