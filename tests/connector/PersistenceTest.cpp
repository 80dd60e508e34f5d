/*
 * Checks the two file stores against the same expectations, since the typed tests run once for
 * each class. Opening another store over the same folder stands for a restart. Values that
 * couldn't be written stay in memory shared by the process, so a test that wants to see the files
 * alone calls ResetProcess first.
 */
#include <gmock/gmock.h>

#include "connector/FileOnlyPersistence.h"
#include "connector/FilePersistence.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "tests/support/FileSizeLimit.h"

namespace vexmo::connector {
namespace {

struct Save {
  int level = 1;

  static constexpr auto Fields() { return FieldTable(Field("level", &Save::level)); }
};

template <class Store>
class PersistenceTest : public testing::Test {
 protected:
  // With another key the store can't read what was written under the shared one.
  static Store Open(const std::string& key = Encryption::SharedKey()) { return Store(Folders::Data() / "store", key); }
  static std::filesystem::path FileOf(const std::string& name) { return Folders::Data() / "store" / name; }
};
using Stores = testing::Types<FilePersistence, FileOnlyPersistence>;
TYPED_TEST_SUITE(PersistenceTest, Stores);

TYPED_TEST(PersistenceTest, KeepsValuesOverARestart) {
  TypeParam store = this->Open();
  EXPECT_EQ(store.Get("level", 7), 7);
  // A name that was never stored is no error: each of the calls just says that there is nothing.
  EXPECT_FALSE(store.Contains("level") || store.Remove("level") || store.GetRaw("level"));
  EXPECT_TRUE(store.Put("level", 3));
  store.Put("../save/1", Save{5});
  // A stored null is a value. It is read back as null below, not as the fallback.
  store.Put("none", std::shared_ptr<Save>());

  TypeParam restarted = this->Open();
  EXPECT_EQ(restarted.Get("level", 7), 3);
  // The word template is needed because the type of the store depends on the parameter of the
  // test.
  EXPECT_EQ(restarted.template Get<Save>("../save/1").level, 5);
  EXPECT_EQ(restarted.Get("none", std::make_shared<Save>()), nullptr);
  EXPECT_THAT(restarted.Keys(), testing::UnorderedElementsAre("../save/1", "level", "none"));
  // The raw text starts with a byte order mark. The literal is split so that the 3 isn't read as
  // one more digit of the last hex escape.
  EXPECT_EQ(restarted.GetRaw("level"),
            "\xEF\xBB\xBF"
            "3");
  restarted.Clear();
  EXPECT_TRUE(this->Open().Keys().empty());
}

TYPED_TEST(PersistenceTest, RemovesWhatAnEarlierRunLeftUnfinished) {
  const auto unfinished = this->FileOf(".new-a1b2c3");
  // Has the name of a file that a store writes before the value is complete. Opening the store
  // clears it away.
  Files::Write(unfinished, "half a value");
  this->Open();
  EXPECT_FALSE(Files::Exists(unfinished));
}

TYPED_TEST(PersistenceTest, ABrokenFileReadsAsTheFallback) {
  // One value is cut in half and the other replaced under a foreign key. Both read as the
  // fallback, yet count as contained until a new value mends them.
  for (const char* name : {"half", "foreign"}) this->Open().Put(name, std::string(100, 'x'));
  const std::string bytes = Files::Read(this->FileOf("half"));
  Files::Write(this->FileOf("half"), bytes.substr(0, bytes.size() / 2));
  this->Open(std::string(32, 'k')).Put("foreign", std::string("theirs"));

  TypeParam store = this->Open();
  for (const std::string name : {"half", "foreign"}) {
    EXPECT_EQ(store.Get(name, std::string("fallback")), "fallback");
    EXPECT_TRUE(store.Contains(name));
    store.Put(name, std::string("mended"));
    EXPECT_EQ(this->Open().Get(name, std::string()), "mended");
  }
  store.Put("text", std::string("no record"));
  // Sound text that doesn't fit the wanted type gives the fallback as well.
  EXPECT_EQ(this->Open().Get("text", Save{9}).level, 9);
}

TYPED_TEST(PersistenceTest, AFileInPlaceOfItsFolderKeepsTheValuesInMemoryUntilItIsGone) {
  // The store can't create its folder now. It works from memory and leaves the file alone, even
  // when cleared.
  Files::Write(Folders::Data() / "store", "in the way");
  TypeParam store = this->Open();
  store.Put("level", 3);
  EXPECT_EQ(store.Get("level", 7), 3);
  EXPECT_THAT(store.Keys(), testing::ElementsAre("level"));
  store.Clear();
  EXPECT_EQ(store.Get("level", 7), 7);
  EXPECT_EQ(Files::Read(Folders::Data() / "store"), "in the way");

  Files::Delete(Folders::Data() / "store");
  // The folder can be created again, so this value reaches the disk and a new store finds it.
  store.Put("level", 4);
  EXPECT_EQ(this->Open().Get("level", 7), 4);
}

TEST(FilePersistenceTest, HandsOutTheObjectItWasGiven) {
  FilePersistence store(Folders::Data() / "store");
  const auto save = std::make_shared<Save>();
  store.Put("save", save);
  EXPECT_EQ(store.Get<std::shared_ptr<Save>>("save"), save);
  // With the last argument set the value is known to the store at once, but Keys doesn't list it
  // yet.
  store.Put("later", 1, true);
  EXPECT_TRUE(store.Contains("later"));
  EXPECT_THAT(store.Keys(), testing::ElementsAre("save"));
}

TYPED_TEST(PersistenceTest, AFullDiskLosesNothingThatItHadTaken) {
  const std::string former(20, 'a'), later(200, 'b');
  this->Open().Put("save", former);
  // In both rounds the long value fails to be written but is still read, even by a store opened
  // later. Without room it is lost with the process, and the former value is intact on disk. With
  // room again, storing "other" also writes the "save" that was left over.
  for (const bool hasRoomAgain : {false, true}) {
    std::optional<support::FileSizeLimit> limit(100);
    this->Open().Put("save", later);
    this->Open().Remove("other");
    EXPECT_EQ(this->Open().Get("save", std::string()), later);
    if (hasRoomAgain) {
      limit.reset();
      this->Open().Put("other", 1);
    }
    // Drops what is held in memory, so that the next store shows what the files really contain.
    ResetProcess();
    EXPECT_EQ(this->Open().Get("save", std::string()), hasRoomAgain ? later : former);
  }
}

TYPED_TEST(PersistenceTest, ClearLeavesWhatIsKeptForAPlayer) {
  TypeParam store = this->Open();
  // The name carries the player's id, and that is what spares it from Clear; the plain "stars"
  // goes.
  const std::string kept = IPersistence::OfPlayer(42, "stars");
  for (const std::string& name : {kept, std::string("stars")}) store.Put(name, 1);
  store.Clear();
  EXPECT_THAT(store.Keys(), testing::ElementsAre(kept));
  EXPECT_EQ(store.Get(kept, 0), 1);
}

}  // namespace
}  // namespace vexmo::connector
