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
  // They were accepted on another screen than the centre's own: the server is told.
  virtual void Accept() = 0;
};

}  // namespace vexmo::account
