/*
 * Reads the conversion value from the preferences once and answers from memory afterwards, so
 * later changes there go unseen.
 */
#include "ads/tracking/AdConfig.h"

#include "engine/data/Preferences.h"

namespace vexmo::ads {

int AdConfig::CurrentConversionValue() {
  if (!_currentConversionValue) _currentConversionValue = Preferences::GetInt("SKCurrentConversionValue");
  return *_currentConversionValue;
}

}  // namespace vexmo::ads
