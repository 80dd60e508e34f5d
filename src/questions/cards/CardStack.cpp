/*
 * Leads a card through its round: the category face drops in, the question's picture is waited
 * for, the card turns over, and it flies off while the next category may come up behind it. Each
 * of these steps reports its end through an action or a routine, and the caller has to start the
 * next. They share one shadow, and FadeShadow drops the running fade so that the last request
 * wins.
 */
#include "questions/cards/CardStack.h"

#include <fmt/ranges.h>

#include "engine/core/Log.h"
#include "engine/objects/Palette.h"
#include "questions/PlayClip.h"
#include "services/audio/GameSounds.h"
#include "services/texts/Localisation.h"
#include "tracking/CrashReportModule.h"

namespace vexmo::questions {

using services::GameSounds;
using services::Localisation;
using Status = TextureDownloadData::Status;

// A single category matches whatever the question's id says. The pointer leads into the caller's
// list, so it lasts only as long as that list stays unchanged.
const BaseCategoryDataModel* CardStack::FindCategory(const CategoryList& categories,
                                                     const QuestionDataModel& question) {
  for (const BaseCategoryDataModel& category : categories)
    if (categories.size() == 1 || category.id == question.questionCategoryId) return &category;
  return nullptr;
}

const BaseCategoryDataModel& CardStack::CategoryOrFirst(const CategoryList& categories,
                                                        const QuestionDataModel& question, const std::string& message) {
  if (const BaseCategoryDataModel* category = FindCategory(categories, question)) return *category;
  std::vector<std::string> ids;
  for (const BaseCategoryDataModel& category : categories) ids.push_back(category.id);
  const std::string line =
      fmt::format("QID: {}, CID: {}, CL: {}", question.id, question.questionCategoryId, fmt::join(ids, ", "));
  tracking::CrashReportModule::Log(line);
  tracking::CrashReportModule::LogException(std::runtime_error(message));
  Log::Error(line);
  // With an empty list this throws std::out_of_range, as there is no first category to stand in.
  return categories.at(0);
}

std::string CardStack::GetStatusText(Status status) {
  if (status == Status::Loading) return Localisation::Text("GENERAL_LOADING_CONTENT") + "...";
  return status == Status::ErrorNetwork ? Localisation::Text("ERROR_NO_INTERNET_TITLE") : "";
}

void CardStack::Clear() {
  // A fade still running could bring the shadow back after its alpha is set to 0.
  Tween::StopAllOf(*_cardShadow);
  _cardShadow->SetAlpha(0);
  _questionCard->HideContent();
  SetCardBackActive(false);
}

void CardStack::SetTapAction(const Action<>& tap) {
  for (Button* face : {&_categoryCard->Background(), &_questionCard->Background()}) {
    face->OnClick.Clear();
    if (tap) face->OnClick.Add(tap);
  }
}

void CardStack::ShowHeader(const BaseCategoryDataModel& category) {
  _header->Show(category.name, category.GetColor());
  Back().NumberText().SetColour(Palette::TextOn(category.GetColor()));
  if (_badge) _badge->SetSprite(CategorySpriteMapper::Instance().GetMap(category.id)->GetBadge());
}

void CardStack::SetLoadingText(bool isShown, const std::string& text) {
  _loadingContent->SetActive(isShown);
  if (isShown) _loadingContentText->Content = text;
}

void CardStack::ShowCategoryCard(Action<> shown) {
  FadeShadow(1, 0.5f, 0.25f);
  SetCardBackActive(false);
  _categoryCard->Show(std::move(shown));
}

Routine CardStack::WaitForPicture(bool isImageQuestion, int questionIndex,
                                  Action<bool, const std::string&> showWaiting) {
  if (!isImageQuestion) co_return;
  if (!Downloads().HasTextureForQuestion(questionIndex)) {
    // The status text is read once, as the wait begins, so it doesn't follow later changes of the
    // download.
    showWaiting(true, GetStatusText(Downloads().GetDownloadStatus(questionIndex)));
    co_await Downloads().WaitForDownloadToComplete(questionIndex);
  }
  showWaiting(false, "");
}

void CardStack::Flip(Action<> started, Action<> landed) {
  const auto turn = [this, started, landed] {
    GameSounds::PlayQuestionNextQuestionCard();
    SetCardFrontActive(true);
    started();
    _flipper->DoFlipAnimation(_flipCardDuration, landed);
  };
  _flipper->PrepareFlip({this, &CardStack::SetCardFrontActive}, {this, &CardStack::SetCardBackActive},
                        {this, &CardStack::SetShadowActive}, {this, turn});
}

void CardStack::HideQuestion(const BaseCategoryDataModel* next, Action<> hidden) {
  if (next) _categoryCard->ShowFromBehind(next->name, next->GetColor(), next->id);
  FadeShadow(0, 0.05f);
  GameSounds::PlayQuestionCardOut();
  StartRoutine(FlyOff(std::move(hidden)));
}

// With an animator the back is hidden before the state plays; with the clip it is hidden only
// afterwards, because the question card itself is what flies. In each case the card is put back in
// place before `hidden` runs, so the next round can start from there.
Routine CardStack::FlyOff(Action<> hidden) {
  if (_animator) {
    SetCardBackActive(false);
    _animator->Play("HideQuestionWithCategoryCard");
    co_await NextFrame();
    co_await Seconds{_animator->CurrentLength()};
  } else if (_questionCard->Object().IsActive()) {
    co_await PlayClip(_animation, _animClipHideQuestionCard);
    SetCardBackActive(false);
  } else {
    co_await NextFrame();  // there is nothing to watch
  }
  ResetQuestionCardTransform();
  hidden();
}

void CardStack::ResetQuestionCardTransform() {
  // The clip stops first, or it could go on moving the card that is being put back.
  _animation->Stop();
  RectTransform& card = _questionCard->Transform();
  card.Rotation = {};
  card.SetOffsets({0, _questionCardBottom}, {0, -_questionCardTop});
}

void CardStack::FadeShadow(float alpha, float duration, float delay) {
  Tween::StopAllOf(*_cardShadow);
  Tween::Alpha(*_cardShadow, alpha, duration).Delay(delay).Ease(Ease::InOutCubic);
}

void CardStack::SetShadowActive(bool active) {
  // CardFlipper3D::Pose asks for the shadow halfway through the turn. With the default times the
  // fade waits 0.7 / 2 - 0.25 = 0.1 seconds and ends after 0.35, as the card lands. A fade longer
  // than half the turn starts at once.
  const float untilLanding = std::max(0.f, _flipCardDuration / 2 - _shadowFadeDuration);
  FadeShadow(active ? 1 : 0, _shadowFadeDuration, active ? untilLanding : 0);
}

// The header goes with the question card, so both switch together. Each is tested first, because a
// late call may come after it was destroyed.
void CardStack::SetCardBackActive(bool active) {
  if (_header)
    _header->Object().SetActive(active);
  else
    Log::Error("[Debug]SetCardBackActive called after _header was destroyed");
  if (_questionCard)
    _questionCard->Object().SetActive(active);
  else
    Log::Error("[Debug]SetCardBackActive called after _questionCard was destroyed");
}

const Register<CardStack> registered;

}  // namespace vexmo::questions
