/*
 * Chooses the text of a mail by the player's language, fills in the values and hands it to
 * SendMail.
 */
#include "server/accounts/Mails.h"

#include "engine/core/Strings.h"
#include "server/core/Mail.h"

namespace vexmo::server {

Mails::Mails(Handlers& handlers) : _texts(handlers.DataFile<decltype(_texts)>("mails.json")) {}

void Mails::Send(Call& call, int64_t userId, const std::string& address, const std::string& name,
                 const std::vector<std::string>& values, std::string_view attachment) const {
  const auto locale = call.database.Value<std::string>("select locale from players where user = ?", userId);
  // "de-AT" becomes "de". A language without texts, or no locale, leads to "en", which mails.json
  // therefore must have.
  const std::string language = locale.value_or("").substr(0, 2);
  const Mail& mail = _texts.at(_texts.contains(language) ? language : "en").at(name);
  SendMail(call, address, mail.subject, FillIn(mail.text, values), attachment);
}

}  // namespace vexmo::server
