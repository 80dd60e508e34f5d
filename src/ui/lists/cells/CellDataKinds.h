#pragma once

#include "engine/core/Function.h"
#include "engine/core/Geometry.h"
#include "ui/lists/CellData.h"

namespace vexmo::ui {

// A row that is always equally high.
template <int height>
class FixedCellData : public BaseCellData {
 protected:
  float CalculateHeight() const override { return height; }
};

// A row as high as whoever adds it says.
class SizedCellData : public BaseCellData {
 public:
  explicit SizedCellData(float height) : _height(height) {}

 protected:
  float CalculateHeight() const override { return _height; }

 private:
  float _height;
};

struct LoaderSmallCellData : FixedCellData<100> {
  std::string LoaderText;
  std::optional<bool> IgnoreLayout;

  LoaderSmallCellData() = default;
  explicit LoaderSmallCellData(std::string loaderText, std::optional<bool> ignoreLayout = {})
      : LoaderText(std::move(loaderText)), IgnoreLayout(ignoreLayout) {}
};

struct ComponentHeaderCellData : FixedCellData<130> {
  std::string HeaderText;
  Colour BackgroundColor;
};

struct ComponentFooterCellData : FixedCellData<70> {
  Colour BackgroundColor;
};

// With AutoHide the row closes up as soon as it is seen.
struct DividerCellData : SizedCellData {
  bool AutoHide;
  explicit DividerCellData(float height, bool autoHide = false) : SizedCellData(height), AutoHide(autoHide) {}
};
struct EmptyCellData : SizedCellData {
  bool AutoHide;
  explicit EmptyCellData(float height, bool autoHide = false) : SizedCellData(height), AutoHide(autoHide) {}
};

struct CellEndFillerData : SizedCellData {
  using SizedCellData::SizedCellData;
};

// Rows of features that any list may hold. Their cells stand where those features do.
struct SubHeaderCellData : FixedCellData<125> {
  std::string HeaderText;
  vexmo::Colour Color;
  bool TimeLeftHeaderVisible = false;        // a second line: how long the turn lasts
  std::optional<vexmo::Colour> HeaderColor;  // of the text; none for the cell's own

  std::string Key() const override { return HeaderText; }
};
struct FacebookLoginCellData : FixedCellData<144> {
  Action<bool> OnLoginCompleteCallback;
};
struct InviteFriendsCellData : FixedCellData<144> {};

}  // namespace vexmo::ui
