#pragma once

#include <map>
#include <string>

#include "server/core/Handlers.h"

namespace vexmo::server {

// The terms of service and the privacy policy, for a browser.
class TermsPages {
 public:
  explicit TermsPages(const Handlers& handlers) : _texts(handlers.DataFiles("terms")) {
    _frame = _texts.extract("frame").mapped();
  }

  // In a language such as "de"; in English where there is no translation.
  std::string In(const std::string& language) const {
    return _frame + _texts.at(_texts.contains(language) ? language : "en-us");
  }

 private:
  std::map<std::string, std::string> _texts;
  std::string _frame;
};

}  // namespace vexmo::server
