#pragma once

namespace vexmo {

struct Frame {
  long number = 0;
  double gameTime = 0;      // stretched by the time scale
  double unscaledTime = 0;  // as the player's watch has it
  double watchedTime = 0;   // without what passed while the game slept: for how long to wait for something
  bool isDrawn = false;     // the step after drawing, for those who wait for the end of the frame
};

enum class TimeKind { Game, Unscaled, Watched };

inline double TimeOf(const Frame& frame, TimeKind kind) {
  if (kind == TimeKind::Watched) return frame.watchedTime;
  return kind == TimeKind::Game ? frame.gameTime : frame.unscaledTime;
}

const Frame& CurrentFrame();
void SetCurrentFrame(const Frame& frame);

}  // namespace vexmo
