/*
 * Builds a whole game frame from templates, with three small test pages in it, and plays it
 * through taps, drags and the back key. The fixture fills the seams, adds the page templates and
 * then the Game template that refers to them by name, and instantiates last. The tests then act on
 * the live frame or on the shared seams and templates, and look for the effect in the bar, the
 * header, the badges or the current tag. Pass lets time run where a page, popup or animation has
 * to arrive before the check.
 */
#include "engine/objects/Template.h"
#include "engine/screen/Screen.h"
#include "services/caching/StateVersion.h"
#include "services/seams/ServerSettings.h"
#include "services/texts/Localisation.h"
#include "tests/support/Finger.h"
#include "tests/ui/ViewTrace.h"
#include "ui/mainlayer/InboxButton.h"
#include "ui/mainlayer/MainLayerAnimator.h"
#include "ui/mainlayer/VXHeaderComponent.h"
#include "ui/navigation/VXMainNavBar.h"
#include "ui/overlays/LoadingIndicatorFullscreen.h"
#include "ui/seams/Inbox.h"
#include "ui/system/VexmoUISystem.h"

namespace vexmo::ui {
namespace {

using services::CurrencyType;

class Page : public TracedView {
 public:
  std::string unread;

  struct Handle : IUnreadDataHandle {
    std::string text;
    std::string GetUnread() const override { return text; }
  };
  std::unique_ptr<IUnreadDataHandle> GetUnreadHandle() override {
    // The handle takes a copy of the text, so a later change to the page's own string does not
    // reach a handle that was already given out.
    auto handle = std::make_unique<Handle>();
    handle->text = unread;
    return handle;
  }
  static constexpr auto Fields() { return ExtendFields<TracedView>(Field("unread", &Page::unread)); }
};

class Counter : public CurrencyCounter {
 public:
  // Keeps the order of the Init calls, which lets a test tell both which currencies came up and
  // how often.
  std::vector<CurrencyType> shown;
  void Init(CurrencyType type, UIViewController*, bool, Action<CurrencyType>) override { shown.push_back(type); }
  void TryUpdateCounter(bool, float, bool) override {}
};

struct Settings : services::ServerSettings {
  std::optional<int64_t> Timestamp() const override { return {}; }
};

struct Messages : Inbox {
  int unread = 1;
  bool HasUnreadMessages() const override { return unread > 0; }
  int GetUnreadMessagesAmount() const override { return unread; }
  void TryShowFirstUnreadMessage() override {
    // The amount goes down before the version is raised, so whoever reads the inbox again because
    // of the raise finds the new amount.
    --unread;
    services::StateVersion::Raise();
  }
};

class GameFrame : public ViewTest {
 protected:
  GameFrame() {
    services::Seam<services::ServerSettings>::Fill(std::make_unique<Settings>());
    services::Seam<Inbox>::Fill(std::make_unique<Messages>());
    // The JSON of each entry goes to the TestPage component, so a key such as "unread" lands in
    // the field of that name.
    for (const auto& [name, settings] :
         std::map<std::string, const char*>{{"Home", R"({"viewName": "VIEW_HOME"})"},
                                            {"Hidden", R"({"showInNavBar": false, "viewNameOverride": "Hidden"})"},
                                            {"Shop", R"({"viewName": "VIEW_SHOP", "unread": "3"})"}})
      Templates::Add(
          name, {{"rect", {{"anchor", "stretch"}}}, {"Canvas", Json::object()}, {"TestPage", ParseJson(settings)}});
    // Pages are counted from 0 in the order of the displayer's list, so page 2 of the header's
    // pageData is Shop. It asks for Coins, while the header itself names Tickets.
    Templates::Add("Game", ParseJson(R"({"use": "GameFrame", "set": {
        "Pages": {"UIPageDisplayer": {"pages": ["@Home", "@Hidden", "@Shop"]}},
        "Pages/Safe/Header/Balance": {"TestCounter": {}},
        "Pages/Safe/Header": {"VXHeaderComponent": {"currency": "Tickets", "currencyCounter": "Balance",
                                                    "pageData": [{"page": 2, "currency": "Coins"}]}}}})"));
    game = Instantiate(Templates::Named("Game"));
    bar = game->GetComponentInChildren<VXMainNavBar>();
    Pass(0.5);
    // Empties the trace of what the start has left in it.
    Heard();
  }

  static std::string TextOf(const UINavBarButton& button) {
    return button.Object().Find("Content/Label")->GetComponent<Text>()->Content;
  }
  static bool HasBadge(const UINavBarButton& button) { return button.Object().Find("Badge")->IsActive(); }
  UISystem& System() { return *UISystem::Instance(); }

