#include "engine/canvas/Sprite.h"

#include <cairo.h>
#include <librsvg/rsvg.h>

#include <array>
#include <map>

#include "engine/core/Log.h"
#include "engine/core/ProcessWide.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "engine/screen/Bitmaps.h"
#include "engine/screen/PictureFiles.h"

namespace vexmo {

namespace {

struct Art {
  std::map<std::string, SpriteRef, std::less<>> sprites;
};

// Particles ask for their picture in every frame and hold none.
class LatestSmallPictures {
 public:
  void Keep(const TextureRef& texture) {
    // Pixels count, not sides: 200 by 100 is kept, 200 by 200 isn't. The ring has 48 places, so
    // the 49th picture takes the place of the first and lets go of it.
    if (texture->Width() * texture->Height() <= 160 * 160) _kept[_count++ % _kept.size()] = texture;
  }

 private:
  std::array<TextureRef, 48> _kept;
  size_t _count = 0;
};

// The sizes at which a picture is on show right now.
class Sizes {
 public:
  template <class Make>
  TextureRef Find(int width, int height, const Make& make) {
    // Has to come before the entry below is made: a new entry is empty, counts as expired and
    // would be erased while `made` still refers to it.
    std::erase_if(_made, [](const auto& each) { return each.second.expired(); });
    std::weak_ptr<Texture>& made = _made[{width, height}];
    if (const TextureRef texture = made.lock()) return texture;
    // The table holds only a weak reference, so this local one keeps the texture alive until it is
    // returned.
    const auto texture = std::make_shared<Texture>(make());
    made = texture;
    // Without this, a caller that lets go of the texture after drawing would have it made anew in
    // the next frame.
    ProcessWide<LatestSmallPictures>().Keep(texture);
    return texture;
  }

 private:
  std::map<std::pair<int, int>, std::weak_ptr<Texture>> _made;
};

class BitmapSprite : public Sprite {
 public:
  BitmapSprite(std::string name, Bitmap bitmap) : _texture(std::make_shared<Texture>(std::move(bitmap))) {
    _name = std::move(name);
    _size = {static_cast<float>(_texture->Width()), static_cast<float>(_texture->Height())};
  }

  // A device shrinks roughly: much smaller ones are worked out here.
  TextureRef Picture(int width, int height) override {
    // From a picture of 100 by 100, 75 by 75 is scaled here, but 76 in either direction gets the
    // whole texture. The answer can thus be larger than what was asked for.
    if (width < 1 || height < 1 || width * 4 > _texture->Width() * 3 || height * 4 > _texture->Height() * 3)
      return _texture;
    return _sizes.Find(width, height, [&] { return Resized(_texture->Pixels(), width, height); });
  }

 private:
  TextureRef _texture;
  Sizes _sizes;
};

// Pink squares, as large as an icon.
Bitmap StandIn() {
  Bitmap bitmap(96, 96);
  // Squares of 24 pixels, four to a side: at (0, 0) the sum is 0 and gives the dark colour, at
  // (24, 0) it is 1 and gives the pink.
  for (int y = 0; y < 96; ++y)
    for (int x = 0; x < 96; ++x) bitmap.At(x, y) = (x / 24 + y / 24) % 2 ? 0xffff3fd0 : 0xff22315e;
  return bitmap;
}

// Views name far more art than is ever on show, so it is read only for drawing, and its size is taken from its head.
class VectorSprite : public Sprite {
 public:
  VectorSprite(std::string name, std::string svg) : _svg(std::move(svg)) {
    _name = std::move(name);
    _size = StatedSize().value_or(Vector2());
    if (_size == Vector2()) _size = SizeOf(*Read());
    constexpr std::string_view mark = "data-edges=\"";
    if (const size_t edges = _svg.find(mark); edges != _svg.npos)
      std::sscanf(_svg.c_str() + edges + mark.size(), "%f %f %f %f", &_edges.left, &_edges.top, &_edges.right,
                  &_edges.bottom);
  }

  TextureRef Picture(int width, int height) override {
    return _sizes.Find(std::clamp(width, 1, 4096), std::clamp(height, 1, 4096), [&] {
      try {
        return Draw(*Read(), width, height);
      } catch (const std::exception& error) {
        Log::Warning("Art {} can't be shown: {}", _name, error.what());
        return Resized(StandIn(), width, height);
      }
    });
  }

 private:
  struct Freed {
    void operator()(RsvgHandle* art) const { g_object_unref(art); }
  };

