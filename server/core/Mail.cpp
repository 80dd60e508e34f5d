/*
 * Stores a mail as a numbered text file and its attachment under the same number.
 */
#include "server/core/Mail.h"

#include "engine/data/Files.h"

namespace vexmo::server {

void SendMail(Call& call, const std::string& address, const std::string& subject, const std::string& text,
              std::string_view attachment) {
  const std::filesystem::path folder = call.database.Folder() / "mail";
  const std::string mail = fmt::format("To: {}\nSubject: {}\n\n{}\n", address, subject, text);
  // The count is only a first guess: after 3 files it is 4, and it rises for as long as WriteNew
  // returns false.
  size_t number = Files::List(folder).size() + 1;
  while (!Files::WriteNew(folder / fmt::format("{:06}.txt", number), mail)) ++number;
  if (!attachment.empty()) Files::Write(folder / fmt::format("{:06}.bin", number), attachment);
}

}  // namespace vexmo::server
