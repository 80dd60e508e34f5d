/*
 * Checks an address and hands it to xdg-open. A start that fails makes Open return false at once.
 * A program that starts but ends badly is noticed later by a routine, which then raises
 * OnNoProgram.
 */
#include "platform/AddressOpener.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/Routine.h"
#include "engine/core/Strings.h"
#include "platform/Desktop.h"

namespace vexmo::platform {

namespace {
constexpr std::string_view Schemes[] = {"https://", "http://", "mailto:"};

bool IsAllowed(std::string_view address) {
  // Unsigned, so that bytes above 0x7f don't count as negative and fall under the space.
  const bool isPlain = std::none_of(address.begin(), address.end(),
                                    [](unsigned char each) { return each <= ' ' || each == 0x7f || each == '\\'; });
  return isPlain && std::any_of(std::begin(Schemes), std::end(Schemes), [address](std::string_view scheme) {
           return address.size() > scheme.size() && StartsWithIgnoringCase(address, scheme);
         });
}

class DesktopOpener : public AddressOpener {
 protected:
  bool OpenAllowed(const std::string& address) override {
    const auto opening = Program::Start({"xdg-open", address});
    if (opening) Routines::Start(Watch(*opening, address), this, "an address that is opened");
    return opening.has_value();
  }

 private:
  // Both arguments are copies, because the routine outlives the call that started it.
  Routine Watch(Program opening, std::string address) {
    std::optional<int> result;
    Until hasEnded([&] { return (result = opening.Result()).has_value(); });
    co_await hasEnded;
    if (*result == 0) co_return;
    constexpr std::string_view mail = "mailto:";
    // For "mailto:me?subject=x" the question mark is at 9, and 9 - 7 leaves the 2 letters "me".
    // Without one the count is huge and substr stops at the end.
    OnNoProgram(StartsWithIgnoringCase(address, mail) ? address.substr(mail.size(), address.find('?') - mail.size())
                                                      : address);
  }
};
}  // namespace

bool AddressOpener::Open(const std::string& address) {
  const bool isOpen = IsAllowed(address) && OpenAllowed(address);
  if (!isOpen) Log::Warning("This address can't be opened: {}", address);
  return isOpen;
}

std::unique_ptr<AddressOpener> AddressOpener::Make() { return std::make_unique<DesktopOpener>(); }

}  // namespace vexmo::platform
