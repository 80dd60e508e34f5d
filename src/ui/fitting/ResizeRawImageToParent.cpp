/*
 * Scales one side of the picture to the parent and lets the other follow from the texture's
 * proportions. Without an image or a texture the size stays as it was.
 */
#include "ui/fitting/ResizeRawImageToParent.h"

namespace vexmo::ui {

void ResizeRawImageToParent::RefreshLayout() {
  if (!_rawImage || !_rawImage->Texture()) return;
  const Texture& texture = *_rawImage->Texture();
  const Vector2 room = _parentRectTransform->Transform.Size();
  _rectTransform->Transform.SetSize(GetAdjustedSize(static_cast<float>(texture.Width()),
                                                    static_cast<float>(texture.Height()), room.x, room.y, _scaleTo)
                                        .Size());
}

Rect ResizeRawImageToParent::GetAdjustedSize(float width, float height, float availableWidth, float availableHeight,
                                             ScaleTo scaleTo) {
  switch (scaleTo) {
    case ScaleTo::Width:
      // A picture of 200 by 100 with 400 available becomes 400 by 200. The available height plays
      // no part, so the result can be higher than the parent.
      return {0, 0, availableWidth, availableWidth / width * height};
    case ScaleTo::Height:
      return {0, 0, availableHeight / height * width, availableHeight};
  }
  return {0, 0, width, height};
}

const Register<ResizeRawImageToParent> registered;

}  // namespace vexmo::ui
