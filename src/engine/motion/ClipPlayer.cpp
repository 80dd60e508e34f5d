/*
 * Keeps the clips a component may play and the runs now under way. Play turns a clip into a
 * ClipRun that takes over the properties it shares with earlier runs, and Update moves each run on
 * by the frame's time and drops those that have ended.
 */
#include "engine/motion/ClipPlayer.h"

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/objects/Register.h"

namespace vexmo {

// Checks clips against the object before they are played; null must be refused, as lookups read
// the name of each entry.
void ClipPlayer::CompleteTemplate() {
  for (const ClipRef& clip : _clips) {
    if (!clip) throw JsonError("clips: expected the name of a clip, got null");
    ClipRun::Check(*clip, Object());
  }
}

void ClipPlayer::Add(ClipRef clip) {
  // The new clip goes to the end, so replacing the first one can change which clip is current by
  // default.
  std::erase_if(_clips, [&](const ClipRef& each) { return each->name == clip->name; });
  _clips.push_back(std::move(clip));
}

const std::string& ClipPlayer::Current() const {
  return _current.empty() && !_clips.empty() ? _clips.front()->name : _current;
}

ClipRef ClipPlayer::Find(const std::string& name) const {
  const std::string& wanted = name.empty() ? Current() : name;
  for (const ClipRef& clip : _clips)
    if (clip->name == wanted) return clip;
  Log::Error("{} has no clip {}", Origin(), wanted);
  return nullptr;
}

std::shared_ptr<ClipRun> ClipPlayer::Running(const std::string& name) const {
  const std::string& wanted = name.empty() ? Current() : name;
  for (const auto& run : _runs)
    if (run->Clip().name == wanted && !run->IsOver()) return run;
  return nullptr;
}

void ClipPlayer::Play(const std::string& name) {
  const ClipRef clip = Find(name);
  if (!clip) return;
  _current = clip->name;
  // A run that has ended but is still listed doesn't count, so the clip can start anew.
  if (Running(clip->name)) return;
  const auto run = std::make_shared<ClipRun>(clip, Object());
  if (const auto loops = _loops.find(clip->name); loops != _loops.end()) run->Loops = loops->second;
  // Before the run joins the list, or it would give up its own parts.
  for (const auto& other : _runs) other->GiveWayTo(*run);
  _runs.push_back(run);
  // Comes last because showing the pose may run code that plays clips itself; that code then finds
  // this run in the list.
  run->GoTo(0);
}

void ClipPlayer::Stop(const std::string& name) {
  std::erase_if(_runs, [&](const auto& run) { return run->Clip().name == name; });
}
void ClipPlayer::Stop() { _runs.clear(); }

void ClipPlayer::Rewind(const std::string& name) {
  if (const auto run = Running(name)) run->GoTo(0);
}

bool ClipPlayer::IsPlaying(const std::string& name) const { return Running(name) != nullptr; }
bool ClipPlayer::IsPlaying() const {
  return std::any_of(_runs.begin(), _runs.end(), [](const auto& run) { return !run->IsOver(); });
}

float ClipPlayer::Length(const std::string& name) const {
  const ClipRef clip = Find(name);
  return clip ? clip->length : 0;
}

void ClipPlayer::SetLoops(const std::string& name, bool loops) {
  // Remembered by name, so it also holds for later runs of the clip.
  _loops[name] = loops;
  if (const auto run = Running(name)) run->Loops = loops;
}

void ClipPlayer::Update() {
  // Advancing may play or stop clips, so the loop walks a copy and skips runs that have left the
  // list. Runs started meanwhile first advance in the next frame.
  for (const auto& run : std::vector(_runs))
    if (std::find(_runs.begin(), _runs.end(), run) != _runs.end()) run->Advance(float(Clock::DeltaTime()));
  std::erase_if(_runs, [](const auto& run) { return run->IsOver(); });
}

const Register<ClipPlayer> registered;

}  // namespace vexmo
