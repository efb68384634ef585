#include "engine/sound/SoundPlayer.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"

static const std::filesystem::path sounds = OTTILIE_SOURCE "/build/content/sounds";

using Samples = std::vector<float>; // left and right by turns

static Samples Listen(SoundPlayer& player, float seconds) {
    Samples heard(2 * size_t(std::lround(seconds * SoundRate)));
    for (size_t at = 0; at < heard.size(); at += 1000)
        player.Mix(std::span(heard).subspan(at, std::min<size_t>(1000, heard.size() - at)));
    return heard;
}

static float Peak(const Samples& samples) { return std::fabs(*std::ranges::max_element(samples, {}, fabsf)); }

static bool Same(const Samples& a, const Samples& b, float factor = 1) {
    return std::ranges::equal(a, b, [&](float x, float y) { return std::fabs(x * factor - y) < 1e-4f; });
}

TEST_CASE("music goes round without a gap, keeps to its gain and fades out") {
    SoundPlayer player(sounds);
    player.PlayMusic("slot_spin", 0); // the shortest loop
    constexpr float loop = 1.28f;
    Listen(player, loop);
    Samples second = Listen(player, loop);
    CHECK(Peak(second) > 0.05f);
    player.PlayMusic("slot_spin"); // does nothing, because it's already playing
    CHECK(Same(second, Listen(player, loop)));

    player.SetGain(SoundGroup::Effects, 0);
    player.SetGain(SoundGroup::Music, 0.5f);
    Listen(player, loop);
    CHECK(Same(second, Listen(player, loop), 0.5f));

    player.StopMusic(0.2f);
    CHECK(Peak(Listen(player, 0.1f)) > 0.01f);
    Listen(player, 0.11f);
    CHECK(Peak(Listen(player, loop)) == 0);
}

TEST_CASE("equal effects of one moment sound once, others mix") {
    SoundPlayer player(sounds);
    player.Play("coin");
    Samples once = Listen(player, 2);
    CHECK(Peak(once) > 0.05f);
    CHECK(Peak(Listen(player, 0.1f)) == 0);

    Clocks::Advance(0.06f);
    player.Play("coin");
    Clocks::Advance(0.04f);
    player.Play("coin"); // too soon
    CHECK(Same(once, Listen(player, 2)));
    player.Play("spend");
    Samples other = Listen(player, 2);

    Clocks::Advance(0.06f);
    player.Play("coin", 0.5f);
    player.Play("spend", 0.5f);
    for (size_t i = 0; i < once.size(); i++) once[i] += other[i];
    CHECK(Same(once, Listen(player, 2), 0.5f));
}

TEST_CASE("many loud effects at once turn all down for a moment, without a crackle") {
    const auto together = [](float gain) {
        SoundPlayer player(sounds);
        for (const char* name : {"wheel_win", "big_day", "client_served", "purchase"}) player.Play(name, gain);
        return Listen(player, 3);
    };
    Samples quiet = together(0.1f), loud = together(1);
    CHECK(Peak(quiet) > 0.085f); // louder than anything may be
    CHECK(Peak(loud) < 0.8415f);
    float before = 10, lowest = 10, sharpest = 0;
    for (size_t i = 0; i < quiet.size(); i++) {
        if (std::fabs(quiet[i]) < 0.01f) continue;
        float gain = loud[i] / quiet[i];
        sharpest = std::max(sharpest, std::fabs(gain - std::exchange(before, gain)));
        lowest = std::min(lowest, gain);
    }
    CHECK(lowest > 5);
    CHECK(sharpest < 0.1f);
    CHECK(before == doctest::Approx(10).epsilon(0.001)); // as loud as ever in the end
}

TEST_CASE("a missing sound is reported once and the others go on") {
    LogCatcher log;
    SoundPlayer player(sounds);
    player.Play("coin");
    for (int i = 0; i < 2; i++) {
        player.Play("no_such_sound");
        Clocks::Advance(0.06f);
        CHECK(Peak(Listen(player, 0.2f)) > 0.05f);
    }
    CHECK(log.Lines().size() == 1);
}
