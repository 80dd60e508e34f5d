#pragma once

#include <string>

#include "server/core/Handlers.h"

namespace vexmo::server {

// No mail leaves this machine: each is a numbered file in "mail" beside the database, which only the user can read.
void SendMail(Call& call, const std::string& address, const std::string& subject, const std::string& text,
              std::string_view attachment = {});  // beside it, with the ending "bin"

}  // namespace vexmo::server
