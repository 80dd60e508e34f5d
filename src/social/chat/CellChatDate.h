/*
 * Holds the row that heads a day in the chat: a record with a UTC time and a fixed height of 80,
 * and the cell that writes it as a date.
 */
#pragma once

#include "engine/canvas/Text.h"
#include "ui/lists/CellView.h"
#include "ui/lists/cells/CellDataKinds.h"

namespace vexmo::social {

struct CellChatDateData : ui::FixedCellData<80> {
  vexmo::DateTime DateTime;  // of the day's first message, in UTC
};

class CellChatDate : public ui::CellView<CellChatDateData> {
 public:
  void Init() override;

  static constexpr auto Fields() { return ExtendFields<ListCell>(Field("date", &CellChatDate::_dateText)); }

 private:
  Ref<Text> _dateText;
};

}  // namespace vexmo::social
