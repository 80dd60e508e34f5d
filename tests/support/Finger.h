#pragma once

#include "engine/input/Input.h"

namespace vexmo {

// What a person's finger does, frame by frame. From the first one on, nobody needs time to see what has come.
void Tap(Vector2 point);
void Tap(const GameObject& object);
// Down at `from`, over to `to` in so many frames, up.
void Swipe(Vector2 from, Vector2 to, int frames = 5);
// Something to touch, `size` units large about a place on the canvas.
GameObject& MakePanel(const std::string& name, Vector2 centre, Vector2 size, GameObject* parent = nullptr);

}  // namespace vexmo
