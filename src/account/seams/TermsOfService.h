#pragma once

#include "engine/core/Function.h"
#include "services/language/VXLanguageHelper.h"
#include "services/seams/Seam.h"

namespace vexmo::account {

// The terms of the help and privacy centre.
class TermsOfService {
 public:
  virtual ~TermsOfService() = default;

  virtual void Open(services::ZephCenterLanguage language, Action<bool> onAccepted) = 0;
};

}  // namespace vexmo::account
