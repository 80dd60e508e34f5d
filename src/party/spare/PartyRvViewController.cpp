#include "ui/views/UIViewController.h"

namespace vexmo::party {

// A popup that goes away by itself.
class PartyRvViewController : public ui::SimpleViewController {
 public:
  void CloseWithDelay() {
    CallAfter(1, [this] { Navigateback(); });
  }

  static constexpr auto Methods() {
    return ExtendMethods<SimpleViewController>(Method("CloseWithDelay", &PartyRvViewController::CloseWithDelay));
  }
};

const Register<PartyRvViewController> registered;

}  // namespace vexmo::party
