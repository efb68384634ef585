#pragma once
#include "Domains/Data/Core/Observer.h"
#include "Domains/SpinWheel/SpinWheelEpisodeProgression.h"

// What the wheel's icon in the studio hears: where the player is on the way to the next wheel.
ENUM(SpinWheelEvent, SpinWheelUpdate, SpinWheelUnlocked, SpinWheelAlert)
template <>
struct Carried<SpinWheelEvent::SpinWheelUpdate> : With<std::optional<SpinWheelEpisodeProgression>> {}; // none follows
template <> struct Carried<SpinWheelEvent::SpinWheelUnlocked> : With<SpinWheelEpisodeProgression> {};
template <> struct Carried<SpinWheelEvent::SpinWheelAlert> : With<SpinWheelEpisodeProgression> {}; // it is near
using SpinWheelObserver = Observer<SpinWheelEvent>;
