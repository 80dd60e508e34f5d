/*
 * Runs the list widgets with a page of player rows, on a screen in memory and with a clock that
 * moves by hand. Fill gives the page a new model, PlayersView passes it to PlayersScroller, and
 * AddCells turns it into headers, rows, footers and gaps, for which the list makes cells from the
 * templates. Tests call Open before Fill, because Open creates the page and finds the scroller in
 * it. They then scroll, touch or refill and compare cell indices, positions and objects. The
 * fields News, NewsPlace and Shift alter what the next Fill builds.
 */
#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/canvas/Button.h"
#include "engine/objects/Template.h"
#include "engine/screen/Screen.h"
#include "platform/CrashReporter.h"
#include "platform/ScreenReader.h"
#include "services/images/CloudImageCache.h"
#include "tests/support/Finger.h"
#include "tests/support/Pass.h"
#include "tests/support/PictureServer.h"
#include "tests/support/Until.h"
#include "ui/lists/BaseScrollerViewController.h"
#include "ui/lists/cells/GenericCells.h"
#include "ui/lists/gestures/PullToRefresh.h"
#include "ui/seams/RoomRefresh.h"
#include "ui/spare/CellComponentHeader.h"
#include "ui/spare/ScrollFade.h"
#include "ui/widgets/looks/Colors.h"

namespace vexmo::ui {
namespace {

// The 176 is the height of a row and matches the size in the PlayerCell template. The expected
// total height of a list is reckoned with it too.
struct PlayerCellData : FixedCellData<176> {
  std::string Name;
  int Score = 0;
  std::string PictureUrl;
};

class PlayerCell : public CellView<PlayerCellData> {
 public:
  void Init() override {
    _name->Content = _data->Name;
    _score->Content = std::to_string(_data->Score);
    // The cell may have shown another player before, so the unknown face goes in first. This
    // happens ahead of the request, so that it cannot cover a picture that has arrived.
    _picture->SetSprite("Avatars/unknown");
    const std::string url = _data->PictureUrl;
    // By the time the picture comes, the cell may stand for another player. The address is
    // therefore kept by value and compared with that of the current record, and a late picture for
    // the former player is dropped. An empty sprite leaves the unknown face in place.
    services::CloudImageCache::Instance().Get(url, {this, [this, url](const SpriteRef& sprite) {
                                                      if (sprite && _data->PictureUrl == url)
                                                        _picture->SetSprite(sprite);
                                                    }});
  }
  const std::string& PictureName() const { return _picture->Sprite()->Name(); }

  static constexpr auto Fields() {
    return ExtendFields<ListCell>(Field("name", &PlayerCell::_name), Field("score", &PlayerCell::_score),
                                  Field("picture", &PlayerCell::_picture));
  }

 private:
  Ref<Text> _name, _score;
  Ref<Image> _picture;
};

struct PlayersModel : ILoadableModel {
  int Count = 0;
  // A model that is not complete keeps the loader showing above its rows.
  bool IsComplete = true;
  std::string Pictures;  // where they come from

  PlayersModel() = default;
  PlayersModel(int count, bool isComplete, std::string pictures = {})
      : Count(count), IsComplete(isComplete), Pictures(std::move(pictures)) {}
  bool IsFullyLoaded() const override { return IsComplete; }
};

// Cards of ten players each.
class PlayersScroller : public BaseScroller<PlayersModel> {
 public:
  using ScrollerBase::AddCell;
  using ScrollerBase::AddCellGroup;
  using ScrollerBase::LoaderController;

  int News = 0, NewsPlace = 0;  // and so many players above them
  int Shift = 0;                // each row shows who stood so many rows further down

  static constexpr auto Fields() { return ScrollerBase::Fields(); }

