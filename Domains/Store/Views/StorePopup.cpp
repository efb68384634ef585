#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Common/EnumUtils.h"
#include "Domains/Data/FTUE/IFtueDataProvider.h"
#include "Domains/Data/Player/IPlayerSaveManager.h"
#include "Domains/Data/Sound/MusicManager.h"
#include "Domains/Data/Sound/SfxManager.h"
#include "Domains/Data/Tasks/ICurrentEpisode.h"
#include "Domains/Data/UI/UIEvents.h"
#include "Domains/Popups/Views/PopupUi.h"
#include "Domains/Store/StoreDataProvider.h"
#include "Domains/Store/Views/StoreViews.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Motions.h"
#include "engine/scene/Pointer.h"
#include "engine/scene/ScrollView.h"

namespace {

// The store: one page with all its sections. The header is drawn above it, so that players see their balances.
class StorePopup : public PopupUi, public IStoreEngagement {
public:
    PopupType Type() const override { return PopupType::Store; }
    void Created() override;
    using PopupUi::Open;
    void Open(PopupDataPtr data) override;
    void HandleEngagement(StoreEngagementType engagement) override {
        if (!std::ranges::count(_engagements, engagement)) _engagements.push_back(engagement);
    }

private:
    struct Section {
        StoreSectionType SectionType{};
        Ref<Object> Root;
        FIELDS(SectionType, Root)
    };
    static constexpr const char* Music = "shop";
    void ShowSections();
    void PlayEntry();
    void GoToSection(const StoreSectionOpenData& target);
    void Leave();

    Ref<ScrollView> _scroll;
    Ref<Object> _awning;
    std::vector<Section> _sections;
    DESIGN(PopupUi, _scroll, _awning, _sections)

