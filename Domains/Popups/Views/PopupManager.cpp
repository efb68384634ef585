/*
 * Opens popups one over another as a stack, queues those that have to wait, and tells listeners
 * when one opens or closes. PresentPopup() decides between showing, queueing and dropping a
 * request; ShowPopup() finds the view, puts it on the stack and opens it. Closing takes the entry
 * off the stack first and then goes through Closed(), which fires the events, calls Release() and
 * starts the wait for the next popup. Code that takes a single entry off has to call Closed(), or
 * input could stay locked and the queue stand still.
 */
#include "Domains/Popups/Views/PopupManager.h"
#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Common/EnumUtils.h"
#include "Domains/Data/Popups/PopupPriority.h"
#include "engine/core/Log.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"

static constexpr const char* LogTag = "PopupManager";
static constexpr float PopupQueueDelay = 0.3f; // seconds; the last popup has faded out by then

static std::string NameOf(PopupType type) { return std::string(EnumTableOf<PopupType>().ByValue(int(type))->Name); }

void PopupManager::Start() {
    _lifeCycle->RegisterHandler(this);
    Listen(Scenes::Leaving, &PopupManager::ForgetAll);
}

void PopupManager::OnQuitting() {
    // PresentPopup() drops requests for blocked types, so listeners can't open anything while the
    // game ends.
    BlockAllPopupsExcept({});
    _next.Stop();
}

void PopupManager::ForgetAll() { // the scene destroys their views
    _next.Stop();
    _popupsQueue.Clear();
    _blockedPopups.clear();
    _blockedClosePopups.clear();
    _currentPopups.clear();
    _inputLock.reset();
    _inputService->LockInput(false);
    _viewLockService->Unlock(LockTagType::All);
}

void PopupManager::Tick(float) { // cleans up after views that were destroyed while open
    // Goes through a copy because TakeFromStack() erases from the vector and listeners of Closed()
    // may change it.
    for (auto& shown : std::vector(_currentPopups))
        if (!shown.View)
            if (auto gone = TakeFromStack(shown.Type)) Closed(*gone);
}

// ---- requests

int PopupManager::PriorityOf(PopupType type, int priority) {
    // Zero and negative priorities mean that none was given: -1 becomes the value from the first
    // configuration, or stays -1 if there is none.
    if (priority > 0) return priority;
    for (auto* configuration : Services::All<IPopupsConfiguration>())
        return configuration->GetPopupPriority(type, priority);
    return priority;
}

void PopupManager::PresentPopup(PopupType type, PopupDataPtr data, int priority, PopupPresentationMode mode) {
    // A blocked request is dropped, not queued.
    if (IsPopupBlocked(type)) return;
    auto top = CurrentPresentedPopup();
    if (top && *top != type && !_assets->IsPopupAllowedWith(type, *top))
        return EnqueuePopup(type, data, priority, mode);
    if (IsPresentingPopupOfType(type)) {
        if (mode == PopupPresentationMode::AdditiveSingle) return;
        // Any other mode opens the popup anew with the new data. If closing is blocked, it stays
        // open and the request goes to the queue below.
        ClosePopup(type);
    }
    // With A open, B in Single mode waits for A to close. In other modes it opens over A, as it
    // waits only for its own type.
    bool waits = mode == PopupPresentationMode::Single ? IsPresentingAnyPopup() : IsPresentingPopupOfType(type);
    if (waits) EnqueuePopup(type, data, priority, mode);
    else ShowPopup({type, data, priority, mode});
}

void PopupManager::EnqueuePopup(PopupType type, PopupDataPtr data, int priority, PopupPresentationMode mode) {
    // One request per type: a second one is dropped with its data, even if its priority is higher.
    if (_popupsQueue.CheckItemFor([&](auto& waiting) { return waiting.Type == type; })) return;
    _popupsQueue.Enqueue({type, std::move(data), PriorityOf(type, priority), mode});
}

void PopupManager::ShowNextPopupIfAvailable() {
    _next.Stop();
    if (_popupsQueue.Count() == 0) return;
    _next = After(GameSeconds(PopupQueueDelay), [this] {
        if (_popupsQueue.Count() == 0) return;
        auto next = _popupsQueue.Dequeue();
        bool refused = IsPopupBlocked(next.Type); // the others wait until the lesson ends
        PresentPopup(next.Type, next.Data, next.Priority, next.Mode);
        // If no view could be opened, nothing will close later and call Closed(), so the next one
        // has to be tried here.
        bool failed = !refused && !IsPresentingAnyPopup();
        if (failed) ShowNextPopupIfAvailable();
    });
}

// ---- opening

void PopupManager::ShowPopup(const PendingPopup& popup) {
    auto view = ViewOf(popup.Type);
    if (!view) return;
    auto top = CurrentPresentedPopup();
    if (top && *top != popup.Type && _assets->IsPopupExcluded(popup.Type, *top)) ClosePopup(*top);

    LogPopupEvent("ui_request", popup.Type);
    // It is on the stack before the view opens, so that CancelOpenAction() can find it from within
    // Open().
    _currentPopups.push_back({popup.Type, view});
    if (view->StopsPlay()) {
        _inputLock = _inputService->LockInput();
        _viewLockService->Lock(LockTagType::Navigation);
    }
    if (!OpenView(popup, *view)) return;
    OnPopupEvent(popup.Type, true);
    OnToggleAnyPopupUi(true);
    OnPopupOpenEvent(popup.Type, popup.Data);
}

