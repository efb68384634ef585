#include "engine/core/Files.h"
#include "engine/core/Log.h"
#include "engine/core/Preferences.h"
#include "engine/core/ProtectedFile.h"
#include "engine/core/Tests/TestFolder.h"

#include <fstream>
#include <sys/stat.h>
#include <thread>

static void Overwrite(const std::filesystem::path& file, std::string_view bytes) {
    std::ofstream(file, std::ios::binary | std::ios::trunc) << bytes;
}

TEST_CASE("a file that cannot be written whole leaves the old one as it was") {
    TestFolder folder;
    auto file = folder.Path / "deep/er/game";
    CHECK(!ReadFile(file));
    WriteFile(file, "first");
    WriteFile(file, "second");
    {
        SmallDisk disk(1000);
        CHECK_THROWS_AS(WriteFile(file, std::string(5000, 'x')), FileError);
    }
    CHECK(ReadFile(file) == "second");
    CHECK(ReadFile(file.string() + ".previous") == "first");
    CHECK(!ReadFile(file.string() + ".new"));
    DeleteFile(file);
    CHECK(!FileThere(file));
}

TEST_CASE("a protected file is unreadable without its key and refuses every change") {
    TestFolder folder;
    ProtectedFile file("game");
    file.Write("a thousand gems");
    auto path = folder.Path / "game";
    auto sealed = *ReadFile(path);
    CHECK(sealed.find("gems") == sealed.npos);
    struct stat facts{};
    stat((folder.Path / "key").c_str(), &facts);
    CHECK((facts.st_mode & 0777) == 0600);

    std::string read;
    auto keep = [&](const std::string& bytes) { read = bytes; };
    CHECK(file.Read(keep));
    CHECK(read == "a thousand gems");

    for (size_t at : {size_t(0), size_t(10), sealed.size() - 1}) {
        LogCatcher log;
        auto changed = sealed;
        changed[at] ^= 1;
        Overwrite(path, changed);
        CHECK_FALSE(file.Read(keep));
        CHECK(log.Lines().size() == 1);
    }
    CHECK(ReadFile(folder.Path / "game.unreadable-3")); // all three are still there
    CHECK_THROWS_AS(ProtectedFile("../key"), FileError);
}

TEST_CASE("files can still be read after one copy of the key was lost or damaged") {
    TestFolder folder;
    ProtectedFile file("game");
    file.Write("a thousand gems");
    auto key = folder.Path / "key";
    auto isRead = [&] { return file.Read([](const std::string& bytes) { CHECK(bytes == "a thousand gems"); }); };
    LogCatcher log;
    for (int times = 0; times < 2; ++times) {
        std::filesystem::remove(key);
        CHECK(isRead());
        Overwrite(key, "bad");
        CHECK(isRead());
    }
    std::filesystem::remove(key.string() + ".previous");
    CHECK(isRead());
    Overwrite(key.string() + ".previous", "");
    CHECK(isRead());
    std::filesystem::remove(key);
    CHECK(isRead());

    for (size_t length : {ReadFile(key)->size(), size_t(32)}) { // older keys had no checksum
        auto good = ReadFile(key)->substr(0, length), bad = good;
        bad[3] ^= 1;
        for (bool first : {true, false}) {
            Overwrite(key, first ? bad : good);
            Overwrite(key.string() + ".previous", first ? good : bad);
            CHECK(isRead());
            CHECK(ReadFile(key) == ReadFile(key.string() + ".previous"));
        }
    }
}

TEST_CASE("a key that opens no file doesn't replace the other copy") {
    TestFolder folder;
    ProtectedFile file("game");
    file.Write("a thousand gems");
    auto key = folder.Path / "key", previous = folder.Path / "key.previous";
    auto good = *ReadFile(key);
    std::string other(32, 'x');
    Overwrite(key, other);
    Overwrite(previous, other);
    LogCatcher log;
    CHECK_FALSE(file.Read([](const std::string&) {}));
    file.Write("a new player");
    CHECK(ReadFile(key) == other);

    for (auto& copy : {key, previous}) Overwrite(copy, good); // the right key is back
    std::filesystem::rename(folder.Path / "game.unreadable-1", folder.Path / "game");
    CHECK(file.Read([](const std::string& bytes) { CHECK(bytes == "a thousand gems"); }));
}

