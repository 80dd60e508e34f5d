#pragma once

#include <string>
#include <vector>

namespace vexmo {

// Lets every HttpRequest go on, and answers the addresses of those that aren't done.
std::vector<std::string> TransfersUnderWay();

}  // namespace vexmo
