/*
 * Declares the clipboard's text as an interface to read and set, with Make supplying the
 * implementation.
 */
#pragma once

#include <string>

#include "platform/Replaceable.h"

namespace vexmo::platform {

class Clipboard : public Replaceable<Clipboard> {
 public:
  virtual std::string Text() = 0;
  virtual void SetText(const std::string& text) = 0;

  static std::unique_ptr<Clipboard> Make();
};

}  // namespace vexmo::platform
