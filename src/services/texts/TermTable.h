#pragma once

#include <filesystem>
#include <map>
#include <string>

namespace vexmo::services {

// A language's texts by their terms.
using TermTable = std::map<std::string, std::string, std::less<>>;

std::filesystem::path TextFolder();
// Those of all features together; none for an unknown language.
TermTable ReadTerms(const std::string& language);

}  // namespace vexmo::services
