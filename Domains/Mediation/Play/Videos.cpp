#include "Domains/Store/StoreDataProvider.h"
#include "platform/ads/LocalAds.h"
#include "platform/ads/LocalConsent.h"
#include "tools/play/Machine.h"

// There is nobody to close the ads, so they close by themselves.
static PlayCommand videos("videos", "paid, broken or none: what happens when the player wants to watch a video",
                          [](PlayCall& call) -> PlayStep {
                              static constexpr float Looked = 2, Wait = 0.05f;
                              auto kind = call.Word();
                              if (kind != "paid" && kind != "broken" && kind != "none")
                                  throw PlayFault("videos can be paid, broken or none, but not " + kind);
                              Inject<LocalAds> ads;
                              ads->NoFill = kind == "none" ? 1 : 0;
                              ads->MostWait = Wait;
                              ads->VideoSeconds = kind == "broken" ? 2 * Looked : Looked / 2;
                              ads->LookedAtFor = Looked;
                              ads->Restock();
                              return {};
                          });

static PlayQuestion watched("watched", "PLACE N: fails unless N videos have paid there since noon", [](PlayCall& call) {
    auto place = call.Word();
    auto count = int32_t(call.Number());
    auto* entry = Inject<StoreDataProvider>()->Saved().MediationSaveData.GetRvSaveData(place);
    int32_t found = entry ? entry->RvShownTodayCount : 0;
    if (found != count) throw PlayFault(Format("%d videos have paid at %s, expected %d", found, place.c_str(), count));
});

static MachineSkill watch(MachineTurn::Lesson, [](MachineHand& hand) {
    if (!Inject<LocalAds>()->IsOpen()) return false;
    if (hand.TapOn("sheet/stay")) return true; // the video stands still while it asks whether to stop
    if (Inject<LocalAds>()->SecondsLeft() > 0 || !hand.TapOn("ad/close")) hand.Wait(1);
    return true;
});
static MachineSkill agree(MachineTurn::Popup, [](MachineHand& hand) { return hand.TapOn("consent/panel/agree"); });
static MachineSkill keepAds(MachineTurn::Popup, [](MachineHand& hand) { return hand.TapOn("noAds/panel/close"); });

static PlayStart agrees([] { // allows ads, unless the player has already answered
    auto consent = Inject<LocalConsent>();
    consent->Update([](auto&) {});
    if (consent->Status() == ConsentStatus::Unknown) consent->Reply(true);
});
