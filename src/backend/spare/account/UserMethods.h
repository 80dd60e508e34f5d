/*
 * Offers the game its account calls, from login and registration to push tokens, other users,
 * rankings and the move to another device. The player's data lies in separate stores, which the
 * accessors hand out and UpdateLocalPlayerData fills from one session user. Calls that need no
 * bookkeeping are forwarded inline, while several that change the player store their answer
 * through Keep. The private methods form the login path and pass an Attempt along it, which keeps
 * it from going round in circles.
 */
#pragma once

#include "backend/VantorConfig.h"
#include "backend/account/UserRequests.h"
#include "backend/commerce/InventoryPersistedData.h"
#include "backend/spare/account/ABTestPersistedData.h"
#include "backend/spare/account/CorePlayerData.h"
#include "backend/spare/account/FacebookData.h"
#include "backend/spare/account/OnlineUsers.h"
#include "backend/spare/account/SegmentationPersistedData.h"
#include "connector/records/Rankings.h"

namespace vexmo::backend {

// Chooses how a player without usable stored credentials is found: Multi asks for the accounts
// known to the server and may leave a choice to the game, Legacy takes the user of the device
// login.
enum class IdentificationMethod { Legacy, Multi };
// Pairs each enumerator with its text, so a new one needs an entry here as well.
constexpr auto Enumerators(IdentificationMethod) {
  return std::to_array<std::pair<std::string_view, IdentificationMethod>>(
      {{"Legacy", IdentificationMethod::Legacy}, {"Multi", IdentificationMethod::Multi}});
}

// The account module for a game without one of its own. Logs in with what is stored, else with the account that belongs
// to this device, and keeps what the server says of the player.
class UserMethods : public UserRequests, public IUserMethods {
 public:
  using CoreUserPromise = Promise<backend::CorePlayerData>;

  // Raised after the server has accepted the new name and the store has taken it over.
  Event<const backend::CorePlayerData&> OnUsernameUpdated;

  // Creates no account. If none is found it signals that registration is required, and the game
  // can then call RequestAutoRegister.
  void LoginOrRegister() override;
  // Expects a password that is already encoded, as it is in the store; the overload below takes
  // the plain one.
  CoreUserPromise RequestLogin(const connector::SessionUser& sessionUser);
  CoreUserPromise RequestLogin(const std::string& username, const std::string& password);
  // Logs in by itself once the account is made, so no RequestLogin has to follow.
  void RequestAutoRegister(bool acceptedTermsOfService);
  // Raises no event: what follows is up to the caller.
  CoreUserPromise RequestLoginFacebook(const std::string& fbUserId, const std::string& tokenForBusiness,
                                       const std::string& fbName);

  CoreUserPromise RequestUpdateUser(const Json& parametersToUpdate);
  CoreUserPromise RequestUpdateUsername(const std::string& username);
  Promise<connector::SessionUser> RequestRegisterPushId(const connector::OptionalText& deviceToken,
                                                        const std::string& pushToken);
  Promise<connector::SessionUser> RequestRegisterPushId(const std::string& pushToken) override {
    return RequestRegisterPushId(std::nullopt, pushToken);
  }
  Promise<> RequestUnregisterPushId(const std::string& pushToken) override;
  // Keep writes the answer into the local stores, so it is taken as the player's own user, not as
  // the one who was blocked.
  Promise<connector::SessionUser> BlockUserRequest(int64_t userId) { return Keep(BlockUser(userId)); }
  Promise<connector::SessionUser> UnblockUserRequest(int64_t userId) { return Keep(UnblockUser(userId)); }
  Promise<connector::Response> ReportUserRequest(const std::string& description, int64_t reportedUserId,
                                                 const connector::ReportContext& reportContext) {
    return ReportUser(description, reportedUserId, {reportContext});
  }

  Promise<connector::UserList> RequestReadUsers(const std::vector<std::string>& userIds) override {
    return ReadUsers(userIds);
  }
  Promise<connector::UserList> RequestReadUsersByFacebookIds(const std::vector<std::string>& facebookIds) {
    return ReadUsersByFacebookIds(facebookIds);
  }
  Promise<std::vector<UserWithStatEntries>> RequestFindUsersOnline(
      const std::string& onlineNamespace, int64_t referenceValue,
      const std::vector<OnlineUserStatisticsRequest>& statisticsRequests, int desiredNumberOfUsers);
  Promise<connector::RankingResponse> RequestUserRanking(const RankingOwner& rankingOwner,
                                                         const connector::RankingTemplateName& templateName,
                                                         const std::string& rankingNamespace);

