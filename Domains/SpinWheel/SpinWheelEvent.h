#pragma once
#include "Domains/Data/Core/Observer.h"
#include "Domains/SpinWheel/SpinWheelEpisodeProgression.h"

// For the wheel's icon in the studio: the player's progress to the next wheel.
ENUM(SpinWheelEvent, SpinWheelUpdate, SpinWheelUnlocked, SpinWheelAlert)
// Carries the way to the next wheel, if there is one.
template <> struct Carried<SpinWheelEvent::SpinWheelUpdate> : With<std::optional<SpinWheelEpisodeProgression>> {};
template <> struct Carried<SpinWheelEvent::SpinWheelUnlocked> : With<SpinWheelEpisodeProgression> {};
// Fires when the wheel is near.
template <> struct Carried<SpinWheelEvent::SpinWheelAlert> : With<SpinWheelEpisodeProgression> {};
using SpinWheelObserver = Observer<SpinWheelEvent>;
