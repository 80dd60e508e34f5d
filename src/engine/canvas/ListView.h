#pragma once

#include <deque>

#include "engine/canvas/LayoutGroup.h"
#include "engine/canvas/ScrollView.h"
#include "engine/motion/Tween.h"

namespace vexmo {

class ListView;

// One row on the screen. Its object is used again for other rows, so it keeps its old content until it gets new one.
class ListCell : public Component {
 public:
  std::string CellIdentifier;  // rows of one identifier are used for one another; none: those of one template
  int CellIndex = -1;
  int DataIndex = -1;
  std::string Key;  // of the row that it shows, which gets it again when the list is built anew

  virtual void RefreshCellView() {}

  static constexpr auto Fields() { return FieldTable(Field("cellIdentifier", &ListCell::CellIdentifier)); }

 private:
  friend class ListView;
  std::string _kind;
  float _top = 0;  // below that of the view
};

// Tells a list what it shows.
class ListSource {
 public:
  virtual ~ListSource() = default;
  virtual int GetNumberOfCells(ListView& list) = 0;
  virtual float GetCellViewSize(ListView& list, int dataIndex) = 0;
  // A cell from ListView::GetCellView, filled with its data; none leaves a gap.
  virtual ListCell* GetCellView(ListView& list, int dataIndex, int cellIndex) = 0;
};

struct ListJump {
  float scrollerOffset = 0;  // where in the view: 0 its top, 1 its bottom
  float cellOffset = 0;      // what of the row comes there: 0 its top, 1 its bottom
  bool usesSpacing = true;   // the space round a row counts to it
  vexmo::Ease ease = Ease::Linear;
  double seconds = 0;
  Action<> onComplete;  // also when the player takes hold of the list before
};

// A column of any length that keeps objects only for the rows in sight. A row is as high as its source says, unless its
// LayoutElement changes meanwhile: then the rows below move up or down.
class ListView : public Component {
 public:
  static constexpr int order = ScrollView::order + 1;

  // Where the list has been scrolled to: the normalised position, and the position in units.
  Action<ListView&, Vector2, float> OnScrolled;
  Action<ListCell&> OnCellWillRecycle;

  template <class T>
  void SetSource(T& source) {
    _source = &source;
    _sourceOwner = &source;
  }
  // Asks for everything anew and goes to this share of the scroll size.
  void Reload(float positionFactor = 0) { ReloadTo({.share = positionFactor}); }
  // The same, but goes so far below the top of this row.
  void ReloadAt(int dataIndex, float offset) { ReloadTo({.row = dataIndex, .offset = offset}); }
  // Lets the cells in sight refresh themselves.
  void RefreshActiveCellViews();
  void ClearAll();  // no rows, and no cells kept for later

  ScrollView& Scroll() const;
  float ScrollPosition() const { return Scroll().Position().y; }
  void SetScrollPosition(float position);
  float ScrollSize() const { return Scroll().ScrollSize().y; }
  float VisibleSize() const { return Scroll().ViewSize().y; }
  Vector2 Velocity() const { return Scroll().Velocity(); }
  void SetVelocity(Vector2 velocity) { Scroll().SetVelocity(velocity); }
  bool IsScrolling() const;
  void SetScrollingVertically(bool scrolls) { Scroll().IsVertical = scrolls; }

  const Insets& Padding() const { return _padding; }
  void SetPadding(const Insets& padding);
  float Spacing() const { return _spacing; }

  int NumberOfCells() const { return static_cast<int>(_sizes.size()); }
  // The scroll position that puts the row at the top.
  float PositionOf(int dataIndex) const;
  void JumpTo(int dataIndex, const ListJump& jump = {});
  // Ends, like a jump, when the player takes hold of the list.
  void GlideTo(float position, double seconds, const Ease& ease, double delay = 0, std::optional<float> from = {});

  // For sources: a cell like this template, used before or new.
  ListCell& GetCellView(const ListCell& original, const std::string& key = {});
  template <class T>
    requires std::is_base_of_v<ListCell, T>
  T& GetCellView(const T& original) {
    return static_cast<T&>(GetCellView(static_cast<const ListCell&>(original)));
  }

  // Those in sight.
  std::vector<ListCell*> ActiveCells() const;
  ListCell* CellAt(int dataIndex) const;  // none when it isn't in sight
  template <class Test>
  ListCell* FindCell(const Test& test) const {
    for (ListCell* cell : ActiveCells())
      if (test(*cell)) return cell;
    return nullptr;
  }

  void CompleteTemplate() override;
  void Awake() override { MeasureFrom(0); }
  void LateUpdate() override;
  void OnRectChange() override;

  static constexpr auto Fields() {
    return FieldTable(Field("padding", &ListView::_padding), Field("spacing", &ListView::_spacing));
  }

 private:
  struct Destination {
    float share = 0;
    int row = 0;
    float offset = 0;
  };

  static constexpr float Hidden = -1;  // the size of a row whose cell was switched off

  float StartOf(int index) const { return static_cast<float>(_starts[static_cast<size_t>(index)]) + _padding.top; }
  int IndexAt(float position) const;
  void ReloadTo(const Destination& destination);
  void MeasureFrom(int index);
  void HearSizes();
  void ShowRows();
  Ref<ListCell> MakeCell(int index);
  void Recycle(const Ref<ListCell>& cell);
  void Place();
  void Place(ListCell& cell) const;
  void EndJump();

  ListSource* _source = nullptr;
  Ref<Owner> _sourceOwner;
  mutable Ref<ScrollView> _scroll;
  Insets _padding;
  float _spacing = 0;
  std::vector<float> _sizes;
  std::vector<double> _starts{0};  // of each row below the padding, and where one more would be
  int _first = 0;                  // the row of the first cell in sight
  std::deque<Ref<ListCell>> _cells;
  std::unordered_map<std::string, std::deque<Ref<ListCell>>> _recycled;
  int _made = 0;  // the row whose cell the source is asked for
  bool _isShowing = false;
  std::optional<Destination> _reloadsTo;  // asked for by a cell while it was being filled
  float _lastPosition = 0;
  Tween _jump;
  Action<> _afterJump;
};

}  // namespace vexmo
