#pragma once
#include "Domains/Data/Items/Grid/CaseGridItem.h"
#include "Domains/Data/Items/ItemVisualConfiguration.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Widgets/Image.h"
#include "engine/scene/Widgets/Label.h"

// How long a case still charges, as a bar and a time: on the board, in popups and in lessons.
class CaseTimer : public Component {
public:
    void SetupItem(std::shared_ptr<CaseGridItem> item); // and shows itself
    // The case has the time at once, whatever happens to this view; only the numbers run down from what was shown.
    void OverrideTimeLeft(float duration, float secondsLeft, std::function<void()> onComplete = {});
    static float ChargedPart(const CaseGridItem& item, float secondsLeft); // of a bar that is never quite empty
    void Update(float seconds) override;
    DESIGN(Component, _timerText, _timerFill)

private:
    void Show(float secondsLeft);

    Ref<Label> _timerText;
    Ref<Image> _timerFill;
    std::shared_ptr<CaseGridItem> _caseGridItem;
    Running _skipping;
    float _shown = -1; // seconds
    float _sinceUpdate = 0;
    Inject<IItemVisualConfigProvider> _visualConfig;
};
