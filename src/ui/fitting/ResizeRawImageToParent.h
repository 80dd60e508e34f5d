#pragma once

#include "engine/canvas/Image.h"

namespace vexmo::ui {

enum class ScaleTo { Width, Height };
constexpr auto Enumerators(ScaleTo) {
  return std::to_array<std::pair<std::string_view, ScaleTo>>({{"width", ScaleTo::Width}, {"height", ScaleTo::Height}});
}

// Makes a picture as wide or as high as its parent and keeps its proportions.
class ResizeRawImageToParent : public Component {
 public:
  void RefreshLayout();  // also called by whoever gives the image another texture
  static Rect GetAdjustedSize(float width, float height, float availableWidth, float availableHeight, ScaleTo scaleTo);

  void Start() override { RefreshLayout(); }
  void OnRectChange() override { RefreshLayout(); }

  static constexpr auto Fields() {
    using R = ResizeRawImageToParent;
    return FieldTable(Field("parentRect", &R::_parentRectTransform), Field("rect", &R::_rectTransform),
                      Optional("image", &R::_rawImage), Field("scaleTo", &R::_scaleTo));
  }

 private:
  Ref<GameObject> _parentRectTransform, _rectTransform;
  Ref<RawImage> _rawImage;
  ScaleTo _scaleTo = ScaleTo::Width;
};

}  // namespace vexmo::ui
