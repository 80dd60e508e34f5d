/*
 * Turns the dice into input: DoAnything and SeekWayOut pick one action from the touchables of this
 * step, note it in the diary, send pointer or key events and let frames pass so that the game can
 * react. The mood, keen or hasty, shifts the odds. What is tried goes to the curiosity, which
 * weighs later choices, while blind actions make it lose track. All chance comes from the shared
 * dice, so an added or moved draw changes the later choices of a seed.
 */
#include "walks/random/Hand.h"

#include "engine/canvas/InputField.h"
#include "engine/input/Input.h"
#include "engine/input/Taps.h"
#include "events/modes/vudured/VuduredQuestionContainer.h"
#include "questions/answers/QuestionAnswerButton.h"
#include "questions/models/QuestionDataModel.h"
#include "solo/blaster/puzzle/Hint.h"
#include "solo/blaster/scene/LevelManager.h"
#include "ui/system/UISystem.h"

namespace vexmo::walks {

namespace {

constexpr double ShortFrame = 1.0 / 30, LongFrame = 0.4;

// The repeated word is drawn twice as often. Others strain layout and parsing: placeholders,
// markup, a line break, right-to-left script, joined emoji, a long run without a space.
constexpr const char* Words[] = {"Ada",
                                 "Ben",
                                 "Grete",
                                 "secret",
                                 "secret",
                                 "ada@example.org",
                                 "Good game!",
                                 "a",
                                 " ",
                                 "0",
                                 "%s{0}{",
                                 "Åsa",
                                 "Привет",
                                 "你好 🙂👨‍👩‍👧",
                                 "שלום",
                                 "<b>Tom & Jo</i>",
                                 "'; drop --\"",
                                 "../..",
                                 "a\nb",
                                 "WWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWW"};

// Of the two Judge buttons, the right one is the one that agrees with the run: False is right when
// the correct answer isn't true.
bool IsRightAnswer(const Touchable& touchable) {
  if (const auto* answer = touchable.object->GetComponentInParents<questions::QuestionAnswerButton>())
    return answer->AwaitsTap() && answer->AnswerIndex() == questions::AnswerIndex::Correct;
  const bool saysTrue = touchable.path.ends_with("Judge/True");
  if (!saysTrue && !touchable.path.ends_with("Judge/False")) return false;
  const auto* run = touchable.object->GetComponentInParents<events::VuduredQuestionContainer>();
  return run && run->AwaitsJudgement() && run->CorrectAnswerIsTrue() == saysTrue;
}

// Empty when no level is there, when its table awaits no tap, or when the hint finds no cell.
std::optional<Vector2> GoodBlast() {
  const solo::LevelManager* level = solo::LevelManager::Instance();
  if (!level || !level->Table().AwaitsTap()) return std::nullopt;
  const auto cell = solo::puzzle::Hint(level->Table().Puzzle());
  return cell ? std::optional(level->Table().Board().WorldPositionOf(*cell)) : std::nullopt;
}

}  // namespace

void Hand::DoAnything(const std::vector<Touchable>& touchables) {
  // The keen mood lasts 150 steps on average, the hasty one 60.
  if (_dice.OneIn(_isKeen ? 150 : 60)) _isKeen = !_isKeen;
  // Comes before anything that loses track or tries anew, so that the last try gets its credit for
  // what is now in sight.
  _curiosity.See(touchables);
  if (_dice.OneIn(_isKeen ? 30 : 4)) return Fidget(touchables);
  // The choice by weight below would give index 0 for an empty list, which has no such entry.
  if (touchables.empty()) return Wait();
  if (_isKeen && !_dice.OneIn(12) && PlayWell(touchables)) return;
  if (IsBored()) return PressBack();
  if (!_dice.OneIn(3) && SetOutFromHome(touchables)) return;

  const Touchable& chosen = touchables[_dice.Weighted(_curiosity.WeightsOf(touchables))];
  if (_isKeen && chosen.Leaves() && !_dice.OneIn(5)) return Wait();
  if (chosen.path.find("/Starter/") != chosen.path.npos && !_dice.OneIn(4)) return Wait();  // a party's round is long
  _curiosity.Try(chosen);
  Use(chosen);
}

void Hand::SeekWayOut(const std::vector<Touchable>& touchables, Curiosity& onThisWay) {
  _curiosity.LoseTrack();
  if (_dice.OneIn(3)) return PressBack();
  if (touchables.empty()) return Wait();
  // This curiosity gets no call of See here, so only tries count: a lone control that leaves,
  // tried three times, still weighs 1.25 against 1 for an untried other.
  std::vector<double> weights = onThisWay.WeightsOf(touchables);
  for (size_t i = 0; i < weights.size(); ++i) weights[i] *= touchables[i].Leaves() ? 10 : 1;
  const Touchable& chosen = touchables[_dice.Weighted(weights)];
  // Counts as tried even if the back key is pressed instead, so that the start of a game loses
  // weight.
  onThisWay.Try(chosen);
  if (chosen.StartsGame() && !_dice.OneIn(30)) return PressBack();  // a round can't always be left
  Use(chosen);
}

// The more so, the greater the share of its time that the player has spent in this view.
bool Hand::IsBored() {
  const ui::UISystem* views = ui::UISystem::Instance();
  const ui::UIViewController* view = views ? views->GetCurrentView() : nullptr;
  if (!view || !view->IsPopup()) return false;
  // At step 500, the 50th check in the same popup gives 4 * 50 / 1000, a chance of 0.2. The added
  // 500 keeps the chance low in the first steps.
  return _dice.Between(0, 1) < 4.0 * ++_stepsInView[view->GetTag()] / (_diary.Step() + 500);
}

// The ways to the game modes are few among the home page's controls, and most lie out of sight.
bool Hand::SetOutFromHome(const std::vector<Touchable>& touchables) {
  const auto within = [&](std::string_view part) {
    std::vector<Touchable> found;
    std::ranges::copy_if(touchables, std::back_inserter(found),
                         [&](const Touchable& each) { return each.path.find(part) != each.path.npos; });
    return found;
  };
  const std::vector<Touchable> ways = within(_dice.OneIn(2) ? "/Carousel" : "/HomeView/Duels");
  if (ways.empty()) return false;
  // A coin decides between dragging and tapping. The factor of 1000 all but rules out the other
  // kind, yet leaves it to be chosen where the wanted one is missing.
  const bool drags = _dice.OneIn(2);
  std::vector<double> weights = _curiosity.WeightsOf(ways);
  for (size_t i = 0; i < ways.size(); ++i) weights[i] *= ways[i].isDragged == drags ? 1000 : 1;
  const Touchable& chosen = ways[_dice.Weighted(weights)];
  _curiosity.Try(chosen);
  Use(chosen);
  return true;
}

void Hand::Fidget(const std::vector<Touchable>& touchables) {
  _curiosity.LoseTrack();
  // From 0 to 9: back 4 times in 10, a drag 2, typing 1, a tap anywhere 2, two fingers 1. With
  // nothing to touch, the last becomes a tap anywhere.
  const int kind = _dice.Whole(0, 10);
  if (kind < 4) return PressBack();
  if (kind < 6) return Drag("anywhere", _dice.Within(WholeCanvas()));
  if (kind < 7) return Type();
  if (kind < 9 || touchables.empty()) return Tap("anywhere", _dice.Within(WholeCanvas()));
  const Touchable first = _dice.OneOf(touchables);
  TapTwo(first, _dice.OneOf(touchables));
}

// False lets DoAnything go on to its other choices.
bool Hand::PlayWell(const std::vector<Touchable>& touchables) {
  if (const auto right = std::ranges::find_if(touchables, IsRightAnswer); right != touchables.end())
    Tap("the right answer", right->point);
  else if (const auto blast = GoodBlast())
    Tap("a good piece", *blast);
  else
    return false;
  return true;
}

void Hand::Use(const Touchable& touchable) {
  if (touchable.isDragged) return Drag(touchable.path, touchable.point);
  // Asked before the tap, which passes frames in which the object may go away.
  const bool isField = touchable.object->GetComponent<InputField>();
  Tap(fmt::format("{} {:?}", touchable.path, touchable.Label()), touchable.point);
  if (isField) Type();
}

void Hand::Tap(const std::string& what, Vector2 point) {
  if (_isKeen && !Taps::WouldCount(point)) Pause();  // a hasty one taps in vain
  // A double tap wins over a held one, in the note as in the input below.
  const bool isHeld = _dice.OneIn(12), isDouble = !_isKeen && _dice.OneIn(8);
  _diary.Note(fmt::format("{} {} at {:.0f}, {:.0f}",
                          isDouble ? "tap twice"
                          : isHeld ? "hold"
                                   : "tap",
                          what, point.x, point.y));
  for (int taps = isDouble ? 2 : 1; taps > 0; --taps) {
    Input::PointerDown(point);
    if (isHeld && !isDouble) Pause();
    Input::PointerUp(point);
    if (taps > 1) _walk.PassFrame(ShortFrame);
  }
  Pause();
}

void Hand::TapTwo(const Touchable& first, const Touchable& second) {
  _diary.Note(fmt::format("tap with two fingers {} and {}", first.path, second.path));
  // Both fingers are down during the frame, so that the game meets two touches at once.
  Input::PointerDown(first.point, 0);
  Input::PointerDown(second.point, 1);
  _walk.PassFrame(ShortFrame);
  Input::PointerUp(first.point, 0);
  Input::PointerUp(second.point, 1);
  Pause();
}

void Hand::Drag(const std::string& what, Vector2 start) {
  static constexpr Vector2 directions[] = {{0, 1}, {0, 1}, {0, -1}, {-1, 0}, {-1, 0}, {1, 0}};
  const Vector2 direction = _dice.OneOf(directions);
  const Vector2 way = direction * float(_dice.Between(150, 1000));
  _diary.Note(fmt::format("drag {} from {:.0f}, {:.0f} by {:.0f}, {:.0f}", what, start.x, start.y, way.x, way.y));
  Input::PointerDown(start);
  _walk.PassFrame(ShortFrame);
  // A drag of 300 moves 60 in a frame of its own, and the other 240 come with the release.
  Input::PointerMove(start + way * 0.2f);
  _walk.PassFrame(ShortFrame);
  Input::PointerUp(start + way);
  Pause();
}

void Hand::Type() {
  // Goes to whatever takes keys at the moment: Fidget calls this without tapping a field first.
  const std::string word = _dice.OneOf(Words);
  const bool erases = !_dice.OneIn(3), submits = _dice.OneIn(3);
  _diary.Note(fmt::format("{}type {:?}{}", erases ? "erase, " : "", word, submits ? ", press enter" : ""));
  if (erases) {
    Input::KeyDown(KeyPress{Key::A, false, true});
    Input::KeyDown(Key::Backspace);
  }
  Input::Typed(word);
  if (submits) Input::KeyDown(Key::Return);
  Pause();
}

void Hand::PressBack() {
  _diary.Note("press back");
  Input::KeyDown(Key::Escape);
  Pause();
}

void Hand::Wait() {
  _diary.Note("wait");
  _walk.PassFrame(2 * LongFrame);
}

// One long frame makes a step cheap. A hasty player often acts again while everything still moves.
void Hand::Pause() {
  // A hasty pause lasts 0.4 seconds half of the time, else between 0.03 and 0.2.
  _walk.PassFrame(_isKeen || _dice.OneIn(2) ? LongFrame : _dice.Between(ShortFrame, LongFrame / 2));
}

}  // namespace vexmo::walks
