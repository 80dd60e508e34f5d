#pragma once

#include "engine/canvas/Image.h"
#include "services/images/TextureDownloadUtils.h"

namespace vexmo::questions {

// Shows a picture over a frame, in its own proportions. One that nearly fits fills the frame and reaches beyond it.
void FitPicture(Image& image, const SpriteRef& picture, const GameObject& frame,
                services::AlignmentRule alignment = services::AlignmentRule::None);

}  // namespace vexmo::questions
