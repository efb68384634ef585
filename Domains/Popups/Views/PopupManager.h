/*
 * Holds the state behind the popup rules: the stack of open popups, the queue of waiting ones, the
 * known views and two sets of blocked types. Requests change the stack and the queue, while the
 * blocks are read when a popup is about to open or close. Views, stack entries and waiting
 * requests are found by type alone, so calls need no other handle.
 */
#pragma once
#include "Domains/Data/Core/IApplicationLifeCycleService.h"
#include "Domains/Data/Core/PriorityQueue.h"
#include "Domains/Data/Input/IInputService.h"
#include "Domains/Data/Location/IViewLockService.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Data/Popups/IPopupsAssetsProvider.h"
#include "Domains/Popups/PendingPopup.h"

// However a popup ends, by itself, with its scene or because its view failed, Release() is called. It returns input and
// navigation to the player unless another popup that stops play is open.
class PopupManager : public Service, public IPopupManager, public IApplicationQuitHandler {
public:
    void Start() override;
    void Tick(float seconds) override;
    void OnQuitting() override;

    // A priority of zero or less is looked up once the request has to be queued.
    void PresentPopup(PopupType type, PopupDataPtr data = {}, int priority = -1,
                      PopupPresentationMode mode = PopupPresentationMode::Single) override;
    void EnqueuePopup(PopupType type, PopupDataPtr data = {}, int priority = -1,
                      PopupPresentationMode mode = PopupPresentationMode::Single) override;
    void ClosePopup(PopupType type) override;
    void DestroyPopup(PopupType type) override;
    void CancelOpenAction(PopupType type) override;
    // Popups that are already open stay.
    void CancelPopupsQueue() override { _popupsQueue.Clear(); }
    void CancelPendingPopupsOfType(PopupType type) override { _popupsQueue.Remove({.Type = type}); }

    std::optional<PopupType> CurrentPresentedPopup() const override;
    bool IsPresentingAnyPopup() const override { return !_currentPopups.empty(); }
    bool IsPresentingPopupOfType(PopupType type) const override;
    bool IsPresentingAnyPopupOfTypes(const std::vector<PopupType>& types) const override;
    // Counts open popups as well: one open and two waiting give 3.
    int GetPendingPopupsCount() const override { return _popupsQueue.Count() + int(_currentPopups.size()); }

    bool IsPopupBlocked(PopupType type) const override { return _blockedPopups.contains(type); }
    void BlockPopupsOfType(PopupType type) override { _blockedPopups.insert(type); }
    // Lifts the block only; the queue isn't started as in UnblockAllPopupsExcept().
    void UnblockPopupsOfType(PopupType type) override { _blockedPopups.erase(type); }
    void BlockAllPopupsExcept(const std::vector<PopupType>& types) override;
    void UnblockAllPopupsExcept(const std::vector<PopupType>& types) override;
    // ClosePopup() then ignores the type, but CancelOpenAction() and a scene change still remove
    // it.
    void BlockCloseForPopupsOfType(PopupType type) override { _blockedClosePopups.insert(type); }
    void UnblockCloseForPopupsOfType(PopupType type) override { _blockedClosePopups.erase(type); }
    void UnblockClosePopups() override { _blockedClosePopups.clear(); }
    bool IsCloseBlocked(PopupType type) const override { return _blockedClosePopups.contains(type); }

    void Register(PopupType type, Ref<IPopup> popup) override;
    // Forgets the view without closing or destroying it. Next time, ViewOf() searches the scene or
    // makes a new one.
    void Unregister(PopupType type) override { _registeredPopups.erase(type); }

private:
    struct Shown {
        PopupType Type;
        // Becomes null when the scene or other code destroys the view, which Tick() looks for.
        Ref<IPopup> View;
        bool Told = false; // OnPopupEvent was fired for its opening
    };
    void ForgetAll();
    void ShowPopup(const PendingPopup& popup);
    bool OpenView(const PendingPopup& popup, IPopup& view);
    Ref<IPopup> ViewOf(PopupType type);
    Ref<IPopup> CreateView(PopupType type);
    std::optional<Shown> TakeFromStack(PopupType type);
    void Closed(const Shown& popup);
    void Release();
    void ShowNextPopupIfAvailable();
    static int PriorityOf(PopupType type, int priority);
    static void LogPopupEvent(const char* event, PopupType type);

    // An entry may be null or its view destroyed, so ViewOf() checks it before use.
    std::map<PopupType, Ref<IPopup>> _registeredPopups;
    PriorityQueue<PendingPopup> _popupsQueue;
    std::vector<Shown> _currentPopups; // the last one is on top
    // The first is checked before a popup opens, the second before ClosePopup() acts.
    std::set<PopupType> _blockedPopups, _blockedClosePopups;
    Running _next;        // a short wait before the next popup from the queue
    InputLock _inputLock; // held while a popup that stops play is open

    Inject<IApplicationLifeCycleService> _lifeCycle;
    Inject<IPopupsAssetsProvider> _assets;
    Inject<IViewContainerService> _containers;
    Inject<IInputService> _inputService;
    Inject<IViewLockService> _viewLockService;
};
