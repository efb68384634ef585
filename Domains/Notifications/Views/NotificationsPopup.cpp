#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Common/OneTimeFlags.h"
#include "Domains/Data/Common/PlayerCommonKeys.h"
#include "Domains/Data/Currency/CurrencyKeys.h"
#include "Domains/Data/Currency/IUserBalanceService.h"
#include "Domains/Data/Notifications/INotificationController.h"
#include "Domains/Data/Notifications/INotificationsDataProvider.h"
#include "Domains/Data/Notifications/NotificationPrompt.h"
#include "Domains/Data/Support/ISettingsDataProvider.h"
#include "Domains/Data/Support/SettingsEvent.h"
#include "Domains/Data/UI/UIEvents.h"
#include "Domains/Popups/Views/PopupUi.h"
#include "engine/scene/Button.h"
#include "engine/scene/Widgets/Label.h"

namespace {

// Asks for permission to send reminders, and pays gems for it.
class NotificationsPopup : public PopupUi {
public:
    PopupType Type() const override { return PopupType::Notification; }
    void Created() override {
        Listen(_refuseButton->Clicked, &NotificationsPopup::Refuse);
        Listen(_sureButton->Clicked, [this] {
            _waitsForAnswer = true;
            SettingsObserver::FireEvent<SettingsEvent::NotificationsEnabled>();
        });
        SettingsObserver::AddListener<SettingsEvent::SettingsUserPermission>(this, &NotificationsPopup::OnPermission);
    }
    void Open() override {
        if (_settings->NotificationsOn()) return _popupManager->CancelOpenAction(Type());
        _waitsForAnswer = false;
        _gems->SetText("+" + std::to_string(Gems()));
        _flags->CompleteByKey(PlayerCommonKeys::FirstNotificationPromptLoadedKey);
        PopupUi::Open();
    }
    using PopupUi::Open;
    DESIGN(PopupUi, _refuseButton, _sureButton, _gems)

private:
    int32_t Gems() const {
        auto& prompt = _notificationsDataProvider->PromptSettings();
        return prompt ? prompt->RewardGems : 0;
    }
    void OnPermission(bool granted) {
        if (!std::exchange(_waitsForAnswer, false)) return; // another view asked, or the gems are already paid
        if (!granted) return Refuse();
        _notificationController->SendNotifications();
        _userBalanceService->UpdateCurrency(CurrencyType::Gems, Gems(), true,
                                            CurrencyKeys::AnalyticsSoftCurrencySourceKey, "notif_approved");
        UiEventsObserver::FireEvent<UIEvents::UiCollectionUpdate>(
            CurrencyUiCollectionData{GetObject().WorldPosition(), ItemCollectionType::Gems, Gems()});
        Close();
    }
    void Refuse() {
        LogGameEvent("notif_prompt_declined");
        NotificationPrompt::SetTimesRefused(NotificationPrompt::TimesRefused() + 1);
        Close();
    }

    Ref<Button> _refuseButton, _sureButton;
    Ref<Label> _gems;
    bool _waitsForAnswer = false;
    Inject<INotificationController> _notificationController;
    Inject<INotificationsDataProvider> _notificationsDataProvider;
    Inject<IUserBalanceService> _userBalanceService;
    Inject<IOneTimeBool> _flags;
    Inject<ISettingsDataProvider> _settings;
};
COMPONENT(NotificationsPopup)

} // namespace
