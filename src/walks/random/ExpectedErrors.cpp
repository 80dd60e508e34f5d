/*
 * Sorts logged errors by the phrases they contain, so that RandomPlayer can tell those with an
 * outside cause from faults. A rightful refusal passes there at any time. The other three kinds
 * pass only under a condition: that the server was away lately, that a confirm view was met, or
 * that days have passed.
 */
#include "walks/random/ExpectedErrors.h"

#include "connector/Errors.h"

namespace vexmo::walks {

namespace {

// Case counts, and a phrase may stand anywhere in the text.
bool ContainsAny(std::string_view text, std::initializer_list<std::string_view> parts) {
  return std::ranges::any_of(parts, [&](std::string_view part) { return text.find(part) != text.npos; });
}

}  // namespace

// Nothing limits these to a moment of the walk, so a short phrase added here would hide every
// other error that contains it.
bool IsRightfulRefusal(std::string_view error) {
  using Refusal = connector::ServerError;
  return ContainsAny(error, {Refusal::WrongPassword, Refusal::UnknownUsername, Refusal::UserAlreadyExist,
                             Refusal::EmailAlreadyRegistered, Refusal::InvalidEmailFormat}) ||
         ContainsAny(error, {"one of the two has blocked the other", "too many of your duels have no opponent yet"}) ||
         ContainsAny(error, {"the duel is over", "the party is over", "the invitation stands no longer",
                             "no such happening is on", "others play here by now", "nobody has this address"}) ||
         ContainsAny(error, {"Prefixes called contains prefix", "Action duplicated", "Failed to validate parameters",
                             "there is no such player"}) ||        // a link that was opened before, or leads nowhere
         ContainsAny(error, {"Test exception, please ignore"}) ||  // the version was tapped three times
         ContainsAny(error, {"Failed to animate reward"}) ||       // the counter's screen has closed meanwhile
         // The line before gives the reason.
         ContainsAny(error, {"EngineCommandError(E) - Cleaning Up", "EngineCommandError - Ignoring"});
}

// RandomPlayer accepts these while the server is away and for 60 steps from its return; later they
// count as faults.
bool TellsOfAbsentServer(std::string_view error) {
  return ContainsAny(error, {"retries reached for", "the server doesn't answer", "Party timed out",
                             "No RankingUpdatesPayload", "No connection, retry", "Failed to download questionpopup",
                             "Couldn't connect to server", "Empty reply from server"});
}

bool TellsOfErasedAccount(std::string_view error) {
  return ContainsAny(error, {connector::ServerError::WrongUser, connector::ServerError::UserNotFound});
}

bool TellsOfVanishedRoom(std::string_view error) {
  return ContainsAny(error, {"Room with Id:", "you are in no such room"});
}

}  // namespace vexmo::walks
