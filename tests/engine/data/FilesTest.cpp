/*
 * Writes, lists and locks real files below the folders that Folders names. Failure takes two
 * forms: WriteNew, Delete and Take answer false when the file or lock is not to be had, while a
 * failing Read or Write throws. The steps of a test build on each other, since the files stay on
 * disk between calls.
 */
#include <gtest/gtest.h>

#include "engine/data/FileLock.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"

namespace vexmo {

TEST(Files, KeepWhatIsWritten) {
  const auto file = Folders::Data() / "a" / "b" / "notes.txt";
  EXPECT_FALSE(Files::Exists(file));
  Files::Write(file, "one");
  // The explicit length keeps the zero byte, at which a plain literal would end.
  Files::Write(file, std::string_view("tw\0o", 4));
  EXPECT_EQ(Files::Read(file), std::string("tw\0o", 4));
  EXPECT_EQ(std::filesystem::status(file).permissions(),
            std::filesystem::perms::owner_read | std::filesystem::perms::owner_write);
  EXPECT_FALSE(Files::WriteNew(file, "three"));
  Files::Append(file, "+");
  EXPECT_EQ(Files::Read(file).size(), 5u);
  EXPECT_TRUE(Files::Delete(file));
  EXPECT_FALSE(Files::Delete(file));
  EXPECT_TRUE(Files::WriteNew(file, "three"));
  EXPECT_EQ(Files::Read(file), "three");
}

TEST(Files, AreWrittenByTheirBareName) {
  const auto before = std::filesystem::current_path();
  Files::CreateFolder(Folders::Data());
  std::filesystem::current_path(Folders::Data());
  // A bare name has an empty parent path, for which no folder can be made.
  EXPECT_NO_THROW(Files::Write("picture.png", "bytes"));
  // The working directory belongs to the whole process and must be put back.
  std::filesystem::current_path(before);
  EXPECT_EQ(Files::Read(Folders::Data() / "picture.png"), "bytes");
}

TEST(Files, NameWhatFails) {
  const auto file = Folders::Data() / "missing.txt";
  try {
    Files::Read(file);
    FAIL();
  } catch (const std::filesystem::filesystem_error& error) {
    EXPECT_NE(std::string(error.what()).find("missing.txt"), std::string::npos) << error.what();
  }
  Files::CreateFolder(file);
  EXPECT_THROW(Files::Write(file, "x"), std::filesystem::filesystem_error);
  EXPECT_TRUE(std::filesystem::directory_iterator(Folders::Data())->path() == file) << "nothing is left beside it";
}

TEST(Files, ListByPattern) {
  const auto folder = Folders::Cache() / "pictures";
  EXPECT_TRUE(Files::List(folder).empty());
  for (const char* name : {"b.png", "a.png", "a.txt", ".hidden.png", "deep/c.png"}) Files::Write(folder / name, "");
  const auto names = [&folder](const std::string& pattern, bool withSubfolders) {
    std::string all;
    for (const auto& path : Files::List(folder, pattern, withSubfolders)) all += path.filename().string() + " ";
    return all;
  };
  EXPECT_EQ(names("*.png", false), "a.png b.png ");
  EXPECT_EQ(names("*", true), "a.png a.txt b.png c.png ");
}

TEST(Files, KeepForeignNamesInTheirFolder) {
  // Separators, percent signs and non-ASCII bytes are escaped, and so is a dot at the start, so
  // that ".." cannot lead out of the folder. An empty name becomes a lone "%", which cannot clash
  // with a real percent sign, as that is written %25.
  const std::pair<const char*, const char*> names[] = {
      {"room_12-3.json", "room_12-3.json"},
      {"../../etc/passwd", "%2E.%2F..%2Fetc%2Fpasswd"},
      {"..", "%2E."},
      {"100%", "100%25"},
      {"Åsa", "%C3%85sa"},
      {"", "%"},
  };
  for (const auto& [name, escaped] : names) {
    EXPECT_EQ(Files::EscapeName(name), escaped);
    EXPECT_EQ(Files::UnescapeName(escaped), name);
  }
  EXPECT_EQ(Files::UnescapeName("50% off"), "50% off") << "somebody else put it there";
}

TEST(FileLocks, AreTakenByOneOrSharedByMany) {
  const auto file = Folders::Data() / "new" / "lock";
  // Two locks on one path shut each other out even within one process; the optional lets the test
  // release a lock by destroying it.
  std::optional<FileLock> first(std::in_place, file), second(std::in_place, file);
  EXPECT_FALSE(first->IsHeldByOthers());
  EXPECT_TRUE(first->Take());
  EXPECT_FALSE(first->IsHeldByOthers());
  EXPECT_TRUE(second->IsHeldByOthers());
  EXPECT_FALSE(second->Take());
  first.reset();
  second->Share();
  FileLock third(file);
  third.Share();
  EXPECT_FALSE(third.Take());
  second.reset();
  // As the last sharer, third can turn its share into sole hold.
  EXPECT_TRUE(third.Take());
}

}  // namespace vexmo
