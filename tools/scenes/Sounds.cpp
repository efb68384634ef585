// Two scenes to listen to the game: each has its own music, the player's sound settings, and a button for every effect.
#include "Domains/Data/Sound/MusicManager.h"
#include "Domains/Data/Sound/SfxManager.h"
#include "engine/core/ContentFolders.h"
#include "engine/scene/Button.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Widgets/Label.h"
#include "engine/scene/Widgets/Toggle.h"

namespace {

class SoundDesk : public Component {
    void Created() override {
        _music->SetOn(MusicManager::Active());
        _effects->SetOn(SfxManager::Active());
        Listen(_music->Switched, [](bool on) { MusicManager::ToggleSound(on); });
        Listen(_effects->Switched, [](bool on) { SfxManager::ToggleSound(on); });
        _other->GetObject().Find<Label>("otherText")->SetText("Over to " + _otherScene);
        Listen(_other->Clicked, [this] { Scenes::Enter(_otherScene); });
        std::set<std::string> names;
        auto folder = ContentFolders::Find("sounds/board.ogg").parent_path();
        for (auto& file : std::filesystem::directory_iterator(folder))
            if (file.path().extension() == ".ogg") names.insert(file.path().stem());
        for (auto& name : names)
            // Music has a report of its own.
            if (!std::filesystem::exists(folder / (name + ".track.txt"))) AddEffect(name);
    }
    void AddEffect(const std::string& name) {
        auto button = Instantiate<Button>("gallery/effect", _buttons);
        button->GetObject().Name = name;
        button->GetObject().Find<Label>("text")->SetText(name);
        Listen(button->Clicked, [name] { SfxManager::PlayClip(name); });
    }
    Ref<Toggle> _music, _effects;
    Ref<Button> _other;
    Ref<Object> _buttons;
    std::string _otherScene;
    DESIGN(Component, _music, _effects, _other, _buttons, _otherScene)
};
COMPONENT(SoundDesk)

} // namespace
