/*
 * Sizes and places a picture in its parent without changing its proportions, and picks a scale
 * from 1 to 4 for the width of the screen. FitTexture starts from the parent's place, chooses a
 * size by the picture's shape, and moves the result into the corner last if asked to.
 */
#include "services/images/TextureDownloadUtils.h"

#include "engine/core/Log.h"
#include "engine/screen/Screen.h"
#include "platform/Device.h"

namespace vexmo::services {

namespace {

void MoveBy(GameObject& object, Vector2 way) {
  const Vector2 place = object.Transform.LocalPosition();
  object.Transform.SetLocalPosition(place + way);
}

}  // namespace

int TextureDownloadUtils::GetDpiForDevice() {
  const float width = Screen::PixelSize().x;
  // The bounds belong to the lower step: 600 pixels give 2, 601 give 3.
  return width <= 300 ? 1 : width <= 600 ? 2 : width <= 900 ? 3 : 4;
}

void TextureDownloadUtils::FitTexture(GameObject& picture, const Texture& texture, const GameObject& parent,
                                      AlignmentRule alignment) {
  const Vector2 room = parent.Transform.Size();
  const float ratio = static_cast<float>(texture.Height()) / static_cast<float>(texture.Width());
  // One fills the parent's width, the other its height; the side left over may fall short or stick
  // out.
  const Vector2 byWidth{room.x, room.x * ratio}, byHeight{room.y / ratio, room.y};
  picture.Transform.SetSize(room);
  picture.Transform.SetPosition(parent.Transform.Position());
  if (ratio < 1) {
    // A 200 x 100 picture in a room of 100 x 48 has a byHeight of 96 x 48 and a share of 0.96. If
    // that is within tolerance, the factor 2 - 0.96 = 1.04 makes it 99.84 x 49.92, which nearly
    // fills the width. A share above 1 keeps the size of byHeight.
    const float share = byHeight.x / room.x;
    if (!IsWithinToleranceRange(share))
      picture.Transform.SetSize(byWidth);
    else
      picture.Transform.SetSize(byHeight * (share < 1 ? 2 - share : 1));
  } else if (ratio == 1 || IsWithinToleranceRange(byWidth.y / room.y)) {
    picture.Transform.SetSize(byWidth);
    // Moves by half the difference in height: 130 in a room of 120 gives -5.
    if (ratio > 1) MoveBy(picture, {0, -(byWidth.y - room.y) / 2});
  } else {
    picture.Transform.SetSize(byHeight);
  }
  // Has to come after the sizing, as the picture's corner depends on the size and place set above.
  if (alignment == AlignmentRule::BottomRight)
    MoveBy(picture, GetAlignmentPosition(parent, alignment) - GetAlignmentPosition(picture, alignment));
}

Vector2 TextureDownloadUtils::GetAlignmentPosition(const GameObject& object, AlignmentRule alignment) {
  if (alignment == AlignmentRule::BottomRight)
    return Vector2(object.Transform.LocalPosition()) + object.Transform.Size() * 0.5f;
  Log::Error("TextureDownloadUtils: Unspecified alignment rule, returning center position.");
  return {};
}

bool ConnectionUtils::HasInternetAccess() { return platform::Device::Get().IsOnline(); }

}  // namespace vexmo::services
