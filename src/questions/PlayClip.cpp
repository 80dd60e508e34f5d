/*
 * Restarts a clip by stopping it before playing; the routine then waits its length and one frame
 * more.
 */
#include "questions/PlayClip.h"

namespace vexmo::questions {

void Replay(ClipPlayer& player, const ClipRef& clip) {
  player.Add(clip);
  player.Stop(clip->name);
  player.Play(clip->name);
}

Routine PlayClip(Ref<ClipPlayer> player, ClipRef clip, Action<> played) {
  Replay(*player, clip);
  co_await Seconds{clip->length};
  co_await NextFrame();
  played();
}

}  // namespace vexmo::questions
