#pragma once

namespace vexmo::events {

struct SessionResult {
  bool didWin = false;
  int score = 0;
  int index = -1;  // of the meta's level; below 0 the one that the meta started
};

}  // namespace vexmo::events
