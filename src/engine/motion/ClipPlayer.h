#pragma once

#include "engine/motion/ClipRun.h"
#include "engine/objects/ComponentClass.h"

namespace vexmo {

// Plays clips by name on its object and what lies below. Several may play at once; of those that move the same
// property the last one started has it.
class ClipPlayer : public Component {
 public:
  void Add(ClipRef clip);  // under its own name

  // Without a name they mean the current clip: the first one, or the last that was played or chosen.
  void Play(const std::string& name = {});  // from its start, which shows at once; one that is playing goes on
  void Stop(const std::string& name);       // leaves everything where it is
  void Stop();                              // all of them
  void Rewind(const std::string& name = {});
  bool IsPlaying(const std::string& name) const;
  bool IsPlaying() const;  // any
  float Length(const std::string& name = {}) const;
  void SetLoops(const std::string& name, bool loops);

  void Choose(const std::string& name) { _current = name; }
  const std::string& Current() const;

  void Update() override;
  void CompleteTemplate() override;

  static constexpr auto Fields() { return FieldTable(Field("clips", &ClipPlayer::_clips)); }

 private:
  ClipRef Find(const std::string& name) const;
  std::shared_ptr<ClipRun> Running(const std::string& name) const;

  std::vector<ClipRef> _clips;
  std::vector<std::shared_ptr<ClipRun>> _runs;
  std::map<std::string, bool> _loops;
  std::string _current;
};

}  // namespace vexmo
