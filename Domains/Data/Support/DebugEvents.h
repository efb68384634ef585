#pragma once
#include "Domains/Data/Core/Observer.h"
#include "Domains/Data/Widgets/IInteractable.h"

// Requests of developers who are trying out the game.
ENUM(DebugEvents, DebugCalendarDay, AutoMerge, AutoMergeGifts, ClearAllGifts)

template <> struct Carried<DebugEvents::DebugCalendarDay> : With<int32_t> {};     // 1 to 29
template <> struct Carried<DebugEvents::AutoMerge> : With<Ref<IInteractable>> {}; // the control that sent it, or none
using DebugObserver = Observer<DebugEvents>;
