#pragma once

#include <map>
#include <string>

#include "engine/core/Event.h"
#include "engine/data/Json.h"
#include "platform/Replaceable.h"

namespace vexmo::platform {

// The outside service with the answers to frequent questions and a talk with the support. A desktop has no screens of
// that service: there the game shows the answers itself, and a talk is a mail.
class SupportChat : public Replaceable<SupportChat> {
 public:
  using Values = std::map<std::string, std::string>;

  Event<const std::string&, const Values&> OnEvent;
  Event<const std::string&> OnAuthenticationFailure;  // with the reason

  struct Substitutes {
    Action<> showQuestions;
    std::string mailAddress;
  };
  virtual void UseSubstitutes(const Substitutes&) {}

  virtual void Install(const std::string& appId, const std::string& domain, const Json& configuration) = 0;
  virtual void Login(const Values& user) = 0;
  virtual void Logout() = 0;
  virtual void SetLanguage(const std::string& code) = 0;
  virtual void ShowFAQs(const Json& configuration) = 0;
  virtual void ShowConversation(const Json& configuration) = 0;

  static std::unique_ptr<SupportChat> Make();
};

}  // namespace vexmo::platform