  Ref<GameObject> game;
  Ref<VXMainNavBar> bar;
};

TEST_F(GameFrame, HasAButtonForEachPageInTheBar) {
  ASSERT_EQ(bar->Buttons().size(), 3u);
  // A page that is not in the bar still takes its slot, as an empty one. The index of a button
  // therefore equals the index of its page, and Shop stays at 2.
  EXPECT_FALSE(bar->Buttons()[1]);
  const UINavBarButton &home = *bar->Buttons()[0], &shop = *bar->Buttons()[2];
  EXPECT_TRUE(home.IsSelected());
  EXPECT_TRUE(HasBadge(shop));
  EXPECT_FALSE(HasBadge(home));

  Tap(shop.Object());
  Pass(0.5);
  EXPECT_EQ(System().GetCurrentTag(), "Shop");
  EXPECT_TRUE(shop.IsSelected());
  EXPECT_FALSE(home.IsSelected());
  EXPECT_FALSE(HasBadge(shop));  // they are seen

  // The trace is emptied again, so that the check below hears the second tap alone. A tap on the
  // page already shown must be reported as a tap and leave the selection as it is.
  Heard();
  Tap(shop.Object());
  Pass(0.5);
  EXPECT_EQ(Heard(), "Shop tapped");
  EXPECT_TRUE(shop.IsSelected());
}

TEST_F(GameFrame, FollowsTheServersSettingsAndTheLanguage) {
  Tap(bar->Buttons()[2]->Object());
  Pass(0.5);
  // The flag is changed on the template, not on the page in the frame, and takes effect when the
  // settings arrive. The new button must slip in between the other two without disturbing the
  // selected one.
  Templates::Named("Hidden").GetComponent<UIViewController>()->SetShowInNavBar(true);
  services::Seam<services::ServerSettings>::Get()->OnReceived();
  Pass(0.1);
  ASSERT_TRUE(bar->Buttons()[1]);
  EXPECT_EQ(bar->Buttons()[1]->Object().SiblingIndex(), 1u);
  EXPECT_TRUE(bar->Buttons()[2]->IsSelected());

  services::Localisation::SetCurrentLanguage("German");
  EXPECT_EQ(TextOf(*bar->Buttons()[0]), "Start");

  game->DestroyAtOnce();  // as a logout does
  // No expectation follows: the call itself is the check, since settings that arrive after the
  // frame is destroyed must not reach the dead bar.
  services::Seam<services::ServerSettings>::Get()->OnReceived();
}

TEST_F(GameFrame, ReleasesAButtonThatWasOnlyTouched) {
  GameObject& shop = bar->Buttons()[2]->Object();
  const Vector2 place = shop.Transform.WorldBounds().Centre();
  Input::PointerDown(place);
  Pass(0.1);
  EXPECT_TRUE(bar->Buttons()[2]->IsHighlighted());
  // Sliding 500 units away takes the highlight off while the finger is still down, and letting go
  // out there must not open Shop.
  Input::PointerMove(place + Vector2{0, 500});
  Pass(0.1);
  EXPECT_FALSE(bar->Buttons()[2]->IsHighlighted());
  Input::PointerUp(place + Vector2{0, 500});
  Pass(0.5);
  EXPECT_EQ(System().GetCurrentTag(), "Home");
}

TEST_F(GameFrame, ShowsTheBalanceThatThePageNames) {
  // This is a reference to the counter's own list, so the check below sees what both page changes
  // added. Going back to Home must not add a third entry.
  const auto& shown = game->GetComponentInChildren<Counter>()->shown;
  for (const char* page : {"Shop", "Home"}) System().GoToTag(page);
  EXPECT_THAT(shown, testing::ElementsAre(CurrencyType::Tickets, CurrencyType::Coins));
}

TEST_F(GameFrame, CountsUnreadMessages) {
  GameObject& badge = *game->GetComponentInChildren<InboxButton>()->Object().Find("Badge");
  EXPECT_TRUE(badge.IsActive());
  EXPECT_EQ(badge.Find("Number")->GetComponent<Text>()->Content, "1");
  // Unread goes from 1 to 0 here, so HasUnreadMessages turns false and the badge has to go.
  Tap(*badge.Parent());
  Pass(0.6);
  EXPECT_FALSE(badge.IsActive());
}

TEST_F(GameFrame, TakesHeaderAndBarOutAndBack) {
  auto& animator = *game->GetComponentInChildren<MainLayerAnimator>();
  const GameObject &header = *game->Find("Pages/Safe/Header"), &navbar = *game->Find("Pages/Safe/NavBar");
  animator.Hide();
  Pass(0.3);
  // Compared exactly: the animation must end on its target, not just near it.
  EXPECT_EQ(header.Transform.AnchoredPosition.y, 300);
  EXPECT_EQ(navbar.Transform.AnchoredPosition.y, -300);
  animator.Show();
  Pass(0.7);
  EXPECT_EQ(header.Transform.AnchoredPosition.y, 0);
  EXPECT_EQ(navbar.Transform.AnchoredPosition.y, 0);
}

TEST_F(GameFrame, AsksBeforeItQuits) {
  const auto pressBack = [&] {
    Input::KeyDown(Key::Escape);
    Pass(0.8);
  };
  Instantiate(Templates::Named("LoadingIndicatorFullscreen"));
  LoadingIndicatorFullscreen::Show();
  // While the loading indicator is up, the back key must do nothing, so Home stays and no popup
  // opens.
  pressBack();
  EXPECT_EQ(System().GetCurrentTag(), "Home");
  LoadingIndicatorFullscreen::Hide();
  Pass(0.5);
  pressBack();
  EXPECT_EQ(System().GetCurrentTag(), "GenericPopup");
  // Back on the question itself closes it and does not count as a yes. The player quits by the
  // Accept button alone.
  pressBack();
  EXPECT_EQ(System().GetCurrentTag(), "Home");
  EXPECT_FALSE(Screen::IsQuitting());
  pressBack();
  Tap(*System().GetCurrentView()->Object().Find("Panel/Choice/Accept"));
  EXPECT_TRUE(Screen::IsQuitting());
}

}  // namespace

// The names pair up with the types in order. They are registered during static initialisation,
// before a fixture parses a template that uses them.
const Register<Page, Counter> registered({"TestPage", "TestCounter"});

}  // namespace vexmo::ui
