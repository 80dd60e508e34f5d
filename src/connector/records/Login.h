#pragma once

#include "connector/records/Users.h"
#include "connector/records/Wallet.h"

namespace vexmo::connector {

struct RequestAutoRegister : UserRequest<SessionUser> {
  bool applicationSpecific = false;
  bool userTransfer = false;
  bool acceptedTerms = false;

  static constexpr APIAttribute Attribute{
      .uri = "user/autoRegister", .description = "Auto registers a new user.", .requiresLogin = false};
  static constexpr auto Fields() {
    using R = RequestAutoRegister;
    return ExtendFields<UserRequest>(Field("applicationSpecific", &R::applicationSpecific),
                                     Field("userTransfer", &R::userTransfer),
                                     Field("acceptedTerms", &R::acceptedTerms));
  }
};

struct SessionUserAndWallet {
  SessionUser user;
  SingleOrArray<CommerceWallet> wallets;

  static constexpr auto Fields() {
    return FieldTable(Field("user", &SessionUserAndWallet::user), Field("wallets", &SessionUserAndWallet::wallets));
  }
};

struct IdentifyResponse : Response {
  SingleOrArray<SessionUserAndWallet> users;

  static constexpr auto Fields() { return ExtendFields<Response>(Field("users", &IdentifyResponse::users)); }
};

// Which accounts belong to this device, or to one of the other signs of the player.
struct RequestIdentify : Request<IdentifyResponse> {
  int64_t userId = 0;
  OptionalText deviceId;
  OptionalText advertisingId;
  OptionalText facebookId;
  OptionalText facebookBusinessToken;
  std::optional<std::vector<int>> walletCurrencies;
  bool includeUserStates = false;
  bool includeWallets = false;

  static constexpr APIAttribute Attribute{
      .uri = "user/identify",
      .description = "Tries to identify a user based on a number of parameters, all are optional",
      .requiresLogin = false};
  static constexpr auto Fields() {
    using R = RequestIdentify;
    return ExtendFields<Request>(
        Field("userId", &R::userId), Field("deviceId", &R::deviceId), Field("advertisingId", &R::advertisingId),
        Field("facebookId", &R::facebookId), Field("facebookBusinessToken", &R::facebookBusinessToken),
        Field("walletCurrencies", &R::walletCurrencies), Field("includeUserStates", &R::includeUserStates),
        Field("includeWallets", &R::includeWallets));
  }
};

struct RequestDeviceLogin : UserRequest<SessionUser> {
  OptionalText advertisingId;

  static constexpr APIAttribute Attribute{.uri = "user/device",
                                          .description = "Checks if the user have registered a device that we can use.",
                                          .requiresLogin = false};
  static constexpr auto Fields() {
    return ExtendFields<UserRequest>(Field("advertisingId", &RequestDeviceLogin::advertisingId));
  }
};

struct RequestLogin : UserRequest<SessionUser> {
  OptionalText advertisingId;
  bool updateDevice = false;

  static constexpr APIAttribute Attribute{
      .uri = "user/login", .description = "Logins the user.", .requiresLogin = false};
  static constexpr auto Fields() {
    return ExtendFields<UserRequest>(Field("advertisingId", &RequestLogin::advertisingId),
                                     Field("updateDevice", &RequestLogin::updateDevice));
  }
};

struct RequestFacebookLogin : UserRequest<SessionUser> {
  OptionalText advertisingId;

  static constexpr APIAttribute Attribute{
      .uri = "user/loginFacebookUser", .description = "Logins a facebook user.", .requiresLogin = false};
  static constexpr auto Fields() {
    return ExtendFields<UserRequest>(Field("advertisingId", &RequestFacebookLogin::advertisingId));
  }
};

struct RequestRegister : UserRequest<SessionUser> {
  OptionalText advertisingId;
  bool acceptedTerms = false;

  static constexpr APIAttribute Attribute{
      .uri = "user/register", .description = "Logins a facebook user.", .requiresLogin = false};
  static constexpr auto Fields() {
    return ExtendFields<UserRequest>(Field("advertisingId", &RequestRegister::advertisingId),
                                     Field("acceptedTerms", &RequestRegister::acceptedTerms));
  }
};

struct RequestResetPassword : UserRequest<SessionUser> {
  static constexpr APIAttribute Attribute{
      .uri = "user/resetPassword", .description = "Resets a users password.", .requiresLogin = false};
};

struct RequestUserRecoveryWithEmailAndAccountToken : UserRequest<Response> {
  static constexpr APIAttribute Attribute{
      .uri = "user/userRecoveryWithEmailAndAccountToken",
      .description =
          "Requests a account token to be sent to the registered email. Will send user_not_found ServerError "
          "if the email is not found.",
      .requiresLogin = false};
};

struct RequestReadUserWithAccountToken : Request<SessionUser> {
  std::string token;

  RequestReadUserWithAccountToken() = default;
  explicit RequestReadUserWithAccountToken(std::string token) : token(std::move(token)) {}

  static constexpr APIAttribute Attribute{.uri = "user/readUserWithAccountToken",
                                          .description = "Reads a user with a previouslygenerated account token",
                                          .requiresLogin = false};
  static constexpr auto Fields() {
    return ExtendFields<Request>(Field("token", &RequestReadUserWithAccountToken::token));
  }
};

struct AccountTokenResponse : Response {
  std::string token;
  int64_t expiration = 0;

  static constexpr auto Fields() {
    return ExtendFields<Response>(Field("token", &AccountTokenResponse::token),
                                  Field("expiration", &AccountTokenResponse::expiration));
  }
};

// For the move to a new device.
struct RequestGenerateAccountToken : Request<AccountTokenResponse> {
  static constexpr APIAttribute Attribute{.uri = "user/generateAccountToken",
                                          .description = "Generates a token used to migrate to a new device"};
};

}  // namespace vexmo::connector
