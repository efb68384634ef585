#pragma once
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Data/UI/HeaderLift.h"
#include "Domains/Data/Widgets/UIPanel.h"

// The base of all popups. Its object is the whole popup, including the dark layer, and is hidden while the popup is
// closed. A popup with data reads it in Open(data) and then calls Open(). If it can't open, it calls
// _popupManager->CancelOpenAction. To close itself it calls Close(). ClosePopup() is only for the manager.
class PopupUi : public Component, public IPopup {
public:
    // The drawing order of the newest open popup. Lessons draw above it.
    static int CurrentMaxLayer();

    void Open() override;
    void Open(PopupDataPtr) override { Open(); }
    void ClosePopup() final;
    virtual void OpenWithNoPanel();
    virtual void Close() { _popupManager->ClosePopup(Type()); }
    void PlayCloseSequence(); // closes, and calls Close() once it has faded out
    DESIGN(Component, _panel, _fadeCanvasGroup, _dimTime, _openTime, _closeTime, _liftsHeader, &PopupUi::Close,
           &PopupUi::PlayCloseSequence)

protected:
    virtual void InitPanel();
    bool PopupActive() const { return bool(_layer); }

    Inject<IPopupManager> _popupManager;
    Ref<UIPanel> _panel; // may be null
    bool _fadeCanvasGroup = true;
    float _dimTime = 0.2f; // seconds; the panel takes the whole open time
    float _openTime = 0.5f, _closeTime = 0.25f;
    bool _liftsHeader = false; // the balances stay visible

private:
    void CloseWithNoPanel();
    Task<> AwaitPictures();

    // The popup's place in the drawing order, kept while it is open.
    struct Layer {
        int Order;
        std::optional<HeaderLift> Header;
        explicit Layer(bool liftsHeader);
        ~Layer();
        Layer(const Layer&) = delete;
    };
    std::unique_ptr<Layer> _layer;
    Running _fading, _sequence;
};
