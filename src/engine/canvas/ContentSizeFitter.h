#pragma once

#include "engine/canvas/LayoutWorker.h"

namespace vexmo {

enum class Fit { None, Min, Preferred };

constexpr auto Enumerators(Fit) {
  return std::to_array<std::pair<std::string_view, Fit>>(
      {{"none", Fit::None}, {"min", Fit::Min}, {"preferred", Fit::Preferred}});
}

// Gives its object the size that its content asks for.
class ContentSizeFitter : public LayoutWorker {
 public:
  Fit Width = Fit::None;
  Fit Height = Fit::None;

  std::optional<float> LengthAlong(Axis axis) const;  // none where it doesn't fit
  void Arrange(Axis axis) override;
  void Describe(LayoutPrint& print) const override { print.AddSettings(*this); }

  static constexpr auto Fields() {
    return FieldTable(Field("width", &ContentSizeFitter::Width), Field("height", &ContentSizeFitter::Height));
  }
};

}  // namespace vexmo
