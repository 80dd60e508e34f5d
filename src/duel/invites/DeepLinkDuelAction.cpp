/*
 * Handles a link by which one player challenges another. Run reads the sender and an optional
 * invite id from the route and compares the link's locale with the player's; on a mismatch it can
 * offer a logout, otherwise SendInvite takes over. That refuses the player's own link, leaves
 * existing invitations and duels to Challenge, and makes the sender a friend once an invitation
 * has succeeded. A Visit travels along to track how the link ended.
 */
#include <algorithm>

#include "account/VexmoUserExtensions.h"
#include "duel/invites/Challenge.h"
#include "duel/invites/ClassicGameUtilities.h"
#include "duel/lists/ActiveGamesLimiter.h"
#include "duel/lists/ClassicRefreshResultExtensions.h"
#include "duel/room/ClassicRoomExtensions.h"
#include "engine/core/Numbers.h"
#include "engine/core/Strings.h"
#include "engine/objects/Scenes.h"
#include "services/language/VXLanguageHelper.h"
#include "services/texts/Localisation.h"
#include "services/texts/ScriptLocalization.h"
#include "shell/links/DeepLinkAction.h"
#include "social/friends/VexmoFriendMethods.h"
#include "tracking/Tracking.h"
#include "tracking/typed/TrackingApi.h"
#include "ui/overlays/LoadingOverlay.h"
#include "ui/popups/PopupDisplayerHelper.h"
#include "ui/popups/ShowInformation.h"
#include "ui/system/UISystem.h"

namespace vexmo::duel {

namespace {

using shell::DeepLinkParameters;

// One opening of a link.
struct Visit {
  int64_t senderId = 0;
  std::string inviteId;
  bool isNewInstall = false;
  bool isFriend = false;

  // An empty reason stands for success, and the success flag is derived from it.
  void Track(std::string_view failReason) const {
    tracking::TrackingApi::Trackdeep_link(failReason, inviteId, isFriend, isNewInstall, failReason.empty(),
                                          std::to_string(senderId), "friend_invite_received", {});
  }
};

// Nothing for a locale that the game doesn't have: anybody can write a link.
std::string FlagOf(const std::string& locale) {
  const auto parts = Split(locale, "_");
  // The region is put in upper case for the check only: de_at is looked up as de_AT, while the
  // sprite keeps the name as passed in.
  if (parts.size() != 2 || !services::VXLanguageHelper::IsValidLocale(parts[0] + "_" + UpperCase(parts[1]))) return {};
  return fmt::format(R"(<size=200%><sprite="{0}" name="{0}"></size>)", locale);
}

// A link PREFIX/LOCALE/USER[/INVITE] challenges the player who shared it.
class DeepLinkDuelAction : public shell::DeepLinkAction {
 public:
  // Run reads route[1] and route[2] without a test, so three parts are the minimum; the fourth,
  // the invite id, may be absent.
  bool ValidateDeepLinkParameters(const DeepLinkParameters& link) const override { return link.Route().size() > 2; }
  bool ParametersEqual(const DeepLinkParameters& a, const DeepLinkParameters& b) const override {
    // Only the route counts, so the same challenge shared under two domains is one link.
    return a.Route() == b.Route();
  }

  void Run(const DeepLinkParameters& link, DeepLinkActionCallback onFinished) override {
    Log::Information("[DeeplinkDuelActions.Run] " + link.OriginalUrl());
    const auto& route = link.Route();
    const auto isDirect = [&](const std::string& domain) { return link.OriginalUrl().starts_with(domain); };
    const auto senderId = ParseInteger<int64_t>(route[2]);
    // Built before the id is checked, so that a link with an unreadable id can be tracked too,
    // with sender 0. If the list of direct domains is empty, none_of is true and each link counts
    // as a new install.
    const Visit visit{.senderId = senderId.value_or(0),
                      .inviteId = route.size() > 3 ? route[3] : "",
                      .isNewInstall = std::ranges::none_of(_directLinkDomains, isDirect)};
    if (!senderId) return visit.Track("invalid_userid");

    // Both sides are compared in lower case, so en_GB in a link matches en_gb in the account.
    const std::string locale = LowerCase(route[1]);
    if (locale != LowerCase(account::VexmoUserExtensions::GetLocalUser().locale.value_or(""))) {
      // Whoever has left for that flag isn't asked again. If the game was closed then, it has logged in by itself.
      if (link.Postponed == 0) OfferLogout(locale, onFinished);
      if (link.Postponed == 1) onFinished({.LogoutPersist = true});
      return visit.Track("locale_mismatch");
    }
    SendInvite(visit);
    // Doesn't wait for the invitation, whose reply arrives later and is tracked on its own.
    onFinished({.CanRerun = true});
  }

