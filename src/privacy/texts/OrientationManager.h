/*
 * Declares the orientation and the component that reports its changes to listeners shared by the
 * whole process.
 */
#pragma once

#include <optional>

#include "engine/core/Event.h"
#include "engine/objects/ComponentClass.h"

namespace vexmo::privacy {

enum class ScreenOrientation { Portrait, Landscape };

// Tells when the screen was turned.
class OrientationManager : public Component {
 public:
  static Event<ScreenOrientation>& OnOrientationChanged();
  static ScreenOrientation Current();

  void OnRectChange() override;

 private:
  // Empty at first, so the first change while enabled is reported.
  std::optional<ScreenOrientation> _last;
};

}  // namespace vexmo::privacy
