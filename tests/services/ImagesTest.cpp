/*
 * Checks how pictures are fetched, cached, sized and chosen by quality. A local picture server
 * counts its requests, which tells a picture from memory or disk apart from a new download. The
 * fixture's callback collects every sprite it is given, and the tests advance a manual clock
 * together with the frames until enough have arrived. The last cases cover fitting a texture to a
 * frame, the choice of a variant by screen width, and a download that goes on after other routines
 * are stopped.
 */
#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/data/Files.h"
#include "engine/screen/Screen.h"
#include "services/images/CloudImageCache.h"
#include "services/images/RemoteTextureLoader.h"
#include "services/images/TextureDownloadUtils.h"
#include "services/routines/RoutineRunner.h"
#include "tests/support/Pass.h"
#include "tests/support/PictureServer.h"
#include "tests/support/Until.h"

namespace vexmo::services {
namespace {

class Images : public testing::Test {
 protected:
  Images() { Clock::Use(&_clock); }
  // The clock is a member of this fixture, so it must be taken out of use before it ends.
  ~Images() override { Clock::Use(nullptr); }

  // Null sprites are recorded too, so waiting for a count also covers downloads that fail.
  CloudImageCache::SpriteLoaded Note() {
    return {&cache, [this](const SpriteRef& sprite) { loaded.push_back(sprite); }};
  }
  bool WaitFor(size_t count) {
    return support::RunUntil(
        _clock, [&] { return loaded.size() == count; }, RunFrame);
  }

  void LetItBeSaved() { support::Pass(_clock, 0.2, 0.02); }

  support::PictureServer server;
  CloudImageCache& cache = CloudImageCache::Instance();
  std::vector<SpriteRef> loaded;

