/*
 * Binds the tracks of a clip to setters on an object and its parts, then plays them by moving a
 * time. The constructor looks up each target once; GoTo and Advance set the time, and Show hands
 * each setter its track's value. Advancing forwards also makes the calls whose times were crossed.
 * Check does the same lookups ahead of playing, but throws at the first that fails.
 */
#include "engine/motion/ClipRun.h"

#include <cmath>

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Graphic.h"
#include "engine/core/Guarded.h"

namespace vexmo {

namespace {

using Setter = void (*)(RectTransform&, const TweenValue&);

template <auto member>
void SetMember(RectTransform& rect, const TweenValue& value) {
  rect.*member = value.As<std::remove_reference_t<decltype(rect.*member)>>();
}

constexpr std::pair<std::string_view, Setter> Places[] = {
    {"position", SetMember<&RectTransform::AnchoredPosition>},
    {"size", SetMember<&RectTransform::SizeDelta>},
    {"scale", SetMember<&RectTransform::Scale>},
    {"rotation", SetMember<&RectTransform::Rotation>},
    {"pivot", SetMember<&RectTransform::Pivot>},
    {"anchorMin", SetMember<&RectTransform::AnchorMin>},
    {"anchorMax", SetMember<&RectTransform::AnchorMax>},
};

// Tries the rect members, then active, alpha and colour, and last Component.field. Null means that
// nothing fits, which Find turns into an error.
Action<const TweenValue&> FindProperty(GameObject& object, const std::string& name) {
  for (const auto& [place, set] : Places)
    if (place == name)
      return {&object, [&object, set = set](const TweenValue& value) { set(object.Transform, value); }};
  if (name == "active") return {&object, [&object](const TweenValue& value) { object.SetActive(value.As<bool>()); }};

  auto* group = object.GetComponent<CanvasGroup>();
  auto* graphic = object.GetComponent<Graphic>();
  // With both on one object, the group gets the alpha and the graphic is left alone.
  if (name == "alpha" && group) return {group, [group](const TweenValue& value) { group->Alpha = value.As<float>(); }};
  if (name == "alpha" && graphic)
    return {graphic, [graphic](const TweenValue& value) { graphic->SetAlpha(value.As<float>()); }};
  if (name == "colour" && graphic)
    return {graphic, [graphic](const TweenValue& value) { graphic->SetColour(value.As<Colour>()); }};

  // "Image.angle" asks components of the class Image for their field angle.
  const size_t dot = name.find('.');
  if (dot == name.npos) return nullptr;
  for (const auto& component : object.Components())
    if (&component->Class() == wiring::Find(name.substr(0, dot)))
      if (auto set = component->Class().animate(*component, name.substr(dot + 1))) return {component.get(), set};
  return nullptr;
}

}  // namespace

ClipRun::Part ClipRun::Find(const Clip::Track& track, const GameObject& object) {
  GameObject* moved = object.Find(track.path);
  if (!moved) throw JsonError(fmt::format("{} has no part {}", object.Path(), track.path));
  auto set = FindProperty(*moved, track.property);
  if (!set) throw JsonError(fmt::format("{} has nothing to move that is named {}", moved->Path(), track.property));
  // The part points into the clip's tracks, so a run must hold its clip as long as its parts.
  return {&track, moved, std::move(set)};
}

void ClipRun::Check(const vexmo::Clip& clip, const GameObject& object) {
  try {
    for (const auto& track : clip.tracks) Find(track, object);
    for (const auto& call : clip.calls) object.PrepareCall(call.method, call.value);
  } catch (const std::exception& error) {
    throw JsonError(fmt::format("clip {}: {}", clip.name, error.what()));
  }
}

// Loops is declared before _clip, so it is read before the clip is moved away; from then on only
// _clip may be used.
ClipRun::ClipRun(ClipRef clip, GameObject& object) : Loops(clip->loops), _clip(std::move(clip)), _object(object) {
  for (const auto& track : _clip->tracks)
    Guarded("clip " + _clip->name, [&] { _parts.push_back(Find(track, object)); });
}

void ClipRun::GoTo(float time) {
  _time = time;
  _isOver = false;
  // From 0 the calls at 0 are still to come with the first step forwards; from a later time, those
  // up to and at that time count as made.
  _hasStarted = time > 0;
  Show();
}

void ClipRun::Show() {
  // By index, since a run started by a setter may make this one give way and shrink _parts.
  for (size_t i = 0; i < _parts.size(); ++i) _parts[i].set(_parts[i].track->At(_time));  // a hook may start others
}

void ClipRun::Advance(float seconds) {
  if (_isOver) return;
  const float length = _clip->length, before = _time;
  _time += seconds;
  // A negative speed times 0 seconds is -0.0, which a comparison with 0 would take for forwards.
  const bool isBackwards = std::signbit(seconds);  // also in a frame in which no time passes
  const bool isPast = isBackwards ? _time <= 0 : _time >= length;
  // A looping clip of length 0 ends too, as fmod by 0 gives no number.
  if (isPast && !(Loops && length > 0)) {
    _time = isBackwards ? 0 : length;
    _isOver = true;
  } else if (isPast) {
    // With a length of 0.5, 0.6 wraps to 0.1, and -0.1 to 0.4.
    _time = std::fmod(_time, length);
    if (_time < 0) _time += length;
  }
  Show();
  if (isBackwards) return;
  // The lower end of a window is left out, so the first step starts at -1 to include calls at 0. A
  // looping step from 0.4 to 0.6 at length 0.5 covers 0.4 to 0.5, then -1 to 0.1.
  const float start = std::exchange(_hasStarted, true) ? before : -1;
  if (!isPast || _isOver) return CallWithin(start, _time);
  CallWithin(start, length);
  CallWithin(-1, _time);
}

void ClipRun::CallWithin(float after, float until) {
  const ClipRef clip = _clip;
  for (const auto& call : clip->calls) {
    // The object is asked for each time, as an earlier call may have destroyed it.
    if (call.time <= after || call.time > until || !_object) continue;
    GameObject& object = *_object;
    const auto origin = [&] { return fmt::format("clip {} on {}: calls: {}", clip->name, object.Path(), call.method); };
    Guarded(origin, [&] { object.Call(call.method, call.value); });
  }
}

// Drops only the shared parts: a run of scale and alpha goes on with scale when the other takes
// alpha. Its calls are still made.
void ClipRun::GiveWayTo(const ClipRun& other) {
  std::erase_if(_parts, [&](const Part& part) {
    return std::any_of(other._parts.begin(), other._parts.end(), [&](const Part& taken) {
      return taken.object == part.object && taken.track->property == part.track->property;
    });
  });
}

}  // namespace vexmo
