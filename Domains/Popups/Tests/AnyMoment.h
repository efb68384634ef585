#pragma once
#include "Domains/Data/Popups/IFreeMoment.h"

// For tests of features that come by themselves.
struct AnyMoment : IFreeMoment {
    bool IsFree = true;
    bool Take(Interruption, std::optional<PopupType>) override { return IsFree; }
};
