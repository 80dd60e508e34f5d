#pragma once

#include "services/bus/Broadcaster.h"
#include "ui/lists/ScrollLoader.h"
#include "ui/lists/ScrollerExtensions.h"
#include "ui/views/ILoadableModel.h"

namespace vexmo::ui {

// What all lists share, whatever their model: see BaseScroller.
class ScrollerBase : public Component, public ListSource {
 public:
  Event<> OnContentUpdated;  // after each rebuild

  ListView& Scroller() const { return *_scroller; }
  float CurrentScrollPosY() const { return _currentScrollPosY; }  // before the last rebuild
  bool IsLoading() const { return _loaderController && _loaderController->IsLoading; }
  bool ShouldAddLoader() const;
  float GetAllCellsViewSize() const;

  void ScrollToTop();
  void ScrollToElement(int dataIndex, float scrollerOffset, int cellOffset, const Action<>& jumpComplete,
                       double tweenTime);
  ListCell* GetCellViewAtDataIndex(int dataIndex) const { return _scroller->CellAt(dataIndex); }
  void ForceResetPosition() { ScrollerExtensions::ForceResetPosition(*_scroller); }
  void ResetVelocity() { _scroller->SetVelocity({}); }

  int GetNumberOfCells(ListView& list) override;
  float GetCellViewSize(ListView& list, int dataIndex) override;
  ListCell* GetCellView(ListView& list, int dataIndex, int cellIndex) override;

  // A list that overrides these calls them from its own.
  void Awake() override;
  void OnDestroy() override;
  void OnApplicationQuit() override { _isDestroying = true; }
  void LateUpdate() override;

  static constexpr auto Fields() {
    return FieldTable(Field("source", &ScrollerBase::_source), Field("scroller", &ScrollerBase::_scroller));
  }

 protected:
  // Appends the cells that show the model.
  virtual void AddCells() = 0;
  // Shows the loader row while the model isn't fully loaded.
  virtual void TryAddLoader();
  virtual ViewModelRef ModelOrDefault() const = 0;

  void AddCell(CellDataRef cellData) { _cellDataList.push_back(std::move(cellData)); }
  template <class T, class... Args>
  T& AddCell(Args&&... args) {
    auto cellData = std::make_shared<T>(std::forward<Args>(args)...);
    AddCell(cellData);
    return *cellData;
  }
  void AddSpaceCell(float height) { AddCell<EmptyCellData>(height); }
  void AddSubHeader(const std::string& headerText, const Colour& backgroundColor,
                    const std::optional<Colour>& textColor = {});
  void AddComponentHeader(const std::string& headerText, const Colour& backgroundColor);
  void AddComponentFooter(const Colour& backgroundColor);
  void AddFacebookLoginCell(const Action<bool>& onComplete);
  void AddInviteFriendsCell() { AddCell<InviteFriendsCellData>(); }
  // And a little space behind them.
  template <class Cells>
  void AddCellGroup(const Cells& cellDatas) {
    for (const auto& cellData : cellDatas) AddCell(cellData);
    AddSpaceCell(26);
  }

  // Builds the list anew and leaves the rows in sight where they are. While a finger is on the screen that waits, since
  // a tap is meant for the row that it went down on.
  void Rebuild();

  const std::vector<CellDataRef>& CellDataList() const { return _cellDataList; }
  ScrollLoader* LoaderController() const { return _loaderController; }

 private:
  void Build();
  void PrepareCells();
  // Where the list is, told by the row nearest to its middle that is still there, and how far below its top.
  std::pair<int, float> PlaceAmong(const std::vector<CellDataRef>& rowsBefore) const;
  void ScrollToReadItem(GameObject& item);
  void StopFollowingReader(bool);

  Ref<ScrollerCellSource> _source;
  Ref<ListView> _scroller;
  std::vector<CellDataRef> _cellDataList;
  float _currentScrollPosY = 0;
  bool _isDestroying = false;
  bool _isRebuildDue = false;
  Ref<ScrollLoader> _loaderController;
};

// A list of the game. It tells its ListView what to show, from a flat row of records that it makes of its model:
//   class FriendsScroller : public BaseScroller<FriendsViewModel> {
//     void AddCells() override { for (const auto& each : _model->Friends) AddCell<FriendCellData>(each); }
//   };
template <class TViewModel>
  requires std::is_base_of_v<IViewModel, TViewModel>
class BaseScroller : public ScrollerBase {
 public:
  virtual void Init(const std::shared_ptr<TViewModel>& model) {
    _model = model;
    Rebuild();
  }
  std::shared_ptr<TViewModel> GetModel() const { return _model ? _model : std::make_shared<TViewModel>(); }

  void OnDestroy() override {
    _model = nullptr;
    ScrollerBase::OnDestroy();
  }

 protected:
  ViewModelRef ModelOrDefault() const override { return GetModel(); }

  std::shared_ptr<TViewModel> _model;  // none before the first Init
};

}  // namespace vexmo::ui
