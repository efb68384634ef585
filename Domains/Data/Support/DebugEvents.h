#pragma once
#include "Domains/Data/Core/Observer.h"
#include "Domains/Data/Widgets/IInteractable.h"

// What developers ask for while they try the game.
ENUM(DebugEvents, DebugCalenderDay, AutoMerge, AutoMergeGifts, ClearAllGifts)

template <> struct Carried<DebugEvents::DebugCalenderDay> : With<int32_t> {};     // 1 to 29
template <> struct Carried<DebugEvents::AutoMerge> : With<Ref<IInteractable>> {}; // the control that asks, or none
using DebugObserver = Observer<DebugEvents>;