TEST_CASE("a damaged file is set aside and the previous copy used") {
    TestFolder folder;
    ProtectedFile file("game");
    for (std::string_view damage : {"", "PRO1", "something else"}) {
        file.Write("first");
        file.Write("second");
        Overwrite(folder.Path / "game", damage);
        LogCatcher log;
        std::string read;
        CHECK(file.Read([&](const std::string& bytes) { read = bytes; }));
        CHECK(read == "first");
        REQUIRE(log.Lines().size() == 2);
        CHECK(log.Lines()[0].starts_with("error [Files] " + (folder.Path / "game").string() + " is unreadable ("));
        CHECK(log.Lines()[1].starts_with("warning [Files] using the previous copy"));
        file.Write("third"); // must not push the good copy out
        CHECK(file.Read([&](const std::string& bytes) { read = bytes; }));
        CHECK(read == "third");
        file.Delete();
    }
    CHECK(ReadFile(folder.Path / "game.unreadable-3") == "something else");
}

TEST_CASE("the previous copy is used even if the damaged file can't be set aside") {
    TestFolder folder;
    auto file = folder.Path / std::string(245, 'x'); // no room in the name for more than ".previous"
    Overwrite(file, "bad");
    Overwrite(file.string() + ".previous", "good");
    LogCatcher log;
    CHECK(ReadLastGood(file, [](const std::string& bytes) {
        if (bytes != "good") throw std::runtime_error("bad");
    }));
    CHECK(log.Lines().size() == 2);
}

TEST_CASE("a file that can't be opened now doesn't count as damaged") {
    TestFolder folder;
    auto file = folder.Path / "game";
    std::filesystem::create_symlink(file, file); // leads to itself for ever
    CHECK(FileThere(file));
    CHECK_THROWS_AS(ReadLastGood(file, [](const std::string&) {}), FileLocked);
    CHECK(std::filesystem::is_symlink(file));
}

TEST_CASE("preferences come back after a restart") {
    TestFolder folder;
    for (bool secret : {false, true}) {
        Preferences first("settings", secret);
        first.Set("volume", 0.25f);
        first.Set("starts", 3);
        first.Set("muted", true);
        first.Set("name", "Otti\"lie\n");
        first.Set("gone", 1);
        first.Delete("gone");
        CHECK(first.Save());
        Preferences second("settings", secret);
        CHECK(second.Float("volume") == 0.25f);
        CHECK(second.Int("starts") == 3);
        CHECK(second.Bool("muted"));
        CHECK(second.Text("name") == "Otti\"lie\n");
        CHECK_FALSE(second.Has("gone"));
        CHECK(second.Int("gone", 7) == 7);
        DeleteFile(folder.Path / "settings");
        first.Set("starts", 3); // the same value, so there is nothing to write
        CHECK(first.Save());
        CHECK(!FileThere(folder.Path / "settings"));

        std::filesystem::create_symlink("settings", folder.Path / "settings"); // leads to itself for ever
        Preferences locked("settings", secret);
        locked.Set("starts", 4);
        CHECK_FALSE(locked.Save());
        CHECK(std::filesystem::is_symlink(folder.Path / "settings"));
        DeleteFile(folder.Path / "settings");
        second.Set("starts", 5);
        CHECK(second.Save()); // from here on, the file can be opened
        CHECK(locked.Save());
        Preferences both("settings", secret);
        CHECK(both.Int("starts") == 4);
        CHECK(both.Bool("muted"));
        DeleteFile(folder.Path / "settings");
    }
}

TEST_CASE("log lines of several threads stay whole") {
    LogCatcher log;
    {
        std::vector<std::jthread> threads;
        for (int i = 0; i < 4; ++i)
            threads.emplace_back([] {
                for (int n = 0; n < 100; ++n) LogWarning("no thread left", "Needle");
            });
    }
    CHECK(log.Lines() == std::vector<std::string>(400, "warning [Needle] no thread left"));
}
