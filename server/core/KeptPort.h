#pragma once

#include <filesystem>

namespace vexmo::server {

// Stored rooms and events hold addresses of the server's pictures, so a server comes back on the port that it had.
int KeptPort(const std::filesystem::path& folder);  // 0 before the first start
void KeepPort(const std::filesystem::path& folder, int port);

}  // namespace vexmo::server
