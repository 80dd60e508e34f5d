#pragma once

#include <array>
#include <map>
#include <memory>
#include <string>

#include "engine/screen/Texture.h"

namespace vexmo {

class Material;
using MaterialRef = std::shared_ptr<Material>;

enum class Effect {
  Tint,   // two colours laid over the grey values
  Grey,   // as if switched off
  Shine,  // a bright band that crosses the picture
  RoundedCorners,
};
constexpr auto Enumerators(Effect) {
  return std::to_array<std::pair<std::string_view, Effect>>({{"tint", Effect::Tint},
                                                             {"grey", Effect::Grey},
                                                             {"shine", Effect::Shine},
                                                             {"roundedCorners", Effect::RoundedCorners}});
}

// Changes the colours of a picture by values with names. What it makes of one is kept until a value changes.
//   Tint   From "_Color1" where the picture is black to "_Color2" where it is white. "_Grey1" and "_Grey2" shift the
//          two ends, 0.5 leaving them there. Only shades of "_ReferenceColor" change, by the share of "_BlendLevel".
//   Grey   "_BlendLevel".
//   Shine  "_GlowPos": where the band stands, from 0 before the left edge to 1 behind the right one.
//   RoundedCorners  "_r": the radii, from the upper left corner clockwise; "_halfSize": half the size in the same
//   units.
// Values of other names are kept and change nothing.
class Material {
 public:
  using Value = std::array<float, 4>;

  explicit Material(Effect effect = Effect::Tint) : _effect(effect) {}
  MaterialRef Copy() const { return std::make_shared<Material>(*this); }

  Value VectorOf(const std::string& name) const;
  float NumberOf(const std::string& name) const { return VectorOf(name)[0]; }
  Colour ColourOf(const std::string& name) const;
  void Set(const std::string& name, const Value& value);
  void Set(const std::string& name, float value) { Set(name, Value{value, 0, 0, 0}); }
  void Set(const std::string& name, const Colour& value) { Set(name, Value{value.r, value.g, value.b, value.a}); }

  int State() const { return _state; }  // another one after every change
  TextureRef Apply(const TextureRef& picture);

 private:
  Bitmap Change(const Bitmap& picture) const;

  Effect _effect;
  int _state = 0;
  std::map<std::string, Value> _values;
  std::map<std::weak_ptr<Texture>, std::weak_ptr<Texture>, std::owner_less<>> _made;
};

// In files: the name of a data asset of the type Material, or its settings:
// {"effect": "tint", "colours": {"_Color1": "#F6A202"}, "numbers": {"_BlendLevel": 0.5}}.
void ReadJson(const Json& json, MaterialRef& material);
void WriteJson(Json& json, const MaterialRef& material);

}  // namespace vexmo
