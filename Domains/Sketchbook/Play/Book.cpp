// How the machine spends its stars, and script commands that skip the drawing.
#include "Domains/Data/Player/IPlayerSaveManager.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Data/Sketchbook/ISketchBookDataProvider.h"
#include "Domains/GameBoard/Play/PlayedState.h"
#include "Domains/Sketchbook/Views/BookPage.h"
#include "tools/play/Machine.h"
#include "tools/play/Seen.h"

static bool BuysSketch(MachineHand& hand, ISketchBookDataProvider& books) {
    for (auto* sketch : books.GetSketchesOfCurrentSet())
        if (books.GetSketchOutfitDesignStatusForSketch(sketch->SketchId) == SketchBookOutfitDesignItemStatus::ActiveCta)
            return hand.TapOn("sketch" + std::to_string(sketch->SketchId) + "/ctaButton") ||
                   hand.TapOn("tabs/sketches");
    return false;
}

static bool Draws(MachineHand& hand, ISketchBookDataProvider& books) {
    if (hand.TapOn("tapToCollect") || hand.TapOn("confirmButton") || hand.TapOn("designPage/first")) return true;
    auto* book = books.CurrentSketchBookStatusData();
    if (!book->SketchesToBeDesigned.empty()) return hand.TapOn("tabs/designs");
    if (books.PageWithRewards(book->SketchbookID)) return hand.TapOn("tabs/outfits");
    if (books.ReadyToFinish(book->SketchbookID) && !book->FinishedEpisode) return hand.TapOn("tabs/sketches");
    return BuysSketch(hand, books) || hand.TapOn("sketchBook/openBook/closeButton");
}

static MachineSkill sketches(MachineTurn::Popup, [](MachineHand& hand) {
    Inject<IPopupManager> popups;
    Inject<ISketchBookDataProvider> books;
    if (FindSeen("steps/nextButton")) return false; // a story covers the book
    if (popups->CurrentPresentedPopup() == PopupType::SketchBook) return Draws(hand, *books) || (hand.Wait(0.3f), true);
    return !popups->IsPresentingAnyPopup() && hand.TapOn("footer/sketchbook/badge");
});

static PlayCommand drawSketches("sketches", "N: so many sketches are bought and designed, from the first book on",
                                [](PlayWords& words) -> PlayStep {
                                    DesignSketches(int32_t(words.Number()));
                                    return {};
                                });

static PlayCommand extraSketch("extrasketch", "ID: the book sells this sketch, too, the next time it opens",
                               [](PlayWords& words) -> PlayStep {
                                   auto id = int32_t(words.Number());
                                   if (!Inject<ISketchBookDataProvider>()->GetBookSettingsForSketch(id))
                                       throw PlayFault(Format("there is no sketch %d", int(id)));
                                   DebugExtraSketches.insert(id);
                                   return {};
                               });

static PlayCommand resetBook("resetbook", "N: empties that book and all later ones", [](PlayWords& words) -> PlayStep {
    Inject<ISketchBookDataProvider>()->ResetSketchBook(std::abs(int32_t(words.Number())));
    Inject<IPlayerSaveManager>()->SaveProgress(SavePriority::High, "Sketchbook reset");
    return {};
});

static PlayCommand outfits("outfits", "finishes all outfits of the current book and pays nothing",
                           [](PlayWords&) -> PlayStep {
                               Inject<ISketchBookDataProvider>()->FinishAllOutfits();
                               return {};
                           });
