#pragma once
#include "Domains/Data/Core/Observer.h"
#include "Domains/SpinWheel/SpinWheelEpisodeProgression.h"

// For the wheel's icon in the studio: the player's progress to the next wheel.
ENUM(SpinWheelEvent, SpinWheelUpdate, SpinWheelUnlocked, SpinWheelAlert)
template <>
struct Carried<SpinWheelEvent::SpinWheelUpdate> : With<std::optional<SpinWheelEpisodeProgression>> {}; // may be none
template <> struct Carried<SpinWheelEvent::SpinWheelUnlocked> : With<SpinWheelEpisodeProgression> {};
template <> struct Carried<SpinWheelEvent::SpinWheelAlert> : With<SpinWheelEpisodeProgression> {}; // the wheel is near
using SpinWheelObserver = Observer<SpinWheelEvent>;
