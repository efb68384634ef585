#include "Domains/Data/Items/Interfaces/IItemInfoDisplay.h"
#include "Domains/Items/Tests/Studio.h"
#include "Domains/Popups/Views/PopupManager.h"

TEST_CASE_FIXTURE(BoardRules, "the details of a goody bag tell what its offer may give") {
    struct Shown : PopupManager, IItemInfoDisplay {
        std::vector<ItemIdAmount> Items;
        int32_t Offer = 0;
        bool IsJoker = false;
        void PresentPopup(PopupType type, PopupDataPtr data, int, PopupPresentationMode) override {
            CHECK(type == PopupType::GoodyBagDetails);
            auto& bag = dynamic_cast<GoodyBagDetailsPopupData&>(*data);
            Items = bag.Items, Offer = bag.BackgroundID, IsJoker = bag.IsJoker;
        }
        using IItemInfoDisplay::ShowGoodyBagInfo;
    } shown;
    GoodyBagItemConfig bag;
    shown.ShowGoodyBagInfo(shown, *this, bag); // nothing in it
    CHECK(shown.Offer == 0);
    bag.CaseSpawnData = {{3, 100}};
    shown.ShowGoodyBagInfo(shown, *this, bag);
    CHECK(shown.Items == std::vector<ItemIdAmount>{{1402, 3}});
    CHECK(shown.Offer == 3);
    CHECK(!shown.IsJoker);
    bag.CaseSpawnData = {{SpecialItemIds::GoodyBagJokerOfferID, 100}};
    shown.ShowGoodyBagInfo(shown, *this, bag);
    CHECK(shown.Items == JokerGoodyBagItemIDCounts());
    CHECK(shown.IsJoker);
}
