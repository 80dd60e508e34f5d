/*
 * Shows the missing pieces of each target and counts them down as flyers land. Collect lowers
 * target.count at launch, Count lowers shown on arrival, so the number changes only when the
 * player sees the piece land.
 */
#include "solo/blaster/scene/TargetRow.h"

#include "engine/core/Random.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Template.h"
#include "solo/blaster/scene/PieceView.h"
#include "solo/blaster/scene/PuzzleSounds.h"

namespace vexmo::solo {

void TargetRow::Show(const std::vector<puzzle::Target>& targets) {
  for (const Entry& entry : std::exchange(_entries, {})) entry.object->DestroyAtOnce();
  for (const puzzle::Target& target : targets) {
    GameObject& object = Instantiate(*_target, &Object());
    object.Find("Icon")->GetComponent<Image>()->SetSprite(PieceView::SpriteOf({target.kind}));
    Refresh(_entries.emplace_back(Entry{target, target.count, object}));
  }
}

void TargetRow::Refresh(const Entry& entry) {
  entry.object->Find("Count")->GetComponent<Text>()->Content = entry.shown > 0 ? std::to_string(entry.shown) : "";
  entry.object->Find("Done")->SetActive(entry.shown == 0);
}

void TargetRow::Collect(puzzle::Kind kind, Vector2 from) {
  const auto entry = std::ranges::find_if(_entries, [kind](const Entry& each) { return each.target.kind == kind; });
  // Pieces in flight are already taken off: with 2 missing and both on their way, count is 0 while
  // shown is still 2, and a third piece starts no flyer.
  if (entry == _entries.end() || entry->target.count == 0) return;
  --entry->target.count;

  Image& flyer = Instantiate(*_flyer, &Object());
  flyer.SetSprite(PieceView::SpriteOf({kind}));
  flyer.Transform().SetPosition(from);
  // Keeps the entry's index, since the iterator belongs to this call while the flight ends later.
  const Action<> arrive(this, [this, flyer = Ref(flyer.Object()), index = size_t(entry - _entries.begin())] {
    flyer->Destroy();
    Count(index);
  });
  Tween::Position(flyer.Object(), entry->object->Find("Icon")->Transform.Position(), Random::Between(0.45f, 0.75f))
      .Ease(Ease::InBack.Overshooting(0.8f))
      .OnComplete(arrive);
}

void TargetRow::Count(size_t index) {
  Entry& entry = _entries.at(index);
  --entry.shown;
  Refresh(entry);
  // Ends the pulse of an earlier arrival, so that two tweens don't drive the same scale.
  Tween::StopAllOf(*entry.object);
  Tween::Scale(*entry.object, 1, 0.25).From(1.25f);
  PlayPuzzleSound("BlasterCollect", entry.shown == 0 ? 1.5f : 1);
}

const Register<TargetRow> registered;

}  // namespace vexmo::solo
