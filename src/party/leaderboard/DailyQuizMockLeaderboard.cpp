/*
 * Supplies invented participants for a leaderboard, with fixed scores and names that suit the
 * player's language. CreateMockParticipants makes one participant for each row, and each looks up
 * its score, avatar and name by its index.
 */
#include "party/leaderboard/DailyQuizMockLeaderboard.h"

#include "engine/core/Strings.h"
#include "services/language/VXLanguageHelper.h"

namespace vexmo::party {

namespace {

using Names = std::array<const char*, 4>;

// Used for every locale that LocalNames doesn't list.
constexpr Names EnglishNames{"WizChri$", "#Cerberos04", "turtle_bridge", "Sand◊andy"};
constexpr std::pair<std::string_view, Names> LocalNames[] = {
    {"sv_SE", {"Ølandsbron83", "#Kerberos04", "horn_isidan", "[NyaKatten]<3"}},
    {"de_DE", {"Pudelmud€l83", "#BLauWeIßBrot", "kaiser_Schmarrn", "[0riginal0pa]<3"}},
    {"it_IT", {"#Pappardella86", "◊Azzurroavita", "€_lisa", "{Ciabatt0ne}"}},
    {"fr_FR", {"WizChri$", "#Cerberus04", "lechélonien", "cann◊elle"}}};

struct Row {
  int score;
  const char* avatarCode;
};
// Sorted from best to worst, since the participants are created in this order. The index also
// picks the name, so a fifth row would need a fifth name in each set, or at() throws.
constexpr Row Rows[] = {{9, "1303011300"}, {6, "2101152106"}, {2, "0505050500"}, {1, "1712081700"}};

class MockParticipant : public party::ILeaderboardParticipant {
 public:
  explicit MockParticipant(int index) : _index(index) {}

  int Score() const override { return Rows[_index].score; }
  int64_t UserId() const override { return 0; }
  // Looked up on each call, so the name follows a change of language.
  std::string Username() const override {
    return DailyQuizMockLeaderboard::GetNameForLocale(services::VXLanguageHelper::GetCurrentLocale(), _index);
  }
  bool IsLocalUser() const override { return false; }
  account::CosmeticsData GetCosmeticsData() const override { return {Rows[_index].avatarCode, nullptr}; }
  std::shared_ptr<const account::VexmoPublicUserState> PublicUserState() const override { return nullptr; }

 private:
  int _index;
};

}  // namespace

party::LeaderboardParticipants DailyQuizMockLeaderboard::CreateMockParticipants() {
  party::LeaderboardParticipants participants;
  for (int index = 0; index < std::ssize(Rows); ++index)
    participants.push_back(std::make_shared<MockParticipant>(index));
  return participants;
}

std::string DailyQuizMockLeaderboard::GetNameForLocale(std::string_view locale, int index) {
  // Compares the whole locale without regard to case: de_DE with index 2 gives the third German
  // name, while de_AT falls through to the English ones.
  for (const auto& [own, names] : LocalNames)
    if (EqualsIgnoringCase(own, locale)) return names.at(index);
  return EnglishNames.at(index);
}

}  // namespace vexmo::party
