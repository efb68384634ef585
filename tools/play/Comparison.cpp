#include "tools/play/Comparison.h"
#include "app/Program.h"
#include "engine/core/Format.h"
#include "engine/scene/Canvas.h"
#include "tools/play/Commands.h"

static constexpr int Noticed = 16; // of 255: drivers round a little differently when they draw less at once

static bool LooksAlike(const uint8_t* a, const uint8_t* b) {
    return std::equal(a, a + 4, b, [](int one, int other) { return std::abs(one - other) < Noticed; });
}

static std::string Difference(const Pixels& shown, const Pixels& whole) {
    int count = 0, left = shown.W, top = shown.H, right = 0, bottom = 0;
    for (int i = 0; i < shown.W * shown.H; i++) {
        if (LooksAlike(&shown.Data[size_t(i) * 4], &whole.Data[size_t(i) * 4])) continue;
        int x = i % shown.W, y = i / shown.W;
        left = std::min(left, x), right = std::max(right, x), top = std::min(top, y), bottom = std::max(bottom, y);
        count++;
    }
    return count ? Format("%d pixels from %d,%d to %d,%d", count, left, top, right, bottom) : "";
}

void ShowAndCompare(Program& program) {
    DrawList all = program.Drawn(); // before it leaves out what is hidden
    program.Show();
    auto& renderer = program.OpenWindow().Renderer();
    auto shown = renderer.Shown(Screen::Shown()), whole = renderer.Picture(all, Screen::Shown());
    if (shown.Data == whole.Data) return;
    auto difference = Difference(shown, whole);
    if (!difference.empty()) throw PlayFault("the window doesn't show what the frame drawn whole does: " + difference);
}
