/*
 * Holds the fixed table of apps and finds the entry for a name that comes in as text. The default
 * constructor, Unknown and the parser draw on that one table, so the parser gives Unknown for an
 * app that isn't in it. Equality and order look at the id alone: two objects with the same id but
 * different store ids are equal.
 */
#include "services/core/GameId.h"

#include <algorithm>

#include "engine/core/Strings.h"

namespace vexmo::services {

GameId::GameId() : GameId(Unknown()) {}

GameId::GameId(std::string gameId, std::string abbreviation, std::string iOsSchemeUrl, std::string iOsAppId,
               std::string androidAppId)
    : _gameId(std::move(gameId)),
      _abbreviation(std::move(abbreviation)),
      _iOsSchemeUrl(std::move(iOsSchemeUrl)),
      _iOsAppId(std::move(iOsAppId)),
      _androidAppId(std::move(androidAppId)) {}

const GameId& GameId::Unknown() { return All().front(); }

const std::vector<GameId>& GameId::All() {
  // Allocated once and never deleted, so references into it stay good even while other statics are
  // destroyed at exit. The order matters, since Unknown() returns the first entry.
  static const auto* all = new std::vector<GameId>{
      {"Unknown", "UnKnown", "", "", ""},
      {"Vexmo", "VX", "vexmo", "7300000001", "games.vexmo.duel"},
      {"VexmoKids", "VK", "vexmokids", "7300000002", "games.vexmo.kids"},
      {"Wordlark", "WL", "wordlark", "7300000003", "games.vexmo.wordlark"},
      {"Numberloft", "NL", "numberloft", "7300000004", "games.vexmo.numberloft"},
      {"Mapmoth", "MM", "mapmoth", "7300000005", "games.vexmo.mapmoth"},
      {"Tunefinch", "TF", "tunefinch", "7300000006", "games.vexmo.tunefinch"},
      {"Tilebrook", "TB", "tilebrook", "7300000007", "games.vexmo.tilebrook"},
      {"Riddlewick", "RW", "riddlewick", "7300000008", "games.vexmo.riddlewick"},
      {"Pairpuffin", "PP", "pairpuffin", "7300000009", "games.vexmo.pairpuffin"},
  };
  return *all;
}

GameId GameId::ParseGameIdString(std::string_view text) {
  // "Riddle Wick" becomes "RiddleWick" and finds "Riddlewick". An abbreviation such as "VX" isn't
  // compared and gives Unknown.
  const std::string id = Replace(text, " ", "");
  const auto found = std::find_if(All().begin(), All().end(),
                                  [&id](const GameId& each) { return EqualsIgnoringCase(each._gameId, id); });
  return found == All().end() ? Unknown() : *found;
}

bool operator==(const GameId& a, const GameId& b) { return EqualsIgnoringCase(a._gameId, b._gameId); }
bool operator<(const GameId& a, const GameId& b) { return CompareIgnoringCase(a._gameId, b._gameId) < 0; }

}  // namespace vexmo::services
