/*
 * Parses the states of rooms and merges news into the state known before. Parsed states lie in a
 * process-wide map under the digest that comes with their text, so a known digest saves the
 * parsing. A merge loads the base through that map, applies the news to a copy, and stores the
 * result both as the source's text and in the map.
 */
#include "multiplayer/rooms/MultiplayerGameStateUtils.h"

#include <unordered_map>

#include "engine/core/ProcessWide.h"
#include "multiplayer/engine/JsonMultiplayerGameState.h"
#include "multiplayer/engine/MutableMultiplayerGameState.h"

namespace vexmo::multiplayer {

namespace {

struct ParsedStates : std::unordered_map<std::string, GameStatePtr> {};

bool HasText(const connector::MultiplayerRoom& room) { return room.gameState && room.gameState->json; }

template <class Payload>
void TakeIfSent(Payload& target, const Payload& sent) {
  // Empty means that nothing was sent, so the target keeps what it has; a merge can replace a
  // payload but not clear it.
  if (!sent.Empty()) target = sent;
}

bool IsEmpty(const IMultiplayerGameState& state) {
  return state.CommandInvocationStack().GetAllAvailableInvocations().empty() && state.State().Empty() &&
         state.GenericState().Empty() && state.ParticipantStates().GetAllParticipantState().empty();
}

}  // namespace

GameStatePtr MultiplayerGameStateUtils::ParseGameState(std::string_view text) {
  return JsonMultiplayerGameState::FromJson(text);
}

GameStatePtr MultiplayerGameStateUtils::LoadGameState(const connector::MultiplayerRoom& room) {
  if (!HasText(room)) return nullptr;
  GameStatePtr state = GetCachedGameState(room.gameState->md5Hex);
  if (!state) {
    // A text that can't be parsed throws here, before anything is cached. One with an empty digest
    // is never stored and is parsed at each load.
    state = ParseGameState(*room.gameState->json);
    CacheGameState(room.gameState->md5Hex, state);
  }
  return state;
}

void MultiplayerGameStateUtils::CacheGameState(const std::string& digest, GameStatePtr state) {
  if (!digest.empty()) ProcessWide<ParsedStates>()[digest] = std::move(state);
}

GameStatePtr MultiplayerGameStateUtils::GetCachedGameState(const std::string& digest) {
  const auto& states = ProcessWide<ParsedStates>();
  const auto found = states.find(digest);
  return found == states.end() ? nullptr : found->second;
}

void MultiplayerGameStateUtils::KeepOnly(const std::set<std::string>& digests) {
  // Dropping an entry releases only the map's pointer; a state that is still held elsewhere lives
  // on.
  std::erase_if(ProcessWide<ParsedStates>(), [&](const auto& entry) { return !digests.contains(entry.first); });
}

void MultiplayerGameStateUtils::ClearCache() { ProcessWide<ParsedStates>().clear(); }

void MultiplayerGameStateUtils::MergeRoomStates(const connector::MultiplayerRoom& base,
                                                connector::MultiplayerRoom& source) {
  if (!HasText(source) || !HasText(base)) return;
  // Parsed past the cache, because the news may be just a part while the digest stands for the
  // merged whole. Cached here, that part would later be loaded as the full state.
  const GameStatePtr news = ParseGameState(*source.gameState->json);
  const int64_t latest = base.latestCommandInvocationTimestamp;
  // All rooms of a player come again when only their name or level has changed.
  if (latest != 0 && source.gameState->md5Hex == base.gameState->md5Hex && IsEmpty(*news)) {
    // Takes over the base's full text, where the source's own would leave the room with an empty
    // state.
    source.gameState = base.gameState;
    return;
  }

  // The load can't give null, as the base's text was checked above. The target is a copy because
  // the loaded state is shared through the cache and must not change.
  MutableMultiplayerGameState target(*LoadGameState(base));
  // With no latest time every invocation later than 0 is taken from the news, so the base's
  // history must go first or it could appear twice. With a latest time of 1000, one from 1000 is
  // skipped and one from 1001 is added.
  if (latest == 0) target.ClearCommandInvocationStack();
  for (const auto& invocation : news->CommandInvocationStack().GetAllAvailableInvocations())
    if (invocation.UtcTimeInMilliSeconds > latest)
      target.MutableCommandInvocationStack().AddCommandInvocation(invocation);

  TakeIfSent(target.MutableState(), news->State());
  TakeIfSent(target.MutableGenericState(), news->GenericState());
  for (const auto& sent : news->ParticipantStates().GetAllParticipantState()) {
    // A user new to the base gets an empty state to fill; those whom the news leaves out keep
    // theirs.
    auto& participant = target.MutableParticipantStates().GetMutableParticipantState(sent.UserId);
    TakeIfSent(participant.State, sent.State);
    TakeIfSent(participant.GenericState, sent.GenericState);
  }

  const auto merged = std::make_shared<const JsonMultiplayerGameState>(target);
  // The text must become the merged one too, so that this room can serve as a full base for the
  // next merge. The digest stays as it came and isn't computed from this text.
  source.gameState->json = merged->ToJson();
  CacheGameState(source.gameState->md5Hex, merged);
}

}  // namespace vexmo::multiplayer
