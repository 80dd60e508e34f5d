/*
 * Declares the view of one duel player, whose setters choose what is shown and whose SetState
 * chooses how. The two are independent: a setter may run in any state, and what it says of the
 * streak is remembered for later states. The parts come from the template through the field table.
 */
#pragma once

#include "engine/canvas/Image.h"
#include "engine/input/PointerHandlers.h"
#include "services/language/VXLanguageHelper.h"
#include "social/avatar/UserAvatar.h"

namespace vexmo::account {
// A declaration may take an incomplete type by value, so this suffices for SetStreakCount.
class PublicUserState;
struct VexmoUser;
struct VexmoUserData;
}  // namespace vexmo::account

namespace vexmo::social {

enum class HeaderAvatarState { None, Home, Stats, Question };

// A player at the head of a duel, with name and streak: the template "HeaderAvatar".
class HeaderAvatar : public Component, public ClickHandler {
 public:
  Event<> OnClick;

  // For what isn't forwarded here, such as playing an animation.
  UserAvatar& Avatar() const { return *_userAvatar; }

  void SetUser(const account::VexmoUser* user);  // none leaves the place empty
  void SetUser(const account::VexmoUserData& user);
  void SetAsLocalUser();
  void SetUnknown();  // a random opponent who is still to be found
  void RandomizeAvatar(const std::string& name);
  void SetFlag(services::VXLanguageHelper::VXLanguage language);
  void SetUserName(const std::string& name);
  void SetAvatar(const account::CosmeticsData& cosmetics);
  void SetState(HeaderAvatarState state);

  void OnPointerClick(const PointerEvent&) override;

  static constexpr auto Fields() {
    using H = HeaderAvatar;
    // Both streak parts are optional, so code that uses them tests them first.
    return FieldTable(
        Field("nameBelow", &H::_nameBelow), Field("nameSide", &H::_nameSide), Field("avatar", &H::_userAvatar),
        Optional("streak", &H::_dailyQuizStreak), Optional("streakCount", &H::_dailyQuizStreakCount),
        Field("background", &H::_background), Field("randomOpponent", &H::_randomOpponentImage),
        Field("statsBackground", &H::_colorStatsBackground), Field("questionBackground", &H::_colorQuestionBackground),
        Field("statsRandomOpponent", &H::_colorStatsRandomOpponent),
        Field("questionRandomOpponent", &H::_colorQuestionRandomOpponent));
  }

 private:
  void SetStreakCount(account::PublicUserState state);
  void ShowStreak(bool isShown);

  // SetUserName writes the same text to both.
  Ref<Text> _nameBelow, _nameSide;
  Ref<UserAvatar> _userAvatar;
  Ref<GameObject> _dailyQuizStreak;
  Ref<Text> _dailyQuizStreakCount;
  Ref<Image> _background, _randomOpponentImage;
  // The question colours also serve the states that have none of their own.
  Colour _colorStatsBackground, _colorQuestionBackground;
  Colour _colorStatsRandomOpponent, _colorQuestionRandomOpponent;
  // Stays false in a template without a streak count, even if it has the streak object.
  bool _shouldShowDailyQuiz = false;
};

}  // namespace vexmo::social
