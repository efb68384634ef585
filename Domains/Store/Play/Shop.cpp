// Developers' commands for the store and its offers.
#include "Domains/Data/Assets/IImageCacheService.h"
#include "Domains/Data/Common/EnumUtils.h"
#include "Domains/Data/Mediation/IMediationOffersDataProvider.h"
#include "Domains/Store/Offers/OfferService.h"
#include "Domains/Store/StoreDataProvider.h"
#include "Domains/Store/TodaysSpecials.h"
#include "tools/play/Commands.h"

static BaseOfferService& OffersOfKind(const std::string& kind) {
    auto type = EnumUtils<OfferType>::GetEnumTypeForDisplayName(kind);
    if (!type || type == OfferType::None) throw PlayFault("unknown kind of offer " + kind + ": use po or pap");
    return BaseOfferService::Of(*type);
}

static PlayCommand forget("forget", "gems, coupon, ads, first, po or pap: clears the store's record of them",
                          [](PlayWords& words) -> PlayStep {
                              auto& saved = Inject<StoreDataProvider>()->Saved();
                              auto what = words.Word();
                              if (what == "gems") {
                                  auto& ads = saved.MediationSaveData;
                                  ads.DailyRvFreeGemsCappedCount = 0;
                                  ads.LastCappedRvFreeGemsOfferTimestamp = 0;
                                  if (auto* videos = ads.GetRvSaveData("gems_offer")) videos->RvShownTodayCount = 0;
                              } else if (what == "coupon") saved.StoreRvDiscountHistory.ClearHistory();
                              else if (what == "ads") Inject<IMediationOffersDataProvider>()->ClearMediationHistory();
                              else if (what == "first") saved.DidPurchaseFirstLimitedTimeOffer = false;
                              else OffersOfKind(what).Data().ClearActiveOffers();
                              return {};
                          });

static PlayCommand anyOffer("anyoffer", "po or pap: opens any offer for this player", [](PlayWords& words) -> PlayStep {
    auto& offers = OffersOfKind(words.Word());
    auto ids = offers.Data().GetActiveOfferIds();
    std::erase_if(ids, [&](int32_t id) {
        bool hasPictures = Inject<IImageCacheService>()->TryGetCachedImage(offers.GetOfferAssetPath(id, "bg"));
        return !hasPictures || !offers.Data().Renew(id);
    });
    if (ids.empty()) throw PlayFault("no offer of that kind is for this player");
    Random random;
    offers.OpenFromIcon(ids[size_t(random.Next(int(ids.size())))]);
    return {};
});

static PlayQuestion welcome("welcomeoffer", "on|off: whether the store has the first special", [](PlayCall& call) {
    auto isIt = [](auto& special) { return special.Setting.IsFirstTimeOffer(); };
    bool isThere = std::ranges::any_of(Inject<TodaysSpecials>()->Specials(), isIt);
    if (isThere != (call.Word() == "on"))
        throw PlayFault("the first special is " + std::string(isThere ? "in the store" : "not in the store"));
});
