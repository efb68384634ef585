#include "Domains/Assets/SoundProviders.h"
#include "Domains/Core/ApplicationLifeCycleService.h"
#include "Domains/Data/Sound/MusicManager.h"
#include "Domains/Data/Sound/PlaySound.h"
#include "Domains/Data/Sound/SfxManager.h"
#include "Domains/Mediation/FullScreenAds.h"
#include "Domains/Sound/MonoAudioService.h"
#include "engine/core/Preferences.h"
#include "engine/core/Tests/TestFolder.h"
#include "engine/scene/Tests/Helpers.h"

namespace {

// Plays the game's sounds without a device and measures how loud they are.
struct Radio {
    Radio() {
        Preferences::Secret().DeleteAll();
        Start();
    }
    ~Radio() { Preferences::Secret().DeleteAll(); }
    void Start() { // called again, it is the next run of the game
        Running.emplace();
        Running->Offer<SoundPlayer>(Player);
        LifeCycle = &Running->Add<ApplicationLifeCycleService, IApplicationLifeCycleService>();
        Running->Add<MusicAssetsProvider, ISoundAssetsProvider>();
        Running->Add<AddressableAudioClipAssetProvider, IAddressableAudioClipAssetProvider>();
        Running->Add<MusicManager>();
        Running->Add<SfxManager>();
        Running->Add<MonoAudioService>();
        Running->Start();
    }
    float Loudest(float seconds = 0.5f) {
        std::vector<float> heard(2 * size_t(seconds * SoundRate));
        Player.Mix(heard);
        return std::fabs(*std::ranges::max_element(heard, {}, fabsf));
    }
    float Effect() { // one coin, alone
        Clocks::Advance(0.1f);
        SfxManager::PlayClip("coin");
        return std::max(Loudest(), Loudest(2));
    }
    TestFolder Folder;
    SoundPlayer Player{OTTILIE_SOURCE "/build/content/sounds"};
    std::optional<Services> Running;
    ApplicationLifeCycleService* LifeCycle = nullptr;
};

} // namespace

TEST_CASE("music and effects have switches of their own, which stay off in the next run") {
    Radio radio;
    float full = radio.Effect();
    CHECK(full > 0.05f);
    MusicManager::PlayClip(SceneType::LobbyScene);
    radio.Loudest(2);
    float music = radio.Loudest(4);
    CHECK(music > 0.05f);

    SfxManager::ToggleSound(false);
    MusicManager::ToggleSound(false);
    radio.Loudest(0.1f);
    CHECK(radio.Loudest(2) == 0);
    MusicManager::PlayClip(SceneType::BoardScene); // plays silently
    CHECK(radio.Player.Track() == "board");
    MusicManager::ToggleSound(true);
    CHECK(radio.Loudest(4) > 0.02f);
    radio.Player.StopMusic(0);
    radio.Loudest(0.1f);
    CHECK(radio.Effect() == 0);

    radio.Start();
    CHECK(MusicManager::Active());
    CHECK(!SfxManager::Active());
    CHECK(radio.Effect() == 0);
    SfxManager::ToggleSound(true);
    radio.Loudest(0.1f);
    CHECK(radio.Effect() == doctest::Approx(full).epsilon(0.01));
    SfxManager::Instance()->SetVolume(0);
    radio.Loudest(0.1f);
    CHECK(radio.Effect() == 0);
}

TEST_CASE("music that is switched off falls silent as soon as the settings can be opened") {
    Radio radio;
    MusicManager::ToggleSound(false);
    auto file = DataFolder() / "preferences", aside = DataFolder() / "aside";
    std::filesystem::rename(file, aside);
    std::filesystem::create_symlink("preferences", file); // leads to itself for ever
    {
        TestFolder other;
        Preferences::Secret(); // so that they are read again in the first folder
    }
    radio.Start();
    MusicManager::PlayClip(SceneType::LobbyScene);
    radio.Loudest(2);
    CHECK(radio.Loudest(4) > 0.05f);
    std::filesystem::rename(aside, file);
    Preferences::Secret().Save();
    radio.Loudest(0.1f);
    CHECK(radio.Loudest(2) == 0);
}

TEST_CASE("an ad silences the game; afterwards, the player's settings apply again") {
    for (bool hasMusic : {true, false}) {
        CAPTURE(hasMusic);
        Radio radio;
        MusicManager::ToggleSound(hasMusic);
        MusicManager::PlayClip(SceneType::LobbyScene);
        radio.Loudest(4);
        FullScreenAds ads;
        ads.SetShowing(true);
        radio.Loudest(0.2f);
        CHECK(radio.Effect() == 0);
        CHECK(radio.Loudest(4) == 0);
        ads.SetShowing(false);
        radio.Loudest(0.2f);
        CHECK((radio.Loudest(4) > 0.05f) == hasMusic);
        CHECK(radio.Effect() > 0.05f);
    }
}

TEST_CASE("a call silences everything; a restart of the game starts its music again") {
    Radio radio;
    radio.LifeCycle->ApplicationPause(true);
    CHECK(radio.Player.Paused());
    radio.LifeCycle->ApplicationPause(false);
    CHECK(!radio.Player.Paused());
    MusicManager::PlayClip(SceneType::LobbyScene);
    MusicManager::PlayClip(SceneType::SplashScreen); // has no music
    CHECK(radio.Player.Track() == "lobby");
    radio.LifeCycle->RestartGame();
    CHECK(radio.Player.Track().empty());
    MusicManager::PlayClip(SceneType::LobbyScene);
    radio.Loudest(2);
    CHECK(radio.Loudest(4) > 0.05f);
}

TEST_CASE("a view loads its sounds and goes on if one is missing") {
    Radio radio;
    TestContent content;
    LogCatcher errors;
    content.Template("wheel", R"(<object name="wheel"> <AddressableSoundsLoadingTracker/>
        <object name="win"> <AddressableSoundPlayer soundAssetReference="wheel_win"/> </object>
        <object name="tick" active="false"> <AddressableSoundPlayer soundAssetReference="wheel_tock"/> </object>
        <object name="spin"> <PlaySoundLoop clip="slot_spin"/> </object>
    </object>)");
    auto tracker = Instantiate<AddressableSoundsLoadingTracker>("wheel");
    auto win = tracker->GetObject().Find<AddressableSoundPlayer>("win");
    win->PlayClip(); // not loaded yet
    CHECK(radio.Loudest() == 0);
    tracker->PreloadAllSounds().Forget();
    RunFrames(3);
    CHECK(!tracker->IsLoading());
    CHECK(tracker->LoadingProgress() == 1);
    CHECK(errors.Count("AudioClip not found 'wheel_tock'."));
    win->PlayClip();
    CHECK(radio.Loudest(4) > 0.05f);

    auto spin = tracker->GetObject().Find<PlaySoundLoop>("spin");
    spin->StartLoop();
    radio.Loudest(3);
    CHECK(radio.Loudest() > 0.01f); // half a second long, so it still plays
    spin->SetActive(false);
    radio.Loudest(0.1f);
    CHECK(radio.Loudest() == 0);
}