  // For the move to another device. Whether to log in with the account is up to the caller.
  Promise<connector::AccountTokenResponse> GenerateAccountToken() {
    return Send(connector::RequestGenerateAccountToken());
  }
  // Does not go through Keep, so looking at the account leaves the local stores untouched. A
  // caller who wants to go on with it passes the user to RequestLogin.
  Promise<connector::SessionUser> ReadUserWithAccountToken(const std::string& accountToken) {
    return Send(connector::RequestReadUserWithAccountToken(accountToken));
  }
  Promise<connector::Response> RecoverUserWithEmailAndAccountToken(const std::string& email);

  // What the player is doing, told with every request from now on. 0 is being online.
  void RequestUpdatePlayerApplicationActivity(int activityId, bool sendRequest);
  void RequestUpdatePlayerApplicationActivity(int activityId, const std::string& bucketNamespace,
                                              int64_t referenceValue, bool sendRequest);

  // An id of 0 stands for no user, so a stored name and password without an id do not count as
  // user data.
  bool HasLocalUserData() const override { return GetUserId() != 0; }
  int64_t GetUserId() const override { return _corePlayerData->GetUserId(); }
  std::string GetPushToken() const override { return _corePlayerData->GetPushToken(); }
  bool HasPushToken() const { return _corePlayerData->HasPushToken(); }
  // Const only for this object: the caller gets a store that can be changed. The same goes for the
  // four accessors below.
  CorePlayerPersistedData& CorePlayerData() const { return *_corePlayerData; }
  InventoryPersistedData& InventoryData() const { return *_inventoryData; }
  FacebookPersistedData& FacebookData() const { return *_facebookData; }
  ABTestPersistedData& AbTestData() const { return *_abTestData; }
  SegmentationPersistedData& SegmentationData() const { return *_segmentationData; }

  // Public, so a caller can also store a session user from a call that does not keep it.
  void UpdateLocalPlayerData(const connector::SessionUser& sessionUser);

  // Has to run before OnLogout, which may clear the push token that this one reads.
  Promise<> OnWillLogout() override;
  void OnLogout(bool clearPersistence) override;

  static constexpr auto Fields() {
    using M = UserMethods;
    // Lists the five stores and the three settings. The methods use the stores without a check, so
    // these must be bound before the first call.
    return FieldTable(Field("corePlayerData", &M::_corePlayerData), Field("inventoryData", &M::_inventoryData),
                      Field("facebookData", &M::_facebookData), Field("abTestData", &M::_abTestData),
                      Field("segmentationData", &M::_segmentationData),
                      Field("identificationMethod", &M::_identificationMethod),
                      Field("includeUserStateLookup", &M::_includeUserStateLookup),
                      Field("currencyIdsToLookup", &M::_currencyIdsToLookup));
  }

 private:
  // Ends the circle of refusals. A login refused on First starts an identification that goes on
  // with AfterRefusal; if the login after that is refused too, registration is signalled and no
  // third one follows.
  enum class Attempt { First, AfterRefusal };

  void IdentifyUser(Attempt attempt);
  void LoginWithDevice(Attempt attempt);
  void LoginWithOnlyAccount(Attempt attempt);
  void OnIdentified(const std::vector<connector::SessionUserAndWallet>& users, Attempt attempt);
  CoreUserPromise LogIn(const connector::SessionUser& sessionUser, Attempt attempt);
  void OnLoginRefused(const std::exception& error, Attempt attempt);
  void SignalRegistrationRequired();
  void StoreAndLogin(const connector::SessionUser& sessionUser, Attempt attempt);
  Promise<connector::SessionUser> Keep(const Promise<connector::SessionUser>& answer);

  Ref<CorePlayerPersistedData> _corePlayerData;
  Ref<InventoryPersistedData> _inventoryData;
  Ref<FacebookPersistedData> _facebookData;
  Ref<ABTestPersistedData> _abTestData;
  Ref<SegmentationPersistedData> _segmentationData;
  // With this default the game has to listen to OnUserSelectionRequired, or a device with several
  // accounts gets no login.
  backend::IdentificationMethod _identificationMethod = IdentificationMethod::Multi;
  // Sent only with the multi user request, like the currencies below; the device login makes no
  // use of either.
  bool _includeUserStateLookup = false;
  std::vector<CurrencyId> _currencyIdsToLookup;
};

}  // namespace vexmo::backend
