// What developers see on the board while they try it.
#include "Domains/Data/Items/Configs/ItemConfig.h"
#include "Domains/Data/Support/DebugEvents.h"
#include "Domains/GameBoard/Views/GameManager.h"
#include "Domains/Items/Views/SpawningGridItemView.h"
#include "engine/scene/Button.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "tools/play/Commands.h"

namespace {

// On each case: its round, how many things it still has, the next one, and the seconds until it charges.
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

// Gives one to every case, also to those that come later. It takes them along when it goes.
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

// Merges every pair on the board, as often as it is tapped.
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
    throw PlayFault("there is no board here");
}

PlayCommand cases("casedebug", "writes on each case what is in it, or no longer",
                  [](PlayWords&) { return Toggle("caseDebugViews"); });
PlayCommand merges("mergebutton", "brings a button to the board that merges every pair, or takes it away",
                   [](PlayWords&) { return Toggle("autoMerge"); });

} // namespace
