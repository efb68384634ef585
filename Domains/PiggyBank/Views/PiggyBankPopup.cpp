#include "Domains/Data/Analytics/IEventLogger.h"
#include "Domains/Data/Assets/AddressableUiImage.h"
#include "Domains/Data/Common/EnumUtils.h"
#include "Domains/Data/Core/CommonUtils.h"
#include "Domains/Data/Items/Interfaces/IItemsRewardsController.h"
#include "Domains/Data/Sound/SfxManager.h"
#include "Domains/PiggyBank/PiggyBankDataProvider.h"
#include "Domains/Popups/Views/PopupUi.h"
#include "engine/scene/Button.h"
#include "engine/scene/Motions.h"
#include "engine/scene/Widgets/Bar.h"
#include "engine/scene/Widgets/Image.h"
#include "engine/scene/Widgets/Label.h"

namespace {

// A goal on the bar: a number of stars and the coins that they are worth.
class PiggyBankMileStone : public Component {
public:
    void Setup(int32_t stars, int32_t coins) {
        _stars->SetText(std::to_string(stars));
        _coins->SetText(CommonUtils::FormatThousands(coins));
    }
    void ToggleComplete(bool isCompleted) {
        if (isCompleted && !_completed->Active()) Play(Motion("pop", _completed));
        _completed->SetActive(isCompleted);
        _coinRow->SetActive(!isCompleted);
    }
    DESIGN(Component, _stars, _coins, _coinRow, _completed)

private:
    Ref<Label> _stars, _coins;
    Ref<Object> _coinRow, _completed;
};
COMPONENT(PiggyBankMileStone)

// Stars fill the pig, and four taps smash it. The last tap pays the coins.
class PiggyBankPopup : public PopupUi {
public:
    PopupType Type() const override { return PopupType::PiggyBank; }
    void Created() override {
        Listen(_smashButton->Clicked, &PiggyBankPopup::BeginSmash);
        Listen(_tapArea->Clicked, &PiggyBankPopup::NextSmashStep);
        Listen(_infoButton->Clicked, [this] { _popupManager->PresentAbove(PopupType::PiggyBankHowTo); });
        _pigPlace = _pigStand->Position();
        _raysPlace = _rays->Position();
    }
    using PopupUi::Open;
    void Open(PopupDataPtr data) override {
        auto visit = std::dynamic_pointer_cast<PiggyBankPopupData>(data);
        if (!visit || !_bank->HasTiers()) return _popupManager->CancelOpenAction(Type());
        _visit = visit;
        if (PopupActive()) return;
        PopupUi::Open();
        if (!PopupActive()) return;
        _bank->Saved().DidShowAnnouncement = true; // players who have seen the bank need no introduction
        LogGameEvent("piggy_opened", {{"piggy_id", _bank->Tiers()[_bank->TierOf(_bank->Stars())].Id},
                                      {"source", EnumUtils<PiggyBankStatus>::GetDisplayName(visit->Status)}});
        ShowDetails();
    }
    DESIGN(PopupUi, _pig, _pigStand, _rays, _shards, _percentage, _percentageText, _descriptionText,
           _currentCoinValueText, _fill, _progressBarXp, _fillShine, _mileStones, _boostCoinText, _subTextSmash,
           _smashButton, _okayButton, _infoButton, _details, _smashed, _smashedCoins, _tapToSmash, _tapArea)

private:
    static constexpr int SmashTaps = 4;

