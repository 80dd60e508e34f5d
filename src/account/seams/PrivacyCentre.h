#pragma once

#include <string>

#include "account/seams/Neighbour.h"
#include "engine/core/Event.h"
#include "services/language/VXLanguageHelper.h"

namespace vexmo::account {

// The consent and help centre, as far as somebody without an account needs it.
class PrivacyCentre {
 public:
  virtual ~PrivacyCentre() = default;

  virtual void Init() {}

  Event<const std::string&> OnInteraction;  // with the name of what was tapped

  virtual void StartCmp() {}
  virtual void ShowQuestions(services::ZephCenterLanguage) {}  // those that players often ask
};

}  // namespace vexmo::account
