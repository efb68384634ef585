#pragma once
#include "Domains/Data/Core/Observer.h"
#include "Domains/Data/Items/ItemFlights.h"

// Events between views of different features. Nothing fires UiCurrencyUpdate, UiHighlightHeader, UiShowAvatar and
// UiToggleTasksHint yet.
ENUM(UIEvents, UiCurrencyUpdate, UiCollectionUpdate, UiGiftUpdate, UiGiftSpriteUpdate, UiBump, UiGoToLobby, UiGoToBoard,
     UiHighlightHeader, UiAnimateEnergy, UiAnimateCoins, UiAnimateGems, UiAnimateXp, UiShowInfiniteEnergy,
     UiShowTextHint, UiShowGraphicHint, UiShowAvatar, UiPopOutToggle, UiToggleTasksHint, UiTaskSpriteUpdate,
     UiPopOutElementToggle)

// Shows the header in front of a popup.
struct CanvasEventData {
    bool IsOn = false;
    int SortingOrder = 0;
    std::string SortingLayerName;
};

// Short messages that rise and fade at a place in the world.
struct UiHintEventData {
    std::string Text;
    Vec2 Position;
};
struct UiVisualHintEventData {
    std::string Sprite; // name of a picture
    Vec2 Position;
};

// A task's check mark flies to its bar.
class ICurrencyAnimation;
struct UiTaskSpriteUpdateData {
    Vec2 StartPosition;
    Ref<ICurrencyAnimation> CurrencyAnimation;
    std::string SpriteRef;
    std::function<void()> OnComplete;
};

// The tiles of the row beside the clients.
ENUM(PopUpElementType, GiftUi, SketchBook, EpisodeBar, DailyChallenge, Offers)

template <> struct Carried<UIEvents::UiCollectionUpdate> : With<CurrencyUiCollectionData> {};
template <> struct Carried<UIEvents::UiGiftUpdate> : With<UiGiftItemUpdateData> {};
template <> struct Carried<UIEvents::UiGiftSpriteUpdate> : With<UiGiftSpriteUpdateData> {};
template <> struct Carried<UIEvents::UiHighlightHeader> : With<CanvasEventData> {};
template <> struct Carried<UIEvents::UiShowTextHint> : With<UiHintEventData> {};
template <> struct Carried<UIEvents::UiShowGraphicHint> : With<UiVisualHintEventData> {};
template <> struct Carried<UIEvents::UiTaskSpriteUpdate> : With<UiTaskSpriteUpdateData> {};
template <> struct Carried<UIEvents::UiPopOutElementToggle> : With<PopUpElementType, bool> {}; // true: show it
using UiEventsObserver = Observer<UIEvents>;

// The ids of texts that have changed. Not used yet.
ENUM(UiTextEvent, UiTextChanged)
struct TextUpdatedData {
    std::string Id, Text;
};
template <> struct Carried<UiTextEvent::UiTextChanged> : With<TextUpdatedData> {};
using UiTextObserver = Observer<UiTextEvent>;
