/*
 * Checks what a player sees at rest and in motion: the colours and styles that texts end up with,
 * which picture a reused image keeps, how long the loading overlay stays, and when a new picture
 * is drawn at all. The tests read small views from JSON through the shared fixture and then move
 * the time on by hand, so each expectation belongs to a known moment. Where two things overlap,
 * such as two picture requests or several holders of one overlay, the order in which they are
 * started is the point of the test.
 */
#include "engine/Engine.h"
#include "engine/objects/Palette.h"
#include "engine/screen/Screen.h"
#include "services/images/CloudImageCache.h"
#include "tests/support/PictureServer.h"
#include "tests/support/Until.h"
#include "tests/ui/WidgetTest.h"
#include "ui/overlays/LoadingOverlay.h"
#include "ui/texts/CountdownTimerText.h"
#include "ui/widgets/RemotePicture.h"

namespace vexmo::ui {
namespace {

using Look = WidgetTest;

TEST_F(Look, ViewsNameColoursAndStylesAndMayDifferFromThem) {
  const auto& text =
      *Read("Line", R"({"Text": {"style": "Note", "size": 30, "colour": "Ink/50"}})").GetComponent<Text>();
  // The number after the slash is an opacity in percent: half of 255 is 127.5, rounded to 128,
  // which is 80 in hex.
  EXPECT_EQ(ColourText(text.Colour()), "#22315E80");
  EXPECT_EQ(text.FontSize, 30);
  EXPECT_FALSE(text.TakesTouches());
  // An unknown style and an opacity above 100 fail while the view is read, so a slip in a view
  // can't pass as a default look.
  EXPECT_ANY_THROW(Read("Style", R"({"Text": {"style": "Nope"}})"));
  EXPECT_ANY_THROW(Read("Opacity", R"({"Text": {"colour": "Ink/101"}})"));
}

TEST_F(Look, TextsStandOutFromTheirGround) {
  const std::pair<const char*, const char*> pairs[] = {
      {"Ink", "Mango"}, {"Ink", "Green"},    {"SecondLine", "Card"}, {"SecondLine", "Pale"},
      {"Link", "Card"}, {"RedDeep", "Card"}, {"GreenDeep", "Card"},  {"White", "RedDeep"}};
  // 4.5 to 1 is the contrast that WCAG level AA asks of text in normal size. The names are printed
  // because the ratio alone wouldn't tell which pair failed.
  for (const auto& [text, ground] : pairs)
    EXPECT_GE(Contrast(Palette::Named(text), Palette::Named(ground)), 4.5f) << text << " on " << ground;
}

TEST_F(Look, AReusedImageShowsOnlyItsLastPicture) {
  support::PictureServer server;
  Image& image = Show<Image>("Avatar");
  const std::string stale = server.Url("/face/1.png"), fresh = server.Url("/face/2.png");
  // Overtaken at once by the next request on the same image, so its picture arrives when the image
  // no longer wants it.
  ShowRemotePicture(image, stale);
  std::optional<bool> isShown;
  const RemotePictureOptions options{.placeholder = "Avatars/unknown", .onDone = [&](bool is) { isShown = is; }};
  ShowRemotePicture(image, server.Url("/missing.png"), options);
  // Waits for the failure and for the stale picture to reach the cache. Without the second
  // condition the test could end before the stale picture had a chance to replace the placeholder.
  ASSERT_TRUE(support::RunUntil(
      clock, [&] { return isShown && services::CloudImageCache::Instance().Get(stale); }, RunFrame));
  EXPECT_EQ(isShown, false);
  EXPECT_EQ(image.Sprite()->Name(), "Avatars/unknown");

  ShowRemotePicture(image, fresh, options);
  // The value is still false from the failed request, so it can be read straight away and turns
  // true only with the fresh picture.
  ASSERT_TRUE(support::RunUntil(
      clock, [&] { return *isShown; }, RunFrame));
  EXPECT_EQ(image.Sprite()->Name(), fresh);
}

Routine WaitBehindOverlay() {
  // The coroutine holds the overlay through this local, so stopping the routine destroys it and
  // lets go. With false the overlay has no time limit.
  const LoadingOverlay overlay(false);
  co_await Seconds{100};
}

TEST_F(Look, TheLoadingOverlayGoesWithItsLastHolder) {
  Show("LoadingIndicatorFullscreen");
  const Promise<> request;
  // The first of two holders, which lets go when the request is settled. The empty handler takes
  // the rejection that is passed on.
  LoadingOverlay::While(request, false).Catch([](const std::exception&) {});
  RoutineHandle routine = Routines::Start(WaitBehindOverlay());
  request.Reject(std::runtime_error("refused"));
  Pass(6);
  EXPECT_TRUE(LoadingIndicatorFullscreen::IsVisible());

  routine.Stop();
  Pass(0.1);
  // Taken 0.1 seconds after the last holder left, while the overlay fades. A fade that ran on
  // regardless would leave it invisible a second later.
  const LoadingOverlay duringTheFade;
  Pass(1);
  EXPECT_TRUE(LoadingIndicatorFullscreen::IsVisible());
  duringTheFade.Release();
  Pass(1);
  EXPECT_FALSE(LoadingIndicatorFullscreen::IsVisible());

  // The first holder has the default time limit, which runs out within the six seconds; the second
  // has none. So releasing the second is enough to hide the overlay, though the first was never
  // released.
  const LoadingOverlay forgotten, longer(false);
  Pass(6);
  EXPECT_TRUE(LoadingIndicatorFullscreen::IsVisible());
  longer.Release();
  Pass(1);
  EXPECT_FALSE(LoadingIndicatorFullscreen::IsVisible());
}

TEST_F(Look, ACountdownStartedFromItsOwnEndCanBeStopped) {
  auto& timer = *Read("Timer", R"({"Text": {}, "CountdownTimerText": {}})").GetComponent<CountdownTimerText>();
  // The end is the present moment, so nothing is left to count and the end callback starts a new
  // countdown of 30 seconds from inside the old one.
  timer.Init(timer.GetTimeNow());
  timer.StartCountdown([&] {
    timer.Init(timer.GetTimeNow() + TimeSpan::FromSeconds(30));
    timer.StartCountdown();
  });
  // Must reach the countdown started by the callback; if that one went on, the text would change
  // during the next three seconds.
  timer.StopCountdown();
  const std::string stopped = timer.GetText();
  Pass(3);
  EXPECT_EQ(timer.GetText(), stopped);
}

TEST_F(Look, NothingIsDrawnWhileNothingChanges) {
  Screen::Open({.width = 108, .height = 192, .isInMemory = true});
  GameObject& root = Read("Still", R"({"Mask": {"radius": 20}, "rect": {"size": [600, 600]}, "CanvasGroup": {},
                                       "children": [{"name": "Button", "use": "MangoButton"}]})");
  Text& label = *root.GetComponentInChildren<Text>();
  // Each entry changes the picture in a different way. Hiding the root has to stay last, since
  // nothing changed below it afterwards would be seen.
  const std::function<void()> changes[] = {[&] { label.Content = "KO"; },
                                           [&] { label.SetColour(Palette::Named("Red")); },
                                           [&] { root.GetComponent<CanvasGroup>()->Alpha = 0.5f; },
                                           [&] {
                                             root.Find("Button")->Transform.AnchoredPosition = {0, 50};
                                           },
                                           [&] { root.SetActive(false); }};
  for (const auto& change : changes) {
    // Lets the drawing caused by the previous change settle before the count is taken; then an
    // idle 0.1 seconds must add no picture, and the change exactly one.
    Pass(0.1);
    const long drawn = Screen::PicturesDrawn();
    Pass(0.1);
    EXPECT_EQ(Screen::PicturesDrawn(), drawn);
    change();
    Pass(0.02);
    EXPECT_EQ(Screen::PicturesDrawn(), drawn + 1);
  }
}

}  // namespace
}  // namespace vexmo::ui
