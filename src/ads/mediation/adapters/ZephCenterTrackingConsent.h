#pragma once

namespace vexmo::ads {

// Whether the player may be recognised across apps. Not before the privacy centre is there.
class ZephCenterTrackingConsent {
 public:
  bool HasConsented() const;
};

}  // namespace vexmo::ads
