/*
 * Waits until the network is initialised, then has the subclass choose the events to log.
 */
#include "ads/spare/ExampleListeners.h"

#include "ads/mediation/AdMediatorApi.h"

namespace vexmo::ads {

void ExampleListeners::Init() { AdMediatorApi::OnNetworkInitialized().Add({this, &ExampleListeners::Listen}); }

// The handlers keep the bare pointers, so both texts must outlive them, as string literals do.
void ExampleListeners::LogEach(const char* format, std::initializer_list<std::pair<const char*, Event<>*>> events) {
  for (const auto& named : events)
    named.second->Add({this, [format, name = named.first] { Log::Information("{} Example: {}", format, name); }});
}

}  // namespace vexmo::ads
