/*
 * Turns the text of a walk into a flat list of steps. Parse splits each line into words and notes
 * which were quoted; where a line begins with an unquoted do, it calls itself on the named file,
 * so no do reaches the list. The calling line is handed down as a Step, which gives both the words
 * for the placeholders and the start of each place.
 */
#include "walks/Step.h"

#include <iomanip>
#include <sstream>

#include "engine/core/Strings.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"

namespace vexmo::walks {

using std::filesystem::path;

namespace {

path FindStepsFile(const std::string& name, const path& caller) {
  const std::string fileName = name + ".steps";
  if (const path beside = caller.parent_path() / fileName; Files::Exists(beside)) return beside;
  std::vector<path> found;
  for (const path& file :
       std::filesystem::recursive_directory_iterator(Folders::Assets().parent_path() / "tests/walks"))
    if (file.filename() == fileName) found.push_back(file);
  // Two files of one name are refused like none, as the order of the folder would otherwise choose
  // between them.
  if (found.size() != 1) throw std::invalid_argument(fmt::format("{} files are named {}", found.size(), fileName));
  return found[0];
}

void Parse(const std::string& content, const path& file, const Step& caller, std::vector<Step>& steps) {
  std::istringstream lines(content);
  std::string text;
  for (int number = 1; std::getline(lines, text); ++number) {
    // Places chain up: a line reached through a do reads "a.steps:3: b.steps:1: ".
    Step step{fmt::format("{}{}:{}: ", caller.place, file.string(), number), {}, {}};
    std::istringstream line(text);
    while (line >> std::ws && line.peek() != '#' && line.peek() != EOF) {
      // Asked before the word is read, because std::quoted takes the quotes away. A # within a
      // word or in quotes is no remark.
      step.isQuoted.push_back(line.peek() == '"');
      std::string& word = step.words.emplace_back();
      line >> std::quoted(word);
      // In "do buy hat 3" the words[2], hat, stand for $1 and 3 for $2. Whether the result counts
      // as quoted depends on the line that holds the $1.
      for (size_t i = 2; i < caller.words.size(); ++i) word = Replace(word, fmt::format("${}", i - 1), caller.words[i]);
    }
    if (step.Has(0, "do")) {
      const path called = FindStepsFile(step.Word(1), file);
      Parse(Files::Read(called), called, step, steps);
    } else if (!step.words.empty()) {
      steps.push_back(std::move(step));
    }
  }
}

}  // namespace

const std::string& Step::Word(size_t index) const {
  if (index >= words.size()) throw std::invalid_argument(words[0] + " needs more words");
  return words[index];
}

double Step::Number(size_t index) const {
  char* end = nullptr;
  const double number = std::strtod(Word(index).c_str(), &end);
  // strtod stops at what it can't read, so "12s" leaves end at the s. An empty word would leave it
  // at the terminator and needs its own check.
  if (words[index].empty() || *end != '\0') throw std::invalid_argument(words[index] + " is no number");
  return number;
}

bool Step::Has(size_t index, std::string_view keyword) const {
  return index < words.size() && !isQuoted[index] && words[index] == keyword;
}

std::vector<std::string> Step::WordsFrom(size_t index) const {
  return {words.begin() + std::min(index, words.size()), words.end()};
}

std::vector<Step> ReadSteps(const path& file) {
  std::vector<Step> steps;
  Parse(Files::Read(file), file, {}, steps);
  return steps;
}

std::vector<Step> ParseSteps(const std::string& lines) {
  std::vector<Step> steps;
  Parse(lines, "line", {}, steps);
  return steps;
}

}  // namespace vexmo::walks
