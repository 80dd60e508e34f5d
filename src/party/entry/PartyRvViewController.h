#pragma once

#include "ui/views/UIViewController.h"

namespace vexmo::party {

// A popup that goes away by itself.
class PartyRvViewController : public ui::SimpleViewController {
 public:
  void CloseWithDelay();

  static constexpr auto Methods() {
    return MethodTable(Method("CloseWithDelay", &PartyRvViewController::CloseWithDelay));
  }
};

}  // namespace vexmo::party
