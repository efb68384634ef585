#include "Domains/Store/NoAdsPopupController.h"

TEST_CASE("time without ads is offered a few times a day, after a few ads each") {
    using Today = NoAdsPopupController::Today;
    const std::pair<Today, bool> cases[] = {{{0, 0, 0, 0}, false}, {{0, 3, 0, 1}, false}, {{2, 0, 1, 0}, true},
                                            {{2, 0, 2, 0}, false}, {{2, 3, 0, 0}, false}, {{2, 3, 0, 1}, true},
                                            {{2, 3, 1, 4}, true},  {{2, 3, 2, 7}, false}, {{2, 3, 1, 5}, false},
                                            {{2, 1, 0, 0}, true}};
    for (auto& [today, isDue] : cases) {
        CAPTURE(today.AdsSeen);
        CHECK(today.IsDue() == isDue);
    }
}