 private:
  // A full card takes 13 cells: a header, ten players, a footer and a gap. Player i therefore has
  // the cell index i / 10 * 13 + i % 10 + 1 as long as there is no news above: player 14 is cell
  // 18. Several tests count on this.
  void AddCells() override {
    static constexpr const char* names[] = {"Marlene", "Jonas", "Ines",       "Ole83",
                                            "Priya",   "Lars",  "Wilhelmina", "Yusuf"};
    for (int i = 0; i < _model->Count; ++i) {
      // News goes in ahead of the header when its place is the first player of a card, so with
      // NewsPlace 0 it stands at the very top of the list.
      for (int news = 0; i == NewsPlace && news < News; ++news) AddSpaceCell(150);
      if (i % 10 == 0) AddComponentHeader(fmt::format("Places {} to {}", i + 1, i + 10), Colors::PeriwinkleColor);
      auto& player = AddCell<PlayerCellData>();
      // As 7 and 8 have no common factor, eight rows in a row get eight different names: rows 0, 1
      // and 2 take names 0, 7 and 6. A Shift of 1 thus changes the name in every row, while the
      // scores stay.
      player.Name = names[(i + Shift) * 7 % 8];
      player.Score = 5000 - i;
      if (!_model->Pictures.empty()) player.PictureUrl = fmt::format("{}/face/{}.png", _model->Pictures, i);
      // What follows closes a card, so a last card with fewer than ten players gets neither footer
      // nor gap. Three players make just four cells.
      if (i % 10 != 9) continue;
      AddComponentFooter(Colors::SoftWhiteColor);
      // Every third card ends in a divider of 60 instead of a space of 40.
      if (i % 30 == 29)
        AddCell<DividerCellData>(60);
      else
        AddSpaceCell(40);
    }
  }
};

class PlayersView : public BaseScrollerViewController<PlayersModel, PlayersScroller> {
 public:
  void SetModel(const ViewModelRef& model) override { Scroller().Init(ModelAs<PlayersModel>(model)); }
};

struct Rooms : RoomRefresh {
  // Refers to a list in the test, which can read it there after the object has been handed to the
  // seam.
  std::vector<bool>& asked;
  explicit Rooms(std::vector<bool>& asked) : asked(asked) {}
  void Refresh(bool force) override { asked.push_back(force); }
};

class Lists : public testing::Test {
 protected:
  Lists() {
    // From here on the engine takes its time from the fixture's clock, so a test decides how much
    // of it passes.
    Clock::Use(&clock);
    Templates::Add("PlayerCell", ParseJson(R"({
        "rect": {"anchor": "stretch-top", "size": [0, 176]}, "LayoutElement": {},
        "PlayerCell": {"cellIdentifier": "PlayerCell", "name": "Panel/Name", "score": "Panel/Score", "picture": "Panel/Picture"},
        "children": [{"name": "Panel", "rect": {"anchor": "stretch", "insets": [40, 0, 40, 0]}, "Image": {"colour": "#FBFBFB"},
          "children": [
            {"name": "Picture", "rect": {"anchor": "left", "position": [36, 0], "size": [136, 136]},
             "Image": {"sprite": "Avatars/unknown", "shape": {"radius": "full", "border": 6, "borderColour": "#6DD85F", "colour": "#CFE7FE"}}},
            {"name": "Name", "rect": {"anchor": "stretch", "insets": [208, 0, 260, 0]},
             "Text": {"size": 48, "minSize": 28, "wraps": false, "align": "left", "colour": "#22315E"}},
            {"name": "Score", "rect": {"anchor": "right", "position": [-44, 0], "size": [200, 80]},
             "Text": {"size": 44, "align": "right", "colour": "#8B9EBA"}}]}]})"));
    // Holds the templates in which the list looks for a cell that fits a record.
    Assets::Make<ScrollerCellSource>("PlayersCells",
                                     ParseJson(R"({"source": ["@CellLoaderSmall", "@CellComponentHeader", "@PlayerCell",
                                                 "@CellComponentFooter", "@CellDivider", "@CellEmpty"]})"));
    Templates::Add("PlayersPage", ParseJson(R"({"rect": {"anchor": "stretch"}, "Canvas": {},
        "PlayersView": {"scroller": "Content/List"}, "children": [
        {"name": "Content", "rect": {"anchor": "stretch"}, "MagicFit": {"rootCanvas": "..", "sideShow": "Sides"}, "children": [
          {"name": "Ground", "rect": {"anchor": "stretch"},
           "Image": {"shape": {"gradient": ["#4F7AE7", "#2449BB"], "angle": 90}}},
          {"name": "List", "rect": {"anchor": "stretch", "insets": [0, 160, 0, 0]},
           "ListView": {}, "PullToRefresh": {}, "PlayersScroller": {"source": "PlayersCells", "scroller": "."}},
          {"name": "Bar", "rect": {"anchor": "stretch-top", "size": [0, 160]}, "Image": {"colour": "#3F66D0"}, "children": [
            {"name": "Title", "rect": {"anchor": "stretch"}, "Text": {"text": "Best of the week", "size": 60}}]},
          {"name": "Sides", "use": "SideShow"}]}]})"));
  }
  // The clock is a member and dies with the fixture, so the engine must let go of it first.
  ~Lists() override { Clock::Use(nullptr); }

