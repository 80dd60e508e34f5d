/*
 * Drives a complete UI system of pages, full-screen views, popups and notices through keys,
 * swipes, taps and passing time, and checks which view is current, which layers are drawn and what
 * the views are told. The fixture builds the system from templates and starts each test at rest on
 * Home. Two records are kept, one by the traced views about their own steps and one by the system
 * about each view shown; reading either empties it. Views take time to come and go, so a short
 * wait looks into the middle of a change and a long one at its result.
 */
#include "engine/Engine.h"
#include "engine/input/Input.h"
#include "engine/objects/Template.h"
#include "engine/screen/Screen.h"
#include "platform/ScreenReader.h"
#include "platform/ScreenReaderElement.h"
#include "services/caching/StateVersion.h"
#include "tests/support/Finger.h"
#include "tests/ui/ViewTrace.h"
#include "ui/blur/FullScreenAnimatedBlur.h"
#include "ui/notifications/UINotificationDisplayer.h"
#include "ui/overlays/Cover.h"
#include "ui/pages/UIPageDisplayer.h"
#include "ui/system/UISystem.h"

namespace vexmo::ui {
namespace {

// Counts the requests to quit instead of ending the program, and notes the tag of each view the
// system reports as shown, in order and each followed by a space.
class TestSystem : public UISystem {
 public:
  int quits = 0;
  std::string reported;

  void OnQuit() override { ++quits; }
  void OnInit() override {
    _onViewShown.Add({this, [this](const UIViewController* view) { reported += view->GetTag() + " "; }});
  }
};

// A type of its own, because full-screen views can be asked for by type as well as by template.
class ShopView : public TracedView {};

class UISystemTest : public ViewTest {
 protected:
  UISystemTest() {
    View("Home", {{"TouchArea", Json::object()}});
    View("Social", {{"TouchArea", Json::object()}});
    Templates::Add("Shop", ParseJson(R"({"Canvas": {}, "ShopView": {}})"));
    // Built from the inside out: the views, the list that names them, the sources that name the
    // list, and last the game that names the sources and is turned into objects.
    Assets::Make<ViewsSource>("TestViews", ParseJson(R"({"views": ["@Home", "@Shop"]})"));
    Assets::Make<UISystemSources>("TestSources", ParseJson(R"({"sources": ["TestViews"]})"));
    Templates::Add("Game", ParseJson(R"({"use": "UISystemLayers",
        "TestSystem": {"viewSources": "TestSources", "pageLayer": "Pages", "fullscreenLayer": "Fullscreen",
                       "popupLayer": "Popups", "notificationLayer": "Notifications", "genericPopup": "@GenericPopup"},
        "set": {"Pages": {"UIPageDisplayer": {"pages": ["@Home", "@Social"]}}}})"));
    Instantiate(Templates::Named("Game"));
    // The cast holds because the template just instantiated carries a TestSystem.
    system = static_cast<TestSystem*>(UISystem::Instance());
    // Lets the first page finish opening, then empties both records so that a test finds only what
    // it caused itself.
    Pass(0.5);
    Heard();
    Reported();
  }

  std::string Reported() { return std::exchange(system->reported, {}); }
  // Waits long enough for a view to leave. Tests that look at the moment of leaving send the key
  // themselves.
  void PressBack() {
    Input::KeyDown(Key::Escape);
    Pass(0.6);
  }
  bool IsLayerSeen(const char* layer) {
    return system->Object().Find(layer)->GetComponent<UISystemLayer>()->IsVisible();
  }

