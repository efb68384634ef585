// A plain scene to test the play driver. It counts taps and saves them if the game is closed normally.
#include "Domains/Data/Core/IApplicationLifeCycleService.h"
#include "engine/core/Preferences.h"
#include "engine/draw/DrawList.h"
#include "engine/scene/Button.h"

namespace {

class Counter : public Button, public IApplicationQuitHandler, public IReturnedFromBackgroundHandler {
public:
    std::string ShownText() const override {
        std::string clock = DateTime::FromUnixMs(Clocks::UtcNow() / 1000 * 1000).Text();
        return "taps " + std::to_string(_taps) + ", away " + std::to_string(_away) + ", " + clock;
    }
    void Draw(DrawList& list, const DrawContext& context) override {
        list.Solid(context.Matrix, context.Area, IsPressed() ? Color::Hex(0xFF7FA3) : Color::Hex(0xFFF3E6));
    }

private:
    void Created() override {
        _taps = Preferences::Plain().Int("taps");
        _lifeCycle->RegisterHandler(this);
        Listen(Clicked, [this] { _taps++; });
    }
    void OnQuitting() override {
        Preferences::Plain().Set("taps", _taps);
        Preferences::Plain().Save();
    }
    void OnReturnedFromBackground(float seconds) override { _away += int(std::lround(seconds)); }

    Inject<IApplicationLifeCycleService> _lifeCycle;
    int _taps = 0, _away = 0; // seconds
};
COMPONENT(Counter)

// Disappears after a tap.
class Note : public Button {
public:
    std::string ShownText() const override { return "Tap me\naway"; }
    void Tapped() override { Destroy(this); }
};
COMPONENT(Note)

} // namespace
