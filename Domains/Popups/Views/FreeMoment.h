#pragma once
#include "Domains/Data/Core/IApplicationLifeCycleService.h"
#include "Domains/Data/FTUE/IFtueDataProvider.h"
#include "Domains/Data/Input/IInputService.h"
#include "Domains/Data/Mediation/IMediationManager.h"
#include "Domains/Data/Player/IPlayerSaveManager.h"
#include "Domains/Data/Player/SavedPart.h"
#include "Domains/Data/Popups/IFreeMoment.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Data/Scene/ISceneDataProvider.h"

struct WaitingPopupSaveItem {
    PopupType Type{};
    int32_t Id = 0;
    std::string Trigger;
    FIELDS(Type, Id, Trigger)
};
struct WaitingPopupsSaveData {
    static constexpr const char* SavedAs = "waitingPopups";
    std::vector<WaitingPopupSaveItem> Popups;
    FIELDS(Popups)
};

// Nothing opens by itself on the splash screen, during a popup, an ad or a lesson, or while the player touches the
// screen. Whatever doesn't follow from the player's own action also waits until the hands rest and a minute has passed
// since the last interruption. Except for greetings, it also waits for the player's first move.
class FreeMoment : public Service,
                   public IFreeMoment,
                   public IReturnedFromBackgroundHandler,
                   public SavedPart<WaitingPopupsSaveData> {
public:
    bool Take(Interruption what, std::optional<PopupType> over = {}) override;
    void Present(PopupType type, PopupDataPtr data = {}) override;
    void Start() override;
    void Tick(float) override;
    void OnReturnedFromBackground(float seconds) override;

private:
    bool IsCovered() const { return _popupManager->IsPresentingAnyPopup() || _ads->IsShowingAd(); }
    bool IsFree(std::optional<PopupType> over) const;
    bool MayBeDisturbed(Interruption what) const;
    void Loaded() override;
    void Keep();
    void PresentNext();

    struct Waiting {
        PopupType Type;
        PopupDataPtr Data;
        bool operator==(const Waiting& other) const; // the trigger doesn't matter
    };
    std::vector<Waiting> _waiting; // each popup once
    static constexpr double Minute = 60;
    bool _hasMoved = false;                      // the player has made a move in this visit
    double _touched = 0, _interrupted = -Minute; // game seconds
    Inject<IPopupManager> _popupManager;
    Inject<IFtueDataProvider> _ftueDataProvider;
    Inject<IInputService> _inputService;
    Inject<IMediationManager> _ads;
    Inject<ISceneDataProvider> _scene;
    Inject<IApplicationLifeCycleService> _lifeCycle;
    Inject<IPlayerSaveManager> _playerProgress;
};
