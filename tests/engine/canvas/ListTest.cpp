/*
 * Drives a scrolling list of reused rows with fake pointer input and a clock moved by hand. The
 * fixture puts the list and its source on one object and registers two row templates. Tests change
 * the source's sizes or kinds, and Fill reloads the list so that it takes up new sizes. They then
 * let frames pass and read back the rows in sight, as texts with their distance below the top of a
 * view 1000 units high.
 */
#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/ListView.h"
#include "engine/core/Clock.h"
#include "engine/objects/Template.h"
#include "tests/support/Finger.h"

namespace vexmo {
namespace {

class Row : public ListCell {
 public:
  std::string Shows;
  int Refreshed = 0;
  void RefreshCellView() override { ++Refreshed; }
};

class Rows : public Component, public ListSource {
 public:
  std::vector<float> Sizes;
  std::vector<std::string> Kinds{"Row"};
  // Counts the requests for cells, which shows whether rows that stay in sight are asked for
  // again.
  int Asked = 0;

  int GetNumberOfCells(ListView&) override { return static_cast<int>(Sizes.size()); }
  float GetCellViewSize(ListView&, int index) override { return Sizes[static_cast<size_t>(index)]; }
  ListCell* GetCellView(ListView& list, int index, int) override {
    ++Asked;
    Row& cell =
        list.GetCellView(*Templates::Named(Kinds[static_cast<size_t>(index) % Kinds.size()]).GetComponent<Row>());
    cell.Shows = std::to_string(index);
    return &cell;
  }
};

class List : public testing::Test {
 protected:
  List() {
    Clock::Use(&_clock);
    Templates::Add("Row", ParseJson(R"({"Row": {}, "TouchArea": {}, "LayoutElement": {}})"));
    Templates::Add("Wide", ParseJson(R"({"use": "Row", "Row": {"cellIdentifier": "wide"}})"));
    GameObject& object = GameObject::Make("List");
    object.Transform.SetSize({1000, 1000});
    object.Transform.SetPosition({500, 500});
    list = &object.AddComponent<ListView>();
    source = &object.AddComponent<Rows>();
    list->SetSource(*source);
  }
  // The clock is a member and dies with the fixture, so the engine has to let go of it first.
  ~List() override { Clock::Use(nullptr); }

  void Fill(size_t count, float size = 100) {
    source->Sizes.assign(count, size);
    list->Reload();
  }
  void Pass(double seconds) {
    for (double left = seconds; left > 0; left -= 1.0 / 60) PassFrame();
  }
  void PassFrame() {
    _clock.Advance(1.0 / 60);
    RunFrame();
  }
  // Down at `from`, moved by `way` in so many frames, up after a rest.
  void Drag(Vector2 from, Vector2 way, int frames, double rest = 0) {
    Input::PointerDown(from);
    PassFrame();
    for (int i = 1; i <= frames; ++i) {
      Input::PointerMove(from + way * (static_cast<float>(i) / static_cast<float>(frames)));
      PassFrame();
    }
    // A finger that rests before it lifts leaves no speed behind, so the list stays put; without
    // the rest it glides on.
    if (rest > 0) Pass(rest);
    Input::PointerUp(from + way);
    PassFrame();
  }
  // The rows in sight, with their place below the view's top.
  std::string Seen() const {
    std::string seen;
    for (ListCell* cell : list->ActiveCells()) {
      const Rect area = cell->Transform().WorldBounds();
      // World y grows upwards and the view's top lies at 1000, so a row whose top is at 1100 reads
      // as -100.
      seen += fmt::format("{}@{} ", static_cast<Row*>(cell)->Shows, std::lround(1000 - area.Max().y));
    }
    return seen;
  }

