#pragma once

#include <string>

namespace vexmo::party {

// Medals and experience stand in the public document, and that their party is claimed in the private one. A note on
// the device spans the two saves, so that a crash between them doesn't credit the party again.
struct ClaimUnderWay {
  static void Begin(const std::string& roomId);
  // Records the noted claim if it was credited and isn't recorded, and drops the note.
  static void Finish();
};

}  // namespace vexmo::party
