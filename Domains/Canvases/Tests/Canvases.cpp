#include "Domains/Canvases/Views/CanvasService.h"
#include "Domains/Data/Canvases/CanvasLayerData.h"
#include "Domains/Data/Canvases/CanvasName.h"
#include "engine/scene/Tests/Helpers.h"

TEST_CASE("a button on a popup reports the order of the popup") {
    SetSortLayers({"Default", CanvasName::OverlayUI});
    auto popup = Create("popup"), button = Create("button", popup);
    popup->SetSorting(Sort{SortLayer(CanvasName::OverlayUI), 13});
    auto above = CanvasLayerData::FromCanvas(*button, 2);
    CHECK(above.Name == CanvasName::OverlayUI);
    CHECK(above.Order == 15);
}

TEST_CASE("canvases are drawn while one of their tags is free") {
    Services services;
    auto& canvases = services.Add<CanvasService, ICanvasService, ICanvasServiceSubscription>();
    services.Start();
    auto both = Create("both"), all = Create("all"), untagged = Create("untagged");
    canvases.SubscribeCanvas(both, {CanvasTagType::All, CanvasTagType::UI});
    canvases.SubscribeCanvas(all, {CanvasTagType::All});
    canvases.SubscribeCanvas(untagged, {});
    auto lock = canvases.StopRenderingAllExcept({CanvasTagType::UI});
    canvases.LockRenderLock(lock);
    canvases.UnlockRenderLock(lock);
    CHECK(!both->Hidden());
    CHECK(all->Hidden()); // applied twice, released once
    CHECK(!untagged->Hidden());
    canvases.UnlockRenderLock(lock);
    CHECK(!all->Hidden());
}
