#include "Domains/Location/ViewContainerService.h"
#include "Domains/Location/ViewLockService.h"
#include "Domains/Location/ViewServices.h"
#include "engine/core/Log.h"
#include "engine/scene/Button.h"
#include "engine/scene/Pointer.h"
#include "engine/scene/Tests/Helpers.h"

namespace {

struct Room {
    Room() {
        Locks = &_services.Add<ViewLockService, IViewLockService>();
        Anchors = &_services.Add<ViewAnchorService, IViewAnchorService>();
        Containers = &_services.Add<ViewContainerService, IViewContainerService>();
        _services.Start();
    }
    ~Room() { World::DestroyAll(); }
    Ref<Object> Add(const std::string& components) {
        Content.Template("view", "<object size='1 1'>" + components + "</object>");
        return Instantiate("view");
    }
    TestContent Content;
    ViewLockService* Locks;
    ViewAnchorService* Anchors;
    ViewContainerService* Containers;

private:
    Services _services;
    LogCatcher _log;
};

struct Guest : Owner, IContainerSubscriber {
    Ref<Object> Place;
    void SetContainer(Ref<Object> container) override { Place = container; }
};

} // namespace

TEST_CASE("locks affect the controls with their tag, and a disabled button stays disabled when unlocked") {
    Room room;
    auto store = room.Add("<Button/><ButtonLockSubscriberView lockTag='Store'/>");
    auto menu = room.Add("<Button/><ButtonLockSubscriberView lockTag='Navigation'/>");
    auto hud = room.Add("<CanvasGroupLockSubscriberView lockTag='Hud'/>");
    auto free = [&] {
        return std::string(store->Locked() ? "" : "store ") + (menu->Locked() ? "" : "menu ") +
               (hud->Locked() ? "" : "hud");
    };
    using enum LockTagType;
    struct {
        void (ViewLockService::*Change)(const std::vector<LockTagType>&);
        std::vector<LockTagType> Tags;
        const char* Free;
    } steps[] = {
        {&ViewLockService::Lock, {Navigation}, "store hud"},
        {&ViewLockService::Lock, {Gems, Store}, "hud"},
        {&ViewLockService::Unlock, {Navigation}, "menu hud"},
        {&ViewLockService::LockAllExcept, {Navigation, All}, "menu "},
        {&ViewLockService::UnlockAllExcept, {Hud}, "store menu "},
        {&ViewLockService::Lock, {Navigation, All}, ""},
        {&ViewLockService::Unlock, {All}, "store menu hud"},
    };
    for (auto& step : steps) {
        (room.Locks->*step.Change)(step.Tags);
        CHECK(free() == step.Free);
    }
    menu->Get<Button>()->SetInteractable(false);
    room.Locks->Lock(All);
    Destroy(hud);
    store->SetInteractable(false);
    room.Locks->Unlock(All);
    CHECK(!menu->Get<Button>()->Interactable());
    CHECK(!Stage::Answers(*store));
    store->SetInteractable(true);
    CHECK(Stage::Answers(*store));
}

TEST_CASE("views are found at their current place, the oldest one first") {
    Room room;
    auto first = room.Add("<AnchorSubscriberView type='GiftsUi'/>");
    auto second = room.Add("<AnchorSubscriberView type='GiftsUi'/>");
    first->SetPosition({1, 2});
    second->SetPosition({3, 4});
    CHECK(room.Anchors->Get("GiftsUi") == Vec2{1, 2});
    CHECK(room.Anchors->GetAll(ViewAnchorType::GiftsUi).size() == 2);
    CHECK(!room.Anchors->Get(ViewAnchorType::StorageUi));
    Destroy(first);
    CHECK(room.Anchors->Get(ViewAnchorType::GiftsUi) == Vec2{3, 4});
}

TEST_CASE("a destroyed container doesn't affect others, and subscribers move to the newest container") {
    Room room;
    Guest guest;
    const char* view = "<ViewContainer containerType='Items'/>";
    auto first = room.Add(view);
    room.Containers->SubscribeForContainer(ViewContainerType::Items, &guest);
    CHECK(guest.Place == first);
    auto second = room.Add(view);
    CHECK(guest.Place == second);
    Destroy(first);
    REQUIRE(room.Containers->Get(ViewContainerType::Items));
    CHECK(room.Containers->Get(ViewContainerType::Items)->Container() == second);
    Destroy(second);
    CHECK(!room.Containers->Get(ViewContainerType::Items));
}
