#include "Domains/Data/Core/RandomUtils.h"
#include "tools/play/Commands.h"

static PlayQuestion seed("seed", "N: chance repeats from here on", [](PlayCall& call) {
    Random::SetSeed(uint32_t(call.Number()));
    do RandomUtils::Next();
    while (RandomUtils::GetUsageCount() > 0); // now and then it begins afresh, with such a seed
});
