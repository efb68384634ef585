#pragma once
#include "Domains/Data/Assets/IImageCacheService.h"
#include "Domains/Data/FTUE/IFtueDataProvider.h"
#include "Domains/Data/Popups/IFreeMoment.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Data/Scene/ISceneDataProvider.h"
#include "Domains/Data/Sketchbook/ISketchBookDataProvider.h"
#include "Domains/Data/Startup/IStartupStep.h"
#include "Domains/Data/Tasks/ICurrentEpisode.h"
#include "Domains/Store/Offers/OfferDataProvider.h"

// The trigger's name is "episode_id" or "po_icon", for example.
class OfferPopupData : public WaitingPopupData {
public:
    using WaitingPopupData::WaitingPopupData;
    static std::shared_ptr<OfferPopupData> From(const PopupDataPtr& data); // also accepts the part that was saved
    bool IsAskedFor = false;                                               // the player tapped the reminder icon
    ItemCollectionType Missing{};                                          // the empty case's collection
};

// Opens the offers of one kind at the right moment. Only offers whose pictures are loaded take part, and the first one
// that fits is chosen. It opens at once if it answers a tap. Otherwise it waits until the player may be interrupted.
class BaseOfferService : public Service, public IStartupStep {
public:
    static BaseOfferService& Of(OfferType type);
    virtual BaseOfferDataProvider& Data() const = 0;
    virtual PopupType Popup() const = 0;
    virtual std::vector<std::string_view> GetPopupAssetNames() const = 0; // the popup needs all of them

    std::string GetOfferTypePrefix() const;                                           // like "po"
    std::string GetOfferAssetPath(int32_t offerId, std::string_view assetName) const; // "bg": "po/12/po_bg.png"

    // Whether an offer that may open by itself at this moment has to wait for its pictures.
    bool AwaitsPictures(OfferTriggerType moment) const;
    bool TryHandleOfferWithTrigger(OfferTrigger trigger); // true: an offer opens
    void OpenFromIcon(int32_t offerId);
    void OnShown(const OfferPopupData& data); // the popup is open: now the offer counts as seen
    void ResetTriggerableOffers();            // updates all records and reports what can open now

    Task<> Prepare(Progress progress) override; // downloads their pictures. The start doesn't wait for all of them

private:
    void Start() override { Listen(_purchases->Granting, &BaseOfferService::OnBought); }
    bool CanTrigger(const OfferConfig& offer, OfferTrigger trigger);
    OfferSaveData* Ready(const OfferConfig& offer) const; // nullptr: no trigger can open it
    Task<> DownloadPictures(Progress progress);
    bool HasPictures(int32_t offerId) const;
    bool MayAnswer() const;
    void Answer(const std::shared_ptr<OfferPopupData>& data);
    void OnBought(const Purchase& purchase);
    void LogPurchase(const OfferConfig& offer, const Purchase& purchase);
    std::string CurrentScreen() const;

    Task<> _download;
    std::map<int32_t, std::string> _lastTriggers; // by offer id: what has opened it since the game started
    Inject<IImageCacheService> _images;
    Inject<IFtueDataProvider> _ftueDataProvider;
    Inject<ICurrentEpisode> _episode;
    Inject<ISketchBookDataProvider> _sketches;
    Inject<IItemsDataProvider> _items;
    Inject<IPopupManager> _popupManager;
    Inject<IFreeMoment> _moment;
    Inject<ISceneDataProvider> _sceneDataProvider;
    Inject<IPurchaseService> _purchases;
    Inject<IPlayerSaveManager> _playerProgress;
};

class PersonalOfferService : public BaseOfferService {
public:
    BaseOfferDataProvider& Data() const override { return *_data; }
    PopupType Popup() const override { return PopupType::PersonalOffer; }
    StartupPhase Phase() const override { return StartupPhase::PersonalOffers; }
    std::vector<std::string_view> GetPopupAssetNames() const override { return {"frame", "x", "bg", "badge"}; }

private:
    Inject<PersonalOfferDataProvider> _data;
};

class PapOfferService : public BaseOfferService {
public:
    BaseOfferDataProvider& Data() const override { return *_data; }
    PopupType Popup() const override { return PopupType::PickAPack; }
    StartupPhase Phase() const override { return StartupPhase::PapOffers; }
    std::vector<std::string_view> GetPopupAssetNames() const override { return {"frame", "x", "bg"}; }

private:
    Inject<PapOfferDataProvider> _data;
};
