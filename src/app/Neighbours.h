#pragma once

namespace vexmo::app {

// Hands every folder what it needs of the later ones. Before the first scene.
void FillSeams();

}  // namespace vexmo::app
