#pragma once
#include "Domains/Data/Sound/IClickSound.h"
#include "Domains/Data/Sound/SfxManager.h"
#include "engine/scene/Widgets/PictureButton.h"

// The soft click of all buttons. Buttons that lead on, pay or go back have other sounds.
class ClickSounds : public Service {
public:
    void Start() override { Listen(Button::AnyClicked, &ClickSounds::OnClick); }

private:
    void OnClick(Ref<Button> button) {
        if (!button || !button->GetObject().Get<IClickSound>()) SfxManager::PlayClip(ClipOf(button));
    }
    static std::string ClipOf(Ref<Button> button) {
        static const std::pair<std::string_view, const char*> clips[] = {
            {"button-berry", "button_main"},  {"button-gold", "button_main"},   {"button-play", "button_main"},
            {"button-mint", "button_price"},  {"button-lilac", "button_video"}, {"button-bonus", "button_video"},
            {"button-cream", "button_small"}, {"info", "button_small"},         {"close", "button_back"},
            {"back", "button_back"},          {"filter", "button_tab"},         {"book-tab", "button_tab"}};
        auto* drawn = dynamic_cast<PictureButton*>(button.Get());
        if (!drawn) return "tap";
        auto fits = [&](auto& clip) { return drawn->Look().starts_with(clip.first); }; // ignores the button's state
        auto* clip = std::ranges::find_if(clips, fits);
        return clip == std::end(clips) ? "tap" : clip->second;
    }
};
