// The command that lays everything drawn below a folder on one page.

#include <rapidjson/document.h>

#include <algorithm>
#include <cmath>

#include "content/tool/Commands.h"
#include "content/tool/draw/Sheet.h"

namespace content {

namespace {

namespace fs = std::filesystem;

constexpr int kCell = 150, kLabel = 16, kColumns = 10;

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

std::vector<Picture> everythingBelow(const fs::path& folder) {
  std::vector<fs::path> files;
  for (const auto& entry : fs::recursive_directory_iterator(folder)) files.push_back(entry.path());
  std::sort(files.begin(), files.end());

  std::vector<Picture> pictures;
  std::set<fs::path> textures;
  for (const auto& file : files) {
    if (file.extension() == ".plist") addFrames(file, pictures, textures);
  }
  for (const auto& file : files) {
    if (file.extension() != ".png" || textures.contains(file)) continue;
    pictures.push_back({fs::relative(file, folder).string(), readPicture(file)});
  }
  return pictures;
}

void place(cairo_t* cairo, const Picture& picture, double x, double y) {
  const double width = cairo_image_surface_get_width(picture.surface.get());
  const double height = cairo_image_surface_get_height(picture.surface.get());
  const double scale = std::min({1.0, (kCell - 8) / width, (kCell - 8) / height});
  cairo_save(cairo);
  cairo_translate(cairo, x + (kCell - width * scale) / 2, y + (kCell - height * scale) / 2);
  cairo_scale(cairo, scale, scale);
  cairo_set_source_surface(cairo, picture.surface.get(), 0, 0);
  cairo_paint(cairo);
  cairo_restore(cairo);

  cairo_set_source_rgb(cairo, 1, 1, 1);
  const std::string size =
      std::to_string(static_cast<int>(width)) + "x" + std::to_string(static_cast<int>(height));
  const std::string name = fs::path(picture.name).filename().string();
  cairo_move_to(cairo, x + 4, y + kCell + 10);
  cairo_show_text(cairo, (name + " " + size).c_str());
}

}  // namespace

int makeOverview(Arguments args) {
  const auto pictures = everythingBelow(args[0]);
  const auto rows = static_cast<int>((pictures.size() + kColumns - 1) / kColumns);
  const Surface page = makeSurface(kColumns * kCell, std::max(rows, 1) * (kCell + kLabel));
  cairo_t* cairo = cairo_create(page.get());
  cairo_set_source_rgb(cairo, 0.36, 0.42, 0.52);
  cairo_paint(cairo);
  cairo_set_font_size(cairo, 9);
  for (size_t i = 0; i < pictures.size(); ++i) {
    place(cairo, pictures[i], static_cast<double>(i % kColumns) * kCell,
          static_cast<double>(i / kColumns) * (kCell + kLabel));
  }
  cairo_destroy(cairo);
  writePicture(page, args[1]);
  return 0;
}

}  // namespace content
