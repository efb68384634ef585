#include "Domains/Data/Items/Events/StorageEvent.h"
#include "Domains/Data/Items/Storage/IStorageController.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Data/Sound/SfxManager.h"
#include "Domains/Data/UI/Hints.h"
#include "Domains/Data/Widgets/BoardLowerMenuItemView.h"
#include "engine/scene/Moves.h"

// The wardrobe in the footer. Its door opens for a dragged thing, and a tap opens the popup.
class StorageBoardFooterView : public BoardLowerMenuItemView, public IStorageDoor {
public:
    bool IsLocked() const override { return _lockUi && _lockUi->IsLocked(); }
    void Created() override {
        BoardLowerMenuItemView::Created();
        _scope.Offer<IStorageDoor>(*this);
        StorageObserver::AddListener<StorageEvent::StorageDoorToggle>(this, &StorageBoardFooterView::ToggleDoor);
        StorageObserver::AddListener<StorageEvent::StorageFull>(this, &StorageBoardFooterView::ShowFull);
        StorageObserver::AddListener<StorageEvent::StorageItemAdded>(this, &StorageBoardFooterView::OnItemAdded);
    }
    DESIGN(BoardLowerMenuItemView, _openGo, _closedGo, _moveSound)

private:
    void OnClick() override {
        if (TryClickLockedFeature()) _popupManager->PresentPopup(PopupType::Storage);
    }
    void ToggleDoor(bool open) {
        bool opens = open && !IsLocked() && _storage->AvailableStorage() > 0;
        if (_openGo->Active() == opens) return;
        _openGo->SetActive(opens);
        _closedGo->SetActive(!opens);
        Play(PunchScale(_button, 0.12f, 0.3f));
    }
    void OnItemAdded(int32_t) {
        SfxManager::PlayClip(_moveSound);
        Play(PunchScale(_button, 0.2f, 0.4f));
    }
    void ShowFull() {
        Play(PunchScale(_button, 0.2f, 0.4f));
        ShowTextHint("FULL", _button->GetObject().WorldPosition());
    }

    Ref<Object> _openGo, _closedGo;
    std::string _moveSound;
    Services _scope;
    Inject<IPopupManager> _popupManager;
    Inject<IStorageDataProvider> _storage;
};
COMPONENT(StorageBoardFooterView)
