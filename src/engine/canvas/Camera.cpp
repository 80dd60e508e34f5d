/*
 * Keeps a process-wide list of cameras from Awake to OnDestroy. Cameras that are switched off stay
 * on it, which lets IsAnythingSeen tell a world without cameras from one whose cameras are off.
 */
#include "engine/canvas/Camera.h"

#include <algorithm>

#include "engine/core/ProcessWide.h"
#include "engine/objects/Register.h"

namespace vexmo {

namespace {
struct Cameras {
  std::vector<Camera*> all;
};
}  // namespace

void Camera::Awake() { ProcessWide<Cameras>().all.push_back(this); }
void Camera::OnDestroy() { std::erase(ProcessWide<Cameras>().all, this); }

Camera* Camera::Main() {
  const auto& all = ProcessWide<Cameras>().all;
  // Of several active cameras, the one that awoke first wins.
  const auto active =
      std::find_if(all.begin(), all.end(), [](const Camera* each) { return each->IsActiveAndEnabled(); });
  return active == all.end() ? nullptr : *active;
}

bool Camera::IsAnythingSeen() { return ProcessWide<Cameras>().all.empty() || Main(); }

const Register<Camera> registered;

}  // namespace vexmo
