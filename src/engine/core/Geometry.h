/*
 * Points, rectangles, flat transformations and colours as plain values, with their arithmetic,
 * blending and forms in text and JSON. Vector2 and Vector3 turn into each other without a cast, so
 * z is lost or 0 where one is passed for the other. Vectors compare with a tolerance, but Rect and
 * Colour compare exactly. A Matrix is applied to a point by multiplying from the left.
 */
#pragma once

#include <algorithm>
#include <cmath>

#include "engine/data/Fields.h"

namespace vexmo {

// Units of the canvas, 1080 across a phone; y grows upwards.
struct Vector2 {
  float x = 0;
  float y = 0;

  friend Vector2 operator+(Vector2 a, Vector2 b) { return {a.x + b.x, a.y + b.y}; }
  friend Vector2 operator-(Vector2 a, Vector2 b) { return {a.x - b.x, a.y - b.y}; }
  friend Vector2 operator*(Vector2 a, Vector2 b) { return {a.x * b.x, a.y * b.y}; }
  friend Vector2 operator*(Vector2 a, float factor) { return {a.x * factor, a.y * factor}; }
  Vector2& operator+=(Vector2 other) { return *this = *this + other; }
  Vector2& operator-=(Vector2 other) { return *this = *this - other; }
  // Near enough counts as equal: a squared distance below 1e-10.
  friend bool operator==(Vector2 a, Vector2 b) {
    // Points up to about 0.00001 apart are equal, so a equal to b and b to c doesn't make a equal
    // to c.
    return (a.x - b.x) * (a.x - b.x) + (a.y - b.y) * (a.y - b.y) < 1e-10f;
  }
  float Length() const { return std::hypot(x, y); }
};

struct Vector3 {
  float x = 0;
  float y = 0;
  float z = 0;

  Vector3() = default;
  Vector3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
  Vector3(Vector2 flat, float z = 0) : x(flat.x), y(flat.y), z(z) {}
  operator Vector2() const { return {x, y}; }

  friend Vector3 operator+(Vector3 a, Vector3 b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
  friend Vector3 operator-(Vector3 a, Vector3 b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
  friend Vector3 operator*(Vector3 a, float factor) { return {a.x * factor, a.y * factor, a.z * factor}; }
  friend bool operator==(Vector3 a, Vector3 b) {
    const Vector3 way = a - b;
    return way.x * way.x + way.y * way.y + way.z * way.z < 1e-10f;
  }
};

struct Rect {
  float x = 0;  // of the lower left corner
  float y = 0;
  float width = 0;
  float height = 0;

  Vector2 Size() const { return {width, height}; }
  Vector2 Min() const { return {x, y}; }
  Vector2 Max() const { return {x + width, y + height}; }
  Vector2 Centre() const { return {x + width / 2, y + height / 2}; }
  // The right and upper edges are outside, so a point on the border of two neighbours belongs to
  // one, and an empty rectangle holds none.
  bool Contains(Vector2 point) const {
    return point.x >= x && point.y >= y && point.x < x + width && point.y < y + height;
  }
  friend Rect Intersection(const Rect& a, const Rect& b) {
    const Vector2 min{std::max(a.x, b.x), std::max(a.y, b.y)};
    const Vector2 max{std::min(a.Max().x, b.Max().x), std::min(a.Max().y, b.Max().y)};
    // Apart, max lies below min: spans of 0 to 10 and 20 to 30 would give -10, so the size is held
    // at 0.
    return {min.x, min.y, std::max(0.f, max.x - min.x), std::max(0.f, max.y - min.y)};
  }
  // The smallest one round both.
  friend Rect Union(const Rect& a, const Rect& b) {
    // An empty rectangle still counts with its corner: the default one stretches the result to
    // include the origin.
    const Vector2 min{std::min(a.x, b.x), std::min(a.y, b.y)};
    const Vector2 max{std::max(a.Max().x, b.Max().x), std::max(a.Max().y, b.Max().y)};
    return {min.x, min.y, max.x - min.x, max.y - min.y};
  }
  friend bool operator==(const Rect&, const Rect&) = default;
};

// A flat transformation: turn, stretch, then move.
struct Matrix {
  // a and b are where the x axis goes, c and d the y axis; the defaults change nothing.
  float a = 1, b = 0, c = 0, d = 1, x = 0, y = 0;

  friend Vector2 operator*(const Matrix& m, Vector2 v) {
    return {m.a * v.x + m.c * v.y + m.x, m.b * v.x + m.d * v.y + m.y};
  }
  // The right one acts first: moving by 10 after doubling takes 1 to 12, the other order to 22.
  friend Matrix operator*(const Matrix& m, const Matrix& n) {
    return {m.a * n.a + m.c * n.b, m.b * n.a + m.d * n.b,       m.a * n.c + m.c * n.d,
            m.b * n.c + m.d * n.d, m.a * n.x + m.c * n.y + m.x, m.b * n.x + m.d * n.y + m.y};
  }
  // Of a flattened matrix every point comes from the origin.
  Matrix Inverse() const {
    const float area = a * d - b * c;
    if (area == 0) return {0, 0, 0, 0, 0, 0};
    // Doubling and moving by 10 becomes halving and moving by -5, which takes 12 back to 1.
    return {d / area, -b / area, -c / area, a / area, (c * y - d * x) / area, (b * x - a * y) / area};
  }
  bool IsFlat() const { return a * d == b * c; }  // nothing is left to see
  // Without turn or mirroring, so an upright rectangle stays one with its corners in place.
  bool IsUpright() const { return b == 0 && c == 0 && a > 0 && d > 0; }
};

struct Colour {
  float r = 1;
  float g = 1;
  float b = 1;
  float a = 1;

  Colour WithAlpha(float alpha) const { return {r, g, b, alpha}; }
  // Alpha is multiplied too: two halves give a quarter. White, the default, changes nothing.
  friend Colour operator*(Colour left, Colour right) {
    return {left.r * right.r, left.g * right.g, left.b * right.b, left.a * right.a};
  }
  friend bool operator==(const Colour&, const Colour&) = default;
};

// The share isn't held to 0 to 1: from 10 to 20, 1.5 gives 25.
inline float Mix(float from, float to, float share) { return from + (to - from) * share; }
inline Vector2 Mix(Vector2 from, Vector2 to, float share) { return from + (to - from) * share; }
inline Vector3 Mix(Vector3 from, Vector3 to, float share) { return from + (to - from) * share; }
inline Colour Mix(Colour from, Colour to, float share) {
  return {Mix(from.r, to.r, share), Mix(from.g, to.g, share), Mix(from.b, to.b, share), Mix(from.a, to.a, share)};
}

// "#RGB", "#RGBA", "#RRGGBB", "#RRGGBBAA" or a colour's name. None for anything else.
std::optional<Colour> ParseColour(std::string_view text);
std::string ColourText(Colour colour);  // "#RRGGBBAA"

// In files: [x, y], [x, y, z] (one number stands for all) and colour texts.
void ReadJson(const Json& json, Vector2& value);
void WriteJson(Json& json, const Vector2& value);
void ReadJson(const Json& json, Vector3& value);
void WriteJson(Json& json, const Vector3& value);
void ReadJson(const Json& json, Colour& value);
void WriteJson(Json& json, const Colour& value);

}  // namespace vexmo
