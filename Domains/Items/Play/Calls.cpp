// Checks that something calls players who rest, and never two things at once.
#include "Domains/Data/Location/ViewServices.h"
#include "Domains/Data/Popups/IPopupManager.h"
#include "Domains/Items/Views/BaseGridItemView.h"
#include "Domains/Tutorial/Views/TutorialUI.h"
#include "engine/scene/Scenes.h"
#include "tools/play/Commands.h"

namespace {

bool Leans(const Ref<BaseGridItemView>& view) {
    auto body = view->GetObject().Find("body");
    return body->Position() != Vec2{} || body->Scale() != Vec2{1, 1};
}

std::set<std::string> WhatCalls() {
    static const std::map<UiTagType, std::string> buttons{{UiTagType::Gift, "the presents"},
                                                          {UiTagType::EnergyPlus, "the way to energy"},
                                                          {UiTagType::SketchBook, "the sketchbook"},
                                                          {UiTagType::DailyChallenge, "the challenge"},
                                                          {UiTagType::Studio, "the studio"}};
    std::set<std::string> calls;
    Inject<IViewTagService> tags;
    if (tags->Get(UiTagType::LobbyPlayButton)) return {"the way to the board"};
    if (Inject<IPopupManager>()->IsPresentingAnyPopup()) calls.insert("a popup");
    auto canBeServed = [](const Ref<IViewContainer>& client) {
        auto serve = client->Container()->Find("serve");
        return serve->ActiveInTree() && serve->Scale() != Vec2{1, 1};
    };
    // A lesson's hand; clients may call at the same time.
    if (Inject<TutorialUI>()->HandMovement()) calls.insert("the hand");
    else if (std::ranges::any_of(tags->GetAll(UiTagType::TaskBarItem), canBeServed)) calls.insert("a client");
    if (std::ranges::any_of(Scenes::Root()->All<BaseGridItemView>(), Leans)) calls.insert("things on the board");
    for (auto& [tag, name] : buttons)
        if (auto tagged = tags->Get(tag); tagged && tagged->Container()->Scale() != Vec2{1, 1}) calls.insert(name);
    return calls;
}

PlayCommand calls("calls",
                  "SECONDS: fails unless something calls the idle player in that time, or if two things call at once",
                  [](PlayCall& call) -> PlayStep {
                      static constexpr float Settles = 2; // seconds: things may still move from the player's last touch
                      return [end = call.Number(), called = std::set<std::string>()](float seconds) mutable {
                          if (seconds < Settles) return false;
                          auto now = WhatCalls();
                          if (now.size() > 1) throw PlayFault(*now.begin() + " and " + *now.rbegin() + " call at once");
                          called.merge(now);
                          if (seconds < end) return false;
                          if (called.empty()) throw PlayFault("nothing calls");
                          for (auto& one : called) Answer(one);
                          return true;
                      };
                  });

} // namespace
