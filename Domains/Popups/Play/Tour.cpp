/*
 * Looks for trouble and memory growth by opening popup after popup in alternating scenes. The tour
 * is a small state machine: each step waits for its time, closes what is open, then opens the next
 * popup or changes the scene. A separate question compares the memory of the process with that at
 * its first call, so it has to be asked once before the tour and once after.
 */
#include "Domains/Data/Common/EnumUtils.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Data/Popups/IPopupsAssetsProvider.h"
#include "engine/scene/Scenes.h"
#include "tools/play/Commands.h"
#include <fstream>
#include <iostream>
#include <malloc.h>
#include <unistd.h>

namespace {

// Alternates between studio and board, and opens all popups in each.
struct Tour {
    // One round is one scene with all popups, so it takes two to see both studio and board.
    int Rounds;
    size_t Next = 0;
    // Until this time Step does nothing, which gives the last popup or scene time to appear.
    float Changed = 0; // seconds

    bool Step(float now) {
        constexpr float Entering = 2, Opening = 0.3f;
        // Worked out in the first step, when the provider is available, and kept for later tours.
        static const auto types = [] {
            auto all = EnumUtils<PopupType>::GetValues();
            std::erase_if(all, [](PopupType type) { // some types have no popup yet
                auto popup = Inject<IPopupsAssetsProvider>()->GetPopup(type);
                return !popup || popup->Template.empty();
            });
            return all;
        }();
        if (now < Changed) return false;
        Inject<IPopupManager> popups;
        popups->CancelPopupsQueue();
        while (auto top = popups->CurrentPresentedPopup()) popups->ClosePopup(*top), popups->CancelOpenAction(*top);
        // Checked after closing, so the tour ends with no popup open. With two types and one
        // round, popups open at 0 and 0.3 s, the scene changes at 0.6 s and the tour ends at 2.6
        // s.
        if (Rounds == 0) return true;
        if (Next == types.size()) {
            Next = 0;
            Rounds--;
            Scenes::Enter(Scenes::Current() == "GameScene" ? "LobbyScene" : "GameScene");
            Changed = now + Entering;
        } else {
            popups->PresentPopup(types[Next++]);
            Changed = now + Opening;
        }
        return false;
    }
};

} // namespace

static PlayCommand tour("tour", "ROUNDS: studio and board in turn, with every popup that opens by itself",
                        [](PlayWords& call) -> PlayStep {
                            auto tour = std::make_shared<Tour>(int(call.Number()));
                            return [tour](float seconds) { return tour->Step(seconds); };
                        });

static PlayQuestion grown("grown", "MB: the process may hold so much more than at the first call", [](PlayCall& call) {
    static std::optional<double> first;
    // Gives free heap memory back to the system, or it would count as growth.
    malloc_trim(0);
    long pages = 0, resident = 0;
    // The second number is the resident memory in pages: 51200 pages of 4096 bytes are 200 MB.
    std::ifstream("/proc/self/statm") >> pages >> resident;
    double now = double(resident * sysconf(_SC_PAGESIZE)) / 1048576, limit = double(call.Number());
    // The first value is never replaced, so slow growth adds up over many calls.
    if (!first) first = now;
    std::cout << "Popups and scenes, MB more than at first: " << now - *first << ", at most " << limit << '\n';
    if (now - *first > limit) throw PlayFault("the memory grows");
});