  static constexpr auto Fields() {
    using A = DeepLinkDuelAction;
    return ExtendFields<DeepLinkAction>(Field("friends", &A::_friends),
                                        Field("directLinkDomains", &A::_directLinkDomains));
  }

 private:
  void OfferLogout(const std::string& locale, const DeepLinkActionCallback& onFinished) {
    using PopupResult = ui::GenericPopupData::PopupResult;
    const auto onClosed = [onFinished](PopupResult result) {
      // Any other answer changes nothing about what was last reported for the link.
      if (result != PopupResult::Accept) return;
      onFinished({.LogoutPersist = true});
      Scenes::Load("LogoutScene");
    };
    auto* question =
        Assets::Named<ui::PopupDisplayerHelper>("PopupDisplayerHelper")
            .Show(std::make_shared<ui::GenericPopupData>()->SetInformation(
                Terms::friend_dl_bad_locale_title(), FillIn(Terms::friend_dl_bad_locale_content(), {FlagOf(locale)}),
                {}, {this, onClosed}, Terms::friend_dl_bad_locale_logout_btn()));
    // Reported twice: as unseen for now, since another popup may cover the question, and without
    // that mark once it is in front.
    onFinished({.CanRerun = true, .IsUnseen = true});
    question->WhenInFront([onFinished] { onFinished({.CanRerun = true}); });
  }

  void SendInvite(Visit visit) {
    // Looked up first, so that each of the failures below is tracked with it.
    visit.isFriend = _friends->UserIsFriend(visit.senderId);
    if (account::VexmoUserExtensions::IsLocalUser(visit.senderId)) {
      ui::ShowNotice(services::Localisation::Text("duel_own_link"));
      return visit.Track("invalid_userid");
    }
    // What remains is a received invitation, a sent one or a running duel, so there is something
    // to go on with instead of inviting again.
    if (const FriendStatus status = Challenge::StatusOf(visit.senderId);
        status != FriendStatus::CanInvite && status != FriendStatus::CantSendInvite) {
      ContinueWith(visit.senderId);
      return visit.Track("invite_already_sent");
    }
    if (!ActiveGamesLimiter::NewGameAllowed(true)) return visit.Track("too_many_games");

    // The false at the end shows a refusal by a blocking player at once instead of holding it
    // until the home page is in front.
    const auto invite =
        ClassicGameUtilities::Invite(visit.senderId, ClassicDefaultGameViewModel::StartReasons::InviteSentDL, false);
    tracking::Tracking::TrackChallengeUser("DeeplinkInvite", visit.senderId);
    // The overlay stays up while the invitation is under way. Invite has its own handler that
    // tells the player about a failure, so the one here only tracks it.
    ui::LoadingOverlay::While(invite)
        .Then(ui::UISystem::Instance(), [this, visit](const multiplayer::RoomPtr& room) { OnInvited(*room, visit); })
        .Catch([visit](const std::exception&) { visit.Track("server_error"); });
  }

  // A second link, or a second tap on the first, leads to what there is.
  static void ContinueWith(int64_t userId) {
    const auto rooms = ClassicRefreshResultExtensions::GetAllClassicRoomsWithOpponent(
        multiplayer::RefreshService::Instance().GetCurrentRefreshResult(), userId);
    // The first room will do, as it only supplies the opponent's data; Act works out the status
    // itself. Without a room, as when an invitation is merely pending, nothing happens.
    if (!rooms.empty()) Challenge::Act(*Duel::GetOpponent(*rooms.front()), {});
  }

  void OnInvited(const multiplayer::IRoom& room, Visit visit) {
    const auto opponent = Duel::GetOpponent(room);
    // Asked before AddFriend below, so the tracked value tells whether the two were friends before
    // this link.
    visit.isFriend = opponent && _friends->UserIsFriend(*opponent);
    visit.Track({});
    // The invitation stands even if this fails, so an error is only logged.
    if (opponent) _friends->AddFriend(*opponent).Catch([](const std::exception& error) { Log::Warning(error.what()); });
  }

  Ref<social::VexmoFriendMethods> _friends;
  std::vector<std::string> _directLinkDomains;  // a link from elsewhere has led to the game's installation
};

}  // namespace

const Register<DeepLinkDuelAction> registered;

}  // namespace vexmo::duel
