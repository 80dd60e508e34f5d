#pragma once

#include "ui/fitting/AbstractSafeArea.h"

namespace vexmo::ui {

enum class AnchorType { Top, Bottom };
constexpr auto Enumerators(AnchorType) {
  return std::to_array<std::pair<std::string_view, AnchorType>>(
      {{"top", AnchorType::Top}, {"bottom", AnchorType::Bottom}});
}

// Makes a bar at the edge of the screen higher by what is cut off there.
class AdjustHeightIfSafeArea : public AbstractSafeArea {
 public:
  void Refresh(bool hasBannerAd, bool animate) override;

  void Awake() override;
  void CompleteTemplate() override;

  static constexpr auto Fields() {
    using A = AdjustHeightIfSafeArea;
    return FieldTable(Field("anchor", &A::_anchorType), Field("forceHasBannerAd", &A::_forceHasBannerAd),
                      Optional("rect", &A::_rectTransform));
  }

 private:
  AnchorType _anchorType = AnchorType::Top;
  bool _forceHasBannerAd = false;
  Ref<GameObject> _rectTransform;
  Vector2 _size;  // at the start
};

}  // namespace vexmo::ui
