#pragma once

#include "account/seams/TermsOfService.h"
#include "privacy/hub/ZephCenter.h"

namespace vexmo::privacy {

// While somebody reads, nothing is on its way.
class Terms : public account::TermsOfService, public Owner {
 public:
  void Open(Language language, Action<bool> onAccepted) override;
  void Accept() override { ZephCenter::Instance()->Privacy().AcceptTermsOfService(); }
};

}  // namespace vexmo::privacy
