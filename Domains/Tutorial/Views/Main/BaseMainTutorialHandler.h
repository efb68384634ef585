#pragma once
#include "Domains/Tutorial/Views/BaseTutorialHandler.h"
#include "Domains/Tutorial/Views/NextStep.h"

// A lesson of the first two episodes. FtueNew.csv gives their order. The hand always points at what helps most on the
// board as it is now.
class BaseMainTutorialHandler : public BaseTutorialHandler {
public:
    explicit BaseMainTutorialHandler(int32_t episode) : _episode(episode) {}
    bool IsOver(int32_t episode) const override { return episode > _episode; }
    bool CanTryToTriggerTutorial(int32_t episode) override;
    bool IsItsMoment() override { return true; }

protected:
    const FtueOnboardingSetting* OnBoardingSetting() const; // null if the sheet doesn't have this lesson

private:
    int32_t _episode;
};

static constexpr int32_t FirstCaseId = 85; // the laundry hamper
