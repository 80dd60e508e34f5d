/*
 * Declares the login's link to the help and privacy centre: calls go down to ZephCenter, and its
 * interactions come back through Tell to the listeners of the seam.
 */
#pragma once

#include "account/seams/PrivacyCentre.h"
#include "privacy/hub/ZephCenter.h"

namespace vexmo::privacy {

class CentreForLogin : public account::PrivacyCentre, public Owner {
 public:
  void Init() override;
  void StartCmp() override;
  void ShowQuestions(Language language) override { ZephCenter::HelpCenter().OpenWithoutLogin(language); }

 private:
  void Tell(ZephCenter*, const ZephCenterEventArgs& args);
};

}  // namespace vexmo::privacy
