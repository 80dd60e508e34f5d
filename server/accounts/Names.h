#pragma once

#include <string>

namespace vexmo::server {

// In the one form in which names are kept, without spaces at its ends.
std::string NormalisedName(const std::string& name);
// Whether something in it can't be seen, like a space without width. What joins emojis may be there.
bool HasUnseenLetters(const std::string& name);
// Names that look the same have the same one, whatever scripts their letters are from.
std::string LookOfName(const std::string& name);

}  // namespace vexmo::server
