#pragma once
#include "Domains/Cloud/Tests/CloudServer.h"
#include "Domains/Player/Tests/Studio.h"
#include "engine/core/ProtectedFile.h"
#include "engine/core/Tests/TestFolder.h"

inline CloudServer& Server() { // all tests share it
    static CloudServer server;
    return server;
}
inline const std::string Nowhere = "http://127.0.0.1:1/cloud";

// A phone or a tablet, with its own data folder.
struct Device {
    TestFolder Folder;
    void TakeAccountOf(const Device& other) {
        std::filesystem::copy(other.Folder.Path / "account", Folder.Path / "account");
    }
    void LoseAllButAccount() {
        for (auto& file : std::filesystem::directory_iterator(Folder.Path))
            if (file.path().filename() != "account") std::filesystem::remove_all(file.path());
    }
    // Starts the game, earns these coins and quits. Returns the coins at the end.
    uint32_t Play(const std::string& address, int32_t earned = 0) {
        SetDataFolder(Folder.Path);
        Studio game(address);
        if (earned) game.Money.Earn(earned);
        game.Quit();
        return game.Money.Coins();
    }
    std::string Secret() const { return FromSavedJson<CloudAccount>(*ReadFile(Folder.Path / "account")).Secret; }
    GameState GameIn(const char* file) const { // empty if there is no such file
        SetDataFolder(Folder.Path);
        GameState game;
        ProtectedFile(file).Read([&](const std::string& bytes) { game = FromBytes<GameState>(bytes); });
        return game;
    }
    uint32_t CoinsIn(const char* file) const { return GameIn(file).UserBalance.CurrenciesBalance[CurrencyType::Coins]; }
    uint32_t ReplacedCoins() const { return CoinsIn("replaced-game_dev"); }
};

// Changes the cloud's copy as if a newer version of the game had saved it, or back.
inline void SetNewer(const Device& device, bool isNewer) {
    static const std::string member = "\"Trophies\":3,";
    CloudClient cloud(Server().Address());
    CloudDocuments documents;
    REQUIRE(cloud.SignIn(device.Secret()));
    REQUIRE(cloud.Load(documents) == ICloud::Answer::Done);
    auto& history = documents["history"];
    if (history.find(member) == 1) history.erase(1, member.size());
    if (isNewer) history.insert(1, member);
    REQUIRE(cloud.Save(documents) == ICloud::Answer::Done);
}
