/*
 * Measures how long saves take when 1,000 clients share one server. Each client first signs in and
 * stores a full game, then three rounds store three changed records per client. EachOnce() runs
 * the saves from 32 threads and returns the sorted times, from which the test reads the median,
 * the 99th percentile and the slowest.
 */
#include "Domains/Cloud/FirestoreCollections.h"
#include "Domains/Cloud/Tests/Device.h"

#include <iostream>
#include <random>

using Steady = std::chrono::steady_clock;
static constexpr int Players = 1000, Threads = 32, Rounds = 3;
static constexpr std::chrono::seconds Interval(30);

static CloudDocuments GameOfSomeMonths() { // 300 kB
    auto documents = ToCloudDocuments(GameState());
    size_t size = 2000;
    // Every document is filled to at least 3,000 bytes more than the one before: 2,000, 5,000,
    // 8,000 and so on.
    for (auto& [name, text] : documents) {
        while (text.size() < size) text += std::to_string(text.size() * 7919);
        size += 3000;
    }
    return documents;
}

// Spreads the players' saves over half a minute. Returns how long they took in milliseconds, in ascending order.
template <class Save> static std::vector<double> EachOnce(Save save) {
    std::vector<double> took(Players);
    auto start = Steady::now();
    {
        std::vector<std::jthread> threads;
        for (int t = 0; t < Threads; ++t)
            threads.emplace_back([&, t] {
                for (int i = t; i < Players; i += Threads) {
                    // The division is in whole seconds: players 0 to 33 are due at once, player 34
                    // one second later.
                    auto due = start + Interval * i / Players;
                    std::this_thread::sleep_until(due);
                    save(i);
                    // Counted from the due time, so a wait for a thread that is still busy is
                    // included. Each index belongs to one thread, so the vector needs no lock.
                    took[size_t(i)] = std::chrono::duration<double, std::milli>(Steady::now() - due).count();
                }
            });
    }
    // The threads have joined at the end of the block above, so all times are written.
    std::ranges::sort(took);
    return took;
}

TEST_CASE("cloud: 1,000 players save every 30 seconds" * doctest::test_suite("speed") * doctest::skip()) {
    std::vector<std::unique_ptr<CloudClient>> players;
    for (int i = 0; i < Players; ++i) players.push_back(std::make_unique<CloudClient>(Server().Address()));
    std::atomic<int> failed = 0;
    auto game = GameOfSomeMonths();
    EachOnce([&](int i) {
        auto& player = *players[size_t(i)];
        auto secret = "player " + std::to_string(std::random_device()()) + std::to_string(i);
        // A failed sign-in skips the save and counts as one failure.
        failed += !player.SignIn(secret) || player.Save(game) != ICloud::Answer::Done;
    });
    for (int round = 1; round <= Rounds; ++round) { // most saves change three records
        CloudDocuments changed;
        for (auto* name : {"user", "board", "balance"}) changed[name] = game[name] + std::to_string(round);
        auto took = EachOnce([&](int i) { failed += players[size_t(i)]->Save(changed) != ICloud::Answer::Done; });
        std::cout << "cloud: 1,000 saves in half a minute, round " << round << ": half within " << took[Players / 2]
                  << " ms, 99 % within " << took[Players * 99 / 100] << " ms, the slowest " << took.back()
                  << " ms, at most 5000\n";
        CHECK(took.back() < 5000);
    }
    CHECK(failed == 0);
}
