#include "engine/scene/Canvas.h"

namespace engine {

Event<> Screen::Changed;
static View shown;
static Vec2 centre;
static float zoom = 1, foot = 0;

const View& Screen::Shown() { return shown; }

static void Update(int w, int h) {
    shown = View::For(w, h, foot);
    shown.Centre = centre;
    shown.Height /= zoom;
    Screen::Changed();
}
void Screen::Resize(int w, int h) {
    if (w != shown.W || h != shown.H) Update(w, h);
}
void Screen::Look(Vec2 at, float closer) {
    centre = at;
    zoom = closer;
    Update(shown.W, shown.H);
}

void Screen::ReserveBottom(float units) {
    if (std::exchange(foot, units) != units) Update(shown.W, shown.H);
}

void Canvas::Created() {
    Listen(Screen::Changed, &Canvas::Fit);
    Fit();
}
void Canvas::Fit() {
    float unit = View::CanvasUnit / zoom;
    Rect area = shown.Shown();
    GetObject().SetScale(unit);
    GetObject().SetSize({area.W / unit, area.H / unit - foot});
    GetObject().SetWorldPosition(shown.Centre + Vec2(0, foot * unit / 2));
}

COMPONENT(Canvas)

} // namespace engine
