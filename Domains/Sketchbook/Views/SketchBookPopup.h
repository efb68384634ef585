#pragma once
#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Player/IPlayerSaveManager.h"
#include "Domains/Data/Scene/ISceneDataProvider.h"
#include "Domains/Data/Tasks/ICurrentEpisode.h"
#include "Domains/Popups/Views/PopupUi.h"
#include "Domains/Sketchbook/Views/SketchbookPagesController.h"
#include "engine/scene/Animator.h"

// The book itself. It opens, closes, and does what its pages ask for. Each step is paid and saved before it shows.
class SketchBookPopup : public PopupUi {
public:
    PopupType Type() const override { return PopupType::SketchBook; }
    void Created() override;
    using PopupUi::Open;
    void Open() override;
    void Close() override { Leave().Forget(); }

    bool PurchasedSketch(int32_t sketchId);
    void PurchasedRedesignSketch(int32_t sketchId, Vec2 from);
    void GoToDesignSketch(int32_t sketchId);
    bool ConfirmedDesign(int32_t sketchId);
    // The sketch that was designed since the last call; 0: none.
    int32_t TakeDesignedSketch() { return std::exchange(_designedSketch, 0); }
    void SelectSketchbookAlbum(int32_t bookId);
    SketchbookPageType PageWithNextStep() const; // where something waits for the player
    void Save(SavePriority priority, const std::string& reason) { _playerProgress->SaveProgress(priority, reason); }
    void Report(const char* event, std::vector<AnalyticsParameter> more = {}) const;
    void ReportSketch(const char* event, int32_t sketchId, std::vector<AnalyticsParameter> more = {}) const;
    Ref<SketchbookPagesController> Pages() const { return _pages; }
    DESIGN(PopupUi, _pages, _bookAnimation, _openBook, _closeButton, _infoButton)

private:
    void ReadAheadPage() const;
    Task<> ShowPage();
    Task<> Leave();
    Task<> Move(std::string clip, const char* sound);
    void OfferCoins(Vec2 from);

    Ref<SketchbookPagesController> _pages;
    Ref<Animator> _bookAnimation; // the closed book, while it opens or closes
    Ref<Object> _openBook;
    Ref<Button> _closeButton, _infoButton;
    int32_t _designedSketch = 0;
    bool _isLeaving = false;
    Inject<ISketchBookDataProvider> _books;
    Inject<IPlayerSaveManager> _playerProgress;
    Inject<ICurrentEpisode> _episode;
    Inject<ISceneDataProvider> _scene;
};
