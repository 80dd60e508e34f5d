#include "tools/kills/Note.h"

#include <sys/socket.h>

namespace vexmo::kills {

void SendNote(int socket, const Note& note) {
  const std::string text = ToText(note);
  send(socket, text.data(), text.size(), MSG_NOSIGNAL);
}

std::optional<Note> ReceiveNote(int socket) {
  std::string text(1 << 16, 0);
  ssize_t size;
  do size = recv(socket, text.data(), text.size(), 0);
  while (size < 0 && (errno == EINTR || errno == ECONNRESET));  // a reset comes once, ahead of the last notes
  if (size <= 0) return std::nullopt;
  text.resize(size);
  return FromText<Note>(text);
}

}  // namespace vexmo::kills
