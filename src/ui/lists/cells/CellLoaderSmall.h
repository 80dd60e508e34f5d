/*
 * Wraps a LoaderSmall as a list cell. Init works from a record, while SetActive and SetColor pass
 * straight through, so ScrollLoader can drive the sign without one.
 */
#pragma once

#include "ui/lists/CellView.h"
#include "ui/lists/cells/CellDataKinds.h"
#include "ui/widgets/effects/LoaderSmall.h"

namespace vexmo::ui {

class CellLoaderSmall : public CellView<LoaderSmallCellData> {
 public:
  void SetActive(bool active) { _loader->SetActive(active, true); }
  void SetColor(const Colour& color) { _loader->SetColor(color); }

  void Init() override;

  static constexpr auto Fields() { return ExtendFields<ListCell>(Field("loader", &CellLoaderSmall::_loader)); }

 private:
  Ref<LoaderSmall> _loader;
};

}  // namespace vexmo::ui
