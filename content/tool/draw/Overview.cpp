// The command that lays everything drawn below a folder on one page.

#include <rapidjson/document.h>

#include <algorithm>
#include <cmath>

#include "content/tool/Commands.h"
#include "content/tool/draw/Sheet.h"

namespace content {

namespace {

namespace fs = std::filesystem;

// Up to kFew pictures stand in 2 columns of 750, more of them in 10 columns of 150. kLabel is the
// height kept free under each row for the captions.
constexpr int kPageWidth = 1500, kLabel = 16;
constexpr size_t kFew = 12;  // so few pictures are shown large

// The frames of a sheet, each as a picture of its own.
void addFrames(const fs::path& plist, std::vector<Picture>& pictures,
               std::set<fs::path>& textures) {
  rapidjson::Document sheet;
  // A plist that does not parse as JSON or has no frames adds nothing here. Its texture is then
  // not remembered either, so the PNG beside it is shown whole.
  if (sheet.Parse(readWhole(plist).c_str()).HasParseError() || !sheet.HasMember("frames")) return;
  const fs::path file = plist.parent_path() / sheet["metadata"]["textureFileName"].GetString();
  const Surface texture = readGamePicture(file);
  textures.insert(file);
  for (const auto& [name, frame] : sheet["frames"].GetObject()) {
    pictures.push_back({name.GetString(), cut(texture, frame["x"].GetInt(), frame["y"].GetInt(),
                                              frame["w"].GetInt(), frame["h"].GetInt())});
  }
}

// Takes the sheets first and the loose pictures second. The first pass has to be complete before
// the second starts, because it finds out which PNGs are textures whose frames are already shown.
std::vector<Picture> everythingIn(const fs::path& where) {
  std::vector<fs::path> files;
  if (fs::is_directory(where)) {
    for (const auto& entry : fs::recursive_directory_iterator(where)) files.push_back(entry.path());
  } else {
    files.push_back(where);
  }
  // A folder is walked in no fixed order; sorting gives the same page for the same files.
  std::sort(files.begin(), files.end());

  std::vector<Picture> pictures;
  std::set<fs::path> textures;
  for (const auto& file : files) {
    if (file.extension() == ".plist") addFrames(file, pictures, textures);
  }
  for (const auto& file : files) {
    // Paths are compared as they are written, so this relies on addFrames building the texture's
    // path from the plist's own folder.
    if (file.extension() != ".png" || textures.contains(file)) continue;
    pictures.push_back({fs::relative(file, where).string(), readGamePicture(file)});
  }
  return pictures;
}

// Shrinks a picture to leave 8 free in its cell, but does not enlarge it. In a cell of 150 a
// picture of 300x100 gets min(1, 142/300, 142/100), about 0.47.
double scaleOf(const Picture& picture, double cell) {
  const double width = cairo_image_surface_get_width(picture.surface.get());
  const double height = cairo_image_surface_get_height(picture.surface.get());
  return std::min({1.0, (cell - 8) / width, (cell - 8) / height});
}

void place(cairo_t* cairo, const Picture& picture, double x, double y, double cell) {
  const int width = cairo_image_surface_get_width(picture.surface.get());
  const int height = cairo_image_surface_get_height(picture.surface.get());
  const double scale = scaleOf(picture, cell);
  cairo_save(cairo);
  cairo_translate(cairo, x + (cell - width * scale) / 2, y);
  cairo_scale(cairo, scale, scale);
  cairo_set_source_surface(cairo, picture.surface.get(), 0, 0);
  cairo_paint(cairo);
  cairo_restore(cairo);

  // The scale is undone by now, so captions are equally large under big and small pictures. The
  // size they tell is the one before shrinking.
  cairo_set_source_rgb(cairo, 1, 1, 1);
  cairo_move_to(cairo, x + 4, y + height * scale + 10);
  const std::string size = std::to_string(width) + "x" + std::to_string(height);
  cairo_show_text(cairo, (fs::path(picture.name).filename().string() + " " + size).c_str());
}

}  // namespace

int makeOverview(Arguments args) {
  const auto pictures = everythingIn(args[0]);
  const size_t columns = pictures.size() <= kFew ? 2 : 10;
  const double cell = kPageWidth / static_cast<double>(columns);

  // Each row is as high as its highest picture.
  std::vector<double> tops = {4};
  // Collects the top of each row and, as the last entry, the height of the page: 25 pictures in 10
  // columns make 3 rows and 4 entries. The heights need the same scaleOf that place uses, or rows
  // would overlap.
  for (size_t first = 0; first < pictures.size(); first += columns) {
    double highest = 0;
    for (size_t i = first; i < std::min(first + columns, pictures.size()); ++i) {
      const double height = cairo_image_surface_get_height(pictures[i].surface.get());
      highest = std::max(highest, height * scaleOf(pictures[i], cell));
    }
    tops.push_back(tops.back() + highest + kLabel);
  }

  const Surface page = makeSurface(kPageWidth, tops.back());
  cairo_t* cairo = cairo_create(page.get());
  cairo_set_source_rgb(cairo, 0.36, 0.42, 0.52);
  cairo_paint(cairo);
  cairo_set_font_size(cairo, 9);
  for (size_t i = 0; i < pictures.size(); ++i) {
    place(cairo, pictures[i], static_cast<double>(i % columns) * cell, tops[i / columns], cell);
  }
  cairo_destroy(cairo);
  writePicture(page, args[1]);
  return 0;
}

}  // namespace content
