/*
 * Draws a rounded panel with its border, gradient and shadow into a texture. DrawShape turns units
 * into pixels, cuts the panel down to its corners and a short piece between them where the middle
 * is alike, and looks for a living texture under the same key. If there is none, Paint takes
 * smooth outlines from cairo as alpha and works out the colours pixel by pixel. The result carries
 * the edges and margins that belong to the texture.
 */
#include "engine/canvas/Shape.h"

#include <cairo.h>

#include <map>
#include <numbers>

#include "engine/core/ProcessWide.h"
#include "engine/screen/Bitmaps.h"

namespace vexmo {

namespace {

struct Panels {
  // Held weakly, so a panel nobody uses is freed; DrawShape sweeps out the dead entries whenever
  // it draws a new one.
  std::map<std::vector<float>, std::weak_ptr<Texture>> drawn;
};

struct Sides {
  int left = 0, top = 0, right = 0, bottom = 0;
};

// In pixels, all sizes settled.
struct Plan {
  Sides margin;
  int width, height;  // of the panel alone
  std::array<float, 4> radii;
  float border, softness;
  Vector2 shadowOffset;
};

void AddOutline(cairo_t* context, const Plan& plan, float inset) {
  constexpr double quarter = std::numbers::pi / 2;
  const double left = plan.margin.left + inset, top = plan.margin.top + inset;
  const double right = plan.margin.left + plan.width - inset, bottom = plan.margin.top + plan.height - inset;
  // Less the inset, so that a border stays equally broad round a corner: a radius of 12 with a
  // border of 4 leaves 8 inside, and one of 3 leaves a sharp corner.
  const auto radius = [&](size_t corner) { return std::max(0.0, double(plan.radii[corner]) - inset); };
  cairo_new_path(context);
  // With y pointing down, growing angles run clockwise. Cairo joins each arc to the one before by
  // a straight line, which makes the sides.
  cairo_arc(context, left + radius(0), top + radius(0), radius(0), 2 * quarter, 3 * quarter);
  cairo_arc(context, right - radius(1), top + radius(1), radius(1), 3 * quarter, 4 * quarter);
  cairo_arc(context, right - radius(2), bottom - radius(2), radius(2), 0, quarter);
  cairo_arc(context, left + radius(3), bottom - radius(3), radius(3), quarter, 2 * quarter);
  cairo_close_path(context);
}

Bitmap Outline(const Plan& plan, float inset) {
  Drawing drawing(plan.margin.left + plan.width + plan.margin.right,
                  plan.margin.top + plan.height + plan.margin.bottom);
  AddOutline(drawing.Context(), plan, inset);
  cairo_set_source_rgb(drawing.Context(), 1, 1, 1);
  cairo_fill(drawing.Context());
  return drawing.Finish();
}

// Too fine to be seen, it keeps broad gradients free of stripes.
float Grain(int x, int y) {
  constexpr uint8_t order[8][8] = {{0, 32, 8, 40, 2, 34, 10, 42},  {48, 16, 56, 24, 50, 18, 58, 26},
                                   {12, 44, 4, 36, 14, 46, 6, 38}, {60, 28, 52, 20, 62, 30, 54, 22},
                                   {3, 35, 11, 43, 1, 33, 9, 41},  {51, 19, 59, 27, 49, 17, 57, 25},
                                   {15, 47, 7, 39, 13, 45, 5, 37}, {63, 31, 55, 23, 61, 29, 53, 21}};
  // Stays below half a step of an 8-bit channel either way and repeats every 8 pixels.
  return (static_cast<float>(order[y & 7][x & 7]) - 31.5f) / 64 / 255;
}

Bitmap Paint(const Shape& shape, const Plan& plan) {
  const Bitmap outer = Outline(plan, 0);
  const Bitmap inner = plan.border > 0 ? Outline(plan, plan.border) : Bitmap();
  const Bitmap ground =
      shape.shadow ? ShadowOf(outer, shape.shadow->colour, plan.shadowOffset, plan.softness) : Bitmap();
  const bool hasGradient = shape.gradient.size() >= 2;
  const float angle = shape.angle * std::numbers::pi_v<float> / 180;
  const float width = static_cast<float>(plan.width), height = static_cast<float>(plan.height);
  const Vector2 way{std::cos(angle), std::sin(angle)};
  // The extent of the panel along the gradient, so that both colours are reached just at its
  // outermost edges or corners. For 200 by 100 pixels it is 200 at angle 0, which runs to the
  // right, and 100 at 90, which runs down.
  const float length = std::abs(width * way.x) + std::abs(height * way.y);
  const Vector2 step = way * (1 / length);
  const Vector2 start{0.5f - width / 2 - static_cast<float>(plan.margin.left),
                      0.5f - height / 2 - static_cast<float>(plan.margin.top)};
  Bitmap painted(outer.width, outer.height);
  for (int y = 0; y < outer.height; ++y)
    for (int x = 0; x < outer.width; ++x) {
      const int coverage = AlphaOf(outer.At(x, y));
      if (coverage == 0 && shape.shadow) {
        painted.At(x, y) = ground.At(x, y);
        continue;
      }
      Colour colour = shape.colour;
      if (hasGradient) {
        const float along = (static_cast<float>(x) + start.x) * step.x + (static_cast<float>(y) + start.y) * step.y;
        colour = Mix(shape.gradient[0], shape.gradient[1], std::clamp(along + 0.5f, 0.f, 1.f));
        const float grain = Grain(x, y);
        colour = {colour.r + grain, colour.g + grain, colour.b + grain, colour.a};
      }
      // An inner alpha of 0 gives pure border and 255 pure filling; the soft edge between them
      // blends the two.
      if (plan.border > 0) colour = Mix(shape.borderColour, colour, static_cast<float>(AlphaOf(inner.At(x, y))) / 255);
      if (coverage < 255) colour.a *= static_cast<float>(coverage) / 255;
      if (shape.shadow && colour.a < 1) colour = Over(colour, FromPixel(ground.At(x, y)));
      painted.At(x, y) = ToPixel(colour);
    }
  return painted;
}

}  // namespace

void ReadJson(const Json& json, Radii& radii) {
  if (json == "full") {
    radii.corners.fill(Radii::Full);
  } else if (json.is_array()) {
    // The loop below reads json[i] without checking the length, so it relies on FromJson to refuse
    // this text in place of a number.
    FromJson(json.size() == 4 ? json[0] : Json("four corners"), radii.corners[0]);
    for (size_t i = 1; i < 4; ++i) FromJson(json[i], radii.corners[i]);
  } else {
    float radius = 0;
    FromJson(json, radius);
    radii.corners.fill(radius);
  }
}
void WriteJson(Json& json, const Radii& radii) { json = radii.corners; }

void ReadJson(const Json& json, Shadow& shadow) {
  // Old values are dropped first: true takes the defaults as they are, and an object changes just
  // what it names.
  shadow = {};
  if (json == true) return;
  if (!json.is_object()) fields::Refuse(json, "a shadow");
  for (const auto& [name, value] : json.items())
    if (name == "offset")
      FromJson(value, shadow.offset);
    else if (name == "softness")
      FromJson(value, shadow.softness);
    else if (name == "colour")
      FromJson(value, shadow.colour);
    else
      throw JsonError("unknown setting " + name);
}
void WriteJson(Json& json, const Shadow& shadow) {
  json = {{"offset", ToJson(shadow.offset)}, {"softness", shadow.softness}, {"colour", ToJson(shadow.colour)}};
}

DrawnPicture DrawShape(const Shape& shape, Vector2 size, float density, bool isWhole) {
  Plan plan{};
  plan.width = std::max(1, static_cast<int>(std::lround(size.x * density)));
  plan.height = std::max(1, static_cast<int>(std::lround(size.y * density)));
  // Taken from the full size, before the sides are cut down: 200 by 80 pixels allow a radius of
  // 40.
  const float roundest = static_cast<float>(std::min(plan.width, plan.height)) / 2;
  for (size_t i = 0; i < 4; ++i) plan.radii[i] = std::min(shape.radius.corners[i] * density, roundest);
  plan.border = shape.border * density;
  int reach = 0;
  if (shape.shadow) {
    plan.softness = shape.shadow->softness * density;
    plan.shadowOffset = shape.shadow->offset * density;
    reach = static_cast<int>(std::ceil(plan.softness * 3));
    const int right = static_cast<int>(std::lround(plan.shadowOffset.x)),
              up = static_cast<int>(std::lround(plan.shadowOffset.y));
    // The offset counts upwards, so a shadow that falls down needs less room above. With a reach
    // of 12 and a shadow 4 to the right and 6 down, the margins are 8 left, 6 above, 16 right and
    // 18 below.
    plan.margin = {std::max(0, reach - right), std::max(0, reach + up), std::max(0, reach + right),
                   std::max(0, reach - up)};
  }
  // A clear rim keeps turned edges smooth.
  if (isWhole)
    for (int* side : {&plan.margin.left, &plan.margin.top, &plan.margin.right, &plan.margin.bottom})
      *side = std::max(*side, 1);

  // What lies between the corners is alike, along one side even in a gradient: a piece stands for all of it.
  const auto corner = [&](size_t a, size_t b, float shadowInwards) {
    const float own = std::max({plan.radii[a], plan.radii[b], plan.border});
    return static_cast<int>(std::ceil(own + std::max(0.f, shadowInwards))) + reach + 1;
  };
  const Vector2 offset = plan.shadowOffset;
  // Each edge holds its corners or border, the way the shadow moved inwards, and its blur. With
  // radii of 12, a reach of 12 and a shadow 4 to the right, the left edge is 12 + 4 + 12 + 1 = 29
  // and the right one 25, so without a gradient 55 pixels stand for any greater width.
  Sides edges{corner(0, 3, offset.x), corner(0, 1, -offset.y), corner(1, 2, -offset.x), corner(2, 3, offset.y)};
  const bool hasGradient = shape.gradient.size() >= 2;
  // Opposite directions count alike: 270 becomes -90 and 180 becomes 0. A gradient straight up or
  // down is alike along the width, a level one along the height.
  const float turn = std::remainder(shape.angle, 180.f);
  // One pixel drawn out would repeat a single line of Grain; 64 hold its pattern eight times.
  const int piece = hasGradient ? 64 : 1;
  const auto shorten = [&](int& length, int& first, int& last, bool isAlike) {
    if (isAlike && !isWhole && first + last + piece < length)
      length = first + last + piece;
    else
      first = last = -1;
  };
  shorten(plan.width, edges.left, edges.right, !hasGradient || std::abs(turn) == 90);
  shorten(plan.height, edges.top, edges.bottom, !hasGradient || turn == 0);

  constexpr int longestTexture = 8192;
  // Checked after the cut, so a long panel that could be shortened keeps its density. Otherwise
  // 10000 pixels come down to about 8110, and all sizes are worked out anew from the lower
  // density.
  if (const int longest = std::max(plan.width, plan.height); longest > longestTexture)
    return DrawShape(shape, size, density * longestTexture / static_cast<float>(longest) * 0.99f, isWhole);

  // The sizes go in as cut down, so panels of different widths can share one texture when only
  // their middle differs.
  std::vector<float> key = {static_cast<float>(plan.width), static_cast<float>(plan.height), plan.border, shape.angle};
  const auto add = [&](const Colour& colour) { key.insert(key.end(), {colour.r, colour.g, colour.b, colour.a}); };
  key.insert(key.end(), plan.radii.begin(), plan.radii.end());
  add(shape.colour);
  for (const Colour& colour : shape.gradient) add(colour);
  if (plan.border > 0) add(shape.borderColour);
  if (shape.shadow) {
    key.insert(key.end(), {plan.softness, plan.shadowOffset.x, plan.shadowOffset.y});
    add(shape.shadow->colour);
  }
  auto& drawn = ProcessWide<Panels>().drawn;
  TextureRef texture = drawn[key].lock();
  if (!texture) {
    // This also erases the empty entry that the lookup has just made, so the texture is entered
    // anew by its key.
    std::erase_if(drawn, [](const auto& each) { return each.second.expired(); });
    texture = std::make_shared<Texture>(Paint(shape, plan));
    drawn[key] = texture;
  }
  // An edge of -1 marks a direction that was not cut down and becomes 0; otherwise the margin is
  // part of the fixed edge.
  const auto border = [](int edge, int margin) { return edge < 0 ? 0.f : static_cast<float>(edge + margin); };
  const auto units = [&](int pixels) { return static_cast<float>(pixels) / density; };
  return {
      texture,
      {border(edges.left, plan.margin.left), border(edges.top, plan.margin.top), border(edges.right, plan.margin.right),
       border(edges.bottom, plan.margin.bottom), hasGradient && (edges.left >= 0 || edges.top >= 0)},
      {units(plan.margin.left), units(plan.margin.top), units(plan.margin.right), units(plan.margin.bottom)},
      density};
}

}  // namespace vexmo
