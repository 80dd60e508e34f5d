#pragma once

#include <bit>

#include "engine/canvas/Layout.h"

namespace vexmo {

// Everything a layout depends on, in one number: as long as it stays, there is nothing to lay out.
class LayoutPrint {
 public:
  void Add(uint64_t value) {
    _value = (_value ^ value) * 0x9E3779B97F4A7C15;
    _value ^= _value >> 32;
  }
  void Add(float value) { Add(uint64_t{std::bit_cast<uint32_t>(value)}); }
  void Add(Vector2 size) {
    Add(size.x);
    Add(size.y);
  }
  template <class T>
  void AddSettings(const T& settings) {
    ForEachField<T>([&](const auto& field) {
      const auto& value = settings.*field.member;
      using V = std::remove_cvref_t<decltype(value)>;
      if constexpr (HasFields<V>)
        AddSettings(value);
      else if constexpr (std::is_same_v<V, Vector2> || std::is_same_v<V, float>)
        Add(value);
      else
        Add(static_cast<uint64_t>(value));
    });
  }
  uint64_t Value() const { return _value; }

 private:
  uint64_t _value = 1;
};

// A component that sets sizes and places.
class LayoutWorker : public Component {
 public:
  void OnEnable() override;
  void OnDisable() override;

  // Of each axis in turn: first all measure, the lower ones first, then all arrange, the upper ones first. So heights
  // are asked for when widths are known.
  virtual void Measure(Axis) {}
  virtual void Arrange(Axis axis) = 0;
  virtual void Describe(LayoutPrint& print) const = 0;
};

}  // namespace vexmo
