/*
 * Stands in for the support service with the game's own questions and a mail. UseSubstitutes has
 * to come first, as it brings both the action for the questions and the mail address. Login and
 * SetLanguage send nothing; they keep values that ShowConversation later writes into the mail.
 */
#include "platform/SupportChat.h"

#include "engine/core/Encoding.h"
#include "engine/core/Strings.h"
#include "platform/AddressOpener.h"

namespace vexmo::platform {

namespace {

class SupportByMail : public SupportChat {
 public:
  void UseSubstitutes(const Substitutes& substitutes) override { _substitutes = substitutes; }

  void Install(const std::string&, const std::string&, const Json&) override {}
  void Login(const Values& user) override { _user = user; }
  void Logout() override { _user.clear(); }
  void SetLanguage(const std::string& code) override { _language = code; }
  void ShowFAQs(const Json&) override { _substitutes.showQuestions(); }

  // What the support would be told by the service stands below the player's own lines.
  void ShowConversation(const Json& configuration) override {
    std::string body = "\n\n";
    // The configuration must hold "cifs". A field whose value isn't a string, such as a number, is
    // left out of the mail.
    for (const auto& [name, field] : configuration.at("cifs").items())
      if (field.contains("value") && field["value"].is_string())
        body += fmt::format("{}: {}\n", name, field["value"].get<std::string>());
    if (!_language.empty()) body += "language: " + _language;
    // Subject and body are escaped, as a "&" or a line break in them would break up the address.
    // The event is raised only if the opener reports success.
    if (AddressOpener::Get().Open(fmt::format("mailto:{}?subject={}&body={}", _substitutes.mailAddress,
                                              EscapeUrl(_user.empty() ? "Vexmo" : "Vexmo: " + _user["userName"]),
                                              EscapeUrl(body))))
      OnEvent("conversationStart", {});
  }

 private:
  Substitutes _substitutes;
  Values _user;
  std::string _language;
};

}  // namespace

std::unique_ptr<SupportChat> SupportChat::Make() { return std::make_unique<SupportByMail>(); }

}  // namespace vexmo::platform