  std::unique_ptr<RsvgHandle, Freed> Read() const {
    GError* error = nullptr;
    if (auto* art = rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(_svg.data()), _svg.size(), &error))
      return std::unique_ptr<RsvgHandle, Freed>(art);
    // Copied before the error is freed, as the message belongs to it.
    const std::string reason = error->message;
    g_error_free(error);
    throw std::runtime_error(reason);
  }

  std::optional<Vector2> StatedSize() const {
    Vector2 size;
    char end = 0;
    // Fits only a head in just this order. The last %c has to meet the closing quote: height="24"
    // passes, while height="24px" yields a 'p' and leaves the size to the parser.
    const int found = std::sscanf(_svg.c_str(), "<svg xmlns=%*s width=\"%f\" height=\"%f%c", &size.x, &size.y, &end);
    return found == 3 && end == '"' ? std::optional(size) : std::nullopt;
  }

  static Vector2 SizeOf(RsvgHandle& art) {
    double width = 0, height = 0;
    // Fails for sizes that depend on their surroundings, such as percentages. Then the view box
    // gives the size, or 100 by 100 where there is none.
    if (!rsvg_handle_get_intrinsic_size_in_pixels(&art, &width, &height)) {
      gboolean hasBox = false;
      RsvgRectangle box{};
      rsvg_handle_get_intrinsic_dimensions(&art, nullptr, nullptr, nullptr, nullptr, &hasBox, &box);
      width = hasBox ? box.width : 100;
      height = hasBox ? box.height : 100;
    }
    return {static_cast<float>(width), static_cast<float>(height)};
  }

  Bitmap Draw(RsvgHandle& art, int width, int height) const {
    Drawing drawing(width, height);
    // In the art's own units, as the context does the scaling. Each axis has its own factor: art
    // of 50 by 50 asked for at 100 by 200 is scaled by 2 and by 4.
    const RsvgRectangle area{0, 0, _size.x, _size.y};
    cairo_scale(drawing.Context(), width / _size.x, height / _size.y);
    rsvg_handle_render_document(&art, drawing.Context(), &area, nullptr);
    return drawing.Finish();
  }

  std::string _svg;
  Sizes _sizes;
};

// Names come from view files and from the server: none may lead out of the folder.
std::filesystem::path FileOf(std::string_view name) {
  // A leading slash would make the path operator drop the folder before it. Two dots are refused
  // anywhere, even within a word.
  if (name.empty() || name.front() == '/' || name.find("..") != name.npos || name.find('\0') != name.npos) return {};
  // The order decides when several files share a name: vector art goes before bitmaps.
  for (const char* extension : {".svg", ".png", ".jpg"}) {
    const std::filesystem::path file = Folders::Assets() / "art" / (std::string(name) + extension);
    if (Files::Exists(file)) return file;
  }
  return {};
}

SpriteRef Load(const std::string& name) {
  const std::filesystem::path file = FileOf(name);
  try {
    if (file.empty()) throw std::runtime_error("there is no such file");
    const std::string bytes = Files::Read(file);
    if (file.extension() == ".svg") return std::make_shared<VectorSprite>(name, bytes);
    return std::make_shared<BitmapSprite>(name, DecodePicture(bytes));
  } catch (const std::exception& error) {
    Log::Warning("Art {} can't be shown: {}", name, error.what());
    // Named stores this one too, so a missing file is looked for and logged once, until
    // ReleaseUnused drops it. It keeps the name, so WriteJson writes back what was read.
    return std::make_shared<BitmapSprite>(name, StandIn());
  }
}

}  // namespace

SpriteRef Sprite::Named(const std::string& name) {
  auto& sprites = ProcessWide<Art>().sprites;
  const auto found = sprites.find(name);
  return found != sprites.end() ? found->second : sprites[name] = Load(name);
}

bool Sprite::Exists(const std::string& name) { return !FileOf(name).empty(); }

SpriteRef Sprite::FromBitmap(Bitmap bitmap, std::string name) {
  return std::make_shared<BitmapSprite>(std::move(name), std::move(bitmap));
}

void Sprite::ReleaseUnused() {
  // A count of one is the table's own reference. Textures that someone still holds outlive their
  // sprite.
  std::erase_if(ProcessWide<Art>().sprites, [](const auto& each) { return each.second.use_count() == 1; });
}

void ReadJson(const Json& json, SpriteRef& sprite) {
  const std::string name = json.is_null() ? "" : fields::ToText(json);
  sprite = name.empty() ? nullptr : Sprite::Named(name);
}

void WriteJson(Json& json, const SpriteRef& sprite) { json = sprite ? Json(sprite->Name()) : Json(nullptr); }

}  // namespace vexmo
