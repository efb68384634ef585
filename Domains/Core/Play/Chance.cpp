#include "Domains/Data/Core/RandomUtils.h"
#include "tools/play/Commands.h"

static PlayQuestion seed("seed", "N: random numbers repeat from here on", [](PlayCall& call) {
    Random::SetSeed(uint32_t(call.Number()));
    do RandomUtils::Next();
    while (RandomUtils::GetUsageCount() > 0); // until the shared generator has taken a new seed
});
