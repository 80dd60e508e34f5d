#pragma once

#include <functional>
#include <string>

#include "server/core/Handlers.h"

namespace vexmo::server {

// What is to be done at a time on the server's clock. It stands in the database, so it is still due after a restart.
class Jobs {
 public:
  using InTransaction = std::function<void(const std::function<void(Call&)>&)>;

  Jobs(Handlers& handlers, InTransaction inTransaction);

  // Those that are due by then and whose kind begins so, the earliest first; not what these schedule in turn. One that
  // fails has changed nothing and is tried again a few times, unless it was refused.
  void Run(int64_t dueBy, const std::string& kindPrefix = "");

 private:
  void RunOne(const std::string& kind, const std::string& subject, int64_t due);

  const Handlers& _handlers;
  Database& _database;
  InTransaction _inTransaction;
};

}  // namespace vexmo::server
