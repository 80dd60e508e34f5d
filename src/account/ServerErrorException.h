#pragma once

#include "connector/Errors.h"

namespace vexmo::account {

// The server refused what the player asked of it. The name and the address are those that were sent, for the message.
class ServerErrorException : public std::runtime_error {
 public:
  explicit ServerErrorException(const connector::ServerError& error, connector::OptionalText name = {},
                                connector::OptionalText mail = {})
      : runtime_error(error.what()), Error(error), Name(std::move(name)), Mail(std::move(mail)) {}

  const connector::ServerError Error;
  const connector::OptionalText Name, Mail;
};

bool IsWrongLogin(const connector::ServerError& error);  // no such player, or another password

// For the player whose name, address or password was refused.
std::string ExplainRefusal(const std::exception& failure);

}  // namespace vexmo::account
