#pragma once

#include "server/core/Handlers.h"

namespace vexmo::server {

// What the server writes to a player, in the player's language.
class Mails {
 public:
  explicit Mails(Handlers& handlers);

  // The text `name` of mails.json, with the values in the places of {0} and so on.
  void Send(Call& call, int64_t userId, const std::string& address, const std::string& name,
            const std::vector<std::string>& values = {}, std::string_view attachment = {}) const;

 private:
  struct Mail {
    std::string subject, text;

    static constexpr auto Fields() { return FieldTable(Field("subject", &Mail::subject), Field("text", &Mail::text)); }
  };

  std::map<std::string, std::map<std::string, Mail>> _texts;  // by language
};

}  // namespace vexmo::server
