#pragma once

#include <exception>

#include "connector/RawRequest.h"

namespace vexmo::connector {

// Asked when the server refuses a request. One that is corrected is sent once more, in its place and with those who
// wait for its answer, also when it comes from an earlier run.
class Correction {
 public:
  virtual ~Correction() = default;
  virtual bool Correct(RawRequest& request, const std::exception_ptr& refusal) = 0;  // false: the refusal stands
};

}  // namespace vexmo::connector
