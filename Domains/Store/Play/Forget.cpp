#include "Domains/Data/Mediation/IMediationOffersDataProvider.h"
#include "Domains/Store/StoreDataProvider.h"
#include "tools/play/Commands.h"

static PlayCommand forget("forget", "gems, coupon, ads or offer: what the store remembers of them",
                          [](PlayWords& words) -> PlayStep {
                              auto& saved = Inject<StoreDataProvider>()->Saved();
                              auto what = words.Word();
                              if (what == "gems") {
                                  saved.MediationSaveData.DailyRvFreeGemsCappedCount = 0;
                                  saved.MediationSaveData.LastCappedRvFreeGemsOfferTimestamp = 0;
                              } else if (what == "coupon") saved.StoreRvDiscountHistory.ClearHistory();
                              else if (what == "ads") Inject<IMediationOffersDataProvider>()->ClearMediationHistory();
                              else if (what == "offer") saved.DidPurchaseFirstLimitedTimeOffer = false;
                              else throw PlayFault("the store remembers nothing like " + what);
                              return {};
                          });
