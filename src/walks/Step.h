#pragma once

#include <filesystem>
#include <string>
#include <vector>

namespace vexmo::walks {

// One line of a walk.
struct Step {
  std::string place;  // file and line
  std::vector<std::string> words;
  std::vector<bool> isQuoted;

  // These throw when the line has no such word.
  const std::string& Word(size_t index) const;
  double Number(size_t index) const;
  // Whether this keyword stands there, without quotes.
  bool Has(size_t index, std::string_view keyword) const;
  std::vector<std::string> WordsFrom(size_t index) const;
};

// A # starts a remark. "do NAME a b" is replaced by the steps of NAME.steps, with these words for $1 and $2. That file
// lies beside the one that names it, or anywhere in tests/walks.
std::vector<Step> ReadSteps(const std::filesystem::path& file);
std::vector<Step> ParseSteps(const std::string& lines);

}  // namespace vexmo::walks
