#pragma once

namespace vexmo::shell {

// One of the popups that may greet the player at home, which knows by itself when it is due.
class IPopupDisplayer {
 public:
  virtual ~IPopupDisplayer() = default;

  virtual bool CanShow() = 0;
  virtual void Show() = 0;
};

}  // namespace vexmo::shell
