/*
 * Shows the settings with the player's id and the version, and passes each switch on at once.
 * Opening copies the stored values into the toggles; afterwards music, sound and hints go straight
 * to the settings. Switching notifications on only fires an event, and the permission comes back
 * through another event, which sets the toggle to what was granted.
 */
#include "Domains/Data/Core/IVersion.h"
#include "Domains/Data/Player/IPlayerDataManager.h"
#include "Domains/Data/Support/ISettingsDataProvider.h"
#include "Domains/Data/Support/SettingsEvent.h"
#include "Domains/Popups/Views/PopupUi.h"
#include "engine/scene/Widgets/Label.h"
#include "engine/scene/Widgets/Toggle.h"

namespace {

class SettingsPopup : public PopupUi {
public:
    PopupType Type() const override { return PopupType::Settings; }
    void Created() override {
        Follow(_musicToggle, SettingType::Music);
        Follow(_soundToggle, SettingType::Sound);
        Follow(_hintToggle, SettingType::Hints);
        Listen(_notificationToggle->Switched, &SettingsPopup::OnNotificationsSwitched);
        SettingsObserver::AddListener<SettingsEvent::SettingsUserPermission>(this, &SettingsPopup::OnPermission);
    }
    // The toggles are set before the base opens the popup, so that it doesn't appear with the
    // positions from its last showing.
    void Open() override {
        _userID->SetText(_player->PlayerId());
        _versionText->SetText("VERSION: " + _version->GetFullVersion());
        _musicToggle->SetOn(_settings->MusicOn());
        _soundToggle->SetOn(_settings->SoundOn());
        _hintToggle->SetOn(_settings->HintsOn());
        _notificationToggle->SetOn(_settings->NotificationsOn());
        PopupUi::Open();
    }
    using PopupUi::Open;
    DESIGN(PopupUi, _musicToggle, _soundToggle, _hintToggle, _notificationToggle, _userID, _versionText)

private:
    void Follow(Ref<Toggle> toggle, SettingType setting) {
        Listen(toggle->Switched, [this, setting](bool on) { _settings->ToggleSetting(setting, on); });
    }
    // On isn't stored here, because the permission may be refused. Off needs no permission and is
    // stored directly.
    void OnNotificationsSwitched(bool on) {
        if (on) SettingsObserver::FireEvent<SettingsEvent::NotificationsEnabled>();
        else _settings->ToggleSetting(SettingType::Notifications, false);
    }
    void OnPermission(bool granted) { _notificationToggle->SetOn(granted); }

    Ref<Toggle> _musicToggle, _soundToggle, _hintToggle, _notificationToggle;
    Ref<Label> _userID, _versionText;
    Inject<ISettingsDataProvider> _settings;
    Inject<IPlayerIdentify> _player;
    Inject<IVersion> _version;
};
COMPONENT(SettingsPopup)

} // namespace
