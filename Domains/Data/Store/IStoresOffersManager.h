#pragma once
#include "Domains/Data/Items/ItemEnums.h"

// Offers for players who have run out of something. True if an offer opens: then the caller shows nothing.
class IOutOfResourceHandler {
public:
    virtual ~IOutOfResourceHandler() = default;
    virtual bool TryHandleOutOfEnergy() = 0;
    // Called when a case of that collection is empty.
    virtual bool TryHandleOutOfItems(ItemCollectionType collection) = 0;
    virtual bool TryHandleOutOfCoins() = 0;
    virtual bool TryHandleOutOfGems() = 0;
    virtual bool TryHandleOutOfSketches() = 0;
};

// Offers at the start of an episode. True if an offer opens: then the caller shows nothing.
class IEpisodeTransitionHandler {
public:
    virtual ~IEpisodeTransitionHandler() = default;
    virtual bool TryHandleTransitionToEpisode(int32_t episodeId) = 0;
};
