#pragma once
#include "Domains/Data/Location/IViewContainerService.h"
#include "Domains/Data/Location/IViewLocationService.h"

namespace engine {
class Particles;
}

// Single views that others look for.
ENUM(UiTagType, None = -1, TaskBarItem, Gift, SketchBook, SellItem, ItemInfoBar, SketchbookSketches, SketchbookDesigns,
     SketchbookOutfits, SketchbookController, SketchbookPopup, TidyUp, LobbyPlayButton, Avatar, EnergyPlus,
     DailyChallenge, Studio, Storage)

// Points at which flying rewards, the lessons' hand and highlights aim.
ENUM(ViewAnchorType, EnergyBarUi, CoinsBarUi, GemsBarUi, XpBarUi, GiftsUi, SketchBookUi, TaskBarCompleteUi,
     TaskPanelCompleteUi, PiggyBankUi, TutorialTapButtonUi, TutorialFreeRefillUi, TutorialSketchUi, TaskPanelRvUi,
     SketchBookCloseButtonUi, SketchBookPopOutUi, SketchBookIntroButtonUi, LobbyIntroButtonUi, LobbyPlayButtonUi,
     SketchBookDesignConfirmButtonUi, EpisodeBarUi, SellItemUi, ItemInfoBarUi, StorageUi, TidyUpUi,
     DailyChallengeIconUi, SpinWheelUi)

ENUM(ViewParticleType, None, Confetti, ItemTrail)

using IViewTagProvider = IViewProvider<UiTagType, Ref<IViewContainer>>;
using IViewTagSubscriber = IViewLocationSubscriber<UiTagType, Ref<IViewContainer>>;
using IViewTagService = IViewLocationService<UiTagType, Ref<IViewContainer>>;

using IViewAnchorProvider = IViewProvider<ViewAnchorType, std::optional<Vec2>>; // finds the anchor's place in the world
using IViewAnchorSubscriber = IViewLocationSubscriber<ViewAnchorType, std::optional<Vec2>>;
using IViewAnchorService = IViewLocationService<ViewAnchorType, std::optional<Vec2>>;

using IViewParticleProvider = IViewProvider<ViewParticleType, Ref<Particles>>;
using IViewParticleSubscriber = IViewLocationSubscriber<ViewParticleType, Ref<Particles>>;
using IViewParticlesService = IViewLocationService<ViewParticleType, Ref<Particles>>;
