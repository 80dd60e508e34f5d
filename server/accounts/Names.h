#pragma once

#include <string>

namespace vexmo::server {

// In the one form in which names are kept, without spaces at its ends.
std::string NormalisedName(const std::string& name);
// Whether something in it can't be seen, like a space without width. What joins emojis may be there.
bool HasUnseenLetters(const std::string& name);

// Names that look the same share it, whatever scripts their letters are from, and whether they are large or small.
class LookOfName {
 public:
  explicit LookOfName(const std::string& name);
  bool IsSharedBy(const std::string& other) const;

 private:
  std::string _asWritten, _inSmallLetters;  // "Ida" looks like "lda" in the first alone
};

}  // namespace vexmo::server
