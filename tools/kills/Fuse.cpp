#include "tools/kills/Fuse.h"

#include <unistd.h>

#include <algorithm>

namespace vexmo::kills {

namespace {
std::function<void()> burntDown;
int momentsLeft = 0;
}  // namespace

void Fuse::OnBurntDown(std::function<void()> call) { burntDown = std::move(call); }
void Fuse::Light(int moments) { momentsLeft = momentsLeft > 0 ? std::min(momentsLeft, moments) : moments; }
void Fuse::PutOut() { momentsLeft = 0; }

}  // namespace vexmo::kills

// In place of the system's, which Files calls on both sides of its rename. A kill spares the system's buffers, so there
// is no need to wait for the disk.
extern "C" int fsync(int) {
  using namespace vexmo::kills;
  if (gettid() == getpid() && momentsLeft > 0 && --momentsLeft == 0) burntDown();
  return 0;
}
