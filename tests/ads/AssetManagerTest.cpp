/*
 * Checks the disk cache for downloaded pictures and texts against a local web server that counts
 * its requests. Most tests fetch through a cache made for that one call, so whatever is remembered
 * between fetches must come from the files in the folder. The file names there, and the request
 * count, tell what was kept, dropped or downloaded again.
 */
#include <gmock/gmock.h>

#include "ads/assets/AssetManagerApi.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "tests/support/PictureServer.h"
#include "tests/support/WholeGame.h"

namespace vexmo::ads {

namespace {

using testing::ElementsAre;
using testing::StartsWith;

class AssetManagerTest : public testing::Test {
 protected:
  // Through a new cache, whose memory is empty.
  Asset Fetch(const std::string& url, uint8_t maxFiles = 30) {
    AssetManagerApi cache;
    cache.Init({"Test", maxFiles});
    std::optional<Asset> fetched;
    cache.GetAsset(url, [&](const Asset& asset) { fetched = asset; });
    // The answer comes while frames pass, so the game has to run. If none came, value() below
    // would throw and fail the test.
    _game.RunUntil([&] { return fetched.has_value(); });
    return fetched.value();
  }
  // The last part is the name each cache here is given in Init.
  static std::filesystem::path Folder() { return Folders::Data() / "Assets/Test"; }
  static std::vector<std::string> Stored() {
    std::vector<std::string> names;
    for (const auto& file : Files::List(Folder())) names.push_back(file.filename());
    return names;
  }

  // Declared before the game, so it is up first and goes down last.
  support::PictureServer _web;
  support::WholeGame _game;
};

TEST_F(AssetManagerTest, APictureIsDownloadedOnceUnlessItsFileIsDamaged) {
  const std::string url = _web.Url("/face/1.png?v=2");
  for (int i = 0; i < 2; ++i) EXPECT_TRUE(Fetch(url).Texture);
  EXPECT_EQ(_web.Requests(), 1);

  ASSERT_THAT(Stored(), ElementsAre(StartsWith("1.png@")));
  Files::Write(Folder() / Stored().front(), "no picture");
  EXPECT_TRUE(Fetch(url).Texture);
  EXPECT_EQ(_web.Requests(), 2);
}

TEST_F(AssetManagerTest, WhatIsNoPictureFailsAndLeavesNoFile) {
  for (const std::string& url :
       {_web.Url("/missing.png"), _web.Url("/words.png"), _web.Url("/page.html"), std::string("file:///a.png")})
    EXPECT_EQ(Fetch(url).Status, AssetStatus::Error) << url;
  EXPECT_THAT(Stored(), ElementsAre());
}

// The number after the @ gives the age and is compared as a number: 9 is older than 10. With room
// for 2, the new file and a.png@10 remain. Names without such a number are neither counted nor
// deleted.
TEST_F(AssetManagerTest, TheOldestFilesGoAndForeignOnesStay) {
  for (const char* name : {"a.png@10", "b.png@9", "1.png.old@8", "me@home", "notes"})
    Files::Write(Folder() / name, "x");
  EXPECT_TRUE(Fetch(_web.Url("/face/1.png"), 2).Texture);
  EXPECT_THAT(Stored(), ElementsAre(StartsWith("1.png@"), "a.png@10", "me@home", "notes"));
}

// page.html@1 isn't taken for page.htm, though its name begins alike. When clearing, the query of
// a kept address is ignored.
TEST_F(AssetManagerTest, ATextIsReadFromItsFileAndOthersCanBeClearedAway) {
  for (const char* name : {"page.html@1", "page.htm@2", "old.txt@3"}) Files::Write(Folder() / name, name);
  AssetManagerApi cache;
  cache.Init({"Test", 30, FileType::Texts});
  const AssetRef page = cache.GetAsset(_web.Url("/page.htm"), {});
  ASSERT_TRUE(_game.RunUntil([&] { return page->Status == AssetStatus::Ready; }));
  EXPECT_EQ(page->Text, "page.htm@2");
  cache.DeleteFromDiskOtherAssetsThan({_web.Url("/page.html?v=2")});
  EXPECT_THAT(Stored(), ElementsAre("page.html@1"));
}

// The same address twice gives one asset, and no frame passes before the third request for it.
TEST_F(AssetManagerTest, ThoseWhoAskDuringADownloadShareIt) {
  AssetManagerApi cache;
  cache.Init({"Test"});
  const std::string url = _web.Url("/face/1.png");
  const auto first = cache.GetAssets({url, url}, {});
  EXPECT_THAT(first, ElementsAre(cache.GetAsset(url, {})));
  EXPECT_TRUE(_game.RunUntil([&] { return first.front()->Status == AssetStatus::Ready; }));
  EXPECT_EQ(_web.Requests(), 1);
}

}  // namespace

}  // namespace vexmo::ads
