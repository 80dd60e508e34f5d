#pragma once

#include <map>
#include <string>
#include <vector>

namespace vexmo::walks {

// How another language words the English texts that walks name, with what is filled into them.
class Wording {
 public:
  explicit Wording(const std::string& language);

  bool Means(const std::string& shown, const std::string& english);

 private:
  struct Pair {
    std::string english, translated;  // with numbered placeholders
  };
  std::vector<std::string> Translate(const std::string& english) const;

  std::vector<Pair> _pairs;
  std::map<std::string, std::vector<std::string>> _known;
};

}  // namespace vexmo::walks
