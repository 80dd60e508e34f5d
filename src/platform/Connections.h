#pragma once

struct ifaddrs;

namespace vexmo::platform {

// Whether one of a computer's network interfaces leads to other machines. An address that it gave itself, for want of
// a router, doesn't count.
bool HasConnection(const ifaddrs* interfaces);
bool HasConnection();  // this computer's

}  // namespace vexmo::platform
