// A scene with a button for each popup of the game, and for each situation that may disturb one.
#include "Domains/Data/Common/EnumUtils.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Data/Popups/IPopupsAssetsProvider.h"
#include "engine/scene/Button.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Widgets/Label.h"

namespace {

class PopupStarter : public Component {
    void Created() override {
        for (auto type : EnumUtils<PopupType>::GetValues())
            if (_assets->GetPopup(type)) {
                std::string name(EnumTableOf<PopupType>().ByValue(int(type))->Name);
                Add(_buttons, name, name, [this, type] { Open(type); });
            }
        Add(_cases, "twoAtOnce", "Two at once", [this] {
            Open(PopupType::GeneralError);
            Open(PopupType::NotEnoughDiskSpace);
        });
        Add(_cases, "oneOverAnother", "One over another", [this] {
            Open(PopupType::Loading); // closes first, although it is at the bottom
            Open(PopupType::GeneralError, PopupPresentationMode::Additive);
        });
        Add(_cases, "closedWhileItOpens", "Closed while it opens", [this] {
            Open(PopupType::GeneralError);
            After(GameSeconds(0.1f), [this] { _popupManager->ClosePopup(PopupType::GeneralError); });
        });
        Add(_cases, "whileALessonRuns", "While a lesson runs", [this] {
            _popupManager->BlockAllPopupsExcept({});
            Open(PopupType::GeneralError);
            After(GameSeconds(1), [this] { _popupManager->UnblockAllPopupsExcept({}); });
        });
        Add(_cases, "sceneLeft", "Scene left and entered", [this] {
            Open(PopupType::GeneralError);
            After(GameSeconds(0.4f), [] { Scenes::Enter(Scenes::Current()); });
        });
    }
    void Add(Ref<Object> where, const std::string& name, const std::string& text, std::function<void()> act) {
        auto button = Instantiate<Button>("gallery/button", where);
        button->GetObject().Name = name;
        button->GetObject().Find<Label>("text")->SetText(text);
        Listen(button->Clicked, std::move(act));
    }
    void Open(PopupType type, PopupPresentationMode mode = PopupPresentationMode::Single) {
        PopupDataPtr data;
        if (type == PopupType::GeneralError || type == PopupType::NetworkError)
            data = std::make_shared<GenericPopupData>(
                "The thread broke on the way. Nothing was paid, please try again.", "OOPS!");
        _popupManager->PresentPopup(type, data, -1, mode);
        if (type == PopupType::Loading || type == PopupType::TransitionLoading)
            After(GameSeconds(2), [this, type] { _popupManager->ClosePopup(type); });
    }
    Ref<Object> _buttons, _cases;
    Inject<IPopupManager> _popupManager;
    Inject<IPopupsAssetsProvider> _assets;
    DESIGN(Component, _buttons, _cases)
};
COMPONENT(PopupStarter)

} // namespace
