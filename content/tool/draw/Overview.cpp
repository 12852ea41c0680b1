// The command that lays everything drawn below a folder on one page.

#include <rapidjson/document.h>

#include <algorithm>
#include <cmath>

#include "content/tool/Commands.h"
#include "content/tool/draw/Sheet.h"

namespace content {

namespace {

namespace fs = std::filesystem;

constexpr int kPageWidth = 1500, kLabel = 16;

// Few pictures are shown large.
int columnsFor(size_t pictures) { return pictures <= 12 ? 2 : 10; }

Surface readPicture(const fs::path& file) {
  return {cairo_image_surface_create_from_png(file.c_str()), cairo_surface_destroy};
}

// The frames of a sheet, each as a picture of its own.
void addFrames(const fs::path& plist, std::vector<Picture>& pictures,
               std::set<fs::path>& textures) {
  rapidjson::Document sheet;
  if (sheet.Parse(readWhole(plist).c_str()).HasParseError() || !sheet.HasMember("frames")) return;
  const fs::path file = plist.parent_path() / sheet["metadata"]["textureFileName"].GetString();
  const Surface texture = readPicture(file);
  textures.insert(file);
  for (const auto& [name, frame] : sheet["frames"].GetObject()) {
    const Surface cut(
        cairo_surface_create_for_rectangle(texture.get(), frame["x"].GetInt(), frame["y"].GetInt(),
                                           frame["w"].GetInt(), frame["h"].GetInt()),
        cairo_surface_destroy);
    const Surface picture = makeSurface(frame["w"].GetInt(), frame["h"].GetInt());
    cairo_t* cairo = cairo_create(picture.get());
    cairo_set_source_surface(cairo, cut.get(), 0, 0);
    cairo_paint(cairo);
    cairo_destroy(cairo);
    pictures.push_back({name.GetString(), picture});
  }
}

std::vector<Picture> everythingIn(const fs::path& where) {
  std::vector<fs::path> files;
  if (fs::is_directory(where)) {
    for (const auto& entry : fs::recursive_directory_iterator(where)) files.push_back(entry.path());
  } else {
    files.push_back(where);
  }
  std::sort(files.begin(), files.end());

  std::vector<Picture> pictures;
  std::set<fs::path> textures;
  for (const auto& file : files) {
    if (file.extension() == ".plist") addFrames(file, pictures, textures);
  }
  for (const auto& file : files) {
    if (file.extension() != ".png" || textures.contains(file)) continue;
    pictures.push_back({fs::relative(file, where).string(), readPicture(file)});
  }
  return pictures;
}

void place(cairo_t* cairo, const Picture& picture, double x, double y, double cell) {
  const double width = cairo_image_surface_get_width(picture.surface.get());
  const double height = cairo_image_surface_get_height(picture.surface.get());
  const double scale = std::min({1.0, (cell - 8) / width, (cell - 8) / height});
  cairo_save(cairo);
  cairo_translate(cairo, x + (cell - width * scale) / 2, y + (cell - height * scale) / 2);
  cairo_scale(cairo, scale, scale);
  cairo_set_source_surface(cairo, picture.surface.get(), 0, 0);
  cairo_paint(cairo);
  cairo_restore(cairo);

  cairo_set_source_rgb(cairo, 1, 1, 1);
  const std::string size =
      std::to_string(static_cast<int>(width)) + "x" + std::to_string(static_cast<int>(height));
  const std::string name = fs::path(picture.name).filename().string();
  cairo_move_to(cairo, x + 4, y + cell + 10);
  cairo_show_text(cairo, (name + " " + size).c_str());
}

}  // namespace

int makeOverview(Arguments args) {
  const auto pictures = everythingIn(args[0]);
  const int columns = columnsFor(pictures.size());
  const int cell = kPageWidth / columns;
  const int rows = (static_cast<int>(pictures.size()) + columns - 1) / columns;
  const Surface page = makeSurface(kPageWidth, std::max(rows, 1) * (cell + kLabel));
  cairo_t* cairo = cairo_create(page.get());
  cairo_set_source_rgb(cairo, 0.36, 0.42, 0.52);
  cairo_paint(cairo);
  cairo_set_font_size(cairo, 9);
  int at = 0;
  for (const Picture& picture : pictures) {
    place(cairo, picture, at % columns * cell, at / columns * (cell + kLabel), cell);
    ++at;
  }
  cairo_destroy(cairo);
  writePicture(page, args[1]);
  return 0;
}

}  // namespace content
