/*
 * Edits a UTF-8 string by a caret and an anchor, which are equal when nothing is selected. Moves
 * ask ICU for the next boundary of a character or word. Erasing without a selection first selects
 * what such a move would cross, and Insert filters and cuts the new text before it replaces the
 * selection.
 */
#include "engine/canvas/TextEditor.h"

#include <unicode/brkiter.h>
#include <unicode/uchar.h>
#include <unicode/utf8.h>

#include "engine/core/Strings.h"

namespace vexmo {

namespace {

// The next boundary of characters or words behind or before a place.
size_t Boundary(const std::string& text, size_t place, bool isForward, bool byWord) {
  UErrorCode status = U_ZERO_ERROR;
  const std::unique_ptr<icu::BreakIterator> boundaries(
      byWord ? icu::BreakIterator::createWordInstance(icu::Locale::getRoot(), status)
             : icu::BreakIterator::createCharacterInstance(icu::Locale::getRoot(), status));
  UText* view = utext_openUTF8(nullptr, text.data(), static_cast<int64_t>(text.size()), &status);
  // ICU calls do nothing once the status holds a failure, so one test covers both the iterator and
  // the view.
  if (U_FAILURE(status)) throw std::runtime_error("no boundaries in this text");
  boundaries->setText(view, status);
  const int32_t from = static_cast<int32_t>(place);
  const int32_t found = isForward ? boundaries->following(from) : boundaries->preceding(from);
  utext_close(view);
  // DONE means that no boundary is left in this direction, which is the end of the text or its
  // start.
  return found == icu::BreakIterator::DONE ? (isForward ? text.size() : 0) : static_cast<size_t>(found);
}

}  // namespace

void TextEditor::SetValue(std::string value) {
  _value = std::move(value);
  _caret = _anchor = _value.size();
}

void TextEditor::MoveTo(size_t place, bool selects) {
  _caret = std::min(place, _value.size());
  if (!selects) _anchor = _caret;
}

size_t TextEditor::Before(size_t place, bool byWord) const {
  if (place == 0) return 0;
  // ICU also stops at both sides of a space. In "one two", going back from 4 finds the space at 3
  // and goes on to 0.
  size_t found = Boundary(_value, place, false, byWord);
  while (byWord && found > 0 && _value[found] == ' ') found = Boundary(_value, found, false, true);
  return found;
}

size_t TextEditor::After(size_t place, bool byWord) const {
  if (place == _value.size()) return place;
  // Forwards it lands where the next word starts: in "one two" from 0 to 3, which is a space, and
  // on to 4.
  size_t found = Boundary(_value, place, true, byWord);
  while (byWord && found < _value.size() && _value[found] == ' ') found = Boundary(_value, found, true, true);
  return found;
}

void TextEditor::MoveBack(bool byWord, bool selects) {
  // With a selection and no wish to extend it, the caret only goes to its near end and crosses
  // nothing.
  MoveTo(selects || _caret == _anchor ? Before(_caret, byWord) : SelectionStart(), selects);
}

void TextEditor::MoveOn(bool byWord, bool selects) {
  MoveTo(selects || _caret == _anchor ? After(_caret, byWord) : SelectionEnd(), selects);
}

void TextEditor::SelectAll() {
  _anchor = 0;
  _caret = _value.size();
}

void TextEditor::Erase() {
  const size_t start = SelectionStart();
  _value.erase(start, SelectionEnd() - start);
  // Both move, as their old places may lie beyond the shortened text.
  _caret = _anchor = start;
}

void TextEditor::EraseBack(bool byWord) {
  if (_caret == _anchor) _anchor = Before(_caret, byWord);
  Erase();
}

void TextEditor::EraseOn(bool byWord) {
  if (_caret == _anchor) _anchor = After(_caret, byWord);
  Erase();
}

void TextEditor::Insert(const std::string& text) {
  const std::string rest = _value.substr(SelectionEnd());
  std::string before = _value.substr(0, SelectionStart());
  // The selection doesn't count, since it is about to go. The inner minimum keeps the subtraction
  // from wrapping when the value is already longer: a limit of 10 with 12 units leaves 0.
  size_t room = Limit == 0 ? static_cast<size_t>(-1) : Limit - std::min(Limit, Utf16Length(before) + Utf16Length(rest));
  for (int32_t next = 0, length = static_cast<int32_t>(text.size()); next < length;) {
    const int32_t start = next;
    UChar32 character;
    U8_NEXT(text.data(), next, length, character);
    // Broken UTF-8 comes as a negative character and is skipped. The filter sees `before` with
    // what was accepted so far, so it can judge each character by its predecessors.
    if (character < 0 || (Accepts && !Accepts(before, static_cast<char32_t>(character)))) continue;
    const size_t units = character > 0xFFFF ? 2 : 1;
    // Ends here instead of skipping, so that no shorter character from further on slips in behind
    // a gap.
    if (units > room) break;
    room -= units;
    before.append(text, static_cast<size_t>(start), static_cast<size_t>(next - start));
  }
  if (before.size() == SelectionStart()) return;  // nothing came, so nothing goes
  _caret = _anchor = before.size();
  _value = before + rest;
}

}  // namespace vexmo
