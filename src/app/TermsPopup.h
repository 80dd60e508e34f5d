#pragma once

#include "account/seams/TermsOfService.h"
#include "engine/core/Owner.h"

namespace vexmo::app {

// The terms as a popup that stays until they are accepted. The server keeps the answer, too.
class TermsPopup : public account::TermsOfService, public Owner {
 public:
  void Open(services::ZephCenterLanguage language, Action<bool> onAccepted) override;
};

}  // namespace vexmo::app