    Services _scope;
    std::vector<StoreEngagementType> _engagements;
    int64_t _opened = 0;      // 0: closed
    std::string _musicBefore; // the scene's, or that of an open sketchbook
    Inject<StoreDataProvider> _store;
    Inject<IPurchaseService> _purchases;
    Inject<IFtueDataProvider> _ftueDataProvider;
    Inject<ICurrentEpisode> _episode;
    Inject<IPlayerSaveManager> _playerProgress;
};

// Players who need gems or coins see them at once.
static StoreSectionType SectionFor(StoreOpeningType trigger) {
    switch (trigger) {
    case StoreOpeningType::GemBar:
    case StoreOpeningType::OOG: return StoreSectionType::GemOffers;
    case StoreOpeningType::CoinBar:
    case StoreOpeningType::OOC: return StoreSectionType::CoinOffers;
    default: return StoreSectionType::None;
    }
}

void StorePopup::Created() {
    _scope.Offer<IStoreEngagement>(*this);
    Listen(_purchases->Granted, [this](const Purchase&) { HandleEngagement(StoreEngagementType::IAP); });
    // Prices change at noon and when a coupon ends. A finger may already be on its way to an old one.
    Listen(_store->TurnedOver, &Pointer::LockBriefly);
    Listen(_purchases->PricesChanged, &Pointer::LockBriefly);
    Listen(_popupManager->OnPopupEvent, [this](PopupType type, bool isOpen) {
        if (type == Type() && !isOpen && _opened) Leave();
    });
}

void StorePopup::Open(PopupDataPtr data) {
    auto visit = std::dynamic_pointer_cast<StorePopupData>(data);
    if (!visit) return _popupManager->CancelOpenAction(Type());
    PopupUi::Open();
    if (!PopupActive()) return;
    if (visit->TriggerType == StoreOpeningType::OOI) ++_store->Saved().DailyStoreCaps.OOI;
    ++_store->Saved().TimesOpened;
    _opened = TimeUtils::GetCurrentUtcTimestampMillis();
    _engagements.clear();
    SfxManager::PlayClip("shop_bell");
    _musicBefore = MusicManager::Track();
    MusicManager::PlayClip(Music);
    ShowSections();
    _scroll->Stop();
    _scroll->SetPart(0);
    GoToSection(visit->SectionOpenData.value_or(StoreSectionOpenData{SectionFor(visit->TriggerType), true}));
    PlayEntry();
    LogGameEvent("store_opened", {{"store_trigger", EnumUtils<StoreOpeningType>::GetDisplayName(visit->TriggerType)},
                                  {"current_screen", visit->ScreenName},
                                  {"episode_number", _episode->CurrentEpisodeId()}});
}

// The first visits show fewer sections.
void StorePopup::ShowSections() {
    for (auto& section : _sections) section.Root->SetActive(true);
    for (auto& section : GetObject().All<IStoreSection>()) section->Open(); // a section may hide itself
    auto& partial = _ftueDataProvider->PartialStore();
    if (_store->Saved().TimesOpened > partial.TriggersCount) return;
    for (auto& section : _sections)
        if (std::ranges::count(partial.ExclusionSectionIds, int32_t(section.SectionType)))
            section.Root->SetActive(false);
}

// The awning falls into place, and the first sections rise below it.
void StorePopup::PlayEntry() {
    static constexpr float Step = 0.06f; // seconds
    Play(Motion("awningFalls", _awning).Real());
    int shown = 0;
    for (auto* section : _scroll->Content()->Children())
        if (section->Active() && shown < 4) Play(Motion("contentFollows", section, Step * float(shown++)).Real());
}

void StorePopup::GoToSection(const StoreSectionOpenData& target) {
    static constexpr float ScrollSeconds = 0.5f;
    static constexpr float HeadHeight = 232; // the top of a section, with its title and the "i" of its things
    static constexpr float FootHeight = 32;  // the part of a section below its buttons
    auto section = std::ranges::find(_sections, target.TargetSection, &Section::SectionType);
    if (section == _sections.end() || !section->Root->ActiveInTree()) return;
    Layout::RebuildAll();
    auto& content = *_scroll->Content();
    auto root = section->Root;
    while (root->Parent() != _scroll->Content()) root = root->Parent();
    auto startOf = [](const Object& object) { return -object.AreaInParent().Y - object.AreaInParent().H; };
    float shown = _scroll->GetObject().Size().Y, awning = content.Get<Layout>()->Margins().Top;
    float room = std::max(0.f, content.Size().Y - shown), offset = std::clamp(startOf(*root) - awning, 0.f, room);
    // If the close button covered the head of another section, show all of that section, too.
    for (auto* other : content.Children())
        if (float hidden = offset + awning - startOf(*other); other->Active() && hidden > 0 && hidden < HeadHeight)
            offset = std::max(offset - hidden, -root->AreaInParent().Y - FootHeight - shown);
    float part = room > 0 ? offset / room : 0;
    if (target.IsImmediately) _scroll->SetPart(part);
    else Play(Animate(0, part, ScrollSeconds, [this](float now) { _scroll->SetPart(now); }).Ease(Ease::OutSine).Real());
}

void StorePopup::Leave() {
    if (MusicManager::Track() == Music) MusicManager::PlayClip(_musicBefore); // unless the book above plays its own
    std::string engagements;
    for (auto engagement : _engagements)
        engagements += (engagements.empty() ? "" : ",") + EnumUtils<StoreEngagementType>::GetDisplayName(engagement);
    auto seconds = (TimeUtils::GetCurrentUtcTimestampMillis() - std::exchange(_opened, 0)) / 1000;
    LogGameEvent("store_closed", {{"store_engagement", engagements.empty() ? "none" : engagements},
                                  {"time_to_close", std::max(seconds, int64_t(0))},
                                  {"episode_number", _episode->CurrentEpisodeId()}});
    _playerProgress->SaveProgress(SavePriority::Low, "Store Closed");
}
COMPONENT(StorePopup)

// The store covers the tile where gifts arrive. This picture of it slides in from the side while gifts fly to it.
class AvatarDisplayUI : public Component {
public:
    void Created() override {
        UiEventsObserver::AddListener<UIEvents::UiGiftUpdate>(this, [this](const UiGiftItemUpdateData&) { Show(); });
        UiEventsObserver::AddListener<UIEvents::UiGiftSpriteUpdate>(this,
                                                                    [this](const UiGiftSpriteUpdateData&) { Show(); });
        _hidden = GetObject().Position().X;
    }
    DESIGN(Component, _shown)

private:
    void Show() {
        static constexpr float TimeToHide = 2.5f, MoveAnimationDuration = 0.5f;
        if (!GetObject().ActiveInTree()) return;
        _sliding = Play(MoveToX(this, _shown, MoveAnimationDuration)
                            .Ease(Ease::OutBack)
                            .Wait(TimeToHide)
                            .Then(MoveToX(this, _hidden, MoveAnimationDuration).Ease(Ease::InSine))
                            .Real());
    }
    float _shown = 0, _hidden = 0; // x
    Running _sliding;
};
COMPONENT(AvatarDisplayUI)

} // namespace
