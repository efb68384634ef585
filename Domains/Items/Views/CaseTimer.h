#pragma once
#include "Domains/Data/Items/Grid/CaseGridItem.h"
#include "Domains/Data/Items/ItemVisualConfiguration.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Widgets/Image.h"
#include "engine/scene/Widgets/Label.h"

// Shows how long a case still charges, as a bar and a time. For the board, popups and lessons.
class CaseTimer : public Component {
public:
    void SetupItem(std::shared_ptr<CaseGridItem> item);
    // The case skips the time at once, whatever happens to this view. Only the numbers count down.
    void OverrideTimeLeft(float duration, float secondsLeft, std::function<void()> onComplete = {});
    // At least 0.05, so that the bar is never quite empty.
    static float ChargedPart(const CaseGridItem& item, float secondsLeft);
    void Enabled() override { _shown = -1; } // the case may have been refilled meanwhile
    void Update(float seconds) override;
    DESIGN(Component, _timerText, _timerFill)

private:
    void RunDownTo(float secondsLeft, float duration, std::function<void()> onComplete = {});
    void Show(float secondsLeft);

    Ref<Label> _timerText;
    Ref<Image> _timerFill;
    std::shared_ptr<CaseGridItem> _caseGridItem;
    Running _skipping;
    float _shown = -1; // seconds; -1: nothing yet
    float _sinceUpdate = 0;
    Inject<IItemVisualConfigProvider> _visualConfig;
};
