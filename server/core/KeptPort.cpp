/*
 * Keeps the port as text in a file of the folder; a missing file or a text that is no 16-bit
 * number reads as 0.
 */
#include "server/core/KeptPort.h"

#include "engine/core/Numbers.h"
#include "engine/data/Files.h"

namespace vexmo::server {

int KeptPort(const std::filesystem::path& folder) {
  if (!Files::Exists(folder / "port")) return 0;
  return ParseInteger<uint16_t>(Files::Read(folder / "port")).value_or(0);
}

void KeepPort(const std::filesystem::path& folder, int port) {
  if (KeptPort(folder) != port) Files::Write(folder / "port", std::to_string(port));
}

}  // namespace vexmo::server
