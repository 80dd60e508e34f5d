#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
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

class CellComponentHeader : public CellView<ComponentHeaderCellData> {
 public:
  void Init() override;

  static constexpr auto Fields() {
    return ExtendFields<ListCell>(Field("headerText", &CellComponentHeader::_headerText),
                                  Field("background", &CellComponentHeader::_background));
  }

 private:
  Ref<Text> _headerText;
  Ref<Image> _background;
};

class CellComponentFooter : public CellView<ComponentFooterCellData> {
 public:
  void Init() override;

  static constexpr auto Fields() {
    return ExtendFields<ListCell>(Field("background", &CellComponentFooter::_background));
  }

 private:
  Ref<Image> _background;
};

class CellDivider : public CellView<DividerCellData> {
 public:
  void Init() override;
};

class CellEmpty : public CellView<EmptyCellData> {
 public:
  void Init() override;
};

class CellEndFiller : public CellView<CellEndFillerData> {
 public:
  void Init() override {}  // takes its room
};

}  // namespace vexmo::ui