 private:
  ManualClock _clock;
};

TEST_F(Images, ComeOnceForAllWhoAsk) {
  const std::string url = server.Url("/face/1.png?size=large picture+1");
  EXPECT_EQ(cache.Get(url, Note(), true), nullptr);
  // Asked while the first download is still running, so both callers share one request.
  EXPECT_EQ(cache.Get(url, Note()), nullptr);
  ASSERT_TRUE(WaitFor(2));
  EXPECT_EQ(server.Requests(), 1);
  const SpriteRef first = loaded[0];
  ASSERT_TRUE(first);
  EXPECT_EQ(loaded[1], first);
  EXPECT_EQ(first->Size(), (Vector2{160, 160}));

  EXPECT_EQ(cache.Get(url, Note()), first);
  EXPECT_EQ(loaded.size(), 3u);  // before Get returned

  // Slashes and the question mark are escaped as well, which turns the whole address into a single
  // file name.
  EXPECT_TRUE(cache.GetFilePath(url).string().ends_with("face%2f1.png%3fsize%3dlarge%20picture%2b1"));
  // Must come before Dispose. The picture is then dropped from memory and read from its file,
  // which gives a new sprite without a second request.
  LetItBeSaved();
  cache.Dispose(url);
  const SpriteRef again = cache.Get(url, Note());
  EXPECT_TRUE(again);
  EXPECT_NE(again, first);
  EXPECT_EQ(server.Requests(), 1);
}

TEST_F(Images, ThatCannotBeHadEndTheWaitingAndAreTriedAgain) {
  for (const char* path : {"/missing.png", "/words.png"}) {
    loaded.clear();
    const int before = server.Requests();
    const std::string url = server.Url(path);
    // Asks again from inside the failure notice and then throws, which must not keep the next
    // waiting callback from being called. isFirst limits this to one retry. The two requests are
    // the shared first one and that retry.
    cache.Get(url, {&cache, [&, isFirst = true](const SpriteRef&) mutable {
                      if (std::exchange(isFirst, false)) cache.Get(url, Note());
                      throw std::runtime_error("a view that fails");
                    }});
    cache.Get(url, Note());
    ASSERT_TRUE(WaitFor(2)) << path;
    EXPECT_EQ(loaded, (std::vector<SpriteRef>{nullptr, nullptr}));
    EXPECT_EQ(server.Requests() - before, 2);
  }
  loaded.clear();
  EXPECT_EQ(cache.Get("ftp://example.invalid/face.png", Note()), nullptr);
  // An address that can't be fetched is answered with null at once. The empty address below calls
  // nobody, so the count stays at 1.
  EXPECT_EQ(loaded.size(), 1u);
  cache.Get("", Note());
  EXPECT_EQ(loaded.size(), 1u);
}

TEST_F(Images, ReplaceAFileThatIsNoPicture) {
  const std::string url = server.Url("/face/2.png");
  // Puts a broken file where the cache will look. The picture must then come from the server and
  // replace the file, as the last Get, after Dispose, finds it without waiting.
  Files::Write(cache.GetFilePath(url), "half a pict");
  EXPECT_EQ(cache.Get(url, Note(), true), nullptr);
  ASSERT_TRUE(WaitFor(1));
  LetItBeSaved();
  cache.Dispose(url);
  EXPECT_TRUE(cache.Get(url));
}

TEST_F(Images, FitTheirFrame) {
  GameObject& frame = GameObject::Make("Frame");
  frame.Transform.SetSize({100, 100});
  frame.Transform.SetPosition({300, 400});
  GameObject& picture = GameObject::Make("Picture");
  const struct {
    int width, height;
    Vector2 size;
    // How much lower than the frame's 400 the picture ends up.
    float down;
  } cases[] = {{200, 100, {100, 50}, 0},
               {100, 90, {111.1111f, 100}, 0},
               {100, 100, {100, 100}, 0},
               {100, 110, {100, 110}, 5},
               {100, 200, {50, 100}, 0}};
  // 200x100 is shrunk to fit inside the frame, but the nearly square 100x90 is enlarged to cover
  // it: 100 / 90 * 100 = 111.11 wide. 100x110 also covers it, standing 10 over, and moves down by
  // half of that.
  for (const auto& [width, height, size, down] : cases) {
    TextureDownloadUtils::FitTexture(picture, Texture(Bitmap(width, height)), frame);
    EXPECT_NEAR(picture.Transform.Size().x, size.x, 0.01) << width << "x" << height;
    EXPECT_NEAR(picture.Transform.Size().y, size.y, 0.01) << width << "x" << height;
    EXPECT_NEAR(picture.Transform.Position().y, 400 - down, 0.01) << width << "x" << height;
  }
  TextureDownloadUtils::FitTexture(picture, Texture(Bitmap(200, 100)), frame, AlignmentRule::BottomRight);
  EXPECT_EQ(Vector2(picture.Transform.Position()), (Vector2{300, 425}));
}

TEST_F(Images, AreAsFineAsTheScreen) {
  struct Variant {
    int quality;
    int GetQuality() const { return quality; }
    std::string Url() const { return std::to_string(quality); }
  };
  const std::vector<Variant> variants{{1}, {2}, {4}};
  // The quality needed is the width divided by 300, rounded up. 301 needs 2 and 901 needs 4, while
  // 900 needs exactly 3, which no variant has, so the result is empty.
  for (const auto& [width, url] :
       std::map<int, std::string>{{300, "1"}, {301, "2"}, {600, "2"}, {900, ""}, {901, "4"}}) {
    Screen::Open({.width = width, .height = 1600, .isInMemory = true});
    EXPECT_EQ(TextureDownloadUtils::GetUriForResolution(variants), url) << width;
  }
}

TEST_F(Images, OutliveTheRoutinesThatALogoutStops) {
  cache.Get(server.Url("/face/1.png"), Note());
  // Stops the runner's routines while the picture is still on its way, so the download must not
  // depend on them.
  RoutineRunner::StopAll();
  ASSERT_TRUE(WaitFor(1));
  EXPECT_TRUE(loaded[0]);
}

}  // namespace
}  // namespace vexmo::services
