#pragma once
#include "engine/scene/Button.h"
#include "engine/scene/Widgets/Looks.h"

namespace engine {

// A button that draws itself in all its states. `look` names its pictures: "button-berry", "close". Labels below that
// have no style of their own take the button's, and their size from its height.
class PictureButton : public Button {
public:
    const std::string& Look() const { return _look; }
    void SetLook(std::string look);
    // Pulsates and shines, to show players what to do next. Use it for at most one button on a screen.
    void SetCalling(bool on);

    void Created() override { Changed(); }
    void Resized() override { Changed(); }
    void Enabled() override { Breathe(); }
    void Update(float seconds) override { _time += seconds; }
    void Pressed(const Touch& touch) override;
    void Released(const Touch& touch) override;
    void Cancelled() override;
    void Tapped() override;
    const Sprite* ShownPicture() const override { return _picture; }
    void Draw(DrawList& list, const DrawContext& context) override;
    DESIGN(Button, _look, _calling, &PictureButton::SetLook, &PictureButton::SetCalling)

protected:
    void Changed() override;

private:
    void Breathe();
    void Rest();

    std::string _look = "button-berry";
    bool _calling = false;
    const Sprite* _picture = nullptr;
    float _grey = 0, _time = 0;
    Running _breath;
};

} // namespace engine