    void ShowDetails() {
        _details->SetActive(true);
        _smashed->SetActive(false);
        _shards->SetActive(false);
        _tapToSmash->SetActive(false);
        _tapArea->SetActive(false);
        _pig->SetActive(true);
        _pigStand->SetPosition(_pigPlace);
        _rays->SetPosition(_raysPlace);
        _pig->GetObject().SetScale(1);
        ShowMileStones();
        FillUp();
    }
    void ShowMileStones() {
        auto& tiers = _bank->Tiers();
        for (size_t i = 0; i < _mileStones.size(); ++i) {
            _mileStones[i]->SetActive(i + 1 < tiers.size());
            if (i + 1 >= tiers.size()) continue;
            auto stars = uint32_t(tiers[i + 1].StarCap);
            _mileStones[i]->Setup(int32_t(stars), _bank->CoinsFor(stars, i + 1));
            PlaceOnBar(_mileStones[i]->GetObject(), Part(float(stars)));
        }
    }
    void FillUp() { // starts at the level that the player last saw
        uint32_t stars = _bank->Stars();
        float from = float(std::min(_bank->LastXp(), stars)), to = float(std::min(stars, _bank->Cap()));
        _bank->SetLastXp(stars);
        _tier = _bank->TierOf(uint32_t(from));
        ShowTier();
        ShowLevel(from);
        ShowTexts(stars);
        if (to > from) SfxManager::PlayClip("piggy_fills");
        _filling = Play(Animate(from, to, 1, [this](float level) { RiseTo(level); }).Delay(0.4f).Real());
    }

    // The bar fills fast at first and slowly near the end.
    float Part(float level) const { return 1 - std::sqrt(std::max(0.f, 1 - level / float(_bank->Cap()))); }
    void PlaceOnBar(Object& object, float part) {
        float width = _fill->GetObject().Size().X;
        object.SetPosition({width * (std::min(part, 0.97f) - 0.5f), object.Position().Y});
    }
    static uint32_t StarsAt(float level) { return uint32_t(std::lround(level)); }
    void ShowLevel(float level) {
        uint32_t stars = StarsAt(level);
        _fill->SetFill(Part(level));
        PlaceOnBar(*_fillShine, Part(level));
        _fillShine->SetActive(level > 0);
        _progressBarXp->SetText(std::to_string(stars));
        float place = std::clamp(Part(level) - 0.06f, 0.11f, 0.86f); // near the fill's end, but behind no goal
        for (auto& tier : _bank->Tiers())
            if (float goal = Part(float(tier.StarCap)); std::abs(place - goal) < 0.1f) place = goal + 0.1f;
        PlaceOnBar(_progressBarXp->GetObject(), place);
        _currentCoinValueText->SetText(CommonUtils::FormatThousands(
            _visit->ForcedSmash ? _bank->CoinsInside(true) : _bank->CoinsFor(stars, _bank->TierOf(stars))));
    }
    void RiseTo(float level) {
        ShowLevel(level);
        if (size_t tier = _bank->TierOf(StarsAt(level)); tier != _tier) Grow(tier);
    }
    void Grow(size_t tier) {
        _tier = tier;
        LogGameEvent("piggy_upgrade", {{"piggy_id", _bank->Tiers()[tier].Id}});
        ShowTier();
        SfxManager::PlayClip("piggy_grows");
        Play(PunchScale(_pig, Vec2{0.08f, -0.08f}, 0.4f).Real());
        Play(Motion("pop", _percentage).Real());
    }
    void ShowTier() {
        auto& setting = _bank->Tiers()[_tier];
        _pig->Show("piggy-" + std::to_string(std::min(_tier + 1, size_t(3))));
        int percent = int(std::lround((setting.Multiplier - 1) * 100));
        _percentage->SetActive(percent > 0);
        _percentageText->SetText("+" + std::to_string(percent) + "%");
        for (size_t i = 0; i < _mileStones.size(); ++i) _mileStones[i]->ToggleComplete(_tier > i);
    }
    void ShowTexts(uint32_t stars) {
        bool isFull = stars >= _bank->Cap();
        _descriptionText->SetText(_visit->ForcedSmash ? "START DESIGNING\nYOUR NEXT SKETCHBOOK"
                                  : isFull            ? "YOUR PIGGY IS FULL!"
                                                      : "COLLECT STARS TO GET\nCOINS FROM PIGGY");
        _boostCoinText->SetActive(!isFull);
        _subTextSmash->SetActive(stars > 0);
        _smashButton->SetActive(stars > 0);
        _okayButton->SetActive(stars == 0);
    }

    // ---- smashing

