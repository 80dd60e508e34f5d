/*
 * Turns users into the cards of the friend lists, and leads the screen reader to what a search has
 * found. MakeFriendCards makes a card per user through MakeFriendCard, which asks Challenge for
 * the status and lets it choose the info line; for a running duel DescribeDuel works out the
 * score. The finished cards are then sorted, so the order in which the users come in counts only
 * between equals.
 */
#include "shell/newgame/friends/FriendCards.h"

#include "duel/lists/ClassicRefreshResultExtensions.h"
#include "duel/room/ClassicRoomExtensions.h"
#include "engine/core/Culture.h"
#include "engine/core/Strings.h"
#include "multiplayer/game/RefreshService.h"
#include "platform/ScreenReader.h"
#include "services/texts/Localisation.h"

namespace vexmo::shell {

using duel::Challenge;
using duel::FriendStatus;
using services::Localisation;
namespace {

// Relies on OpponentUser being set and on a playable room with that user, so MakeFriendCard calls
// it only for the status Playing.
void DescribeDuel(SmallCellData& card) {
  const int64_t opponentId = card.OpponentUser.userId;
  const multiplayer::RoomPtr room = duel::ClassicRefreshResultExtensions::GetAnyPlayableClassicRoomWithUser(
      multiplayer::RefreshService::Instance().GetCurrentRefreshResult(), opponentId);
  card.IsTheirTurn = !duel::Duel::IsLocalUserTurn(*room);
  // What they scored in the round that the player still has to play stays a secret.
  const bool hasSecret =
      !card.IsTheirTurn && duel::Duel::IsRoundStarted(*room, duel::Duel::GetCurrentRoundIndex(*room));
  // If the opponent has 14 in all, 5 of them from the round that the player has yet to play, the
  // card shows 9. On their turn, or before that round has started, nothing is taken off.
  const int secret = hasSecret ? duel::Duel::GetScoreForLastRound(*room, opponentId) : 0;
  card.InfoText =
      fmt::format("{} - {}", duel::Duel::GetLocalPlayerScore(*room), duel::Duel::GetOpponentScore(*room) - secret);
}

std::shared_ptr<SmallCellData> MakeFriendCard(const account::VexmoUser& user) {
  const auto card = std::make_shared<SmallCellData>();
  card->OpponentUser = user;
  card->HeaderText = user.username.value_or("");
  card->Status = Challenge::StatusOf(user.userId);
  if (card->Status == FriendStatus::Playing)
    DescribeDuel(*card);
  else if (card->Status == FriendStatus::ReceivedInvite)
    card->InfoText = Localisation::Text("general_challenged_you");
  else if (card->Status == FriendStatus::SentInvite)
    card->InfoText = Localisation::Text("GAMES_INVITE_ANSWER_WAITING");
  else
    card->InfoText = FillIn(Localisation::Text("stats_score"), {Culture::Grouped(user.rating)});
  // A sent invite leaves nothing to do but wait, so its button text stays empty.
  if (card->Status != FriendStatus::SentInvite) card->ButtonText = Challenge::ButtonText(user.userId);
  return card;
}

}  // namespace

SmallCells MakeFriendCards(const std::vector<account::VexmoUser>& users, const Action<SocialCell&>& onTap) {
  SmallCells cards;
  for (const account::VexmoUser& user : users) cards.emplace_back(MakeFriendCard(user))->Action = onTap;
  // Sorted by status in the order of the enum, then by candidates for reactivation, then by name.
  // The flag is negated because false sorts before true, which puts the candidates first within
  // their status.
  std::ranges::stable_sort(cards, [](const auto& one, const auto& other) {
    const auto rank = [](const SmallCellData& card) {
      return std::pair(card.Status, !card.OpponentUser.reactivationCandidate);
    };
    if (rank(*one) != rank(*other)) return rank(*one) < rank(*other);
    return Culture::Compare(one->HeaderText, other->HeaderText) < 0;
  });
  return cards;
}

void ReadSearchResult(ui::ScrollerBase& list) {
  const auto read = [&list] {
    // When nobody was found there is no SocialCell, so the focus goes to the first spoken element
    // of the whole list.
    const auto* card = list.Object().GetComponentInChildren<SocialCell>();
    const GameObject& found = card ? card->Object() : list.Object();
    if (auto* name = found.GetComponentInChildren<platform::ScreenReaderElement>())
      platform::ScreenReader::Get().Focus(*name);
  };
  DelayedCall::After(0.2, {&list, read});
}

}  // namespace vexmo::shell
