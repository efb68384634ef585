#pragma once
#include "Domains/Data/Player/GameState.h"

// Records are laid out when they are first written. This does it before the game begins, so that no save takes a frame
// longer and a faulty record shows at once.
class SerializerSetupUtils {
public:
    static void InitializeSerializer() { (void)ToBytes(GameState()); }
};
