#pragma once

namespace vexmo::connector {

// What the stores write while one lives reaches the disk as a whole: a crash leaves all of it, or nothing. For a step
// that changes several files, such as a payment and what it buys:
//   const connector::Transaction together;
// One within another is part of it.
class Transaction {
 public:
  Transaction();
  ~Transaction();
  Transaction(const Transaction&) = delete;
  Transaction& operator=(const Transaction&) = delete;
};

}  // namespace vexmo::connector
