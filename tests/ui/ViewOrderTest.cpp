#include "engine/Engine.h"
#include "engine/objects/Template.h"
#include "tests/ui/ViewTrace.h"
#include "ui/displayers/UISequenceDisplayer.h"
#include "ui/displayers/UIStackDisplayer.h"
#include "ui/pages/UIPageDisplayer.h"
#include "ui/popups/UIPopupDisplayer.h"

namespace vexmo::ui {
namespace {

// What every screen of the game relies on: NEW is the view that comes or goes, OLD the one below it. A bar stands where
// a clip runs. This is the contract; a change here is a change to a hundred screens.
enum Step { ShowFirst, ShowOver, ShowPopupOver, Back, BackFromLast, HandOver, TurnPage };
constexpr const char* Order[] = {
    // ShowFirst
    "NEW parents, NEW model, first-will-show, will-show=NEW, background=NEW, NEW will-show | "
    "NEW shown, first-shown, shown=NEW",
    // ShowOver
    "NEW parents, NEW model, OLD will-hide, will-show=NEW, background=NEW, NEW will-show | "
    "NEW shown, OLD hidden, shown=NEW",
    // ShowPopupOver: the one below stays to be seen
    "NEW parents, NEW model, OLD will-hide, will-show=NEW, background=NEW, NEW will-show | "
    "NEW shown, shown=NEW",
    // Back
    "back-to=OLD, will-show=OLD, OLD will-show, NEW will-hide | "
    "NEW hidden, one-hidden, OLD shown, shown=OLD",
    // BackFromLast
    "last-will-hide, no-background=NEW, NEW will-hide | "
    "NEW hidden, one-hidden, last-hidden",
    // HandOver: NEW leaves at once, OLD has been waiting
    "NEW will-hide, NEW hidden, one-hidden, "
    "OLD parents, OLD model, first-will-show, will-show=OLD, background=OLD, OLD will-show | "
    "OLD shown, first-shown, shown=OLD",
    // TurnPage: the old page needs as long to leave and is put away twice
    "OLD will-hide, NEW parents, NEW model, will-show=NEW, background=NEW, NEW will-show | "
    "NEW shown, OLD hidden, shown=NEW, OLD hidden, one-hidden",
};

class ViewOrderTest : public ViewTest {
 protected:
  ViewOrderTest() {
    for (const char* name : {"A", "B", "C"}) View(name);
    layers = &Instantiate(Templates::Named("UISystemLayers"));
  }

  template <class Displayer>
  Displayer& Start(const char* layer) {
    auto& displayer = *layers->Find(layer)->GetComponent<Displayer>();
    Watch(displayer);
    Pass(0.02);
    return displayer;
  }

  // Does something and compares what is told at once, and by the end of the clips, with the table.
  template <class Call>
  void Expect(Step step, const std::string& newView, const std::string& oldView, const Call& call) {
    Heard();
    call();
    std::string heard = Heard();
    Pass(0.6);
    heard += " | " + Heard();
    std::string expected = Order[step];
    for (const auto& [name, view] : {std::pair("NEW", newView), std::pair("OLD", oldView)})
      for (size_t at; (at = expected.find(name)) != expected.npos;) expected.replace(at, 3, view);
    EXPECT_EQ(heard, expected);
  }

  GameObject* layers;
};

TEST_F(ViewOrderTest, FullscreenViews) {
  auto& displayer = Start<UIStackDisplayer>("Fullscreen");
  Expect(ShowFirst, "A", "", [&] { displayer.ShowView(&View("A")); });
  Expect(ShowOver, "B", "A", [&] { displayer.ShowView(&View("B")); });
  Expect(Back, "B", "A", [&] { displayer.NavigateBack(); });
  Expect(BackFromLast, "A", "", [&] { displayer.GetCurrentView()->Navigateback(); });
}

TEST_F(ViewOrderTest, Popups) {
  auto& displayer = Start<UIPopupDisplayer>("Popups");
  Expect(ShowFirst, "A", "", [&] { displayer.ShowPopup(&View("A")); });
  Expect(ShowPopupOver, "B", "A", [&] { displayer.ShowPopup(&View("B"), {}, true); });
  Expect(Back, "B", "A", [&] { displayer.NavigateBack(); });
  displayer.ShowPopup(&View("C"));
  Expect(HandOver, "A", "C", [&] { displayer.NavigateBack(); });
  Expect(BackFromLast, "C", "", [&] { displayer.NavigateBack(); });
}

TEST_F(ViewOrderTest, Pages) {
  auto& displayer = Start<UIPageDisplayer>("Pages");
  for (const char* name : {"A", "B"}) displayer.AddPage(View(name));
  Expect(ShowFirst, "A", "", [&] { displayer.ShowIndex(0); });
  Expect(TurnPage, "B", "A", [&] { displayer.ShowIndex(1); });
}

}  // namespace
}  // namespace vexmo::ui
