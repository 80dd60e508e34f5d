/*
 * Checks that changes to two stores made in one transaction are kept or lost together. A
 * replacement for fsync fails at a chosen call, by ending the process or by reporting a full disk,
 * and the tests move that point through the sequence of writes. ResetProcess comes before the
 * stores are opened again, so the results are judged from a fresh start.
 */
#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cerrno>

#include "connector/FileOnlyPersistence.h"
#include "connector/Transaction.h"
#include "engine/data/Folders.h"

static int syncsLeft = 0;
static bool isDiskFull = false;  // after them; else the process dies

// In place of the system's, which every write of a file calls before and after it takes effect.
extern "C" int fsync(int) {
  // Zero turns the failure off; n lets n - 1 calls pass and fails the nth.
  if (syncsLeft == 0 || --syncsLeft > 0) return 0;
  if (!isDiskFull) _exit(1);
  // Makes the next call fail too, so the disk stays full until the test sets zero.
  syncsLeft = 1;
  errno = ENOSPC;
  return -1;
}

namespace vexmo::connector {
namespace {

FileOnlyPersistence Open(const std::string& folder) { return FileOnlyPersistence(Folders::Data() / folder); }

// True when it came to its end.
bool PayInAnotherProcess(int diesAtSync) {
  const pid_t child = fork();
  if (child == 0) {
    auto wallet = Open("hub"), goods = Open("turns");
    // Set after opening, so the count covers the transaction's syncs.
    syncsLeft = diesAtSync;
    {
      const Transaction together;
      wallet.Put("coins", 5);
      wallet.Remove("voucher");
      const Transaction joined;
      // The second line must read the first one's uncommitted value, giving 2.
      goods.Put("tries", goods.Get("tries", 0) + 1);
      goods.Put("tries", goods.Get("tries", 0) + 1);
    }
    _exit(0);
  }
  int status = 0;
  waitpid(child, &status, 0);
  return status == 0;
}

TEST(TransactionTest, ACrashLeavesAllOfItOrNothing) {
  int crashes = 0, kept = 0;
  // Each turn dies one sync later, until a child finishes; that last run is counted too.
  for (bool isDone = false; !isDone; ++crashes) {
    Open("hub").Put("coins", 15);
    Open("hub").Put("voucher", true);
    Open("turns").Put("tries", 0);
    isDone = PayInAnotherProcess(crashes + 1);
    ResetProcess();
    const bool isPaid = Open("hub").Get("coins", 0) == 5;
    EXPECT_EQ(Open("turns").Get("tries", 0), isPaid ? 2 : 0) << crashes;
    EXPECT_EQ(Open("hub").Contains("voucher"), !isPaid) << crashes;
    kept += isPaid;
  }
  EXPECT_GT(crashes, 6);
  EXPECT_GT(kept, 3);
}

TEST(TransactionTest, WhatAFullDiskCutShortIsNotWrittenOverLaterChanges) {
  isDiskFull = true;
  for (int syncs = 1; syncs < 10; ++syncs) {
    auto wallet = Open("hub"), goods = Open("turns");
    wallet.Put("coins", 15);
    syncsLeft = syncs;
    {
      const Transaction together;
      wallet.Put("coins", 5);
      goods.Put("tries", syncs);
    }
    syncsLeft = 0;
    EXPECT_NE(wallet.Get("coins", 0), 15) << syncs;
    wallet.Put("coins", 7);
    ResetProcess();
    EXPECT_EQ(Open("hub").Get("coins", 0), 7) << syncs;
  }
}

}  // namespace
}  // namespace vexmo::connector
