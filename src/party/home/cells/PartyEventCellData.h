#pragma once

#include "party/model/PartyEventData.h"
#include "ui/lists/cells/CellDataKinds.h"
#include "ui/widgets/themes/ThemeData.h"

namespace vexmo::party {

// The records of the party page's list.

struct ArenaSubHeaderCellData : ui::FixedCellData<124> {
  std::string HeaderText;
  Colour Color;

  std::string Key() const override { return HeaderText; }
};

struct PartyEventCellData {
  std::shared_ptr<PartyEventData> Data;
  ui::ColourPair Colors;
  vexmo::Action<> Action;
  vexmo::Action<> EventStateChanged;  // its countdown has run out
};

struct ListDataPartyEvent : ui::FixedCellData<380>, PartyEventCellData {
  int Position = 1;  // among the running ones, or among those to come
};

struct ListDataProcessingPartyEvent : ui::FixedCellData<330>, PartyEventCellData {
  static DateTime ResultsAt(const PartyEventData& event) { return event.GetAdjustedEndDateTime().AddMinutes(5); }
};

struct ListDataFinishedPartyEvent : ui::FixedCellData<330>, PartyEventCellData {};

}  // namespace vexmo::party
