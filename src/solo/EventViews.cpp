/*
 * Looks up a template by its dashed full path first, then by its last segment.
 */
#include "solo/EventViews.h"

#include <algorithm>

#include "engine/objects/Template.h"

namespace vexmo::solo {

GameObject* FindEventView(std::string path) {
  // Taken before the slashes are replaced. Without a slash npos + 1 is 0, which keeps the whole
  // path.
  const std::string shared = path.substr(path.rfind('/') + 1);
  std::ranges::replace(path, '/', '-');
  for (const std::string& name : {path, shared})
    if (Templates::Exists(name)) return &Templates::Named(name);
  return nullptr;
}

}  // namespace vexmo::solo
