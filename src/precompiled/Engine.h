#pragma once

// Precompiled for the ground above the engine, and for the game server.

#include "engine/canvas/Button.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/core/Clock.h"
#include "engine/core/DateTime.h"
#include "engine/core/DelayedCall.h"
#include "engine/core/Event.h"
#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "engine/core/ProcessWide.h"
#include "engine/core/Promise.h"
#include "engine/core/Random.h"
#include "engine/core/Routine.h"
#include "engine/core/Strings.h"
#include "engine/data/Fields.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Register.h"
#include "engine/objects/Template.h"
#include "precompiled/Libraries.h"
