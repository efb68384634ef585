#pragma once
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Data/UI/HeaderLift.h"
#include "Domains/Data/Widgets/UIPanel.h"

// Every popup derives from this. Its object is the whole popup, dark layer included, and hidden while it is closed.
// A popup that has a payload reads it in Open(data) and then calls Open(); one that cannot open calls
// _popupManager->CancelOpenAction. To go away it calls Close(), never ClosePopup(), which is the manager's.
class PopupUi : public Component, public IPopup {
public:
    // The drawing order of the newest open popup. Lessons put their layers a little above.
    static int CurrentMaxLayer();

    void Open() override;
    void Open(PopupDataPtr) override { Open(); }
    void ClosePopup() final;
    virtual void OpenWithNoPanel();
    virtual void Close() { _popupManager->ClosePopup(Type()); }
    void PlayCloseSequence(); // closes, and tells the manager when it is gone
    DESIGN(Component, _panel, _fadeCanvasGroup, _dimTime, _openTime, _closeTime, _liftsHeader, &PopupUi::Close,
           &PopupUi::PlayCloseSequence)

protected:
    virtual void InitPanel();
    bool PopupActive() const { return bool(_layer); }

    Inject<IPopupManager> _popupManager;
    Ref<UIPanel> _panel; // may be none
    bool _fadeCanvasGroup = true;
    float _dimTime = 0.2f; // seconds; the panel takes the whole open time
    float _openTime = 0.5f, _closeTime = 0.25f;
    bool _liftsHeader = false; // the balances stay in sight

private:
    void CloseWithNoPanel();
    Task<> AwaitPictures();

    // A place in the drawing order, held as long as the popup is open or until it dies.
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
