#pragma once

// Precompiled for the features. A change to any of these compiles them all again.

#include "account/VexmoUserMethods.h"
#include "account/state/VexmoUserStateMethods.h"
#include "backend/Vantor.h"
#include "precompiled/Engine.h"
#include "services/bus/Broadcaster.h"
#include "services/container/AbstractService.h"
#include "services/texts/ScriptLocalization.h"
#include "ui/lists/BaseScroller.h"
#include "ui/system/UISystem.h"
#include "ui/views/UIViewController.h"
#include "ui/widgets/buttons/VXButton.h"
