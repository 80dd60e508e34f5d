#include "connector/Encryption.h"
#include "connector/records/Login.h"
#include "engine/data/Secrets.h"
#include "server/accounts/Accounts.h"
#include "server/accounts/Mails.h"
#include "server/core/Tokens.h"

namespace vexmo::server {

using namespace connector;

namespace {

constexpr std::chrono::hours Lifetime(1);
constexpr size_t PasswordLength = 20;

// By the address or, without one, by the name. The mail goes to the address of the account alone.
SessionUser WhoIsLost(Call& call, const SessionUser& claim) {
  const std::string email = claim.email.value_or("");
  const auto userId = email.empty() ? AccountNamed(call, claim.username.value_or("")) : AccountWithEmail(call, email);
  if (!userId) throw ServerError(ServerError::UserNotFound, "there is no such player");
  const SessionUser user = SessionUserOf(call, *userId);
  if (user.email.value_or("").empty()) throw ServerError(ServerError::UserHasNoEmail, "no mail can reach this player");
  return user;
}

// Anybody can ask for this, so the old password holds until the new one is used, and the answer tells nothing.
SessionUser MailPassword(const Mails& mails, const RequestResetPassword& request, Call& call) {
  const SessionUser user = WhoIsLost(call, request.user);
  const std::string password = NewToken().substr(0, PasswordLength);
  KeepToken(call, TokenPurpose::PasswordForAnHour, Encryption::Encode(password, Secrets::Get().passwordSalt),
            user.userId, Lifetime);
  mails.Send(call, user.userId, *user.email, "passwordForAnHour", {*user.username, password});
  return {};
}

Response MailToken(const Mails& mails, const RequestUserRecoveryWithEmailAndAccountToken& request, Call& call) {
  const SessionUser user = WhoIsLost(call, request.user);
  const std::string token = NewToken();
  KeepToken(call, TokenPurpose::Recovery, token, user.userId, Lifetime);
  mails.Send(call, user.userId, *user.email, "accountCode", {token});
  return {};
}

AccountTokenResponse GiveToken(const RequestGenerateAccountToken&, Call& call) {
  AccountTokenResponse answer;
  answer.token = NewToken();
  RevokeTokens(call, TokenPurpose::Transfer, call.userId);
  answer.expiration = KeepToken(call, TokenPurpose::Transfer, answer.token, call.userId, Lifetime);
  return answer;
}

SessionUser OpenAccount(const RequestReadUserWithAccountToken& request, Call& call) {
  auto userId = RedeemToken(call, TokenPurpose::Transfer, request.token);
  if (!userId) userId = RedeemToken(call, TokenPurpose::Recovery, request.token);
  if (!userId) throw ServerError(ServerError::InvalidAccountToken, "it is unknown, used or too old");
  RefuseBanned(call, *userId);
  return HandToDevice(call, *userId, request.deviceId.value_or(""));
}

// The ways into an account for a player who has lost the password, or moves to another device.
const Area recovery([](Handlers& handlers) {
  const auto& mails = handlers.Shared<Mails>();
  handlers.Answer<RequestResetPassword>(std::bind_front(MailPassword, std::cref(mails)));
  handlers.Answer<RequestUserRecoveryWithEmailAndAccountToken>(std::bind_front(MailToken, std::cref(mails)));
  handlers.Answer<RequestGenerateAccountToken>(GiveToken);
  handlers.Answer<RequestReadUserWithAccountToken>(OpenAccount);
});

}  // namespace
}  // namespace vexmo::server