// False if the view failed, didn't open, or closed again at once.
bool PopupManager::OpenView(const PendingPopup& popup, IPopup& view) {
    // Stays true if Open() throws, because the last line of the block isn't reached.
    bool failed = true;
    Guarded("opening a popup", [&] {
        if (popup.Data) view.Open(popup.Data);
        else view.Open();
        failed = false;
    });
    if (failed) {
        view.ClosePopup();
        CancelOpenAction(popup.Type);
        return false;
    }
    // Looks it up anew, since Open() may have closed the popup or changed the vector.
    auto shown = std::ranges::find(_currentPopups, popup.Type, &Shown::Type);
    if (shown == _currentPopups.end()) return false;
    return shown->Told = true;
}

Ref<IPopup> PopupManager::ViewOf(PopupType type) {
    // A reference into the map, so the returns below also store the view. A null result is stored
    // too, and the next request tries again.
    auto& view = _registeredPopups[type];
    if (view) return view;
    for (auto& placed : World::Root().All<IPopup>()) // the view may be part of the scene
        if (placed->Type() == type) return view = placed;
    return view = CreateView(type);
}

Ref<IPopup> PopupManager::CreateView(PopupType type) {
    auto popup = _assets->GetPopup(type);
    if (!popup || popup->Template.empty())
        return LogError("Popup of type " + NameOf(type) + " is not registered.", LogTag), nullptr;
    auto container = _containers->Get(popup->Container);
    if (!container) {
        auto name = EnumUtils<ViewContainerType>::GetDisplayName(popup->Container);
        return LogError("Container of type " + name + " is not registered.", LogTag), nullptr;
    }
    Ref<IPopup> view;
    Guarded("popup template", [&] {
        Ref<Object> made = Template::Make(popup->Template);
        made->SetActive(false); // hidden until it opens
        Template::Bring(made.Get(), container->Container());
        view = made->Get<IPopup>();
        if (view && view->Type() == type) return;
        Destroy(made);
        view = nullptr;
        throw std::runtime_error(popup->Template + " is not the template of " + NameOf(type));
    });
    if (!view) LogError("Failed to load popup prefab for " + NameOf(type) + ".", LogTag);
    return view;
}

void PopupManager::Register(PopupType type, Ref<IPopup> popup) {
    auto& view = _registeredPopups[type];
    if (!view) view = popup;
}

// ---- closing

std::optional<PopupManager::Shown> PopupManager::TakeFromStack(PopupType type) {
    auto shown = std::ranges::find(_currentPopups, type, &Shown::Type);
    if (shown == _currentPopups.end()) return {};
    Shown taken = *shown;
    _currentPopups.erase(shown);
    return taken;
}

void PopupManager::ClosePopup(PopupType type) {
    if (_blockedClosePopups.contains(type)) return;
    // Off the stack before its view closes, so a second call from there finds no entry and the
    // events fire once.
    auto popup = TakeFromStack(type);
    if (!popup) return CancelPendingPopupsOfType(type); // it isn't open yet, and isn't needed any more
    if (popup->View) Guarded("closing a popup", [&] { popup->View->ClosePopup(); });
    Closed(*popup);
}

void PopupManager::Closed(const Shown& popup) {
    if (popup.Told) {
        LogPopupEvent("ui_hide", popup.Type);
        OnToggleAnyPopupUi(false);
        OnPopupEvent(popup.Type, false);
    }
    Release();
    ShowNextPopupIfAvailable();
}

void PopupManager::Release() {
    // An entry with a destroyed view no longer counts, or it would hold the lock until Tick()
    // removes it.
    auto stopsPlay = [](const Shown& shown) { return shown.View && shown.View->StopsPlay(); };
    if (std::ranges::any_of(_currentPopups, stopsPlay)) return;
    _inputLock.reset();
    _viewLockService->Unlock(LockTagType::Navigation);
}

// Unlike ClosePopup(), it ignores a close block and doesn't tell the view.
void PopupManager::CancelOpenAction(PopupType type) {
    if (auto popup = TakeFromStack(type)) Closed(*popup);
    else Release();
}

void PopupManager::DestroyPopup(PopupType type) {
    _blockedClosePopups.erase(type);
    auto view = _registeredPopups[type];
    _registeredPopups.erase(type);
    // A popup that is still open keeps its stack entry; Tick() finds the view gone and finishes
    // it.
    if (auto* component = dynamic_cast<Component*>(view.Get())) Destroy(component);
}

// ---- questions and blocks

std::optional<PopupType> PopupManager::CurrentPresentedPopup() const {
    if (_currentPopups.empty()) return {};
    return _currentPopups.back().Type;
}
bool PopupManager::IsPresentingPopupOfType(PopupType type) const {
    return std::ranges::count(_currentPopups, type, &Shown::Type);
}
bool PopupManager::IsPresentingAnyPopupOfTypes(const std::vector<PopupType>& types) const {
    return std::ranges::any_of(types, [this](auto type) { return IsPresentingPopupOfType(type); });
}

void PopupManager::BlockAllPopupsExcept(const std::vector<PopupType>& types) {
    for (auto type : EnumUtils<PopupType>::GetValues())
        if (!std::ranges::count(types, type)) _blockedPopups.insert(type);
}
void PopupManager::UnblockAllPopupsExcept(const std::vector<PopupType>& types) {
    // Replaces the whole set: with A blocked, an exception of B leaves B blocked and A free.
    _blockedPopups = {types.begin(), types.end()};
    ShowNextPopupIfAvailable();
}

void PopupManager::LogPopupEvent(const char* event, PopupType type) {
    LogGameEvent(event, {{"ui_type", AnalyticsName(type)}});
}
