/*
 * Reads a level from its JSON asset and lets it through only if its board, colours, targets and
 * stars pass the checks. Load fills a LevelFile, which adds raw lists to the plain Level, and
 * Checked turns these into the final fields. A failed check throws, and Load logs it and answers
 * none, just as it does for a missing file, but that without a log entry.
 */
#include "solo/blaster/puzzle/Level.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/data/Fields.h"
#include "engine/objects/AssetFiles.h"

namespace vexmo::solo::puzzle {

namespace {

struct TargetEntry : Target {
  static constexpr auto Fields() {
    return FieldTable(Field("kind", &TargetEntry::kind), Field("count", &TargetEntry::count));
  }
};

struct LevelFile : Level {
  std::vector<TargetEntry> targetEntries;
  // A list of free length, so that a wrong number of stars can be noticed before it goes into the
  // fixed array.
  std::vector<int> starScores;

  static constexpr auto Fields() {
    using L = LevelFile;
    return FieldTable(Field("rows", &L::rows), Field("colours", &L::colours),
                      Field("balloonPercent", &L::balloonPercent), Field("moves", &L::moves),
                      Field("targets", &L::targetEntries), Field("stars", &L::starScores), Field("tip", &L::tip));
  }
};

Level Checked(LevelFile file) {
  const auto require = [](bool isSo, const char* fault) {
    if (!isSo) throw std::runtime_error(fault);
  };
  // The test for no rows has to come first, because Width reads the front row.
  require(!file.rows.empty() && file.Width() > 1 && std::max(file.Width(), file.Height()) <= Level::LongestSide,
          "the board is too small or too large");
  // Rows must be as long as the first, whose length counts as the width of the board.
  for (const std::string& row : file.rows)
    require(std::ssize(row) == file.Width() && row.find_first_not_of(".rybgv-|*xXoc#") == row.npos, "a row is wrong");
  require(file.colours >= 2 && file.colours <= ColourCount, "the number of colours is wrong");
  require(!file.targetEntries.empty() && file.targetEntries.size() <= Level::MostTargets, "it needs 1 to 3 targets");
  // The copy below relies on this: a longer list would run past the array.
  require(file.starScores.size() == file.stars.size(), "it needs 3 stars");
  file.targets.assign(file.targetEntries.begin(), file.targetEntries.end());
  std::ranges::copy(file.starScores, file.stars.begin());
  return file;
}

}  // namespace

std::optional<Level> Level::Load(int number) {
  const AssetFiles files("levels");
  const std::string name = "Level_" + std::to_string(number);
  if (!files.Has(name)) return std::nullopt;
  try {
    LevelFile file;
    FromJson(files.Read(name), file);
    return Checked(std::move(file));
  } catch (const std::exception& error) {
    Log::Error("{}: {}", name, error.what());
    return std::nullopt;
  }
}

}  // namespace vexmo::solo::puzzle
