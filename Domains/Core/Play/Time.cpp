/*
 * Two play commands that shorten waiting: one steps through a ring of time scales, the other takes
 * seconds off the countdowns.
 */
#include "Domains/Data/Core/ITimerService.h"
#include "tools/play/Commands.h"

static PlayCommand speed("speed", "makes game time 20, 50 and 100 times as fast, and plain again",
                         [](PlayWords&) -> PlayStep {
                             static constexpr float speeds[] = {1, 20, 50, 100};
                             static size_t now = 0;
                             // The index moves before it is used, so the first call gives 20 and
                             // the fourth is back at 1.
                             Clocks::SetTimeScale(speeds[now = (now + 1) % std::size(speeds)]);
                             Answer(Format("%gX", double(speeds[now])));
                             return {};
                         });

static PlayCommand skip("skip", "UNIT COUNT: all countdowns lose that many units of so many seconds",
                        [](PlayWords& words) -> PlayStep {
                            // Read in its own statement, because C++ doesn't fix the order in
                            // which a product's operands are evaluated.
                            float unit = words.Number();
                            Inject<ITimerService>()->SkipTime(std::abs(unit * words.Number()));
                            return {};
                        });
