/*
 * Brings names into one form, finds characters that can't be seen and compares how names look, all
 * with ICU. Rename relies on this order: it normalises first and checks the result.
 */
#include "server/accounts/Names.h"

#include <unicode/normalizer2.h>
#include <unicode/uchar.h>
#include <unicode/uspoof.h>

#include <memory>

#include "engine/core/Strings.h"

namespace vexmo::server {

std::string NormalisedName(const std::string& name) {
  UErrorCode status = U_ZERO_ERROR;
  const icu::Normalizer2* const normaliser = icu::Normalizer2::getNFKCInstance(status);
  std::string normalised;
  // NFKC turns a wide "Ａ" into "A" and a no-break space into a plain one, so trimming has to come
  // after it.
  if (U_SUCCESS(status)) normaliser->normalize(icu::UnicodeString::fromUTF8(name), status).toUTF8String(normalised);
  return std::string(Trim(U_SUCCESS(status) ? normalised : name));
}

bool HasUnseenLetters(const std::string& name) {
  const icu::UnicodeString letters = icu::UnicodeString::fromUTF8(name);
  UChar32 before = 0;
  for (int32_t at = 0; at < letters.length(); at = letters.moveIndex32(at, 1)) {
    const UChar32 letter = letters.char32At(at);
    // A joiner or variation selector is allowed only after an emoji.
    const bool joinsEmojis = (letter == 0x200D || letter == 0xFE0F) && u_hasBinaryProperty(before, UCHAR_EMOJI);
    const int8_t kind = u_charType(letter);
    if (!joinsEmojis && (u_hasBinaryProperty(letter, UCHAR_DEFAULT_IGNORABLE_CODE_POINT) || kind == U_FORMAT_CHAR ||
                         kind == U_CONTROL_CHAR || kind == U_LINE_SEPARATOR || kind == U_PARAGRAPH_SEPARATOR))
      return true;
    // A joiner isn't remembered, so several in a row are still measured against the emoji before
    // them.
    if (!joinsEmojis) before = letter;
  }
  return false;
}

namespace {
std::string Skeleton(const std::string& name) {
  UErrorCode status = U_ZERO_ERROR;
  static const std::unique_ptr<USpoofChecker, decltype(&uspoof_close)> checker(uspoof_open(&status), uspoof_close);
  icu::UnicodeString look;
  if (checker) uspoof_getSkeletonUnicodeString(checker.get(), 0, icu::UnicodeString::fromUTF8(name), look, &status);
  std::string text;
  // If ICU fails, the name stands for its own look.
  return checker && U_SUCCESS(status) ? look.toUTF8String(text) : name;
}
}  // namespace

LookOfName::LookOfName(const std::string& name)
    : _asWritten(Skeleton(name)), _inSmallLetters(Skeleton(LowerCase(name))) {}

bool LookOfName::IsSharedBy(const std::string& other) const {
  // "IDA" and "ida" may differ as written but agree in small letters.
  return Skeleton(other) == _asWritten || Skeleton(LowerCase(other)) == _inSmallLetters;
}

}  // namespace vexmo::server
