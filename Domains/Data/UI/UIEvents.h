#pragma once
#include "Domains/Data/Core/Observer.h"
#include "Domains/Data/Items/ItemFlights.h"

// Views of different features talk to each other with these.
ENUM(UIEvents, UiCurrencyUpdate, UiCollectionUpdate, UiGiftUpdate, UiGiftSpriteUpdate, UiBump, UiGoToLobby, UiGoToBoard,
     UiHighlightHeader, UiAnimateEnergy, UiAnimateCoins, UiAnimateGems, UiAnimateXp, UiShowInfiniteEnergy,
     UiShowTextHint, UiShowGraphicHint, UiShowAvatar, UiPopOutToggle, UiToggleTasksHint, UiTaskSpriteUpdate,
     UiPopOutElementToggle)

template <> struct Carried<UIEvents::UiCollectionUpdate> : With<CurrencyUiCollectionData> {};
template <> struct Carried<UIEvents::UiGiftUpdate> : With<UiGiftItemUpdateData> {};
template <> struct Carried<UIEvents::UiGiftSpriteUpdate> : With<UiGiftSpriteUpdateData> {};
using UiEventsObserver = Observer<UIEvents>;
