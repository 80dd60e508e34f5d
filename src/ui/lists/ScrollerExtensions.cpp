/*
 * Gets cells for records and moves lists by glides, tweens or a delayed reset. ScrollTo and
 * ScrollForwardPosition work out their targets when called, so a list that grows afterwards
 * doesn't shift them.
 */
#include "ui/lists/ScrollerExtensions.h"

#include "engine/core/Numbers.h"
#include "services/routines/RoutineRunner.h"

namespace vexmo::ui {

namespace {

Routine ResetPosition(Ref<ListView> list) {
  co_await EndOfFrame();
  co_await NextFrame();
  co_await EndOfFrame();
  // The list may have been destroyed during the waits.
  if (list) list->Scroll().SetVerticalShare(1);
}

}  // namespace

ListCell* ScrollerExtensions::GetCellViewByDataType(ListView& list, const ScrollerCellSource& cellSource,
                                                    const CellDataRef& cellData) {
  const ListCell* original = cellSource.GetTemplate(*cellData);
  if (!original) return nullptr;
  ListCell& cell = list.GetCellView(*original, cellData->Key());
  // Read before SetData, which overwrites the words that the comparison needs.
  const std::string before = Text::WordsOn(cell.Object());
  // GetTemplate returns only cells with this interface; on any other the cast would throw.
  dynamic_cast<ICellViewWithData&>(cell).SetData(cellData);
  if (Text::WordsOn(cell.Object()) != before) cell.Object().StandAnew();  // another friend's card, for example
  return &cell;
}

void ScrollerExtensions::ScrollTo(ListView& list, float toNormalized, double time, double delay,
                                  std::optional<float> fromPosition) {
  list.GlideTo(list.ScrollSize() * toNormalized, time, Ease::OutExpo, delay, fromPosition);
}

void ScrollerExtensions::ScrollToBottom(ListView& list, double time, double delay, std::optional<float> fromPosition) {
  ScrollTo(list, 1, time, delay, fromPosition);
}

void ScrollerExtensions::ScrollForwardPosition(ListView& list, float to, double time, double delay,
                                               std::optional<float> fromPosition) {
  constexpr float restBeforeEnd = 50;
  const float start = fromPosition.value_or(list.ScrollPosition());
  // From 900 by 300 in a scroll size of 1000, the sum of 1200 is cut to 950.
  const float target = Clamp(start + to, 0, list.ScrollSize() - restBeforeEnd);
  const auto place = [&list](float position) {
    // Momentum left from a swipe would otherwise work against the tween.
    list.SetVelocity({});
    list.SetScrollPosition(position);
  };
  Tween::Value(&list, start, target, time, place).Delay(delay).OnComplete({&list, [=] { place(target); }});
}

void ScrollerExtensions::ForceResetPosition(ListView& list) { services::RoutineRunner::Run(ResetPosition(&list)); }

}  // namespace vexmo::ui
