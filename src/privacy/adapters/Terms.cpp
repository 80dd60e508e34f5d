/*
 * Opens the terms of service with the loading indicator out of the way, and hands the player's
 * answer to the caller.
 */
#include "privacy/adapters/Terms.h"

#include "ui/overlays/LoadingIndicatorFullscreen.h"

namespace vexmo::privacy {

void Terms::Open(Language language, Action<bool> onAccepted) {
  ui::LoadingIndicatorFullscreen::Hide();
  ZephCenter::TermsOfService().Open(language, {this, [onAccepted = std::move(onAccepted)](bool isAccepted) {
                                                 // Has to come before onAccepted, so that the caller
                                                 // can hide the indicator again.
                                                 ui::LoadingIndicatorFullscreen::Show(false);
                                                 onAccepted(isAccepted);
                                               }});
}

}  // namespace vexmo::privacy
