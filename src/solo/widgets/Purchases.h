#pragma once

#include <string>

namespace vexmo::solo {

void OpenCoinShop();  // a question's timer rests meanwhile

// Tells analytics that one of what has this reason was had without coins: for "rv", or for a free use.
void TrackUnpaidUse(const std::string& action, const std::string& reason, const std::string& spentUnit = "rv");

bool IsVideoOffered(const std::string& placement);

}  // namespace vexmo::solo
