/*
 * A component that is reached through static calls, which look it up in the world instead of
 * keeping a pointer to it. Start builds the first view, and closing destroys the object with its
 * rows.
 */
#pragma once

#include "engine/canvas/Text.h"
#include "engine/objects/ComponentClass.h"
#include "ui/overlays/Cover.h"

namespace vexmo::shell {

class DebugRow;

// The options and the log, over the whole game. It is made when it is shown.
class DebugPanel : public Component {
 public:
  static bool IsVisible();
  static void Show();
  static void Hide();

  void Start() override;
  void Update() override;

  static constexpr auto Fields() {
    using P = DebugPanel;
    return FieldTable(Field("rows", &P::_rows), Field("heading", &P::_heading), Field("option", &P::_option),
                      Field("line", &P::_line), Field("trace", &P::_trace));
  }
  static constexpr auto Methods() {
    return MethodTable(Method("ShowOptions", &DebugPanel::ShowOptions), Method("ShowConsole", &DebugPanel::ShowConsole),
                       Method("Close", &DebugPanel::Close));
  }

 private:
  void ShowOptions();
  void ShowConsole();
  void Close() { Object().Destroy(); }
  void Clear();
  void AddText(const Text& kind, const std::string& text);

  Ref<GameObject> _rows;
  Ref<Text> _heading, _line, _trace;
  Ref<DebugRow> _option;
  // The rows of the current view, headings and log texts included. Whatever is placed under _rows
  // must be listed here, or Clear leaves it behind.
  std::vector<Ref<GameObject>> _shown;
  // Empty until Start.
  std::optional<ui::Cover> _cover;
};

}  // namespace vexmo::shell
