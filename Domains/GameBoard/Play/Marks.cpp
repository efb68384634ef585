// Marks on the board for developers.
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "Domains/Data/Support/DebugEvents.h"
#include "Domains/GameBoard/Views/GameManager.h"
#include "Domains/Items/Views/SpawningGridItemView.h"
#include "engine/scene/Button.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "tools/play/Commands.h"

namespace {

// Shows the round of a case, how many things it still has, the next one, and the seconds until its next round.
class CaseItemDebugView : public Component {
public:
    void Update(float) override {
        auto& item = GetObject().Parent()->Get<CaseGridItemView>()->CaseItem();
        int next = item.PeekItemToSpawn().value_or(0);
        _debugText->SetText(Format("round %d\n%d of %d\nnext %d\n%.0f s", int(item.CurrentRound()),
                                   int(item.AvailableSpawnCount()), int(item.CurrentMaxOutput()), next,
                                   double(item.CurrentTime())));
    }
    DESIGN(Component, _debugText)

private:
    Ref<Label> _debugText;
};
COMPONENT(CaseItemDebugView)

// Adds such a mark to every case, even to new ones. Removes them when it is destroyed.
class CaseDebugViews : public Component {
public:
    void Update(float) override {
        for (auto& view : Scenes::Root()->All<CaseGridItemView>())
            if (!view->GetObject().Find("caseDebug"))
                _views.push_back(Instantiate("panel/caseDebug", &view->GetObject()));
    }
    void Destroyed() override {
        for (auto& view : _views) Destroy(view);
    }

private:
    std::vector<Ref<Object>> _views;
};
COMPONENT(CaseDebugViews)

// Each tap merges every pair on the board.
class AutoMergeCheatView : public Component, public IInteractable {
public:
    void Created() override {
        Listen(_autoMergeButton->Clicked,
               [this] { DebugObserver::FireEvent<DebugEvents::AutoMerge>(Ref<IInteractable>(this)); });
    }
    void ToggleInteractable(bool interactable) override { _autoMergeButton->SetInteractable(interactable); }
    DESIGN(Component, _autoMergeButton)

private:
    Ref<Button> _autoMergeButton;
};
COMPONENT(AutoMergeCheatView)

PlayStep Toggle(const char* name) {
    for (auto& board : World::Root().All<GameManager>()) {
        if (auto shown = board->GetObject().Find(name)) Destroy(shown);
        else Instantiate(std::string("panel/") + name, &board->GetObject());
        return {};
    }
    throw PlayFault("this scene has no board");
}

PlayCommand cases("casedebug", "shows or hides the content of each case",
                  [](PlayWords&) { return Toggle("caseDebugViews"); });
PlayCommand merges("mergebutton", "adds or removes a button on the board that merges every pair",
                   [](PlayWords&) { return Toggle("autoMerge"); });

} // namespace
