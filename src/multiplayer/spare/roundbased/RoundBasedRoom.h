/*
 * Puts a game's own records on top of the untyped room view. Reading decodes the byte payloads of
 * the history and of the participant state into TRoundPayload and TPlayerState; a move that
 * carries a record encodes it into a command and hands the batch to the base class. The callback
 * of a move gets this same object back as TSelf. The object must already be held by a shared_ptr
 * when a move is made, since the moves call shared_from_this().
 */
#pragma once

#include <concepts>

#include "multiplayer/spare/roundbased/RoundBasedCommands.h"
#include "multiplayer/spare/roundbased/RoundBasedRoomView.h"

namespace vexmo::multiplayer {

// GetScore() must be callable on a const round; its value goes into the submit command next to the
// encoded round.
template <class T>
concept IRoundBasedRound = requires(const T& round) {
  { round.GetScore() } -> std::convertible_to<double>;
};

template <class TRoundPayload>
struct Round {
  TRoundPayload RoundPayload;
};

// The room of a round-based game with its records: what a player joins with, and what a round is. TSelf derives from
// it.
template <class TPlayerState, IRoundBasedRound TRoundPayload, class TSelf>
class RoundBasedRoom : public RoundBasedRoomView {
  using Commands = RoundBasedCommands;

 public:
  using RoundBasedRoomView::RoundBasedRoomView;
  using Callback = ResultCallback<std::shared_ptr<TSelf>>;
  using Rounds = std::vector<Round<TRoundPayload>>;

  // One entry for each submission, in the order of the history.
  Rounds GetRoundsForUserId(int64_t userId) const {
    Rounds rounds;
    for (const ByteArrayPayload& each : SubmittedRounds(userId))
      rounds.push_back({BytePayloadUtil::FromJson<TRoundPayload>(each)});
    return rounds;
  }
  Rounds GetMyRounds() const { return GetRoundsForUserId(Self()); }
  Rounds GetOpponentRounds() const {
    const auto opponent = GetOpponent();
    return opponent ? GetRoundsForUserId(opponent->UserId) : Rounds();
  }

  // A player without a stored state gives nullopt, and no decoding is tried.
  std::optional<TPlayerState> GetPlayerPayload(int64_t userId) const {
    const ByteArrayPayload state = StateOf(userId);
    return state.Empty() ? std::nullopt : BytePayloadUtil::FromJson<std::optional<TPlayerState>>(state);
  }
  std::optional<TPlayerState> GetMyPlayerPayload() const { return GetPlayerPayload(Self()); }
  std::optional<TPlayerState> GetOpponentPlayerPayload() const {
    const auto opponent = GetOpponent();
    return opponent ? GetPlayerPayload(opponent->UserId) : std::nullopt;
  }

  // The moves throw once the game is finished; LeaveRoom throws until then.
  void AcceptInvite(const TPlayerState& player, Callback callback = {}) {
    Join({{Commands::CreateJoinCommand(player)}}, WithSelf(callback));
  }
  void AcceptInviteAndPlayRound(const TPlayerState& player, const TRoundPayload& round, Callback callback = {}) {
    // The index is 0 because a player who is just joining has played nothing yet.
    Join({{Commands::CreateJoinCommand(player)}, {Commands::CreateSubmitRoundCommand(0, round.GetScore(), round)}},
         WithSelf(callback));
  }
  void DeclineInvite(Callback callback = {}) { Decline(WithSelf(callback)); }
  void PlayRound(const TRoundPayload& round, Callback callback = {}) { Submit({}, round, callback); }
  void PlayRoundAndSubmitFinalGameQuality(const TRoundPayload& round, int gameQuality, Callback callback = {}) {
    PlayRoundAndSubmitFinalGameQuality(round, gameQuality, false, std::move(callback));
  }
  void PlayRoundAndSubmitFinalGameQuality(const TRoundPayload& round, int gameQuality, bool shouldSkipRecording,
                                          Callback callback = {}) {
    CommandBatch commands;
    if (shouldSkipRecording) commands.push_back({Commands::CreateDoNotRecordCommand()});
    commands.push_back({Commands::CreateSubmitGameQualityCommand(gameQuality)});
    Submit(std::move(commands), round, callback);
  }
  void Resign(Callback callback = {}) { Invoke({{Commands::ResignCommand()}}, WithSelf(callback)); }
  void LeaveRoom(Callback callback = {}) { Leave(WithSelf(callback)); }

 private:
  // The check comes before the round index is read and the round is encoded. The round goes last
  // in the batch: it can end the game, and the quality and the mark against recording are then
  // already in.
  void Submit(CommandBatch commands, const TRoundPayload& round, const Callback& callback) {
    RequireRunning();
    commands.push_back({Commands::CreateSubmitRoundCommand(GetCurrentRoundIndex(), round.GetScore(), round)});
    Invoke(std::move(commands), WithSelf(callback));
  }
  // The cast needs TSelf to be the real class of this object. The shared pointer keeps the object
  // alive until the answer comes; the answered room is ignored here, because OnAnswer() has stored
  // it already.
  RoomCallback WithSelf(const Callback& callback) {
    return [self = std::static_pointer_cast<TSelf>(shared_from_this()), callback](const CorvelResult<RoomPtr>& answer) {
      callback(answer.Select([&](const RoomPtr&) { return self; }));
    };
  }
};

}  // namespace vexmo::multiplayer
