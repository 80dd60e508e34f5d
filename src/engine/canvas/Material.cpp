/*
 * Recolours pictures pixel by pixel in memory and hands the results out as textures. Values with
 * names come from JSON settings or from Set, and are read through VectorOf, which fills gaps with
 * defaults. Apply looks among the textures it has made and otherwise lets Change run the effect on
 * a copy of the picture. Set forgets those textures and raises the state number. They are held
 * weakly, so the caller has to keep a texture it wants to go on using.
 */
#include "engine/canvas/Material.h"

#include "engine/objects/DataAsset.h"
#include "engine/objects/Register.h"
#include "engine/screen/Bitmaps.h"

namespace vexmo {

namespace {

struct MaterialSettings {
  Effect effect = Effect::Tint;
  std::map<std::string, Colour> colours;
  std::map<std::string, float> numbers;

  static constexpr auto Fields() {
    using S = MaterialSettings;
    return FieldTable(Field("effect", &S::effect), Field("colours", &S::colours), Field("numbers", &S::numbers));
  }
  MaterialRef Make() const {
    const auto material = std::make_shared<Material>(effect);
    for (const auto& [name, value] : colours) material->Set(name, value);
    for (const auto& [name, value] : numbers) material->Set(name, value);
    return material;
  }
};

// One Material is made on loading, and whoever names the asset gets this same one: a Set on it
// shows wherever it is used, while Copy gives a separate one.
class MaterialAsset : public DataAsset, public MaterialSettings {
 public:
  MaterialRef Shared;
  void OnLoad() override { Shared = Make(); }
  static constexpr auto Fields() { return MaterialSettings::Fields(); }
};

// What VectorOf gives for values that were not set. Short lists are filled up with zeros, and a
// name missing here reads as four zeros.
constexpr std::pair<std::string_view, Material::Value> Defaults[] = {
    {"_Color1", {1, 1, 1, 1}}, {"_Color2", {1, 1, 1, 1}}, {"_ReferenceColor", {1, 1, 1, 1}},
    {"_Grey1", {0.5f}},        {"_Grey2", {0.5f}},        {"_BlendLevel", {1}},
};

// Measures the picture in the units of the half size, with zero in its middle. A half size of zero
// or less leaves the picture as it is and keeps the division below from a zero.
void RoundCorners(Bitmap& picture, const Material::Value& radii, const Material::Value& half) {
  const float unitsAcross = 2 * half[0] / static_cast<float>(picture.width);
  const float unitsDown = 2 * half[1] / static_cast<float>(picture.height);
  if (unitsAcross <= 0 || unitsDown <= 0) return;
  for (int y = 0; y < picture.height; ++y)
    for (int x = 0; x < picture.width; ++x) {
      const float across = (static_cast<float>(x) + 0.5f) * unitsAcross - half[0];
      const float down = (static_cast<float>(y) + 0.5f) * unitsDown - half[1];
      const float radius = radii[down < 0 ? (across < 0 ? 0 : 1) : (across < 0 ? 3 : 2)];
      const float beyondX = std::abs(across) - half[0] + radius, beyondY = std::abs(down) - half[1] + radius;
      if (beyondX <= 0 || beyondY <= 0) continue;
      // The edge fades over one pixel: a pixel whose centre lies right on the circle keeps half
      // its alpha, one half a pixel further in keeps it all.
      const float covered = std::clamp((radius - std::hypot(beyondX, beyondY)) / unitsAcross + 0.5f, 0.f, 1.f);
      uint32_t& pixel = picture.At(x, y);
      const Colour colour = FromPixel(pixel);
      if (covered < 1) pixel = ToPixel(colour.WithAlpha(colour.a * covered));
    }
}

float GreyOf(const Colour& colour) { return 0.299f * colour.r + 0.587f * colour.g + 0.114f * colour.b; }

}  // namespace

Material::Value Material::VectorOf(const std::string& name) const {
  if (const auto found = _values.find(name); found != _values.end()) return found->second;
  for (const auto& [each, value] : Defaults)
    if (each == name) return value;
  return {};
}

Colour Material::ColourOf(const std::string& name) const {
  const Value value = VectorOf(name);
  return {value[0], value[1], value[2], value[3]};
}

void Material::Set(const std::string& name, const Value& value) {
  // Compares with what would be read now, defaults included: setting "_BlendLevel" to 1 on a fresh
  // material keeps the made textures and the state.
  if (VectorOf(name) == value) return;
  _values[name] = value;
  _made.clear();
  ++_state;
}

TextureRef Material::Apply(const TextureRef& picture) {
  std::weak_ptr<Texture>& made = _made[picture];
  if (const TextureRef texture = made.lock()) return texture;
  const auto texture = std::make_shared<Texture>(Change(picture->Pixels()));
  // Has to come before the sweep: an entry that is still empty counts as expired, and its erasure
  // would leave the reference dangling.
  made = texture;
  std::erase_if(_made, [](const auto& each) { return each.first.expired() || each.second.expired(); });
  return texture;
}

Bitmap Material::Change(const Bitmap& picture) const {
  Bitmap changed = picture;
  const float blend = std::clamp(NumberOf("_BlendLevel"), 0.f, 1.f);
  const auto change = [&](const auto& pixelOf) {
    // Starting at 0 is no false match, since a pixel of 0 has no alpha and is skipped before the
    // comparison.
    uint32_t from = 0, to = 0;  // neighbours are often alike
    for (uint32_t& pixel : changed.pixels) {
      if (AlphaOf(pixel) == 0) continue;
      if (pixel != from) {
        from = pixel;
        const Colour colour = FromPixel(pixel);
        const Colour made = pixelOf(colour);
        to = ToPixel(Mix(colour, made, blend));
      }
      pixel = to;
    }
  };
  switch (_effect) {
    case Effect::Tint: {
      const Colour first = ColourOf("_Color1"), last = ColourOf("_Color2"), reference = ColourOf("_ReferenceColor");
      // With both greys at 0.5 the ends are 0 and 1. A "_Grey1" of 0.7 moves the beginning to 0.2,
      // and a shade of 0.6 then lies halfway between the two colours.
      const float begin = NumberOf("_Grey1") - 0.5f, end = NumberOf("_Grey2") + 0.5f;
      // Dividing by the squared length gives the reference itself the shade 1. A black reference
      // has no length, so the grey value takes over and no colour counts as beside it.
      const float strength = reference.r * reference.r + reference.g * reference.g + reference.b * reference.b;
      change([&](const Colour& colour) {
        // How far along the reference's shades, and how far beside them.
        const float shade = strength > 0
                                ? (colour.r * reference.r + colour.g * reference.g + colour.b * reference.b) / strength
                                : GreyOf(colour);
        const float beside = strength > 0
                                 ? std::abs(colour.r - shade * reference.r) + std::abs(colour.g - shade * reference.g) +
                                       std::abs(colour.b - shade * reference.b)
                                 : 0;
        const Colour tinted = Mix(first, last, std::clamp((shade - begin) / std::max(0.001f, end - begin), 0.f, 1.f));
        // Up to 0.1 beside the reference a colour is fully tinted, at 0.225 it is half of each,
        // and from 0.35 on it stays as it was.
        const Colour mixed = Mix(tinted, colour, std::clamp(beside * 4 - 0.4f, 0.f, 1.f));
        return mixed.WithAlpha(colour.a * tinted.a);
      });
      break;
    }
    case Effect::Grey:
      change([](const Colour& colour) {
        const float grey = 0.35f + GreyOf(colour) * 0.5f;
        return Colour{grey, grey, grey, colour.a};
      });
      break;
    case Effect::Shine: {
      const float width = static_cast<float>(changed.width), height = static_cast<float>(changed.height);
      // The band leans, as x + 0.4 y is the same all along it. In 100 by 100 pixels that sum runs
      // from 0 to almost 140, while the centre goes from -42 to 182 with a reach of 22, so the
      // band is out of sight at both ends.
      const float centre = Mix(-0.3f, 1.3f, NumberOf("_GlowPos")) * (width + height * 0.4f);
      const float reach = width * 0.22f;
      for (int y = 0; y < changed.height; ++y)
        for (int x = 0; x < changed.width; ++x) {
          const float away =
              std::abs(static_cast<float>(x) + static_cast<float>(y) * 0.4f - centre) / std::max(1.f, reach);
          uint32_t& pixel = changed.At(x, y);
          if (away >= 1 || AlphaOf(pixel) == 0) continue;
          const Colour colour = FromPixel(pixel);
          pixel = ToPixel(Mix(colour, Colour{1, 1, 1, colour.a}, (1 - away) * (1 - away) * 0.75f));
        }
      break;
    }
    case Effect::RoundedCorners:
      RoundCorners(changed, VectorOf("_r"), VectorOf("_halfSize"));
      break;
  }
  return changed;
}

void ReadJson(const Json& json, MaterialRef& material) {
  if (json.is_null()) {
    material = nullptr;
  } else if (json.is_string()) {
    material = Assets::Named<MaterialAsset>(json.get<std::string>()).Shared;
  } else {
    MaterialSettings settings;
    FromJson(json, settings);
    material = settings.Make();
  }
}
void WriteJson(Json& json, const MaterialRef&) { json = nullptr; }

const Register<MaterialAsset> registered({"Material"});

}  // namespace vexmo
