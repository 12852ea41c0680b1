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

  auto read = book.filesUsed();
  read.merge(std::set(tables.filesRead()));
  leaveStamp(stamp, read, made);
  return 0;
}

// Packing PNGs takes longer than drawing them.
Files writeAll(const std::vector<Picture>& pictures, const fs::path& resources) {
  std::atomic<size_t> next = 0;
  const auto work = [&] {
    for (size_t i = next++; i < pictures.size(); i = next++) {
      const Picture& picture = pictures[i];
      if (picture.sheet.empty()) {
        writeGamePicture(picture.surface, resources / picture.name);
      } else {
        writeSheet({picture}, resources / (picture.sheet + ".plist"));
      }
    }
  };
  std::vector<std::future<void>> helpers;
  for (int i = 0; i < 4; ++i) helpers.push_back(std::async(std::launch::async, work));
  for (std::future<void>& helper : helpers) helper.get();  // throws what has stopped it

  Files made;
  for (const Picture& picture : pictures) {
    made.insert(resources / (picture.sheet.empty() ? picture.name : picture.sheet + ".plist"));
  }
  return made;
}

}  // namespace

int makeSheet(Arguments args) {
  return make(args, "sheets/" + args[2] + ".art",
              [&](const auto& pictures, const fs::path& resources) {
                const fs::path sheet = resources / (args[2] + ".plist");
                writeSheet(pictures, sheet);
                return Files{sheet};
              });
}

int makeImages(Arguments args) { return make(args, "images/" + args[2] + ".art", writeAll); }

}  // namespace content
