#pragma once

#include "account/CosmeticsData.h"
#include "connector/records/Users.h"

namespace vexmo::account {

// What everybody may read of a player, as it travels with the player.
class PublicUserState {
 public:
  PublicUserState() = default;
  PublicUserState(OptionalText readWriteState, OptionalText readState)
      : _readWriteState(std::move(readWriteState)), _readState(std::move(readState)) {}
  explicit PublicUserState(std::shared_ptr<VexmoPublicUserState> userState) : _userState(std::move(userState)) {}

  const std::shared_ptr<VexmoPublicUserState>& GetUserState();  // read when it is first asked for
  const std::vector<PartyProgressionData>& GetPartyProgressionData();
  const PartyProgressionDataMain& GetPartyMainProgressionData();
  const LeagueProgress* GetLeagueProgress(const std::string& eventKey);            // or none
  void SetLeagueProgress(const std::string& eventKey, const std::string& league);  // in memory
  int GetTotalMedalsCount();
  int CurrentWinStreak();

  static constexpr auto Fields() {
    return FieldTable(Field("readWriteState", &PublicUserState::_readWriteState),
                      Field("readState", &PublicUserState::_readState));
  }

 private:
  OptionalText _readWriteState;  // the public document as JSON
  OptionalText _readState;       // the server's own part of it
  std::shared_ptr<VexmoPublicUserState> _userState;
};

// A player as the game server describes one.
struct VexmoUser : connector::Response {
  int64_t userId = 0;
  OptionalText facebookId;
  OptionalText username;
  OptionalText email;
  OptionalText avatarCode;
  OptionalText locale;
  SingleOrArray<connector::Item> inventory;
  int rating = 0;
  int score = 0;
  std::optional<PublicUserState> publicUserState;
  bool reactivationCandidate = false;  // a friend who stopped playing and may be invited back

  VexmoUser() = default;
  VexmoUser(int64_t userId, OptionalText username, CosmeticsData cosmeticsData, int rating,
            std::optional<PublicUserState> publicUserState);

  const CosmeticsData& GetCosmeticsData();
  std::string ToString() const;

  static constexpr auto Fields() {
    using U = VexmoUser;
    return ExtendFields<Response>(
        Field("userId", &U::userId), Field("facebookId", &U::facebookId), Field("username", &U::username),
        Field("email", &U::email), Field("avatarCode", &U::avatarCode), Field("locale", &U::locale),
        Field("inventory", &U::inventory), Field("rating", &U::rating), Field("score", &U::score),
        Field("publicUserState", &U::publicUserState), Field("reactivationCandidate", &U::reactivationCandidate));
  }

 private:
  std::optional<CosmeticsData> _cosmeticsData;
};

// The player who has just logged in.
struct VexmoSessionUser : VexmoUser {
  OptionalText session;
  SingleOrArray<std::string> corvelTags;

  std::string ToString() const;

  static constexpr auto Fields() {
    return ExtendFields<VexmoUser>(Field("session", &VexmoSessionUser::session),
                                   Field("corvelTags", &VexmoSessionUser::corvelTags));
  }
};

}  // namespace vexmo::account
