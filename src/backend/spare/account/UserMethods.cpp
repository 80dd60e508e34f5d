/*
 * Logs the player in and spreads the session user that the server returns over five local stores.
 * LoginOrRegister starts from stored credentials or, without them, has the server identify the
 * player by the device; both ways meet in LogIn. A login refused for its name or password
 * overwrites the local data and leads to one more identification, after which the game is told
 * that registration is required. Several of the other requests store their answer through Keep
 * before their caller gets it.
 */
#include "backend/spare/account/UserMethods.h"

#include "backend/commerce/WalletPersistedData.h"
#include "connector/Encryption.h"
#include "engine/data/Secrets.h"
#include "platform/Device.h"

namespace vexmo::backend {

using namespace connector;

namespace {

constexpr std::string_view Tag = "UserMethods";

// Ends a chain that no caller waits for. The Catch steps before it do the logging and the signals,
// so the error that arrives here is dropped.
void IgnoreFailure(const std::exception_ptr&) {}

}  // namespace

void UserMethods::LoginOrRegister() {
  const auto stored = _corePlayerData->GetOrCreateNew();
  // A missing name or password counts the same as an empty one, and lacking either is enough to go
  // to identification instead.
  if (stored->Username.value_or("").empty() || stored->Password.value_or("").empty())
    return IdentifyUser(Attempt::First);
  SessionUser user;
  user.username = stored->Username;
  user.password = stored->Password;
  user.email = stored->Email;
  RequestLogin(user).OnSettled(IgnoreFailure);
}

void UserMethods::IdentifyUser(Attempt attempt) {
  // Multi may find several accounts and then needs the game to choose; the other way gets a single
  // user from the device login.
  _identificationMethod == IdentificationMethod::Multi ? LoginWithOnlyAccount(attempt) : LoginWithDevice(attempt);
}

void UserMethods::LoginWithDevice(Attempt attempt) {
  Utils::Log(Tag, "Attempting to login using device credentials");
  Utils::GetAdvertisingId()
      .Then(this, [this](const std::string& advertisingId) { return DeviceLogin(advertisingId); })
      .Catch(this,
             [this](const std::exception& error) {
               Utils::Log(Tag, std::string("Device login error: ") + error.what());
               // Reached by a failure of the advertising id as well as of the device login, since
               // both come before this Catch.
               SignalRegistrationRequired();
             })
      .Then(this,
            [this, attempt](const SessionUser& user) {
              UpdateLocalPlayerData(user);
              Utils::Log(Tag, "Saving device player");
              LogIn(user, attempt).OnSettled(IgnoreFailure);
            })
      .OnSettled(IgnoreFailure);
}

void UserMethods::LoginWithOnlyAccount(Attempt attempt) {
  Utils::Log(Tag, "Attempting to identify user using multi user method.");
  Utils::GetAdvertisingId()
      .Then(this,
            [this](const std::string& advertisingId) {
              // Read when the advertising id has arrived, not when the method is called, so the
              // request carries the values stored by then.
              const auto facebook = _facebookData->GetOrCreateNew();
              RequestIdentify request;
              request.deviceId = platform::Device::Get().Id();
              request.advertisingId = advertisingId;
              request.facebookId = facebook->Id;
              request.facebookBusinessToken = facebook->TokenForBusiness;
              request.walletCurrencies = ToIntList(_currencyIdsToLookup);
              request.includeUserStates = _includeUserStateLookup;
              return Send(request);
            })
      .Catch(this,
             [this](const std::exception& error) {
               Utils::Log(Tag, std::string("Identify user error: ") + error.what());
               SignalRegistrationRequired();
             })
      .Then(this, [this, attempt](const IdentifyResponse& answer) { OnIdentified(answer.users.Items(), attempt); })
      .OnSettled(IgnoreFailure);
}

void UserMethods::OnIdentified(const std::vector<SessionUserAndWallet>& users, Attempt attempt) {
  // No user leads to the registration signal and a single one is stored and logged in. With two or
  // more nothing is stored until the game has picked one and logs in with it, for instance through
  // RequestLogin.
  if (users.empty()) return SignalRegistrationRequired();
  if (users.size() == 1) return StoreAndLogin(users.front().user, attempt);
  // Without a listener nobody would choose and the login would stop silently, hence the error in
  // the log.
  if (OnUserSelectionRequired.IsEmpty())
    return Utils::LogError(Tag,
                           "You're attempting to use the new multi user identification without registering a "
                           "'OnUserSelectionRequired' action in UserMethods.'");
  OnUserSelectionRequired(users);
}

void UserMethods::StoreAndLogin(const SessionUser& sessionUser, Attempt attempt) {
  // Stored ahead of the login, so the data is already there if the login fails for a reason other
  // than a refused name or password.
  UpdateLocalPlayerData(sessionUser);
  LogIn(sessionUser, attempt).OnSettled(IgnoreFailure);
}

Promise<CorePlayerData> UserMethods::RequestLogin(const SessionUser& sessionUser) {
  return LogIn(sessionUser, Attempt::First);
}

Promise<CorePlayerData> UserMethods::LogIn(const SessionUser& sessionUser, Attempt attempt) {
  Utils::Log(Tag, "Logging in player");
  // Stored before the server has answered. Errors other than a refused name or password leave the
  // credentials in place for the next LoginOrRegister.
  _corePlayerData->SetCredentials(sessionUser.userId, sessionUser.username, sessionUser.email, sessionUser.password);
  return Utils::GetAdvertisingId()
      .Then(this, [=, this](const std::string& advertisingId) { return Login(sessionUser, advertisingId); })
      .Catch(this, [this, attempt](const std::exception& error) { OnLoginRefused(error, attempt); })
      .Then(this, [this](const SessionUser& user) {
        // The stores are filled before the success is announced, so whoever reacts to it finds the
        // data of the new player.
        UpdateLocalPlayerData(user);
        OnLoginSuccess(LoginResult::Corvel(user.userId, user.session.value_or("")));
        return *_corePlayerData->GetOrCreateNew();
      });
}

Promise<CorePlayerData> UserMethods::RequestLogin(const std::string& username, const std::string& password) {
  SessionUser user;
  user.username.emplace(username);
  // Encoded here with the salt, because LogIn stores and sends the password just as it gets it.
  user.password = Encryption::Encode(password, Secrets::Get().passwordSalt);
  user.deviceId = platform::Device::Get().Id();
  return RequestLogin(user);
}

void UserMethods::OnLoginRefused(const std::exception& error, Attempt attempt) {
  Utils::LogError(Tag, error.what());
  // Raised for each error that gets here, also for those that leave the local data alone in the
  // next step.
  OnLoginError(error);
  if (!IsServerError(error, ServerError::UnknownUsername) && !IsServerError(error, ServerError::WrongPassword)) return;
  // Has to come before the identification: the multi user request takes its facebook id from the
  // store, and would otherwise still carry that of the refused account.
  UpdateLocalPlayerData(SessionUser());
  // The device may lead to the very account that was refused, and so on for ever.
  attempt == Attempt::First ? IdentifyUser(Attempt::AfterRefusal) : SignalRegistrationRequired();
}

void UserMethods::SignalRegistrationRequired() {
  // Set before the raise, so the flag already holds while that runs.
  RegistrationRequired = true;
  TryRaiseOnRegistrationRequired();
}

void UserMethods::RequestAutoRegister(bool acceptedTermsOfService) {
  Utils::Log(Tag, "Auto registering player");
  AutoRegister(acceptedTermsOfService, false)
      .Catch([](const std::exception& error) {
        Utils::LogError(Tag, std::string("Auto register error: ") + error.what());
      })
      .Then(this,
            [this](const SessionUser& user) {
              Utils::Log(Tag, "Saving auto registered player");
              // The new account has not been refused yet, so its login counts as a first attempt
              // and may still fall back to identification.
              StoreAndLogin(user, Attempt::First);
            })
      .OnSettled(IgnoreFailure);
}

Promise<CorePlayerData> UserMethods::RequestLoginFacebook(const std::string& fbUserId,
                                                          const std::string& tokenForBusiness,
                                                          const std::string& fbName) {
  SessionUser user;
  user.deviceId = platform::Device::Get().Id();
  user.facebookId = fbUserId;
  user.facebookTokenForBusiness = tokenForBusiness;
  user.facebookName = fbName;
  // Keep stores the answer before the next step reads the store, so the caller gets the record as
  // this login left it.
  return Keep(Utils::GetAdvertisingId().Then(
                  this, [=, this](const std::string& advertisingId) { return LoginFacebook(user, advertisingId); }))
      .Then(this, [this](const SessionUser&) { return *_corePlayerData->GetOrCreateNew(); });
}

Promise<CorePlayerData> UserMethods::RequestUpdateUser(const Json& parametersToUpdate) {
  return Keep(UpdateUser(GetUserId(), parametersToUpdate)).Then(this, [this](const SessionUser&) {
    return *_corePlayerData->GetOrCreateNew();
  });
}

Promise<CorePlayerData> UserMethods::RequestUpdateUsername(const std::string& username) {
  return UpdateUsername(username, GetUserId()).Then(this, [this](const SessionUser& user) {
    // Does not go through Keep: the inventory, the tests, the tags and the facebook data stay as
    // they are.
    _corePlayerData->SetUsernames(user);
    // One copy serves the event and the caller, so a listener that changes the store does not
    // alter what is returned.
    const backend::CorePlayerData data = *_corePlayerData->GetOrCreateNew();
    OnUsernameUpdated(data);
    return data;
  });
}

Promise<SessionUser> UserMethods::RequestRegisterPushId(const OptionalText& deviceToken, const std::string& pushToken) {
  return RegisterPushId(deviceToken, pushToken).Then(this, [=, this](const SessionUser&) {
    // Stored only once the server has accepted them; a failed request leaves the earlier tokens.
    // The step returns nothing, and the server's user goes on to the caller.
    _corePlayerData->SetTokens(deviceToken, pushToken);
  });
}

Promise<> UserMethods::RequestUnregisterPushId(const std::string& pushToken) {
  // The local token is cleared only after the server has answered, so a failed call can be
  // repeated with it.
  return UnregisterPushId(pushToken)
      .Then(this, [this](const SessionUser&) { _corePlayerData->ClearPushToken(); })
      .WithoutValue();
}

Promise<std::vector<UserWithStatEntries>> UserMethods::RequestFindUsersOnline(
    const std::string& onlineNamespace, int64_t referenceValue,
    const std::vector<OnlineUserStatisticsRequest>& statisticsRequests, int desiredNumberOfUsers) {
  RequestFindOnlineUsers request;
  request.onlineNamespace = onlineNamespace;
  request.referenceValue = referenceValue;
  request.desiredNumberOfUsers = desiredNumberOfUsers;
  // Created even when no statistics are wanted, so the request then carries an empty list instead
  // of none.
  request.statisticsRequests.emplace();
  for (const auto& each : statisticsRequests) request.statisticsRequests->push_back(each.ToRecord());
  return Send(request).Then([](const FindOnlineUsersResponse& answer) {
    // The range constructor builds each element in place, which lets it use the explicit
    // constructor of UserWithStatEntries.
    return std::vector<UserWithStatEntries>(answer.users.Items().begin(), answer.users.Items().end());
  });
}

Promise<RankingResponse> UserMethods::RequestUserRanking(const RankingOwner& rankingOwner,
                                                         const RankingTemplateName& templateName,
                                                         const std::string& rankingNamespace) {
  RequestGetRanking request;
  request.templateName = templateName.Identifier;
  request.rankingNamespace = rankingNamespace;
  request.ownerId = rankingOwner.Id;
  request.ownerType = rankingOwner.Type;
  return Send(request);
}

Promise<Response> UserMethods::RecoverUserWithEmailAndAccountToken(const std::string& email) {
  RequestUserRecoveryWithEmailAndAccountToken request;
  request.user.email.emplace(email);
  return Send(request);
}

void UserMethods::RequestUpdatePlayerApplicationActivity(int activityId, bool sendRequest) {
  // Here the second part of the activity is absent; the overload below fills it with the namespace
  // and the reference value.
  QueueExecutor().UpdateApplicationActivity({activityId, std::nullopt}, sendRequest);
}

void UserMethods::RequestUpdatePlayerApplicationActivity(int activityId, const std::string& bucketNamespace,
                                                         int64_t referenceValue, bool sendRequest) {
  QueueExecutor().UpdateApplicationActivity({activityId, {{{bucketNamespace, referenceValue}}}}, sendRequest);
}

Promise<SessionUser> UserMethods::Keep(const Promise<SessionUser>& answer) {
  // The step returns nothing, so the promise still yields the server's user after it was stored.
  return answer.Then(this, [this](const SessionUser& user) { UpdateLocalPlayerData(user); });
}

void UserMethods::UpdateLocalPlayerData(const SessionUser& sessionUser) {
  // Each store takes its own part of the same user. An incomplete one, such as the empty user in
  // OnLoginRefused, goes to all five as well.
  _corePlayerData->Set(sessionUser);
  _inventoryData->Set(sessionUser.inventory.Items());
  _abTestData->Set(sessionUser.abTests.Items());
  _segmentationData->Set(sessionUser.corvelTags.Items());
  _facebookData->Set(sessionUser);
}

Promise<> UserMethods::OnWillLogout() {
  // Without a token there is nothing to tell the server, so the promise is resolved at once.
  return HasPushToken() ? RequestUnregisterPushId(GetPushToken()) : Promise<>::Resolved();
}

void UserMethods::OnLogout(bool clearPersistence) {
  // When this is false the stores keep their data, and a later LoginOrRegister can use the
  // credentials in them.
  if (clearPersistence) {
    _corePlayerData->ClearMemoryAndFile();
    _inventoryData->ClearMemoryAndFile();
    _facebookData->ClearMemoryAndFile();
    _abTestData->ClearMemoryAndFile();
    _segmentationData->ClearMemoryAndFile();
  }
  // Comes last, so listeners find the stores already cleared.
  OnLoggedOut();
}

const Register<UserMethods> registered;

}  // namespace vexmo::backend