  void Open(int width = 1080, int height = 1920) {
    Screen::Open({.width = width, .height = height, .isInMemory = true});
    page = Instantiate(Templates::Named("PlayersPage"));
    scroller = page->GetComponentInChildren<PlayersScroller>();
    Pass(0.05);
  }
  void Fill(int count, bool isComplete = true, const std::string& pictures = {}) {
    // A new model object is made for each call, even when its contents are those of the last one,
    // so the list always has to be built again.
    page->GetComponent<PlayersView>()->SetModel(std::make_shared<PlayersModel>(count, isComplete, pictures));
  }
  ListView& List() const { return scroller->Scroller(); }
  // Runs in steps of 0.02 seconds, so animations go through their frames in between instead of
  // jumping to the end.
  void Pass(double seconds) { support::Pass(clock, seconds, 0.02); }
  // For a person to look at, in the folder that VEXMO_PICTURES names.
  static void Picture(const std::string& name) {
    // Without the variable no picture is saved, and the tests check the same things either way.
    if (const char* folder = std::getenv("VEXMO_PICTURES"))
      Screen::SavePicture(std::string(folder) + "/" + name + ".png");
  }

  ManualClock clock;
  Ref<GameObject> page;
  Ref<PlayersScroller> scroller;
};

TEST_F(Lists, Show5000RowsWithPicturesOnEveryScreen) {
  support::PictureServer server;
  for (const auto& [width, height] : {std::pair(1080, 2340), std::pair(1536, 2048)}) {
    const std::string size = fmt::format("-{}x{}", width, height);
    Open(width, height);
    Fill(20, false, server.Url(""));
    Pass(0.5);
    EXPECT_TRUE(scroller->IsLoading());
    Picture("loading" + size);

    Fill(5000, true, server.Url(""));
    Pass(0.5);
    EXPECT_FALSE(scroller->IsLoading());
    // 5000 players make 500 cards, each with a header, a footer and a gap, which gives 6500 cells.
    EXPECT_EQ(List().NumberOfCells(), 5000 + 3 * 500);
    for (const float share : {0.f, 0.5f, 1.f}) {
      List().SetScrollPosition(List().ScrollSize() * share);
      const auto hasPictures = [&] {
        for (const ListCell* cell : List().ActiveCells())
          if (const auto* player = dynamic_cast<const PlayerCell*>(cell))
            if (player->PictureName() != player->GetData()->PictureUrl) return false;
        return true;
      };
      // Pictures come from a server in their own time, so this waits for them to arrive rather
      // than for a fixed number of seconds.
      EXPECT_TRUE(support::RunUntil(clock, hasPictures, RunFrame)) << share;
      Picture(fmt::format("rows-{}{}", share, size));
    }
    // Of the 6500 cells, just those near the visible part may have objects.
    EXPECT_LT(List().Scroll().Content().ChildCount(), 40u);
    page->DestroyAtOnce();
    scroller = nullptr;
    RunFrame();
  }
}

TEST_F(Lists, TellWhichRowsHaveStoodThereBeforeTheyWereBuiltAnew) {
  Open();
  Fill(30);
  List().SetScrollPosition(1000);
  const auto newRows = [&] {
    Pass(0.1);
    // The frame number is taken after everything has settled and before the refill. A row whose
    // object has stood since that frame or a later one counts as new, and an older one has kept
    // its place.
    const long now = CurrentFrame().number;
    Fill(30);
    Pass(0.1);
    return std::ranges::count_if(List().ActiveCells(), [&](const ListCell* cell) {
      return dynamic_cast<const PlayerCell*>(cell) && cell->Object().StandsSince() >= now;
    });
  };
  EXPECT_EQ(newRows(), 0);
  scroller->News = 2;
  EXPECT_EQ(newRows(), 0) << "what comes in above moves nobody";
  scroller->Shift = 1;
  EXPECT_GT(newRows(), 5) << "somebody else is under the finger";
}

TEST_F(Lists, RefreshTheRoomsWhenPulledAndLetGo) {
  std::vector<bool> asked;
  services::Seam<RoomRefresh>::Fill(std::make_unique<Rooms>(asked));
  int heard = 0;
  // Two rows do not fill the screen and 5000 go far beyond it, and pulling must work with both.
  for (const int count : {2, 5000}) {
    Open();
    page->GetComponentInChildren<PullToRefresh>()->OnPullRefresh = {page.Get(), [&] { ++heard; }};
    Fill(count);
    Pass(0.1);
    Swipe({500, 1000}, {500, 960});  // ends the first drag
    Pass(1);
    // Drags from 1200 down by the given way and lets go, then waits for the list to spring back.
    const auto pull = [&](float way) {
      Input::PointerDown({500, 1200});
      Input::PointerMove({500, 1200 - way});
      Pass(0.1);
      if (way > 300) Picture(fmt::format("pulled-{}", count));
      Input::PointerUp({500, 1200 - way});
      Pass(1);
    };
    pull(60);
    EXPECT_EQ(heard, 0);
    pull(500);
    EXPECT_EQ(heard, 1) << count;
    // A pull of 60 is too short to refresh. Made again after the long one, it shows that nothing
    // of that pull is left over to set it off.
    pull(60);
    // The exchange reads the count and puts it back to 0, so that the next round starts afresh.
    EXPECT_EQ(std::exchange(heard, 0), 1) << count;
    EXPECT_EQ(std::exchange(asked, {}), std::vector{false});
    page->DestroyAtOnce();
  }
}

TEST_F(Lists, KeepTheirPlaceWhenRebuilt) {
  Open();
  int updates = 0;
  scroller->OnContentUpdated.Add({page.Get(), [&] {
                                    ++updates;
                                    // At the moment of the callback the list must already stand at
                                    // the place that the scroller reports.
                                    EXPECT_EQ(List().ScrollPosition(), scroller->CurrentScrollPosY());
                                  }});
  Fill(100);
  List().SetScrollPosition(3000);
  Fill(200);
  EXPECT_EQ(List().ScrollPosition(), 3000);
  EXPECT_EQ(updates, 2);
  EXPECT_EQ(scroller->LoaderController(), nullptr);
  // 200 rows make 20 cards, each with 130 + 70 for header and footer. Players 29, 59, 89, 119, 149
  // and 179 close every third card, so six gaps are dividers of 60 and the other 14 are spaces of
  // 40: 40120 in all.
  EXPECT_EQ(scroller->GetAllCellsViewSize(), 200 * 176 + 20 * (130 + 70) + 14 * 40 + 6 * 60);

  scroller->ScrollToTop();
  Pass(0.6);
  EXPECT_EQ(List().ScrollPosition(), 0);
  ScrollerExtensions::ScrollToBottom(List(), 0.2, 0.1);
  Pass(0.4);
  EXPECT_EQ(List().ScrollPosition(), List().ScrollSize());
  // The target is held within the list: 100000 ends 50 short of the end, and -100 ends at 0.
  ScrollerExtensions::ScrollForwardPosition(List(), 100000, 0.2, 0, 0);
  Pass(0.3);
  EXPECT_EQ(List().ScrollPosition(), List().ScrollSize() - 50);
  ScrollerExtensions::ScrollForwardPosition(List(), -100, 0.2, 0, 0);
  Pass(0.3);
  EXPECT_EQ(List().ScrollPosition(), 0);
  int arrived = 0;
  // The number is a cell index, not a player's. The third card begins at cell 26, so cell 30 is
  // player 23.
  scroller->ScrollToElement(30, 0, 0, {page.Get(), [&] { ++arrived; }}, 0.3);
  Pass(0.4);
  EXPECT_EQ(arrived, 1);
  ASSERT_TRUE(scroller->GetCellViewAtDataIndex(30));
  EXPECT_EQ(List().ScrollPosition(), List().PositionOf(30));
  scroller->ForceResetPosition();
  Pass(0.05);
  EXPECT_EQ(List().ScrollPosition(), 0);
}

TEST_F(Lists, MakeRoomForTheLoaderWithoutAJump) {
  Open();
  Fill(50, false);
  Pass(0.01);
  // The loader takes 100 at the top. The list first scrolls by the same 100, which leaves the rows
  // where they were, and then glides to 0 to uncover the loader.
  EXPECT_NEAR(List().ScrollPosition(), 100, 2);
  Pass(0.26);
  EXPECT_NEAR(List().ScrollPosition(), 0, 1);
  EXPECT_EQ(List().Padding().top, 100);

  // Scrolled away, the rows stay where they are, whatever comes in above them.
  List().SetScrollPosition(2000);
  Pass(0.05);
  // Cell 12 is the gap that closes the first card. A card is 10 * 176 + 130 + 70 + 40 = 2000 long,
  // so below the loader's 100 this gap starts at 2060, just inside the view at 2000. Three news
  // cells above make it cell 15, and it must not move although the loader goes as well.
  const float place = List().CellAt(12)->Transform().Position().y;
  scroller->News = 3;
  Fill(50);
  Pass(0.05);
  EXPECT_EQ(List().Padding().top, 0);
  EXPECT_NEAR(List().CellAt(15)->Transform().Position().y, place, 0.01);

  // On the way back from beyond its end, the list rests at the rows that come there.
  Fill(50, false);
  Pass(0.05);
  // Puts the list 200 beyond its end, as a hard drag would, so that it is on its way back when the
  // new rows come.
  List().Scroll().SetPosition({0, List().ScrollSize() + 200});
  Pass(0.05);
  const float beyond = List().ScrollPosition();
  Fill(80);
  Pass(1);
  // The 100 of the loader falls away above, and 30 more players now lie where the list had run
  // out. It stays there instead of returning to its former end.
  EXPECT_NEAR(List().ScrollPosition(), beyond - 100, 10);
}

TEST_F(Lists, WaitForThePlayerToLetGo) {
  Open();
  Fill(50, false);
  Pass(0.5);
  const int before = List().NumberOfCells();
  const ListCell* const touched = List().CellAt(3);
  Input::PointerDown({500, 1000});
  Pass(0.05);
  Fill(60, false);
  Fill(80);
  Pass(0.3);
  // Both refills arrived while the finger was down, so the old cells, and the very object under
  // it, must still be there.
  EXPECT_EQ(List().NumberOfCells(), before);
  EXPECT_EQ(List().CellAt(3), touched);
  int updates = 0;
  scroller->OnContentUpdated.Add({page.Get(), [&] { ++updates; }});
  Input::PointerUp({500, 1000});
  Pass(0.1);
  // Letting go brings one update for the two refills. The larger model wins: 60 players would make
  // 78 cells, 80 make 104.
  EXPECT_EQ(updates, 1);
  EXPECT_GT(List().NumberOfCells(), 80);
}

TEST_F(Lists, LeaveTheRowsInSightWhereTheyAre) {
  Open();
  const auto fill = [&](int news) {
    scroller->News = news;
    Fill(100);
  };
  fill(0);
  List().SetScrollPosition(3000);
  // Takes the second active cell, since the first may be partly out of sight above.
  const int row = List().ActiveCells()[1]->DataIndex;
  const float place = List().CellAt(row)->Transform().Position().y;
  fill(3);
  EXPECT_FLOAT_EQ(List().CellAt(row + 3)->Transform().Position().y, place);
  fill(0);
  EXPECT_FLOAT_EQ(List().CellAt(row)->Transform().Position().y, place);
  // Just below the row at the upper edge, which may lie hidden under a header.
  const float placeOfNext = List().CellAt(row + 4)->Transform().Position().y;
  // Turns the cell index back into a player's number. For cell 18, 18 / 13 is one full card and 18
  // % 13 - 1 is 4, which gives player 14. A header would come out as -1 and a footer or gap as 10
  // or 11, so the clamp moves them to the nearest player of their card.
  scroller->NewsPlace = row / 13 * 10 + std::clamp(row % 13 - 1, 0, 9);
  fill(1);
  EXPECT_FLOAT_EQ(List().CellAt(row + 5)->Transform().Position().y, placeOfNext);
  scroller->NewsPlace = 0;
  List().SetScrollPosition(0);
  fill(3);
  EXPECT_EQ(List().ScrollPosition(), 0) << "what is new at the top is seen";
}

struct TwoKindsData : FixedCellData<50> {};
class TwoKindsCell : public CellView<TwoKindsData> {
 public:
  void Init() override {}
};
// No cell takes this record, so a lookup for it has to fail.
struct UnknownData : FixedCellData<50> {};

// Keeps the logged lines for the test to read and drops everything else.
struct Diary : platform::CrashReporter {
  std::vector<std::string> lines;
  void Log(const std::string& line) override { lines.push_back(line); }
  void Report(const std::exception_ptr&) override {}
  void SetKey(const std::string&, const std::string&) override {}
  void SetUserId(const std::string&) override {}
  void SetCollection(bool) override {}
};

TEST_F(Lists, FindACellByTheRecord) {
  const auto& diary = platform::CrashReporter::Use<Diary>();
  for (const char* name : {"Plain", "Golden", "Last"})
    Templates::Add(name, {{"TwoKindsCell", {{"cellIdentifier", name}}}});
  const auto& cells = Assets::Make<ScrollerCellSource>(
      "TwoKinds", ParseJson(R"({"source": ["@CellEmpty", "@Plain", "@Golden", "@Last"]})"));
  TwoKindsData data;
  // Three templates take the same record. An id equal to a cellIdentifier picks that one, as
  // "Golden" does, while "?" fits none and gets the last of them.
  for (const auto& [id, name] :
       std::map<std::string, std::string>{{"", "Plain"}, {"Golden", "Golden"}, {"?", "Last"}}) {
    data.UniqueId = id;
    EXPECT_EQ(cells.GetTemplate(data)->Name(), name);
  }
  // The extra brackets keep the macro from splitting its argument at the comma between the
  // template's types.
  EXPECT_EQ((cells.GetTemplate<TwoKindsCell, TwoKindsData>()->Name()), "Plain");
  EXPECT_TRUE(diary.lines.empty());
  EXPECT_EQ(cells.GetTemplate(UnknownData()), nullptr);
  EXPECT_EQ(diary.lines.size(), 1u);
  EXPECT_NE(diary.lines.front().find("UnknownData"), std::string::npos);

  // In a list such a row is a gap.
  Open();
  Fill(3);
  scroller->AddCell<UnknownData>();
  scroller->AddCellGroup(std::vector<CellDataRef>{});
  List().Reload();
  // A header and three players take cells 0 to 3, the unknown record is cell 4 and the empty group
  // is cell 5. The unknown one counts as a cell but has no view.
  EXPECT_EQ(List().NumberOfCells(), 6);
  EXPECT_EQ(scroller->GetCellViewAtDataIndex(4), nullptr);
}

TEST_F(Lists, CloseUpOverRowsThatHide) {
  Open();
  Fill(3);
  scroller->AddCell<DividerCellData>(60, true);
  scroller->AddCell<PlayerCellData>();
  List().Reload();
  // Cell 4 is the divider that hides and cell 5 the player after it, who must move up by the full
  // 60 once it has closed.
  const float before = List().PositionOf(5);
  Pass(0.6);
  EXPECT_EQ(List().PositionOf(5), before - 60);
}

TEST_F(Lists, FollowTheScreenReader) {
  platform::ScreenReader::Get().SetEnabled(true);
  Open();
  Fill(100);
  GameObject& name = *List().CellAt(6)->Object().Find("Panel/Name");
  // The item read is a text deep inside the cell, so the list has to find the cell around it. It
  // then scrolls until the upper edge of cell 6 stands in the middle of the view.
  platform::ScreenReader::Get().ItemRead(name);
  Pass(0.6);
  EXPECT_NEAR(List().ScrollPosition(), List().PositionOf(6) - List().VisibleSize() / 2, 1);
  // The reader is shared by the whole program, so leaving it on would carry over into later tests.
  platform::ScreenReader::Get().SetEnabled(false);
}

TEST_F(Lists, ShadeTheEdgesWhileTouched) {
  Open();
  Fill(100);
  List().Object().SetSiblingIndex(1);
  Templates::Add("Fade", ParseJson(R"({"rect": {"anchor": "stretch"}, "children": [
      {"name": "Top", "Image": {"touches": false}}, {"name": "Bottom", "Image": {"touches": false}}]})"));
  GameObject& fades = Instantiate(Templates::Named("Fade"), &List().Object());
  ScrollFade& fade = fades.AddComponent<ScrollFade>();
  // The component is added in code, not by a template, so its references are wired here, with
  // paths that start from the object it sits on.
  wiring::Wire(&fades,
               ParseJson(R"({"scroller": "..", "topImage": "Top", "bottomImage": "Bottom", "mode": "topAndBottom"})"),
               fade);
  const auto alphas = [&] {
    return Vector2{fades.Find("Top")->GetComponent<Image>()->Alpha(),
                   fades.Find("Bottom")->GetComponent<Image>()->Alpha()};
  };
  Pass(0.02);
  EXPECT_EQ(alphas(), Vector2());
  Input::PointerDown({500, 700});
  // Dragging up by 300 leaves rows hidden at both ends, so both shades must show, but just for as
  // long as the finger is down.
  Input::PointerMove({500, 1000});
  Pass(0.5);
  EXPECT_EQ(alphas(), (Vector2{1, 1}));
  Input::PointerUp({500, 1000});
  Pass(0.5);
  EXPECT_EQ(alphas(), Vector2());
}

}  // namespace

// Registered under their own type names, which the templates above use as keys.
const Register<PlayerCell, PlayersScroller, PlayersView, TwoKindsCell> registered;

}  // namespace vexmo::ui
