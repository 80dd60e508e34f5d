/*
 * The data that StartNewGameScroller adds for each mode and the matching cell reads; a type
 * without members belongs to a cell that needs nothing handed over.
 */
#pragma once

#include "ui/lists/cells/CellDataKinds.h"
#include "ui/views/UIViewController.h"

namespace vexmo::events {
// Declared only, which is enough for the shared_ptr below.
class EventData;
}

namespace vexmo::shell::newgame {

struct SpecialQuizBannerCellData : ui::FixedCellData<300> {
  Ref<ui::UIViewController> View;
};
struct SingleEventCellData : ui::FixedCellData<300> {
  std::shared_ptr<events::EventData> EventData;
};
struct DailyQuizCellData : ui::FixedCellData<300> {
  std::string InstanceId;
};
struct SoloBannerCellData : ui::FixedCellData<300> {};
struct ClassicDuelCellData : ui::FixedCellData<542> {};

}  // namespace vexmo::shell::newgame
