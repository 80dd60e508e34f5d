#pragma once

namespace vexmo::gallery {

// What the gallery needs before its scene starts: a data folder, a language and its views.
void SetStage();

}  // namespace vexmo::gallery