  TestSystem* system;
};

TEST_F(UISystemTest, BackKeyClosesFromTheTop) {
  system->ShowFullScreen<ShopView>();
  Pass(0.6);
  // The second popup waits for the first, while the forced one goes on top at once. When it
  // closes, the waiting popup comes before the covered one, so the tags run Forced, Waiting,
  // First.
  system->ShowPopup(&View("First"));
  system->ShowPopup(&View("Waiting"));
  system->ShowPopup(&View("Forced"), {}, true);
  Pass(1.5);
  EXPECT_FALSE(IsLayerSeen("Fullscreen"));  // behind the soft picture

  std::vector<std::string> tops;
  // The tag is read before each press. The fifth press finds only Home, with nothing left to
  // close, and becomes the request to quit.
  for (int i = 0; i < 5; ++i) {
    tops.push_back(system->GetCurrentTag());
    PressBack();
  }
  EXPECT_THAT(tops, testing::ElementsAre("Forced", "Waiting", "First", "Shop", "Home"));
  EXPECT_EQ(system->quits, 1);
}

TEST_F(UISystemTest, ACoveredPageIsToldOnceThatItShowsAgain) {
  for (int i = 0; i < 3; ++i) {  // however often the view above it is opened again while it leaves
    system->ShowFullScreen<ShopView>();
    Pass(0.6);
    EXPECT_FALSE(IsLayerSeen("Pages"));
    PressBack();
  }
  // One Shop and one Home for each round; anything left over from an earlier round would show up
  // as a repeated Home.
  EXPECT_EQ(Reported(), "Shop Home Shop Home Shop Home ");
  Heard();

  system->ShowFullScreen<ShopView>();
  Pass(0.6);
  Heard();
  Input::KeyDown(Key::Escape);
  Pass(0.02);
  // The page is drawn again as soon as the view above starts to leave, since it can be seen behind
  // it. It hears that it will show before the other hears that it will hide, and that it is shown
  // only at the end.
  EXPECT_TRUE(IsLayerSeen("Pages"));
  EXPECT_EQ(Heard(), "Home will-show, Shop will-hide");
  Pass(0.6);
  EXPECT_EQ(Heard(), "Shop hidden, Home shown");

  system->ShowPopup(&View("First"));
  Pass(1);
  PressBack();
  EXPECT_THAT(Heard(), testing::Not(testing::HasSubstr("Home")));  // a popup leaves it as it is
  // Covers the fourth opening of the shop as well, because this record was last emptied after the
  // loop. The popup's end does report Home as shown, though the page itself is told nothing.
  EXPECT_EQ(Reported(), "Shop Home First Home ");
}

// Writes one frame after its start, so the mark proves that the routine was kept running and not
// merely begun. The string must outlive it.
Routine NoteNextFrame(std::string& notes) {
  co_await NextFrame();
  notes += "~";
}

// A view is in front when the player sees it at rest and can use it. Whatever opens by itself waits for that.
TEST_F(UISystemTest, TellsWhatIsInFront) {
  UIViewController& home = *system->GetCurrentView();
  std::string front;
  // The signs make one line out of several events: plus and minus for coming to the front and
  // leaving it, an exclamation mark for the callback and a tilde for the routine.
  home.OnFront.Add({&home, [&](bool isInFront) { front += isInFront ? "+" : "-"; }});
  const auto ask = [&] {
    home.WhenInFront({&home, [&] { front += "!"; }});
    home.StartInFront(NoteNextFrame(front));
  };
  ask();
  Pass(0.02);
  // Home is already in front, so both requests run without waiting and without a change being
  // reported.
  EXPECT_EQ(std::exchange(front, {}), "!~");

  for (const bool isPopup : {false, true}) {
    UIViewController& above = isPopup ? *system->ShowPopup(&View("First")) : *system->ShowFullScreen<ShopView>();
    EXPECT_FALSE(home.IsInFront());
    ask();
    Pass(1);
    EXPECT_TRUE(above.IsInFront());
    above.Navigateback();
    // While a view leaves, neither it nor the one below is in front: the first stops at once, the
    // second has to wait until the other is gone.
    EXPECT_FALSE(above.IsInFront());
    Pass(0.02);
    EXPECT_FALSE(home.IsInFront());  // the other one still leaves
    EXPECT_EQ(front, "-");
    Pass(1);
    // The minus dates from the opening. Once the view above is gone the plus comes first, then
    // what was asked for meanwhile, in the order of asking.
    EXPECT_EQ(std::exchange(front, {}), "-+!~");
  }

  std::optional<Cover> cover(std::in_place);
  Pass(0.02);
  ask();
  system->GoToTag("Social");  // who leaves the page isn't followed by what it had to say
  // With the cover lying over the game, the back key must not quit it.
  PressBack();
  EXPECT_EQ(system->quits, 0);
  cover.reset();
  Pass(1);
  system->GoHome();
  Pass(1);
  // A minus for the cover and a plus for the return. An exclamation mark or a tilde would mean
  // that what was asked for before leaving the page had been kept.
  EXPECT_EQ(front, "-+");
}

TEST_F(UISystemTest, TheScreenReaderPassesOverWhatAPopupCovers) {
  auto& reader = platform::ScreenReader::Get();
  reader.SetEnabled(true);
  const auto top = [&] {
    Pass(1);
    reader.FocusTop();
    return reader.Focused()->SpokenText;
  };
  // Each view speaks its own tag, so the focused text tells which view the reader has reached.
  const auto name = [](UIViewController& view) {
    view.Object().AddComponent<platform::ScreenReaderElement>().SpokenText = view.GetTag();
  };
  name(*system->GetCurrentView());
  name(*system->ShowPopup(&View("First")));
  EXPECT_EQ(top(), "First");
  name(*system->ShowPopup(&View("Forced"), {}, true));
  EXPECT_EQ(top(), "Forced");
  PressBack();
  EXPECT_EQ(top(), "First");
  PressBack();
  EXPECT_EQ(top(), "Home");
}

// A model whose reason can be ended from outside. A popup shown with it closes once IsStillTrue
// gives false, and one that still waits is never opened.
struct Offer : IViewModel {
  bool isRunning = true;
  bool IsStillTrue() const override { return isRunning; }
};

TEST_F(UISystemTest, APopupGoesWithItsReason) {
  const auto first = std::make_shared<Offer>(), second = std::make_shared<Offer>();
  system->ShowPopup(&View("First"), first);
  system->ShowPopup(&View("Second"), second);
  system->ShowPopup(&View("Last"));
  Pass(1);
  // Ends while its popup still waits, so nothing changes on screen yet.
  second->isRunning = false;
  EXPECT_EQ(system->GetCurrentTag(), "First");
  // The open popup now closes without a key, and Second, whose reason has gone too, is skipped in
  // favour of Last.
  first->isRunning = false;
  Pass(1);
  EXPECT_EQ(system->GetCurrentTag(), "Last");

  const auto waiting = std::make_shared<Offer>();
  // Covers Last, while the two after it wait. Closing goes to Next, then past Waiting, whose
  // reason has ended by then, back to Last.
  system->ShowPopup(&View("Forced"), {}, true);
  system->ShowPopup(&View("Next"));
  system->ShowPopup(&View("Waiting"), waiting);
  Pass(1);
  PressBack();
  EXPECT_EQ(system->GetCurrentTag(), "Next");
  waiting->isRunning = false;
  PressBack();
  EXPECT_EQ(system->GetCurrentTag(), "Last");
  // Being current isn't enough: after the skipped popup, the covered one must really be visible
  // again.
  EXPECT_TRUE(Canvas::IsShown(system->GetPopupDisplayer()->GetCurrentView()->Object()));
}

TEST_F(UISystemTest, WhatIsToBeSeenFollowsTheState) {
  using services::StateVersion;
  std::string refreshed;
  // Raises the version from within the refresh, which mustn't lead to another refresh, or the view
  // would refresh for ever. The sign is captured by value because the parameter is gone when the
  // event comes.
  const auto listen = [&](UIViewController& view, const char* sign) {
    view.OnRefresh.Add({&view, [&, sign] {
                          refreshed += sign;
                          StateVersion::Raise();  // as by a mark that something was seen
                        }});
  };
  UIViewController& home = *system->GetCurrentView();
  listen(home, "home ");
  const auto heard = [&](double seconds) {
    Pass(seconds);
    return std::exchange(refreshed, {});
  };
  EXPECT_EQ(heard(1), "");
  // Two changes before the next frame are answered by one refresh.
  StateVersion::Raise();
  StateVersion::Raise();
  EXPECT_EQ(heard(1), "home ");
  EXPECT_EQ(heard(60), "home ") << "time has passed";

  for (const bool isPopup : {true, false}) {
    UIViewController& above = isPopup ? *system->ShowPopup(&View("First")) : *system->ShowFullScreen<ShopView>();
    listen(above, "above ");
    StateVersion::Raise();
    // A view isn't refreshed while it opens. Once it rests it catches up, and the covered Home
    // hears nothing.
    EXPECT_EQ(heard(0.04), "") << "it still comes";
    EXPECT_EQ(heard(1), "above ");
    above.Navigateback();
    // Home catches up with the change it missed as soon as the view above starts to leave, and
    // isn't refreshed again when that view is gone.
    EXPECT_EQ(heard(0.02), "home ");
    EXPECT_EQ(heard(1), "");
  }
}

TEST_F(UISystemTest, ABackgroundComesBackWhileItGoes) {
  auto& blur = *system->GetPopupDisplayer()->GetBlur();
  // Fifteen to nineteen frames of 0.02 seconds reach from 0.3 to 0.38 seconds into the fade. If
  // its last step came after the new Enable, the background would switch itself off although it is
  // wanted.
  for (int frames = 15; frames < 20; ++frames) {  // one of them is the last of the fade
    blur.Enable();
    Pass(1);
    blur.DisableAnimated();
    for (int i = 0; i < frames; ++i) Pass(0.02);
    blur.Enable();
    Pass(1);
    EXPECT_TRUE(blur.Object().IsActive()) << frames;
  }
}

TEST_F(UISystemTest, ABackgroundFitsANewWindowOnceNothingLiesOverTheGame) {
  system->ShowPopup(&View("First"));
  Pass(1);
  std::optional<Cover> video(std::in_place);
  // The window changes while the cover lies over everything, so the background keeps its old
  // picture for now and the pages stay hidden.
  SetCanvasSize({1080, 1500});
  Pass(1);
  EXPECT_FALSE(IsLayerSeen("Pages"));
  video.reset();
  // With the cover gone the pages are drawn for a moment to give the background a picture in the
  // new size, and are then hidden again.
  Pass(0.04);
  EXPECT_TRUE(IsLayerSeen("Pages")) << "for its picture";
  Pass(1);
  EXPECT_FALSE(IsLayerSeen("Pages"));
}

TEST_F(UISystemTest, ABackgroundThatComesTooLateStaysAway) {
  // The popup is closed in the same frame, after a frame or in the middle of opening. A background
  // that came up afterwards would hide the pages with no popup left to take it away.
  for (const double wait : {0., 0.02, 0.06, 0.2}) {
    system->ShowPopup(&View("First"));
    if (wait > 0) Pass(wait);
    system->GetPopupDisplayer()->NavigateBack();
    Pass(1.5);
    EXPECT_TRUE(IsLayerSeen("Pages")) << wait;
    EXPECT_FALSE(system->GetPopupDisplayer()->GetBlur()->Object().IsActive()) << wait;
  }
}

TEST_F(UISystemTest, NothingIsStartedBehindAnOpeningViewOrFromAClosingOne) {
  system->ShowPopup(&View("First"));
  // Asked before any time passes: the background takes touches from the moment the popup is
  // opened, even near the edge of the screen.
  EXPECT_EQ(Input::HitAt({540, 20}), &system->GetPopupDisplayer()->GetBlur()->Object());
  Pass(1);
  PressBack();

  // The second round shows that the shop can be used again after it was shut off while leaving the
  // first time.
  for (int showing = 0; showing < 2; ++showing) {
    UIViewController& shop = *system->ShowFullScreen<ShopView>();
    Pass(1);
    EXPECT_TRUE(Canvas::IsInteractable(shop.Object()));
    system->ShowFullScreen(&View("First"));
    // Checked without a wait in between: a view stops taking touches when another starts to open
    // above it, and below likewise when it starts to leave itself.
    EXPECT_FALSE(Canvas::IsInteractable(shop.Object()));
    Pass(1);
    PressBack();
    EXPECT_TRUE(Canvas::IsInteractable(shop.Object()));
    Pass(1);
    shop.Navigateback();
    EXPECT_FALSE(Canvas::IsInteractable(shop.Object()));
    Pass(1);
  }
}

TEST_F(UISystemTest, APopupThatRefusesItsModelIsPassedOver) {
  const auto wrong = std::make_shared<TracedModel>("wrong");
  // Nothing else is open, so the model is handed over at once and the caller gets the exception.
  // No half-opened popup may stay behind.
  EXPECT_THROW(system->ShowPopup(&View("Refusing"), wrong), std::invalid_argument);
  EXPECT_FALSE(system->GetPopupDisplayer()->HasActiveViews());

  system->ShowPopup(&View("First"));
  // Here the popup has to wait, so the call itself doesn't throw. The refusal comes at its turn,
  // when there is no caller to tell, and the next popup is opened instead.
  system->ShowPopup(&View("Refusing"), wrong);
  system->ShowPopup(&View("Last"));
  Pass(1);
  PressBack();
  EXPECT_EQ(system->GetCurrentTag(), "Last");
}

// A second tap while a popup leaves must not close the one below.
TEST_F(UISystemTest, LeavesOnce) {
  system->ShowPopup(&View("First"));
  auto* top = system->ShowPopup(&View("Top"), {}, true);
  Pass(1);
  top->Navigateback();
  // Comes while the popup is already leaving and must have no effect; otherwise First, lying
  // below, would be closed with it.
  top->Navigateback();
  Pass(1);
  EXPECT_EQ(system->GetCurrentTag(), "First");
}

// A popup that takes its time to leave, while another one waits for that, must not keep the player here for ever.
TEST_F(UISystemTest, GoesToAPageThroughWhateverIsOpen) {
  system->ShowFullScreen<ShopView>();
  system->ShowPopup(&View("Slow", {{"UIViewAnimator", {{"overrideHide", "PopupHide"}}}}));
  system->ShowPopup(&View("Waiting"));
  Pass(1);

  // The page is returned at once, while the views above it are still on their way out.
  EXPECT_EQ(system->GoToTag("Social")->GetTag(), "Social");
  Pass(1);
  EXPECT_EQ(system->GetCurrentTag(), "Social");
  EXPECT_TRUE(IsLayerSeen("Pages"));
  EXPECT_FALSE(IsLayerSeen("Fullscreen"));
  EXPECT_FALSE(IsLayerSeen("Popups"));
  // An unknown tag gives null.
  EXPECT_EQ(system->GoToTag("Nowhere"), nullptr);
  system->GoHome();
  EXPECT_EQ(system->GetCurrentTag(), "Home");
}

TEST_F(UISystemTest, NoticesComeAndGo) {
  const auto notice = std::make_shared<NotificationViewModel>();
  notice->text = "Copied";
  notice->oneliner = true;
  platform::ScreenReader::Get().SetEnabled(true);
  std::string log;
  // The handler catches what the screen reader says about the notice. It is removed straight after
  // the call, before other lines can mix in.
  Log::SetHandler([&log](LogLevel, std::string_view line) { log += line; });
  system->ShowNotification(notice);
  Log::SetHandler(nullptr);
  EXPECT_THAT(log, testing::HasSubstr("Screen reader: Copied"));
  GameObject& layer = *system->Object().Find("Notifications");
  const auto* view = layer.GetComponentInChildren<NotificationView>();
  ASSERT_TRUE(view);
  // The notice starts wholly above the upper edge, as y grows upwards, and slides down until its
  // top lies about 50 below that edge.
  EXPECT_GE(view->Transform().WorldBounds().y, CanvasSize().y);
  Pass(0.4);
  EXPECT_NEAR(view->Transform().WorldBounds().Max().y, CanvasSize().y - 50, 20);
  // 1.7 seconds after the call the notice is still there, and at 2.2 seconds it is gone, along
  // with the visibility of its empty list.
  Pass(1.3);
  EXPECT_TRUE(layer.GetComponentInChildren<NotificationView>());
  Pass(0.5);
  EXPECT_FALSE(layer.GetComponentInChildren<NotificationView>());
  EXPECT_FALSE(Canvas::IsShown(*layer.Find("Notices")));

  system->ShowNotification(notice);
  Pass(0.4);
  // A tap sends it away early: it is gone 0.7 seconds after the call, when an untouched one would
  // still be seen.
  Tap(layer.GetComponentInChildren<NotificationView>()->Object());
  Pass(0.3);
  EXPECT_FALSE(layer.GetComponentInChildren<NotificationView>());
}

TEST_F(UISystemTest, APermanentNoticeOutlastsTheOthers) {
  const GameObject& notices = *system->Object().Find("Notifications/Notices");
  const auto permanent = std::make_shared<NotificationViewModel>(), brief = std::make_shared<NotificationViewModel>();
  permanent->permanent = true;
  system->ShowNotification(permanent);
  system->ShowNotification(brief);
  Pass(4);
  // The brief notice has gone by itself, and the list stays visible for the permanent one that is
  // left.
  EXPECT_EQ(notices.ChildCount(), 1u);
  EXPECT_TRUE(Canvas::IsShown(notices));

  // With the permanent notice taken away, a further brief one must still run its course and leave
  // the list hidden.
  system->RemovePermanentNotification();
  system->ShowNotification(brief);
  Pass(4);
  EXPECT_FALSE(Canvas::IsShown(notices));
}

TEST_F(UISystemTest, SwipesTurnPages) {
  Swipe({900, 1000}, {200, 1000});
  Pass(0.6);
  EXPECT_EQ(system->GetCurrentTag(), "Social");
  // Social is the last page, so the same swipe changes nothing.
  Swipe({900, 1000}, {200, 1000});
  Pass(0.6);
  EXPECT_EQ(system->GetCurrentTag(), "Social");
  Swipe({200, 1000}, {900, 1000});
  Pass(0.6);
  EXPECT_EQ(system->GetCurrentTag(), "Home");

  Screen::Open({.width = 1620, .height = 2880, .isInMemory = true});  // on a fine screen, too, from either edge
  Pass(0.1);
  Swipe({900, 1900}, {200, 1900});
  Pass(0.6);
  EXPECT_EQ(system->GetCurrentTag(), "Social");
}

}  // namespace

// Makes both types known under the names used as keys in the templates. It stands at namespace
// scope so that this is done before a test builds them.
const Register<TestSystem, ShopView> registered;

}  // namespace vexmo::ui
