#pragma once

#include <string>

#include "engine/core/Function.h"

namespace vexmo {

// A text that is being written, its caret and its selection. Places are bytes, always between two characters as a
// person sees them: an accent or a family of emoji is one.
class TextEditor {
 public:
  // Whether a character may follow `before`, the text up to the caret.
  using Filter = Function<bool(const std::string& before, char32_t character)>;

  Filter Accepts;
  size_t Limit = 0;  // in UTF-16 units; 0: none

  const std::string& Value() const { return _value; }
  void SetValue(std::string value);  // as it is; the caret goes to its end

  size_t Caret() const { return _caret; }
  size_t SelectionStart() const { return std::min(_caret, _anchor); }
  size_t SelectionEnd() const { return std::max(_caret, _anchor); }
  std::string Selection() const { return _value.substr(SelectionStart(), SelectionEnd() - SelectionStart()); }

  // The selection is what lies between where the caret was before it began to select and where it is.
  void MoveTo(size_t place, bool selects = false);
  void MoveBack(bool byWord, bool selects);
  void MoveOn(bool byWord, bool selects);
  void SelectAll();

  // In place of the selection: as much of the text as is accepted and fits.
  void Insert(const std::string& text);
  // The selection, or what lies before or behind the caret.
  void EraseBack(bool byWord);
  void EraseOn(bool byWord);

 private:
  size_t Before(size_t place, bool byWord) const;
  size_t After(size_t place, bool byWord) const;
  void Erase();

  std::string _value;
  size_t _caret = 0;
  size_t _anchor = 0;  // the selection's other end
};

}  // namespace vexmo
