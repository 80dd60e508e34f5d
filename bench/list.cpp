/*
 * Measures a frame of a list that moves by 37 each time, once with 100 rows and once with 100,000.
 * Rows tells the list how many cells there are and how tall each one is, and hands it cells made
 * from one shared template. The scrolling swings about the middle, so both lengths cover the same
 * distance and their times can be compared.
 */
#include <benchmark/benchmark.h>

#include "engine/Engine.h"
#include "engine/canvas/ListView.h"
#include "engine/objects/Template.h"

namespace vexmo {
namespace {

class Row : public ListCell {};

class Rows : public Component, public ListSource {
 public:
  int Count = 0;
  int GetNumberOfCells(ListView&) override { return Count; }
  float GetCellViewSize(ListView&, int index) override { return index % 3 ? 120 : 180; }
  ListCell* GetCellView(ListView& list, int, int) override {
    return &list.GetCellView(*Templates::Named("Row").GetComponent<Row>());
  }
};

// Frames of a list that is scrolled up and down; to be compared with each other.
void ScrollList(benchmark::State& state) {
  // The function runs more than once in a process, and the template stays from the first run.
  if (!Templates::Exists("Row")) Templates::Add("Row", ParseJson(R"({"Row": {}, "TouchArea": {}})"));
  GameObject& object = GameObject::Make("List");
  object.Transform.SetSize({1000, 1600});
  auto& list = object.AddComponent<ListView>();
  auto& rows = object.AddComponent<Rows>();
  rows.Count = static_cast<int>(state.range(0));
  list.SetSource(rows);
  list.Reload();
  float way = 37;
  // The shorter list has 34 rows of 180 and 66 of 120, or 14,040, less 1,600 in view. Half of that
  // is 6,220, so a swing of 4,000 either way stays clear of the ends.
  list.SetScrollPosition(list.ScrollSize() / 2);
  const float middle = list.ScrollPosition();
  for (auto _ : state) {
    if (std::abs(list.ScrollPosition() + way - middle) > 4000) way = -way;
    list.SetScrollPosition(list.ScrollPosition() + way);
    RunFrame();
  }
  object.DestroyAtOnce();
  RunFrame();
}
BENCHMARK(ScrollList)->Arg(100)->Arg(100'000);

}  // namespace

const Register<Row> registered;

}  // namespace vexmo
