/*
 * Fills the debug panel with rows under one parent object: the options by category, or the log
 * with its newest entry first. Both views begin with Clear and note each row they make in _shown,
 * which is how the next change of view finds what to remove.
 */
#include "shell/debug/DebugPanel.h"

#include "engine/input/Input.h"
#include "engine/objects/World.h"
#include "shell/debug/DebugHelper.h"
#include "shell/debug/DebugOptions.h"
#include "shell/debug/DebugRow.h"

namespace vexmo::shell {

bool DebugPanel::IsVisible() { return World::Get().Find<DebugPanel>() != nullptr; }

void DebugPanel::Show() {
  // Keeps a second call from putting another panel over the first.
  if (IsVisible()) return;
  Instantiate(*Templates::Named("DebugPanel").GetComponent<DebugPanel>());
}

void DebugPanel::Start() {
  _cover.emplace();
  ShowOptions();
}

void DebugPanel::Hide() {
  if (auto* panel = World::Get().Find<DebugPanel>()) panel->Close();
}

void DebugPanel::Update() {
  if (Input::WentDown(Key::Escape)) Close();
}

void DebugPanel::ShowOptions() {
  Clear();
  for (DebugCategory& category : DebugOptions::Current().Categories()) {
    AddText(*_heading, category.name);
    for (DebugOption& option : category.options) {
      DebugRow& row = Instantiate(*_option, _rows);
      // Categories() returns its list by value, so the options can be moved into their rows.
      row.Init(std::move(option));
      _shown.push_back(row.Object());
    }
  }
}

void DebugPanel::ShowConsole() {
  Clear();
  const auto entries = LogHistory::Entries();
  for (auto entry = entries.rbegin(); entry != entries.rend(); ++entry) {
    AddText(*_line, DebugHelper::HeaderOf(*entry));
    if (!entry->calls.empty()) AddText(*_trace, entry->StackTrace());
  }
}

// Empties the list before the rows go, and moves the parent back to zero so that a new view
// doesn't start where the last one was scrolled.
void DebugPanel::Clear() {
  for (const auto& row : std::exchange(_shown, {})) row->DestroyAtOnce();
  _rows->Transform.AnchoredPosition = {0, 0};
}

void DebugPanel::AddText(const Text& kind, const std::string& text) {
  Text& row = Instantiate(kind, _rows);
  row.Content = text;
  _shown.push_back(row.Object());
}

const Register<DebugPanel> registered;

}  // namespace vexmo::shell
