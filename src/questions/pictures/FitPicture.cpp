/*
 * Sets the sprite, then fits the image's object to the frame by a texture taken at the sprite's
 * size in whole pixels.
 */
#include "questions/pictures/FitPicture.h"

namespace vexmo::questions {

void FitPicture(Image& image, const SpriteRef& picture, const GameObject& frame, services::AlignmentRule alignment) {
  image.SetSprite(picture);
  const TextureRef pixels = picture->Picture(int(picture->Size().x), int(picture->Size().y));
  services::TextureDownloadUtils::FitTexture(image.Object(), *pixels, frame, alignment);
}

}  // namespace vexmo::questions
