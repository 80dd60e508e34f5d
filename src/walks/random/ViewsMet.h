#pragma once

#include <set>
#include <string>
#include <vector>

#include "walks/random/Touchable.h"

namespace vexmo::walks {

// Which of the game's screens and popups the random player has had before it.
class ViewsMet {
 public:
  void See(const std::vector<Touchable>& touchables);
  bool Contains(const std::string& name) const { return _names.contains(name); }
  std::string Report() const;  // a line for each view: "reached NAME" or "never NAME"

 private:
  std::set<std::string> _paths, _names;
};

}  // namespace vexmo::walks
