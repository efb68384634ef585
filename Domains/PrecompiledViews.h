#pragma once
// Headers that most source files of the views need.
#include "Domains/GameViews.h"

#include "Domains/Popups/Views/PopupUi.h"
#include "Domains/Precompiled.h"
#include "engine/scene/Button.h"
#include "engine/scene/Widgets/Label.h"
