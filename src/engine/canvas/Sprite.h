#pragma once

#include <memory>
#include <string>

#include "engine/screen/Painter.h"

namespace vexmo {

class Sprite;
using SpriteRef = std::shared_ptr<Sprite>;

// A picture to show: art of the game by its name, or one that was downloaded. Vector art is drawn for each size at
// which it is shown.
class Sprite {
 public:
  virtual ~Sprite() = default;

  // A path below assets/art without its extension. What is missing is logged and gets a stand-in that nobody overlooks.
  static SpriteRef Named(const std::string& name);
  static bool Exists(const std::string& name);
  static SpriteRef FromBitmap(Bitmap bitmap, std::string name = {});
  // Drops art that nobody shows.
  static void ReleaseUnused();

  const std::string& Name() const { return _name; }
  Vector2 Size() const { return _size; }  // in units, as drawn by its maker
  // Edges that keep their size when it is sliced, in units. Vector art names them: data-edges="left top right bottom".
  const Borders& Edges() const { return _edges; }

  // Its pixels for being shown this many pixels wide and high.
  virtual TextureRef Picture(int width, int height) = 0;

 protected:
  std::string _name;
  Vector2 _size;
  Borders _edges;
};

// In files: a name, or null for none.
void ReadJson(const Json& json, SpriteRef& sprite);
void WriteJson(Json& json, const SpriteRef& sprite);

}  // namespace vexmo