  ManualClock _clock;
  ListView* list;
  Rows* source;
};

TEST_F(List, KeepsObjectsOnlyForTheRowsInSight) {
  Fill(1000, 300);
  EXPECT_EQ(Seen(), "0@0 1@300 2@600 3@900 ");
  // The view now spans 1000 to 2000. Row 3 reaches from 900 to 1200 and is kept, so just rows 4 to
  // 6 are asked for: 4 + 3 = 7 requests.
  list->SetScrollPosition(1000);
  EXPECT_EQ(Seen(), "3@-100 4@200 5@500 6@800 ");
  EXPECT_EQ(source->Asked, 7);
  EXPECT_EQ(list->Scroll().Content().ChildCount(), 4u);
  EXPECT_EQ(list->CellAt(4)->DataIndex, 4);
  EXPECT_EQ(list->CellAt(7), nullptr);
  EXPECT_EQ(list->FindCell([](ListCell& cell) { return static_cast<Row&>(cell).Shows == "5"; })->DataIndex, 5);
  list->RefreshActiveCellViews();
  EXPECT_EQ(static_cast<Row*>(list->CellAt(4))->Refreshed, 1);
  list->ClearAll();
  PassFrame();
  EXPECT_EQ(list->Scroll().Content().ChildCount(), 0u);
}

TEST_F(List, UsesCellsAgainOnlyForTheirKind) {
  source->Kinds = {"Row", "Wide"};
  int recycled = 0;
  list->OnCellWillRecycle = {list, [&](ListCell& cell) {
                               EXPECT_FALSE(static_cast<Row&>(cell).Shows.empty());
                               ++recycled;
                             }};
  Fill(100, 500);
  for (const float position : {500.f, 1700.f, 20000.f, 0.f}) list->SetScrollPosition(position);
  for (ListCell* cell : list->ActiveCells()) EXPECT_EQ(cell->CellIdentifier, cell->DataIndex % 2 == 0 ? "" : "wide");
  // Rows are 500 high. Going to 500 drops row 0, to 1700 rows 1 and 2, to 20000 rows 3 to 5, and
  // back to 0 rows 40 and 41: 1 + 2 + 3 + 2 = 8.
  EXPECT_EQ(recycled, 2 * 4 - 1 + 1);
}

TEST_F(List, ReloadsAtAShareOrWhereItWas) {
  Fill(100);
  list->Reload(0.5);
  // 100 rows of 100 less the view of 1000 leave 9000 to scroll, and half of that is 4500.
  EXPECT_EQ(list->ScrollPosition(), 4500);
  const float position = list->ScrollPosition();
  source->Sizes.resize(20);
  list->Reload();
  EXPECT_EQ(list->ScrollPosition(), 0);
  list->SetScrollPosition(position);
  // 20 rows leave 2000 - 1000 = 1000 to scroll, so the old 4500 is held to that.
  EXPECT_EQ(list->ScrollPosition(), 1000);
  EXPECT_EQ(list->ScrollSize(), 1000);
  Fill(3);
  EXPECT_EQ(Seen(), "0@0 1@100 2@200 ");
}

TEST_F(List, FollowsTheFingerAndGlidesOn) {
  Fill(1000);
  int scrolled = 0;
  list->OnScrolled = {list, [&](ListView& which, Vector2 value, float position) {
                        ++scrolled;
                        EXPECT_EQ(position, which.ScrollPosition());
                        EXPECT_EQ(value.y, 1 - position / which.ScrollSize());
                      }};
  Drag({500, 200}, {0, 300}, 10, 0.5);
  EXPECT_FLOAT_EQ(list->ScrollPosition(), 300);
  EXPECT_EQ(scrolled, 10);
  Pass(0.5);
  EXPECT_FLOAT_EQ(list->ScrollPosition(), 300);
  EXPECT_FALSE(list->IsScrolling());
  Drag({500, 200}, {0, 300}, 5);  // 3600 units a second
  EXPECT_TRUE(list->IsScrolling());
  int taps = 0;
  for (ListCell* cell : list->ActiveCells()) cell->Object().AddComponent<Button>().OnClick.Add([&] { ++taps; });
  // The press stops the glide and is used up by that, so the button under the finger gets no
  // click; the same tap on a resting list does.
  Drag({500, 500}, {}, 1);  // catches it
  EXPECT_FALSE(list->IsScrolling());
  EXPECT_EQ(taps, 0);
  Drag({500, 500}, {}, 1);
  EXPECT_EQ(taps, 1);
  Drag({500, 200}, {0, 300}, 5);
  Pass(4);
  EXPECT_FALSE(list->IsScrolling());
  EXPECT_GT(list->ScrollPosition(), 2000);
  EXPECT_LT(list->ScrollPosition(), 3000);
}

TEST_F(List, IsPulledBeyondItsEndsAndComesBack) {
  Fill(11);
  float highest = 0;
  list->Scroll().OnValueChanged.Add({list, [&](Vector2 value) { highest = std::max(highest, value.y); }});
  Input::PointerDown({500, 900});
  Input::PointerMove({500, 400});
  PassFrame();
  // The finger went down by 500, yet the list gives way by less than 300: beyond its end it
  // follows with resistance.
  EXPECT_LT(list->ScrollPosition(), -150);
  EXPECT_GT(list->ScrollPosition(), -300);
  // With 11 rows there are 100 units to scroll, so a position below -150 gives more than 1 + 150 /
  // 100 = 2.5.
  EXPECT_GT(highest, 2.5);
  Input::PointerUp({500, 400});
  Pass(0.6);
  EXPECT_EQ(list->ScrollPosition(), 0);
  list->Scroll().IsElastic = false;
  Drag({500, 900}, {0, -500}, 5);
  EXPECT_EQ(list->ScrollPosition(), 0);
}

TEST_F(List, TurnsWithAWheelAndStandsStillWhenTold) {
  Fill(100);
  Input::Wheel({500, 500}, {0, -2});
  Pass(4);
  EXPECT_NEAR(list->ScrollPosition(), 320, 20);
  list->SetScrollingVertically(false);
  const float position = list->ScrollPosition();
  Drag({500, 200}, {0, 300}, 5);
  Input::Wheel({500, 500}, {0, -2});
  Pass(1);
  EXPECT_EQ(list->ScrollPosition(), position);
}

TEST_F(List, JumpsToARow) {
  struct Case {
    ListJump jump;
    float expected;
  };
  Fill(100);
  // A jump goes to the row's start, plus cellOffset times its size, less scrollerOffset times the
  // view's: 5000 + 50 - 500 = 4550, and 5000 - 1000 = 4000.
  const Case cases[] = {{{}, 5000}, {{.scrollerOffset = 0.5, .cellOffset = 0.5}, 4550}, {{.scrollerOffset = 1}, 4000}};
  for (const auto& [jump, expected] : cases) {
    list->JumpTo(50, jump);
    EXPECT_EQ(list->ScrollPosition(), expected);
  }
  EXPECT_EQ(list->PositionOf(50), 5000);
  list->JumpTo(99);
  EXPECT_EQ(list->ScrollPosition(), list->ScrollSize());

  int arrived = 0;
  const ListJump slow{.ease = Ease::OutQuart, .seconds = 0.5, .onComplete = [&] { ++arrived; }};
  list->JumpTo(0, slow);
  Pass(0.25);
  EXPECT_TRUE(list->IsScrolling());
  EXPECT_EQ(arrived, 0);
  Pass(0.3);
  EXPECT_EQ(list->ScrollPosition(), 0);
  EXPECT_EQ(arrived, 1);
  list->JumpTo(50, slow);
  // The finger breaks the jump off well before 5000 and onComplete is still called: it tells that
  // the jump is over, not that the row was reached.
  Drag({500, 500}, {0, 50}, 5, 0.5);
  EXPECT_EQ(arrived, 2);
  EXPECT_LT(list->ScrollPosition(), 4000);
}

TEST_F(List, ClosesUpWhenARowShrinks) {
  Fill(20);
  auto* element = list->CellAt(1)->GetComponent<LayoutElement>();
  // The source still says 100; the row's own LayoutElement closes the gap at the next frame,
  // without a reload: 2000 - 60 - 1000 = 940 to scroll.
  element->MinSize.y = 40;
  PassFrame();
  EXPECT_EQ(Seen().substr(0, 18), "0@0 1@100 2@140 3@");
  EXPECT_EQ(list->ScrollSize(), 940);
  list->CellAt(1)->Object().SetActive(false);
  PassFrame();
  EXPECT_EQ(list->PositionOf(2), 100);
  list->SetPadding({0, 100, 0, 0});
  EXPECT_EQ(list->CellAt(0)->Transform().WorldBounds().Max().y, 900);
}

TEST_F(List, HandsDragsInTheOtherDirectionToTheViewAround) {
  GameObject& pages = MakePanel("Pages", {500, 500}, {1000, 1000});
  auto& outer = pages.AddComponent<ScrollView>();
  outer.IsHorizontal = true;
  outer.IsVertical = false;
  outer.Content().Transform.StretchOverParent();
  outer.Content().Transform.SetWidth(3000);
  list->Object().SetParent(&outer.Content(), true);
  Fill(100);
  const float start = outer.Position().x;
  // The larger part of the movement decides who gets the drag and the smaller part is dropped: the
  // pages take the 300 sideways, and the 100 upwards moves nothing.
  Drag({500, 500}, {-300, 100}, 5, 0.5);
  EXPECT_FLOAT_EQ(outer.Position().x - start, 300);
  EXPECT_EQ(list->ScrollPosition(), 0);
  Drag({500, 500}, {-100, 300}, 5, 0.5);
  EXPECT_FLOAT_EQ(outer.Position().x - start, 300);
  EXPECT_FLOAT_EQ(list->ScrollPosition(), 300);
}

TEST_F(List, SurvivesASourceThatFailsAndCellsThatReload) {
  source->Kinds = {"Row", "Row", "Missing"};
  Fill(10);
  // Rows 2, 5 and 8 name a template that was not added; they are left out and the other seven
  // still appear.
  EXPECT_EQ(list->ActiveCells().size(), 7u);
  source->Kinds = {"Row"};
  list->OnCellWillRecycle = {list, [&](ListCell&) { list->Reload(); }};
  list->SetScrollPosition(500);
  PassFrame();
  source->DestroyAtOnce();
  // The callback is taken off first, or the reload below could start another one through it.
  list->OnCellWillRecycle = {};
  list->Reload();
  EXPECT_EQ(Seen(), "");
}

}  // namespace

// The templates name Row in JSON, which calls for a registration; Rows is added by its type and
// has none.
const Register<Row> registered;

}  // namespace vexmo
