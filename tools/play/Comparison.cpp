#include "tools/play/Comparison.h"
#include "app/Program.h"
#include "engine/core/Format.h"
#include "engine/scene/Canvas.h"
#include "tools/play/Commands.h"

static constexpr int Noticed = 16; // smallest difference that counts, of 255

// Drivers round differently when they draw less at once, so edges may be up to a pixel beside their place.
static bool LooksAlike(const Pixels& shown, const Pixels& whole, int x, int y) {
    auto at = [](const Pixels& picture, int x, int y) { return &picture.Data[size_t(y * picture.W + x) * 4]; };
    for (int part = 0; part < 3; part++) {
        int value = at(shown, x, y)[part], least = 255, most = 0;
        for (int j = std::max(y - 1, 0); j <= std::min(y + 1, whole.H - 1); j++)
            for (int i = std::max(x - 1, 0); i <= std::min(x + 1, whole.W - 1); i++)
                least = std::min<int>(least, at(whole, i, j)[part]), most = std::max<int>(most, at(whole, i, j)[part]);
        if (value < least - Noticed || value > most + Noticed) return false;
    }
    return true;
}

static std::string Difference(const Pixels& shown, const Pixels& whole) {
    int count = 0, left = shown.W, top = shown.H, right = 0, bottom = 0;
    for (int i = 0; i < shown.W * shown.H; i++) {
        int x = i % shown.W, y = i / shown.W;
        if (std::equal(&shown.Data[size_t(i) * 4], &shown.Data[size_t(i) * 4 + 4], &whole.Data[size_t(i) * 4]) ||
            LooksAlike(shown, whole, x, y))
            continue;
        left = std::min(left, x), right = std::max(right, x), top = std::min(top, y), bottom = std::max(bottom, y);
        count++;
    }
    return count ? Format("%d pixels from %d,%d to %d,%d", count, left, top, right, bottom) : "";
}

void ShowAndCompare(Program& program) {
    DrawList all = program.Drawn(); // also contains the hidden parts
    program.Show();
    auto& renderer = program.OpenWindow().Renderer();
    auto shown = renderer.Shown(Screen::Shown()), whole = renderer.Picture(all, Screen::Shown());
    if (shown.Data == whole.Data) return;
    auto difference = Difference(shown, whole);
    if (!difference.empty()) throw PlayFault("the window differs from the completely drawn frame: " + difference);
}
