/*
 * Navigates back one second after CloseWithDelay is called, by way of a delayed call.
 */
#include "party/entry/PartyRvViewController.h"

namespace vexmo::party {

namespace {
const RegisterComponent<PartyRvViewController> registered("PartyRvViewController");
}

void PartyRvViewController::CloseWithDelay() {
  CallAfter(1, [this] { Navigateback(); });
}

}  // namespace vexmo::party
