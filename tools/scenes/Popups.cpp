// A scene with a button for each popup of the game.
#include "Domains/Data/Common/EnumUtils.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Data/Popups/IPopupsAssetsProvider.h"
#include "engine/scene/Button.h"
#include "engine/scene/Widgets/Label.h"

namespace {

class PopupStarter : public Component {
    void Created() override {
        for (auto type : EnumUtils<PopupType>::GetValues()) {
            if (!_assets->GetPopup(type)) continue;
            std::string name(EnumTableOf<PopupType>().ByValue(int(type))->Name);
            auto button = Instantiate<Button>("gallery/button", _buttons);
            button->GetObject().Name = name;
            button->GetObject().Find<Label>("text")->SetText(name);
            Listen(button->Clicked, [this, type] { Open(type); });
        }
    }
    void Open(PopupType type) {
        PopupDataPtr data;
        if (type == PopupType::GeneralError || type == PopupType::NetworkError)
            data = std::make_shared<GenericPopupData>(
                "The thread broke on the way. Nothing was paid, please try again.", "OOPS!");
        _popupManager->PresentPopup(type, data);
        if (type == PopupType::Loading || type == PopupType::TransitionLoading)
            After(GameSeconds(2), [this, type] { _popupManager->ClosePopup(type); });
    }
    Ref<Object> _buttons;
    Inject<IPopupManager> _popupManager;
    Inject<IPopupsAssetsProvider> _assets;
    DESIGN(Component, _buttons)
};
COMPONENT(PopupStarter)

} // namespace
