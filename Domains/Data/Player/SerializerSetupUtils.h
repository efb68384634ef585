#pragma once
#include "Domains/Data/Player/GameState.h"

// The game works out how to write a record when it first does so. Doing it before the start keeps the first save fast,
// and shows a faulty record at once.
class SerializerSetupUtils {
public:
    static void InitializeSerializer() { (void)ToBytes(GameState()); }
};
