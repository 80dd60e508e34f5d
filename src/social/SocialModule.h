#pragma once

#include "backend/VantorMethods.h"
#include "services/language/VXLanguageHelper.h"

namespace vexmo::social {

// A module that keeps what the server tells of other players, for as long as one player is logged in.
class SocialModule : public backend::VantorMethods {
 public:
  void OnLogout(bool) override { _login.emplace(); }

 protected:
  // The owner of continuations that fill a cache: an answer that comes after a logout changes nothing.
  const Owner* Login() const { return &*_login; }

  template <connector::IsRequest R>
  Promise<typename R::Answer> SendLocalised(R request) {
    request.vexmoLocale = services::VXLanguageHelper::GetCurrentLocale();
    return Send(std::move(request));
  }

 private:
  std::optional<Owner> _login{std::in_place};
};

}  // namespace vexmo::social
