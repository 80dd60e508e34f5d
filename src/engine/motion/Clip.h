#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/motion/Ease.h"
#include "engine/motion/TweenValue.h"

namespace vexmo {

// A drawn-up movement of an object and what lies below it, from assets/clips/NAME.json:
//
//   {"length": 0.5,                                                     left out: until the last key or call
//    "loops": true,
//    "tracks": {
//      ".": {"alpha": [[0, 0], [0.2, 1]]},                              by path and property: [seconds, value]
//      "Panel": {"scale": [[0, 0.6], [0.4, 1, "OutBack 0.5"]],          … and the ease on the way to this key
//                "active": [[0, false], [0.1, true]]},
//      "Panel/Shine": {"Image.angle": [[0, 0], [0.5, 90, "Linear"]]}},  any number of a component
//    "calls": [{"time": 0.1, "method": "PlaySound", "value": "PopupWindow"}]}
//
// Properties are those of "rect" in view files (position, size, scale, rotation, pivot, anchorMin, anchorMax), active,
// alpha, colour, and Component.field. A call goes to the components of the object that plays.
struct Clip {
  struct Key {
    float time = 0;
    TweenValue value;
    vexmo::Ease ease;
    bool isSwitch = false;  // true or false: changes when its time has come
  };
  struct Track {
    std::string path;
    std::string property;
    std::vector<Key> keys;

    TweenValue At(float time) const;
  };
  struct Call {
    float time = 0;
    std::string method;
    Json value;

    static constexpr auto Fields() {
      return FieldTable(Field("time", &Call::time), Field("method", &Call::method), Field("value", &Call::value));
    }
  };

  std::string name;
  float length = 0;
  bool loops = false;
  std::vector<Track> tracks;
  std::vector<Call> calls;  // in the order of their times
};

// Settings name a clip: "showClip": "PopupShow".
using ClipRef = std::shared_ptr<const Clip>;
void ReadJson(const Json& json, ClipRef& clip);
void WriteJson(Json& json, const ClipRef& clip);

class Clips {
 public:
  // Throws an error that names file, track, key and what was expected.
  static ClipRef Named(const std::string& name);
  static bool Exists(const std::string& name);
  static std::vector<std::string> Names();

  // Stands for a file of that name.
  static void Add(const std::string& name, Json content);
};

}  // namespace vexmo
