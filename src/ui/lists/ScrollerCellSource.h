#pragma once

#include "engine/objects/DataAsset.h"
#include "ui/lists/CellView.h"

namespace vexmo::ui {

// The cells of a list, each found by the record that it is made for:
//   {"type": "ScrollerCellSource", "source": ["@CellLoaderSmall", "@CellFriend"]}
class ScrollerCellSource : public DataAsset {
 public:
  // None, and a line for the crash reporter, when no cell is made for the record.
  ListCell* GetTemplate(const ICellData& cellData) const;

  template <class TCell>
  TCell* GetTemplate() const {
    for (const Ref<ListCell>& cell : _source)
      if (TCell* found = dynamic_cast<TCell*>(cell.Get())) return found;
    ReportMissing(typeid(TCell));
    return nullptr;
  }
  template <class TCell, class TData>
  CellView<TData>* GetTemplate() const {
    return dynamic_cast<CellView<TData>*>(GetTemplate<TCell>());
  }

  static constexpr auto Fields() {
    return FieldTable(Field("allowCellsWithoutData", &ScrollerCellSource::_allowCellsWithoutData),
                      Field("source", &ScrollerCellSource::_source));
  }

 private:
  void ReportMissing(const std::type_info& type) const;

  bool _allowCellsWithoutData = false;
  std::vector<Ref<ListCell>> _source;
};

}  // namespace vexmo::ui
