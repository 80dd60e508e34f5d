/*
 * Turns the JSON of clips into shared, read-only Clip objects and samples their tracks.
 * Clips::Named looks into a process-wide map and, where it holds no clip yet, reads the JSON,
 * which passes from Read down through members and tracks to single keys. Errors gather their place
 * on the way back up. What comes out keeps rules that playing relies on: tracks have at least one
 * key, and keys and calls stand in the order of their times.
 */
#include "engine/motion/Clip.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/core/ProcessWide.h"
#include "engine/data/Fields.h"
#include "engine/objects/AssetFiles.h"
#include "engine/objects/ComponentClass.h"

namespace vexmo {

namespace {

struct ClipFiles {
  AssetFiles files{"clips"};
  std::map<std::string, ClipRef> read;
};

// Puts the place before the text of an error and throws it on, so nested calls build the whole
// path from the inside out: "clip Show: tracks: Panel.scale: key 2: expected a time behind the key
// before". A text that starts with a colon brings its own separator.
template <class Read>
void Inside(const std::string& place, const Read& read) {
  try {
    read();
  } catch (const std::exception& error) {
    const std::string_view text = error.what();
    throw JsonError(fmt::format("{}{}{}", place, text.starts_with(':') ? "" : ": ", text));
  }
}

Clip::Key ReadKey(const Json& json, const std::string& property) {
  if (!json.is_array() || json.size() < 2 || json.size() > 3) fields::Refuse(json, "[seconds, value, \"ease\"]");
  Clip::Key key;
  FromJson(json[0], key.time);
  ReadJson(json[1], key.value);
  // A plain number turns around z, so 90 becomes (0, 0, 90) and replaces what was read above.
  if (property == "rotation" && json[1].is_number()) key.value = Vector3{0, 0, json[1].get<float>()};
  if (json.size() > 2) ReadJson(json[2], key.ease);
  key.isSwitch = json[1].is_boolean();
  return key;
}

Clip::Track ReadTrack(const std::string& path, const std::string& property, const Json& keys) {
  Clip::Track track{path, property, {}};
  if (!keys.is_array() || keys.empty()) fields::Refuse(keys, "a list of keys");
  for (const Json& key : keys)
    Inside("key " + std::to_string(track.keys.size() + 1), [&] {
      track.keys.push_back(ReadKey(key, property));
      // Equal times pass and make a jump: with [0.2, 0] and [0.2, 1] the track shows 1 from 0.2
      // on.
      if (track.keys.size() > 1 && track.keys.rbegin()[1].time > track.keys.back().time)
        throw JsonError("expected a time behind the key before");
    });
  return track;
}

void ReadTracks(const Json& json, Clip& clip) {
  if (!json.is_object()) fields::Refuse(json, "an object of paths");
  for (const auto& [path, properties] : json.items()) {
    if (!properties.is_object()) Inside(path, [&] { fields::Refuse(properties, "an object of properties"); });
    for (const auto& [property, keys] : properties.items())
      Inside(path + "." + property, [&] { clip.tracks.push_back(ReadTrack(path, property, keys)); });
  }
}

void ReadMember(const std::string& member, const Json& value, Clip& clip) {
  if (member == "length") {
    FromJson(value, clip.length);
    if (clip.length < 0) fields::Refuse(value, "seconds from 0 on");
  } else if (member == "loops") {
    FromJson(value, clip.loops);
  } else if (member == "calls") {
    wiring::Wire(nullptr, value, clip.calls);  // which refuses a misspelt member
  } else if (member == "tracks") {
    ReadTracks(value, clip);
  } else {
    throw JsonError("expected length, loops, tracks or calls");
  }
}

ClipRef Read(const std::string& name, const Json& json) {
  if (!json.is_object()) fields::Refuse(json, "an object");
  auto clip = std::make_shared<Clip>();
  clip->name = name;
  for (const auto& [member, value] : json.items()) Inside(member, [&] { ReadMember(member, value, *clip); });
  // Stable, so calls of the same time keep their order in the file.
  std::stable_sort(clip->calls.begin(), clip->calls.end(),
                   [](const auto& a, const auto& b) { return a.time < b.time; });
  // A last key at 0.4 and a last call at 0.5 give a length of 0.5. This needs the sorted calls
  // from above.
  if (!json.contains("length")) {
    for (const auto& track : clip->tracks) clip->length = std::max(clip->length, track.keys.back().time);
    if (!clip->calls.empty()) clip->length = std::max(clip->length, clip->calls.back().time);
  }
  for (const Clip::Call& call : clip->calls) {
    if (call.method.empty()) throw JsonError("calls: expected a method in each");
    if (call.time < 0 || call.time > clip->length)
      throw JsonError("calls: " + call.method + ": expected a time within the clip's length");
  }
  return clip;
}

}  // namespace

// Holds the first value before the first key and the last value behind the last. In between, the
// ease of the coming key counts: from 0 to 0.4, time 0.1 is a share of 0.25. The divisor is above
// 0, since last.time <= time < next->time.
TweenValue Clip::Track::At(float time) const {
  const auto next = std::find_if(keys.begin(), keys.end(), [&](const Key& key) { return key.time > time; });
  if (next == keys.begin()) return next->value;
  const Key& last = *std::prev(next);
  if (next == keys.end() || next->isSwitch) return last.value;
  return Mix(last.value, next->value, next->ease.At((time - last.time) / (next->time - last.time)));
}

void ReadJson(const Json& json, ClipRef& clip) { clip = json.is_null() ? nullptr : Clips::Named(fields::ToText(json)); }
void WriteJson(Json& json, const ClipRef& clip) { json = clip ? Json(clip->name) : Json(nullptr); }

ClipRef Clips::Named(const std::string& name) {
  auto& clips = ProcessWide<ClipFiles>();
  // If reading throws, the entry stays null, and the next request tries again.
  ClipRef& clip = clips.read[name];
  if (!clip) Inside("clip " + name, [&] { clip = Read(name, clips.files.Read(name)); });
  return clip;
}

bool Clips::Exists(const std::string& name) { return ProcessWide<ClipFiles>().files.Has(name); }
std::vector<std::string> Clips::Names() { return ProcessWide<ClipFiles>().files.Names(); }
void Clips::Add(const std::string& name, Json content) {
  auto& clips = ProcessWide<ClipFiles>();
  clips.files.Add(name, std::move(content));
  // Makes the next Named read the new content; whoever still holds the former clip keeps it.
  clips.read.erase(name);
}

}  // namespace vexmo
