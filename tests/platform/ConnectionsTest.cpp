/*
 * Checks which network interfaces count as a way to other machines, and when the device calls
 * itself online. The first test hands HasConnection a list of interfaces built by hand, the second
 * puts a child process into an empty network and asks Device there.
 */
#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <ifaddrs.h>
#include <net/if.h>
#include <sched.h>
#include <sys/wait.h>
#include <unistd.h>

#include "platform/Connections.h"
#include "platform/Device.h"

namespace vexmo::platform {

TEST(Connections, LeadToOtherMachines) {
  constexpr unsigned pluggedIn = IFF_UP | IFF_RUNNING;
  const struct {
    unsigned flags;
    int family;
    const char* address;
    bool counts;
  } cases[] = {
      {pluggedIn, AF_INET, "192.168.1.20", true},
      {pluggedIn, AF_INET6, "2001:db8::20", true},
      {pluggedIn | IFF_LOOPBACK, AF_INET, "127.0.0.1", false},
      {IFF_UP, AF_INET, "172.17.0.1", false},
      {pluggedIn, AF_INET, "169.254.3.4", false},
      {pluggedIn, AF_INET6, "fe80::1", false},
      {pluggedIn, AF_PACKET, "no address yet", false},
  };
  for (const auto& each : cases) {
    // Each address is parsed for both families. The parse that does not fit fails and leaves its
    // struct at zero, and ifa_addr then picks the struct for the family.
    sockaddr_in old{.sin_family = AF_INET};
    sockaddr_in6 other{.sin6_family = sa_family_t(each.family)};
    inet_pton(AF_INET, each.address, &old.sin_addr);
    inet_pton(AF_INET6, each.address, &other.sin6_addr);
    ifaddrs cable{.ifa_flags = each.flags};
    cable.ifa_addr = each.family == AF_INET ? reinterpret_cast<sockaddr*>(&old) : reinterpret_cast<sockaddr*>(&other);
    // An interface without an address stands first in the list, so the walk must step over a null
    // ifa_addr and still reach the cable.
    const ifaddrs tunnel{.ifa_next = &cable, .ifa_flags = pluggedIn};
    EXPECT_EQ(HasConnection(&tunnel), each.counts) << each.address;
  }
}

TEST(Connections, AreOnlyNeededForAServerElsewhere) {
  enum Outcome { Offline, OnlineHere = 1, OnlineElsewhere = 2, Refused = 4 };
  Device& device = Device::Get();
  // Leaving the network cannot be undone for this process, so a child does it and answers through
  // its exit status, one bit for each server reached.
  const pid_t child = fork();
  if (child == 0) {
    if (unshare(CLONE_NEWUSER | CLONE_NEWNET) != 0) _exit(Refused);  // a machine without a network
    const auto reaches = [&device](const char* server) {
      device.UseServer(server);
      return device.IsOnline();
    };
    _exit((reaches("http://127.0.0.1:8371/api/") ? OnlineHere : Offline) |
          (reaches("https://game.example/api/") ? OnlineElsewhere : Offline));
  }
  int status = 0;
  ASSERT_EQ(waitpid(child, &status, 0), child);
  if (WEXITSTATUS(status) == Refused) GTEST_SKIP() << "this machine lets no process leave its network";
  EXPECT_EQ(WEXITSTATUS(status), OnlineHere);
}

}  // namespace vexmo::platform
