/*
 * Passes the rest of a step on to another phone, which carries it out as a step of its own.
 */
#include <iomanip>
#include <sstream>

#include "walks/OtherPhone.h"
#include "walks/Walk.h"

namespace vexmo::walks {

namespace {

std::string LineFrom(const Step& step, size_t first) {
  std::ostringstream line;
  // Quotes are put back, or a name with a space would fall apart: on second tap "Big Button"
  // passes on tap "Big Button".
  for (size_t word = first; word < step.words.size(); ++word)
    (step.isQuoted[word] ? line << std::quoted(step.words[word]) : line << step.words[word]) << ' ';
  return line.str();
}

const Steps registered([](Walk& walk) {
  walk.Teach("on", [&walk, phones = std::make_shared<std::map<std::string, OtherPhone>>()](const Step& step) {
    // A phone is made when its name first comes up and kept for later steps, so it goes on where
    // it stood.
    phones->try_emplace(step.Word(1), step.Word(1), walk.Pictures()).first->second.Do(LineFrom(step, 2));
  });
});

}  // namespace

}  // namespace vexmo::walks
