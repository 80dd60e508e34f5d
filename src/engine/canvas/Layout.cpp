/*
 * Finds the trees of objects with enabled layout workers and lays out those that have changed.
 * Workers enter and leave a table of sites, one for each object, as they are enabled and disabled.
 * Step goes through all trees and compares a fingerprint of each with the one from its last
 * layout; Now lays out one object's part without comparing. Each layout measures from the leaves
 * up and arranges from the root down, first in width and then in height.
 */
#include "engine/canvas/Layout.h"

#include <algorithm>

#include "engine/canvas/Graphic.h"
#include "engine/canvas/LayoutGroup.h"
#include "engine/core/Guarded.h"
#include "engine/core/ProcessWide.h"
#include "engine/objects/Register.h"

namespace vexmo {

namespace {

// The workers of one object.
struct Site {
  std::vector<LayoutWorker*> workers;  // fitters first: a group arranges within its object's final size
  LayoutGroup* group = nullptr;
  uint64_t laidOut = 0;  // what it was like after the last layout
};
using Sites = std::unordered_map<const GameObject*, Site>;

Sites& AllSites() { return ProcessWide<Sites>(); }

Site* SiteOf(const GameObject& object) {
  const auto found = AllSites().find(&object);
  return found == AllSites().end() ? nullptr : &found->second;
}

// Calls with an object's site and then with those of the groups inside it that hang together.
template <class Call>
void ForEachSite(GameObject& object, bool isLowerFirst, const Call& call) {
  Site* site = SiteOf(object);
  if (!site) return;
  if (!isLowerFirst) call(*site);
  // Goes down only through groups: a member without a site ends the walk, and workers further
  // below it form a tree of their own.
  if (site->group)
    for (GameObject* member : site->group->Members()) ForEachSite(*member, isLowerFirst, call);
  if (isLowerFirst) call(*site);
}

void Describe(GameObject& object, LayoutPrint& print) {
  print.Add(std::bit_cast<uint64_t>(&object));
  print.Add(object.Transform.Size());
  const Site* site = SiteOf(object);
  if (site)
    for (const LayoutWorker* worker : site->workers) worker->Describe(print);
  if (site && site->group) {
    for (GameObject* member : site->group->Members()) Describe(*member, print);
  } else {
    // Only where no group is: what a group asks for comes from its members, which are described
    // themselves.
    for (const Axis axis : {Axis::Horizontal, Axis::Vertical}) {
      const LayoutSize size = Layout::SizeOf(object, axis);
      print.Add(Vector2{size.min, size.preferred});
      print.Add(size.flexible);
    }
  }
}

uint64_t PrintOf(GameObject& root) {
  LayoutPrint print;
  // The room around the root counts too, so a resized parent leads to a new layout.
  print.Add(root.Transform.ParentRect().Size());
  Describe(root, print);
  return print.Value();
}

void LayOut(GameObject& root) {
  // Width is finished before height is measured, because heights can depend on it, as a grid's
  // number of rows does.
  for (const Axis axis : {Axis::Horizontal, Axis::Vertical}) {
    ForEachSite(root, true, [axis](Site& site) {
      for (LayoutWorker* worker : site.workers) worker->Measure(axis);
    });
    ForEachSite(root, false, [axis](Site& site) {
      for (LayoutWorker* worker : site.workers) worker->Arrange(axis);
    });
  }
}

struct Root {
  GameObject* object;
  int depth;
};

// The upper ones first, since they decide how much room the lower ones have. `within` limits them to one tree.
std::vector<Root> Roots(const GameObject* within) {
  std::vector<Root> roots;
  for (const auto& [object, site] : AllSites()) {
    // The object asked for is a root even when a group above it would place it.
    const GameObject* parent = object == within ? nullptr : object->Parent();
    const Site* above = parent ? SiteOf(*parent) : nullptr;
    // The group above reaches this one in its own walk; as a root it would be laid out twice.
    if (above && above->group && above->group->HasMember(*object)) continue;
    int depth = 0;
    bool isInside = !within;
    for (const GameObject* each = object; each; each = each->Parent()) {
      isInside |= each == within;
      ++depth;
    }
    if (isInside) roots.push_back({const_cast<GameObject*>(object), depth});
  }
  std::sort(roots.begin(), roots.end(), [](const Root& a, const Root& b) { return a.depth < b.depth; });
  return roots;
}

void Run(const GameObject* within) {
  for (const Root& root : Roots(within))
    Guarded([&] { return "layout of " + root.object->Path(); },
            [&] {
              Site& site = *SiteOf(*root.object);
              // Now passes an object and so skips the comparison.
              if (!within && site.laidOut == PrintOf(*root.object)) return;
              LayOut(*root.object);
              // Taken after the layout, which itself changes sizes; an earlier print would differ
              // at the next Step and cause a layout every frame.
              site.laidOut = PrintOf(*root.object);
            });
}

}  // namespace

void LayoutWorker::OnEnable() {
  Site& site = AllSites()[&Object()];
  if (auto* group = dynamic_cast<LayoutGroup*>(this)) {
    site.group = group;
    site.workers.push_back(this);
  } else {
    site.workers.insert(site.workers.begin(), this);
  }
  // Forgets the last print, so that the next Step lays the object out with its new set of workers.
  site.laidOut = 0;
}

void LayoutWorker::OnDisable() {
  Site& site = AllSites()[&Object()];
  std::erase(site.workers, this);
  if (site.group == this) site.group = nullptr;
  site.laidOut = 0;
  // An object without workers must leave the table, or its pointer would stay there as a root.
  if (site.workers.empty()) AllSites().erase(&Object());
}

LayoutSize Layout::SizeOf(const GameObject& object, Axis axis) {
  LayoutSize found;
  LayoutSize priority{-1, -1, -1};
  // Judged separately for min, preferred and flexible. If a graphic prefers 120 at rank 0 and an
  // element asks for 80 at rank 1, 80 is taken; an element's -1 leaves the graphic's 120. Of equal
  // ranks the larger value counts.
  const auto hear = [](float value, float rank, float& found, float& best) {
    if (value < 0 || rank < best) return;
    found = rank > best ? value : std::max(found, value);
    best = rank;
  };
  const auto hearAll = [&](const LayoutSize& size, int rank) {
    hear(size.min, static_cast<float>(rank), found.min, priority.min);
    hear(size.preferred, static_cast<float>(rank), found.preferred, priority.preferred);
    hear(size.flexible, static_cast<float>(rank), found.flexible, priority.flexible);
  };
  for (const Component* component : object.CanvasComponents()) {
    const CanvasRole role = component->Class().role;
    if (!component->IsActiveAndEnabled()) continue;
    if (role == CanvasRole::Graphic) {
      hearAll({-1, Along(static_cast<const Graphic&>(*component).PreferredSize(), axis), -1}, 0);
    } else if (role == CanvasRole::Layout) {
      const auto& source = dynamic_cast<const LayoutSource&>(*component);
      if (const int rank = source.LayoutPriority(); rank >= 0) hearAll(source.SizeAlong(axis), rank);
    }
  }
  found.min = std::max(found.min, 0.f);
  // Preferred is never below min: 50 and 30 give 50 for both.
  return {found.min, std::max(found.preferred, found.min), std::max(found.flexible, 0.f)};
}

void Layout::Now(GameObject& object) { Run(&object); }

void Layout::Step() {
  if (!AllSites().empty()) Run(nullptr);
}

const Register<LayoutElement> registered;

}  // namespace vexmo
