#include "Domains/Popups/Views/PopupUi.h"
#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Assets/AddressableLoadingTracker.h"
#include "Domains/Data/Common/EnumUtils.h"
#include "Domains/Data/Popups/ILoadingScreenManager.h"
#include "Domains/Data/Sound/SfxManager.h"
#include "engine/scene/PagesBelow.h"
#include "engine/scene/Pointer.h"

static constexpr float CloseSequenceTimeFactor = 1.5f;
static constexpr int FirstLayer = 7, LayerStep = 3;

static std::set<int> openLayers;

int PopupUi::CurrentMaxLayer() { return openLayers.empty() ? FirstLayer : *openLayers.rbegin(); }
PopupUi::Layer::Layer(bool liftsHeader) : Order(CurrentMaxLayer() + LayerStep) {
    openLayers.insert(Order);
    if (liftsHeader) Header.emplace(Order + LayerStep - 1); // the next popup covers it
}
PopupUi::Layer::~Layer() { openLayers.erase(Order); }

void PopupUi::InitPanel() { _panel->Init(_openTime, _closeTime); }

void PopupUi::Open() {
    if (_popupManager->IsPopupBlocked(Type())) return _popupManager->CancelOpenAction(Type());
    OpenWithNoPanel();
    if (!PopupActive()) return;
    if (_panel) {
        InitPanel();
        _panel->Open();
    }
    LogGameEvent("ui_shown", {{"ui_type", AnalyticsName(Type())}});
}

void PopupUi::OpenWithNoPanel() {
    if (PopupActive()) return;
    if (!_popupManager->IsPresentingPopupOfType(Type())) return; // closed before it was ready to open
    if (_panel) SfxManager::PlayClip(_panel->OpenClip());
    _layer = std::make_unique<Layer>(_liftsHeader);
    GetObject().SetSorting(Sort{0, _layer->Order, true});
    GetObject().MoveToLast();
    _fading.Stop();
    _sequence.Stop();
    if (!GetObject().Active()) GetObject().SetAlpha(_fadeCanvasGroup ? 0 : 1);
    SetActive(true);
    GetObject().SetLocked(false);
    GetObject().SetHidden(false); // it may have been closed while it waited
    Pointer::LockBriefly();
    AwaitPictures().Forget();
    _fading = Play(FadeTo(this, 1, _fadeCanvasGroup ? _dimTime : 0).Ease(Ease::OutSine).Real());
}

// Waits for all pictures, but no longer than the popup is open.
static Task<> WhenWhole(Ref<AddressableLoadingTracker> popup) {
    static constexpr float Longest = 10; // seconds
    std::optional<PagesBelow> pages;
    auto isWhole = [&] {
        if (!popup || !popup->GetObject().ActiveInTree()) return true;
        if (!popup->IsAllLoaded()) return false;
        if (!pages) pages.emplace(popup->GetObject());
        return pages->AreReady();
    };
    co_await Until(isWhole, RealSeconds(Longest));
}

// The popup opens at once, but stays invisible until it has all pictures. If that takes time, a loading sign appears.
Task<> PopupUi::AwaitPictures() {
    static constexpr float Unnoticed = 0.3f; // seconds
    PagesBelow soon(GetObject());
    co_await NextFrame(); // nothing is drawn before that, and by then the popup knows all its pictures
    auto tracker = AddressableLoadingTracker::Of(GetObject());
    tracker->StartTracking();
    auto whole = WhenWhole(tracker);
    if (whole.Done() && !PagesBelow(GetObject()).FramesToSend()) co_return;
    GetObject().SetHidden(true);
    if (!co_await Until([&] { return whole.Done(); }, RealSeconds(Unnoticed)) && Type() != PopupType::Loading)
        co_await Inject<ILoadingScreenManager>()->ShowLoadingScreenForOperation([whole](auto) { return whole; }, 0);
    co_await Frames(PagesBelow(GetObject()).FramesToSend());
    GetObject().SetHidden(false);
    Pointer::LockBriefly();
}

void PopupUi::ClosePopup() {
    if (!PopupActive()) return;
    CloseWithNoPanel();
    if (_panel) _panel->Close();
}

void PopupUi::CloseWithNoPanel() {
    if (_panel) SfxManager::PlayClip(_panel->CloseClip());
    _layer.reset();
    GetObject().SetLocked(true, true);
    _fading.Stop();
    auto hide = [this] { SetActive(false); };
    _fading = _fadeCanvasGroup ? Play(FadeTo(this, 0, _closeTime).Ease(Ease::InSine).Real().OnDone(hide))
                               : After(RealSeconds(_closeTime), hide);
}

void PopupUi::PlayCloseSequence() {
    if (_popupManager->IsCloseBlocked(Type())) return;
    ClosePopup();
    _sequence = After(RealSeconds(_closeTime * CloseSequenceTimeFactor), [this] {
        if (_popupManager->IsCloseBlocked(Type())) _popupManager->CancelOpenAction(Type()); // it has already closed
        else Close();
    });
}
