#pragma once

#include <string>
#include <vector>

namespace vexmo::services {

// One of the maker's apps, as promotions name them. Two are the same when their ids are, in whatever case.
class GameId {
 public:
  GameId();  // Unknown
  GameId(std::string gameId, std::string abbreviation, std::string iOsSchemeUrl, std::string iOsAppId,
         std::string androidAppId);

  static const GameId& Unknown();
  static const std::vector<GameId>& All();  // Unknown first
  // Blanks are passed over; what is no app is Unknown.
  static GameId ParseGameIdString(std::string_view text);

  const std::string& ToString() const { return _gameId; }
  const std::string& GetAbbreviation() const { return _abbreviation; }
  const std::string& GetAppIdOrScheme() const { return _androidAppId; }

  friend bool operator==(const GameId& a, const GameId& b);
  friend bool operator<(const GameId& a, const GameId& b);  // for maps

 private:
  std::string _gameId;
  std::string _abbreviation;
  std::string _iOsSchemeUrl;
  std::string _iOsAppId;
  std::string _androidAppId;
};

}  // namespace vexmo::services