    void BeginSmash() {
        _filling.Finish();
        _taps = 0;
        _details->SetActive(false);
        _tapToSmash->SetActive(true);
        _tapArea->SetActive(true);
        Vec2 middle = _smashed->Position();
        Play(MoveTo(_pigStand, middle, 0.3f).Ease(Ease::OutSine).Real());
        Play(MoveTo(_rays, middle, 0.3f).Ease(Ease::OutSine).Real());
        LogGameEvent("piggy_smash", {{"piggy_id", _bank->Tiers()[_tier].Id}});
    }
    void NextSmashStep() {
        if (_taps >= SmashTaps) return FlyCoins();
        SfxManager::PlayClip("piggy_smash_" + std::to_string(++_taps));
        if (_taps == SmashTaps) return Break();
        Play(ShakeRotation(_pig, float(6 + 4 * _taps), 0.4f).Real());
        Play(PunchScale(_pig, 0.1f, 0.4f).Real());
    }
    void Break() {
        _coins = _bank->Smash(_visit->ForcedSmash);
        _pig->SetActive(false);
        _shards->SetActive(true);
        _tapToSmash->SetActive(false);
        _smashed->SetActive(true);
        _smashedCoins->SetText(CommonUtils::FormatThousands(_coins));
        Play(Motion("pop", _smashed).Real());
    }
    void FlyCoins() {
        _rewards->CollectCurrencyReward(CurrencyType::Coins, _coins, _smashed->WorldPosition(), "piggy",
                                        RewardPart::ViewOnly);
        if (_bank->Stars() > 0 && !_visit->ForcedSmash) return ShowDetails();
        Close();
        if (_visit->AfterSmash) _visit->AfterSmash();
    }

    Ref<AddressableUiImage> _pig;
    Ref<Object> _pigStand, _rays, _shards;
    Ref<Object> _percentage, _fillShine, _boostCoinText, _subTextSmash, _details, _smashed, _tapToSmash;
    Ref<Label> _percentageText, _descriptionText, _currentCoinValueText, _progressBarXp, _smashedCoins;
    Ref<Bar> _fill;
    std::vector<Ref<PiggyBankMileStone>> _mileStones; // one for each tier except the first
    Ref<Button> _smashButton, _okayButton, _infoButton, _tapArea;
    std::shared_ptr<PiggyBankPopupData> _visit;
    Vec2 _pigPlace, _raysPlace;
    size_t _tier = 0;
    int _taps = 0;
    int32_t _coins = 0;
    Running _filling;
    Inject<PiggyBankDataProvider> _bank;
    Inject<IItemsRewardsController> _rewards;
};
COMPONENT(PiggyBankPopup)

// Appears once, when the last sketch is drawn.
class PiggyBankAnnouncementPopup : public PopupUi {
public:
    PopupType Type() const override { return PopupType::PiggyBankAnnouncement; }
    void Open() override {
        if (_bank->Saved().DidShowAnnouncement || !_bank->Available()) return _popupManager->CancelOpenAction(Type());
        PopupUi::Open();
        if (!PopupActive()) return;
        _bank->Saved().DidShowAnnouncement = true;
        LogGameEvent("piggy_intro");
    }
    using PopupUi::Open;
    void Close() override {
        PopupUi::Close();
        auto visit = std::make_shared<PiggyBankPopupData>(PiggyBankStatus::Intro);
        bool waits = _popupManager->IsPresentingPopupOfType(PopupType::RateUs);
        if (waits) _popupManager->PresentPopup(PopupType::PiggyBank, visit);
        else _popupManager->PresentAbove(PopupType::PiggyBank, visit);
    }

private:
    Inject<PiggyBankDataProvider> _bank;
};
COMPONENT(PiggyBankAnnouncementPopup)

class PiggyBankHowToPlayPopup : public PopupUi {
public:
    PopupType Type() const override { return PopupType::PiggyBankHowTo; }
    void Open() override {
        PopupUi::Open();
        LogGameEvent("piggy_htp_open");
    }
    using PopupUi::Open;
    void Close() override {
        PopupUi::Close();
        LogGameEvent("piggy_htp_closed");
    }
};
COMPONENT(PiggyBankHowToPlayPopup)

} // namespace
