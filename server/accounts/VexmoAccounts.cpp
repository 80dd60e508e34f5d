/*
 * Registers, logs in, changes and describes the players of this game. What all games share of an
 * account comes from the shared account functions, and the players table adds locale, avatar code
 * and rating, in a row that is made when first needed. Each way in ends in LogIn, which starts the
 * session and describes the player in full; others get a description without address, network id
 * and inventory. Registration and later changes pass through the same Change functions, so the
 * same rules hold for both.
 */
#include "server/accounts/VexmoAccounts.h"

#include "account/Requests.h"
#include "account/VexmoUserExtensions.h"
#include "engine/core/Strings.h"
#include "server/accounts/Accounts.h"
#include "server/accounts/Mails.h"
#include "server/accounts/Names.h"
#include "server/accounts/SocialNetwork.h"
#include "server/core/Limits.h"
#include "server/core/Tokens.h"

namespace vexmo::server {

using namespace account;
using connector::ServerError;
using connector::ServerErrorResponse;
using connector::SessionUser;

namespace {

// The lengths of a name are counted in UTF-16 units, those of a password and an avatar code in
// bytes.
constexpr size_t ShortestName = 3, LongestPlayerName = 16, ShortestPassword = 3, MailedPasswordLength = 14,
                 LongestAvatarCode = 512;
constexpr std::chrono::hours MailedPasswordLife(24);

// The detailed key names the text that the player reads.
ServerError Refusal(std::string_view message, const std::string& description, const char* detailedKey = "") {
  return ServerError(ServerErrorResponse{std::string(message), description, detailedKey, detailedKey});
}

// What this game keeps of an account beside what all games share.
struct Player {
  std::string locale, avatarCode;
  int rating = 0;
};

// An account may have been made by another game.
void AddPlayer(Call& call, int64_t userId) {
  // A row that is there stays untouched; a new one starts with empty texts and a rating of 1000.
  call.database.Run("insert or ignore into players (user) values (?)", userId);
}

Player PlayerOf(Call& call, int64_t userId) {
  // Makes sure that there is a row, since front() below must not be called on an empty result.
  AddPlayer(call, userId);
  const auto [locale, avatarCode, rating] =
      call.database
          .Rows<std::string, std::string, int>("select locale, avatar_code, rating from players where user = ?", userId)
          .front();
  return {locale, avatarCode, rating};
}

// The address, the social network and the inventory are for the player alone.
template <class User>
User Describe(Call& call, int64_t userId, bool isOwn) {
  const SessionUser shared = SessionUserOf(call, userId);
  const Player player = PlayerOf(call, userId);
  User user;
  user.userId = userId;
  user.username = shared.username;
  user.avatarCode = player.avatarCode;
  user.locale = player.locale;
  user.rating = player.rating;
  user.publicUserState.emplace(shared.publicClientReadWriteState, shared.publicClientReadState);
  if (!isOwn) return user;
  user.email = shared.email;
  user.facebookId = shared.facebookId;
  user.inventory = shared.inventory;
  return user;
}

VexmoUserResponse TellOf(Call& call, int64_t userId, bool isOwn) {
  VexmoUserResponse answer;
  answer.User = Describe<VexmoUser>(call, userId, isOwn);
  return answer;
}

// An update without a row changes nothing, so AddPlayer has to come first. The same goes for
// SetAvatarCode.
void SetLocale(Call& call, int64_t userId, const std::string& locale) {
  RequireAtMost(locale.size(), LongestWord, "the locale");
  call.database.Run("update players set locale = ? where user = ?", locale, userId);
}

// It comes to others with every room and list.
void SetAvatarCode(Call& call, int64_t userId, const std::string& code) {
  RequireAtMost(code.size(), LongestAvatarCode, "the avatar's code");
  call.database.Run("update players set avatar_code = ? where user = ?", code, userId);
}

template <class R>
VexmoSessionUser LogIn(Call& call, int64_t userId, const R& request) {
  // The ban is checked before anything is changed. The player's row must exist before the locale
  // is set, and the description comes after that, so that the answer carries the new locale.
  RefuseBanned(call, userId);
  AddPlayer(call, userId);
  AddDevice(call, userId, request.deviceId.value_or(""));
  // A login without a locale keeps the one from before.
  if (!request.vexmoLocale.value_or("").empty()) SetLocale(call, userId, *request.vexmoLocale);
  auto user = Describe<VexmoSessionUser>(call, userId, true);
  user.session = call.StartSession(userId);
  user.corvelTags.emplace();
  return user;
}

void ChangeName(Call& call, int64_t userId, const std::string& wanted) {
  // All checks and the stored name use the normalised form, so what is measured is what others
  // will see.
  const std::string name = NormalisedName(wanted);
  const size_t length = Utf16Length(name);
  if (length < ShortestName || length > LongestPlayerName || IsBlank(name) || HasUnseenLetters(name))
    throw Refusal("invalid username", "a name has 3 to 16 letters");
  // The player's own account is no obstacle, which allows a new spelling that still looks like the
  // old name.
  if (const auto owner = AccountThatLooksLike(call, name);
      (owner && *owner != userId) || name.find('#') != name.npos)  // those are the server's to give
    throw Refusal(ServerError::UserAlreadyExist, name, "NAME_TAKEN_MESS");
  Rename(call, userId, name);
}

void ChangeEmail(Call& call, int64_t userId, const std::string& email) {
  // The player's own address counts as free, and the line below leaves it alone when it is the
  // same.
  if (const auto owner = AccountWithEmail(call, email); owner && *owner != userId)
    throw Refusal(ServerError::EmailAlreadyRegistered, email, "EMAIL_TAKEN_MESS");
  if (email != SessionUserOf(call, userId).email) SetEmail(call, userId, email);
}

void ChangePassword(Call& call, int64_t userId, const std::string& password) {
  if (password.size() < ShortestPassword) throw Refusal("invalid password", "a password has 3 letters or more");
  SetPassword(call, userId, password);
}

VexmoSessionUser Create(const RequestVexmoRegister& request, Call& call) {
  // The account comes first because each step below needs its id. Unlike in UpdatePlayer, missing
  // fields aren't skipped: an absent name has length 0 and is refused, and so is an absent
  // password.
  const int64_t userId = RegisterNameless(call);
  ChangeName(call, userId, request.username.value_or(""));
  ChangeEmail(call, userId, request.email.value_or(""));
  ChangePassword(call, userId, request.password.value_or(""));
  AddPlayer(call, userId);
  SetAvatarCode(call, userId, request.avatarCode.value_or(""));
  return LogIn(call, userId, request);
}

VexmoSessionUser CreateGuest(const RequestVexmoAutoregister& request, Call& call) {
  const int64_t userId = RegisterNameless(call);
  // Account 57 becomes "guest#57". The id makes the name unique, and ChangeName, which this goes
  // around, lets no player choose a name with '#'.
  GiveName(call, userId, fmt::format("guest#{}", userId));
  return LogIn(call, userId, request);
}

VexmoSessionUser LogInByPassword(const RequestVexmoLogin& request, Call& call) {
  const std::string name = request.username.value_or("");
  // The text may be a name or an address, and the two can belong to different accounts. The
  // password then decides which one is meant, the name being tried first.
  const auto named = AccountNamed(call, name), addressed = AccountWithEmail(call, name);
  if (!named && !addressed)
    throw Refusal(ServerError::UnknownUsername, "there is no such player", "LOGIN_NOT_FOUND_MESS");
  for (const auto& userId : {named, addressed})  // somebody may have taken another's address for a name
    if (userId && TryPassword(call, *userId, request.password.value_or(""))) return LogIn(call, *userId, request);
  throw Refusal(ServerError::WrongPassword, "the password doesn't fit", "LOGIN_FAILED_MESS");
}

VexmoSessionUser LogInByDevice(const RequestVexmoLoginByDevice& request, Call& call) {
  // No password is asked for: the account must be among those known on this device, and the
  // request must name it.
  for (const int64_t userId : AccountsOf(call, request.deviceId.value_or("")))
    if (userId == request.userId) return LogIn(call, userId, request);
  if (VexmoUserExtensions::IsRemoved(UserOf(call, request.userId).username.value_or("")))
    throw Refusal(ServerError::UserNotFound, "this account has been deleted", "LOGIN_NOT_FOUND_MESS");
  throw Refusal(ServerError::UnknownUsername, "this player has never played on this device", "LOGIN_NOT_FOUND_MESS");
}

VexmoUserResponse UpdatePlayer(const RequestVexmoUpdateUser& request, Call& call) {
  // Absent and empty both mean that the field stays as it is, so nothing can be cleared by this
  // request.
  const auto change = [&](const OptionalText& value, auto apply) {
    if (!value.value_or("").empty()) apply(*value);
  };
  AddPlayer(call, call.userId);
  // A name sent back unchanged skips the checks. Otherwise a guest such as "guest#57" could not
  // change anything else while the form repeats that name, as ChangeName refuses the '#'.
  if (request.username != SessionUserOf(call, call.userId).username)
    change(request.username, [&](const std::string& name) { ChangeName(call, call.userId, name); });
  change(request.email, [&](const std::string& email) { ChangeEmail(call, call.userId, email); });
  change(request.password, [&](const std::string& password) {
    ChangePassword(call, call.userId, password);
    ShutOutOthers(call, call.userId, request);
  });
  change(request.avatarCode, [&](const std::string& code) { SetAvatarCode(call, call.userId, code); });
  change(request.vexmoLocale, [&](const std::string& locale) { SetLocale(call, call.userId, locale); });
  // A link is made only if a token comes along and the id differs from the linked one, so
  // repeating a known id needs no proof.
  if (!request.facebookAccessToken.value_or("").empty() &&
      request.facebookId != SessionUserOf(call, call.userId).facebookId)
    LinkToSocialNetwork(call, call.userId, request.facebookId, request.facebookAccessToken);
  return TellOf(call, call.userId, true);
}

// Anybody may ask for the mail, so its password only stands beside the player's own until it is used.
VexmoUserResponse SendNewPassword(const Mails& mails, const RequestVexmoForgotPassword& request, Call& call) {
  const auto userId = AccountWithEmail(call, request.email.value_or(""));
  if (!userId) throw Refusal(ServerError::UserNotFound, "nobody has this address");
  // The mailed password is the first 14 characters of a fresh token and is kept for 24 hours under
  // its own purpose. SetPassword isn't called, so the player's password remains.
  const std::string password = NewToken().substr(0, MailedPasswordLength);
  KeepToken(call, TokenPurpose::NewPassword, password, *userId, MailedPasswordLife);
  mails.Send(call, *userId, *request.email, "newPassword", {UserOf(call, *userId).username.value_or(""), password});
  return {};  // whoever asks isn't told whose address it is
}

const Area vexmoAccounts([](Handlers& handlers) {
  handlers.Table(
      "players (user integer primary key, locale text default '', avatar_code text default '', "
      "rating integer default 1000)");
  handlers.Table("question_reports (user integer, question text, report text, time integer)");

  handlers.Answer<RequestVexmoRegister>(Create);
  handlers.Answer<RequestVexmoAutoregister>(CreateGuest);
  handlers.Answer<RequestVexmoLogin>(LogInByPassword);
  handlers.Answer<RequestVexmoLoginByDevice>(LogInByDevice);
  handlers.Answer<RequestVexmoGetUsersByDevice>([](const RequestVexmoGetUsersByDevice& request, Call& call) {
    GetUsersByDeviceResponse answer;
    answer.Users.emplace();
    for (const int64_t userId : AccountsOf(call, request.deviceId.value_or(""))) {
      SessionUser& user = answer.Users->emplace_back(SessionUserOf(call, userId));
      // The shared record's locale gives way to the one that this game keeps.
      user.locale = PlayerOf(call, userId).locale;
    }
    return answer;
  });

  handlers.Answer<RequestVexmoFindUser>([](const RequestVexmoFindUser& request, Call& call) {
    // For "Ben 7" the exact text is looked up first and "Ben7" only if nobody has that name.
    auto userId = AccountNamed(call, request.username);
    if (!userId) userId = AccountNamed(call, Replace(request.username, " ", ""));  // no form takes a space into a name
    return userId ? TellOf(call, *userId, false) : VexmoUserResponse();  // a search that finds nobody hasn't failed
  });
  handlers.Answer<RequestVexmoUpdateUser>(UpdatePlayer);
  // The handler keeps a reference to the shared Mails, as bind_front would otherwise copy it.
  handlers.Answer<RequestVexmoForgotPassword>(std::bind_front(SendNewPassword, std::cref(handlers.Shared<Mails>())));
  handlers.Answer<account::RequestFacebookUsersById>([](const account::RequestFacebookUsersById& request, Call& call) {
    VexmoUserListResponse answer;
    answer.Users.emplace();
    // DescribePlayer leaves the network id out as private. It is put back here because the one who
    // asks has sent these ids and needs them to match the players.
    for (const int64_t userId : AccountsLinkedTo(call, request.facebookIds))
      answer.Users->emplace_back(DescribePlayer(call, userId)).facebookId = SessionUserOf(call, userId).facebookId;
    return answer;
  });
  handlers.Answer<RequestFacebookDisconnect>([](const RequestFacebookDisconnect&, Call& call) {
    UnlinkFromSocialNetwork(call, call.userId);
    return Response();
  });

  handlers.Answer<RequestMigrationToNewEngine>(
      [](const RequestMigrationToNewEngine&, Call&) { return Response(); });  // there are no old statistics
  handlers.Answer<RequestVexmoReportQuestion>([](const RequestVexmoReportQuestion& request, Call& call) {
    // The reasons are stored as one JSON text in the report column.
    const Json reasons = {{"factual", request.factual},
                          {"spelling", request.spelling},
                          {"wrongCategory", request.wrongCategory},
                          {"badContent", request.badContent},
                          {"comment", request.comment.value_or("")}};
    call.database.Run("insert into question_reports values (?, ?, ?, ?)", call.userId, request.questionId,
                      JsonText(reasons), call.now);
    return Response();
  });
});

}  // namespace

VexmoUser DescribePlayer(Call& call, int64_t userId) { return Describe<VexmoUser>(call, userId, false); }

// An unset locale is stored as empty text, which the query skips just like a missing row. Unlike
// PlayerOf, this adds no row for the player.
std::string LocaleOf(Call& call, int64_t userId, const std::string& otherwise) {
  return call.database.Value<std::string>("select locale from players where user = ? and locale != ''", userId)
      .value_or(otherwise);
}

}  // namespace vexmo::server
