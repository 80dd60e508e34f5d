/*
 * Goes through the network interfaces until one is plugged in and has an address that a router
 * could have given.
 */
#include "platform/Connections.h"

#include <ifaddrs.h>
#include <net/if.h>
#include <netinet/in.h>

namespace vexmo::platform {

namespace {
bool IsRouted(const sockaddr& address) {
  // The upper 16 bits of 169.254.x.x: 169 * 256 + 254 = 43518.
  constexpr uint32_t linkLocal = 169 << 8 | 254;
  if (address.sa_family == AF_INET)
    return ntohl(reinterpret_cast<const sockaddr_in&>(address).sin_addr.s_addr) >> 16 != linkLocal;
  // Entries of other families, such as the hardware's own, don't count.
  return address.sa_family == AF_INET6 &&
         !IN6_IS_ADDR_LINKLOCAL(&reinterpret_cast<const sockaddr_in6&>(address).sin6_addr);
}
}  // namespace

bool HasConnection(const ifaddrs* interfaces) {
  for (const ifaddrs* each = interfaces; each; each = each->ifa_next) {
    // Loopback is in the mask but not in the expected value, so it must be unset.
    const bool isPluggedIn = (each->ifa_flags & (IFF_UP | IFF_RUNNING | IFF_LOOPBACK)) == (IFF_UP | IFF_RUNNING);
    // An interface can be listed without an address.
    if (isPluggedIn && each->ifa_addr && IsRouted(*each->ifa_addr)) return true;
  }
  return false;
}

bool HasConnection() {
  ifaddrs* interfaces = nullptr;
  if (getifaddrs(&interfaces) != 0) return true;  // unknown: a request that is tried will tell
  const bool isConnected = HasConnection(interfaces);
  freeifaddrs(interfaces);
  return isConnected;
}

}  // namespace vexmo::platform
