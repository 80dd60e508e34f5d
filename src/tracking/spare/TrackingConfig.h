#pragma once

#include <map>

#include "engine/objects/DataAsset.h"
#include "tracking/typed/schema/TrackingEvent.h"
#include "tracking/typed/schema/TrackingParameter.h"

namespace vexmo::tracking::typed {

enum class Accessor { Public, Internal };

// The analytics schema as its editors keep it. The running game doesn't read it.
class TrackingConfig : public DataAsset {
 public:
  std::string Version = "1.6.0";
  std::string MethodsScriptFolder;
  std::vector<TrackingEvent> TrackingEvents;
  std::vector<TrackingParameter> TrackingParameters;
  std::vector<TrackingEvent> StandardTrackingEvents;
  std::vector<TrackingParameter> StandardTrackingParameters;
  std::string ScriptName = "TrackingApi";
  std::string ParameterInterfaceName = "ITrackingParameters";
  typed::Accessor Accessor = typed::Accessor::Public;

  // Anew from the standard records; what was there keeps its id.
  void SetStandardEvents();
  // Of the standard definitions; the first of a name stands.
  std::map<std::string, TrackingEvent> GetTrackingEventsByName() const;
  std::map<std::string, TrackingParameter> GetTrackingParametersByName() const;
  // Those that it passes get an id if they have none.
  TrackingParameter* GetParameterFromId(std::string_view id);

  static constexpr auto Fields() {
    using C = TrackingConfig;
    return FieldTable(Field("Version", &C::Version), Field("MethodsScriptFolder", &C::MethodsScriptFolder),
                      Field("TrackingEvents", &C::TrackingEvents), Field("TrackingParameters", &C::TrackingParameters),
                      Field("StandardTrackingEvents", &C::StandardTrackingEvents),
                      Field("StandardTrackingParameters", &C::StandardTrackingParameters),
                      Field("ScriptName", &C::ScriptName),
                      Renamed("ParameterInterfaceName", "CustomParameterInterfaceName", &C::ParameterInterfaceName),
                      Field("Accessor", &C::Accessor));
  }
};

}  // namespace vexmo::tracking::typed
