/*
 * Declares the layout worker that holds a proportion, with its modes and the names they have in
 * files.
 */
#pragma once

#include "engine/canvas/LayoutWorker.h"

namespace vexmo {

// The first two derive one side from the other and act in the pass of the derived axis. The last
// two size and centre the object by its parent.
enum class AspectMode { WidthSetsHeight, HeightSetsWidth, FitInParent, CoverParent };

// A new mode needs its name here too.
constexpr auto Enumerators(AspectMode) {
  return std::to_array<std::pair<std::string_view, AspectMode>>({{"widthSetsHeight", AspectMode::WidthSetsHeight},
                                                                 {"heightSetsWidth", AspectMode::HeightSetsWidth},
                                                                 {"fitInParent", AspectMode::FitInParent},
                                                                 {"coverParent", AspectMode::CoverParent}});
}

// Keeps its object's width and height in one proportion.
class AspectRatioFitter : public LayoutWorker {
 public:
  AspectMode Mode = AspectMode::WidthSetsHeight;
  // At 2, a width of 100 gives a height of 50. Zero or less leaves the rectangle alone.
  float Ratio = 1;  // width / height

  void Arrange(Axis axis) override;
  void Describe(LayoutPrint& print) const override { print.AddSettings(*this); }

  static constexpr auto Fields() {
    return FieldTable(Field("mode", &AspectRatioFitter::Mode), Field("ratio", &AspectRatioFitter::Ratio));
  }
};

}  // namespace vexmo
