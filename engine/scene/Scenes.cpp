#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"

namespace engine {

Event<> Scenes::Leaving, Scenes::Entered;

void Scenes::Enter(std::string name) {
    World::Root(); // the first call of Root connects the world to the frame loop
    _next = std::move(name);
}

void Scenes::ChangeNow() {
    if (_next.empty()) return;
    std::string name = std::exchange(_next, {});
    Guarded("scene change", [&] {
        auto* made = Template::Make(name); // a faulty scene throws here, while the old one is still complete
        if (_root) Leaving();
        Destroy(_root);
        World::FreeDestroyed();
        _current = name;
        _root = made;
        Template::Bring(made, &World::Root());
        Entered();
    });
}

void Scenes::Keep(Ref<Object> object) {
    if (object) object->SetParent(&World::Root(), true);
}

Task<> Scenes::Prepare(std::string name, std::function<void(float)> progress) {
    static constexpr size_t AtOnce = 4; // files in a frame, so that animations don't stutter
    std::vector<std::string> files{name};
    for (size_t i = 0; i < files.size(); ++i) {
        for (auto& used : Template::UsedBy(files[i]))
            if (std::ranges::find(files, used) == files.end()) files.push_back(used);
        Template::ReadPictures(files[i]);
        if (progress) progress(float(i + 1) / float(files.size() + 1));
        if (i % AtOnce == 0) co_await NextFrame();
    }
    if (progress) progress(1);
}

} // namespace engine
