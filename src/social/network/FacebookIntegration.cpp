/*
 * Links the game account to the social network and finds which friends there also play. Load
 * fetches the profile and compares its id with the stored one, which decides whether to go
 * straight to the friends, to link the account first, or to drop an old link before that. The
 * results live in one process-wide Link, and its `received` event tells listeners when to read
 * them again, after a logout too. Requests made for a login belong to its owner, which Logout
 * replaces.
 */
#include "social/network/FacebookIntegration.h"

#include "account/LocalPlayer.h"
#include "engine/core/ProcessWide.h"
#include "platform/SocialNetwork.h"

namespace vexmo::social {

using account::VexmoUser;
using platform::SocialNetwork;
using ErrorCallback = FacebookIntegration::ErrorCallback;

namespace {

// Only names and ids of friends are asked for, so their picture addresses stay empty.
constexpr const char* ProfileQuery = "/me?fields=id,name,apprequests,locale,friends.limit(1000).fields(name,id)";

struct Link : Owner {
  Event<> received;
  std::vector<VexmoUser> users;
  std::map<std::string, FacebookFriend> friends;
  std::optional<Owner> login{std::in_place};  // owns what is under way, until the logout

  // A member function, so that Init can name the same handler again in order to remove it.
  void OnAccountLoggedOut() { FacebookIntegration::Logout(); }
};

Link& State() { return ProcessWide<Link>(); }
const Owner* ThisLogin() { return &*State().login; }

// The false marks an ordinary failure; true is kept for an id that couldn't be linked, where the
// text is the owner's name instead of a message.
auto TellOfFailure(const ErrorCallback& onError) {
  return [onError](const std::exception& error) { onError(false, error.what()); };
}

// The raw result holds the access token, so it stays out of the log.
bool IsSuccess(const SocialNetwork::Result& result) {
  if (!result.error.empty())
    Log::Information("OnLoginComplete, Error: " + result.error);
  else if (result.isCancelled)
    Log::Information("OnLoginComplete, Cancelled");
  else if (result.raw.empty())
    Log::Information("OnLoginComplete: Empty response");
  else
    Log::Information("OnLoginComplete, Success");
  return result.error.empty() && !result.isCancelled && !result.raw.empty();
}

void MapFacebookFriendsToUsers(const std::vector<FacebookFriend>& friends, const ErrorCallback& onError) {
  // With nobody to look up no request is sent, but listeners are still told that the loading is
  // over.
  if (friends.empty()) return State().received();
  std::vector<std::string> ids;
  State().friends.clear();
  // An id that comes twice is stored and asked for once, since emplace refuses the second.
  for (const FacebookFriend& each : friends)
    if (State().friends.emplace(each.id, each).second) ids.push_back(each.id);
  const auto keep = [](const std::vector<VexmoUser>& found) {
    for (const VexmoUser& user : found) {
      // A user already held is taken out before the new record goes in, so each id stays in the
      // list once, with its latest data.
      std::erase_if(State().users, [&](const VexmoUser& each) { return each.userId == user.userId; });
      State().users.push_back(user);
    }
    State().received();
  };
  account::UserMethods().GetUsersByFacebookId(ids).Then(ThisLogin(), keep).Catch(ThisLogin(), TellOfFailure(onError));
}

void ExplainRefusedLink(const std::string& facebookId, const ErrorCallback& onError) {
  // ConnectUserToFacebook set the id before the server had agreed, so it is taken back here.
  account::UserData().SetFacebookId(std::nullopt);
  Log::Warning("Failed to connect user {0} to Facebook id {1}", account::UserMethods().GetUserId(), facebookId);
  const auto nameOwner = [onError](const std::vector<VexmoUser>& owners) {
    // A name is given only if exactly one user has this id; with none or several it stays empty.
    onError(true, owners.size() == 1 ? owners.front().username.value_or("") : "");
  };
  // The logout has to wait for the lookup: it replaces the owner that these callbacks belong to,
  // and done earlier it would drop the name before it was reported.
  account::UserMethods()
      .GetUsersByFacebookId({facebookId})
      .Then(ThisLogin(), nameOwner)
      .Catch(ThisLogin(), TellOfFailure(onError))
      .Finally(ThisLogin(), FacebookIntegration::Logout);
}

void ConnectUserToFacebook(const FacebookProfile& profile, const ErrorCallback& onError) {
  // Set before UpdateUser, so that the new id is part of the data being updated.
  account::UserData().SetFacebookId(profile.id);
  account::UserMethods()
      .UpdateUser()
      .Catch(ThisLogin(), [=](const std::exception&) { ExplainRefusedLink(profile.id, onError); })
      .Then(ThisLogin(), [=](const VexmoUser&) { MapFacebookFriendsToUsers(profile.friends, onError); });
}

void FacebookAPICallback(const SocialNetwork::Result& result, const ErrorCallback& onError) {
  if (!result.error.empty()) {
    const FacebookError error = FacebookDeserializer::DeserializeResponse(result.raw);
    Log::Warning("Facebook API error: {} {}", error.Type, error.Code);
    return onError(false, error.Message);
  }
  // Ends quietly, with neither the error callback nor the event: there is no profile to read or no
  // local user to link.
  if (result.raw.empty() || !account::UserMethods().HasLocalUserData()) return;
  const FacebookProfile profile = FacebookDeserializer::DeserializeJSONProfile(result.raw);
  // With profile id 17, a stored 17 goes straight to the friends, no stored id links the account
  // to 17, and a stored 12 is disconnected first.
  const std::string storedId = account::UserData().GetFacebookId().value_or("");
  if (storedId == profile.id) return MapFacebookFriendsToUsers(profile.friends, onError);
  if (storedId.empty()) return ConnectUserToFacebook(profile, onError);
  // The new link is made only once the server has dropped the old one. If that fails, the error is
  // reported and no linking is tried.
  account::UserMethods()
      .DisconnectFacebook()
      .Then(ThisLogin(), [=](const connector::Response&) { ConnectUserToFacebook(profile, onError); })
      .Catch(ThisLogin(), TellOfFailure(onError));
}

}  // namespace

Event<>& FacebookIntegration::OnFacebookReceivedAllDataDone() { return State().received; }
bool FacebookIntegration::IsLoggedIn() { return SocialNetwork::Get().IsLoggedIn(); }
const std::vector<VexmoUser>& FacebookIntegration::FacebookUsers() { return State().users; }
const std::map<std::string, FacebookFriend>& FacebookIntegration::FacebookFriends() { return State().friends; }

void FacebookIntegration::Init(Action<> onInitComplete) {
  // Init can run more than once: removing the handler before adding it keeps a single
  // registration, so a logout isn't handled twice.
  const Action<> logOut(&State(), &Link::OnAccountLoggedOut);
  account::UserMethods().OnLogoutCompleted.Remove(logOut);
  account::UserMethods().OnLogoutCompleted.Add(logOut);
  // When the network is already up the callback runs before Init returns.
  SocialNetwork::Get().IsInitialised() ? onInitComplete() : SocialNetwork::Get().Initialise(onInitComplete);
}

void FacebookIntegration::Login(Action<bool> onLoginComplete) {
  // The last permission is what lets the profile query list friends. This only opens the session;
  // Load fetches the data.
  SocialNetwork::Get().LogIn({"public_profile", "email", "user_friends"}).Then([onLoginComplete](const auto& result) {
    onLoginComplete(IsSuccess(result));
  });
}

void FacebookIntegration::Load(ErrorCallback errorCallback) {
  SocialNetwork::Get()
      .Graph(ProfileQuery)
      .Then(ThisLogin(), [errorCallback](const auto& result) { FacebookAPICallback(result, errorCallback); })
      .Catch(ThisLogin(), TellOfFailure(errorCallback));
}

// The network is left even when the server keeps the link, or the next start would link the account again.
void FacebookIntegration::Disconnect(Action<bool> onDisconnectComplete) {
  // Forgotten locally at once, whatever the server answers later.
  account::UserData().SetFacebookId(std::nullopt);
  account::UserMethods().DisconnectFacebook().OnSettled([onDisconnectComplete](const std::exception_ptr& error) {
    if (error) Log::Warning("Failed to disconnect from Facebook: " + MessageOf(error));
    // Comes before the callback, so the caller already finds the session closed and the lists
    // empty. The callback's value tells whether the server dropped the link.
    Logout();
    onDisconnectComplete(!error);
  });
}

void FacebookIntegration::Logout() {
  // A second call changes nothing and raises no event, which lets both the account's logout and
  // Disconnect end up here.
  if (!IsLoggedIn()) return;
  // Replaces the owner before the lists are emptied, so an answer still on its way can't fill them
  // again for a player who has left.
  State().login.emplace();
  State().users.clear();
  State().friends.clear();
  SocialNetwork::Get().LogOut();
  // Raised last, when listeners that read the state find no users or friends.
  State().received();
}

}  // namespace vexmo::social
