/*
 * Starts a small set of services again and again, each time with another server answer, and checks
 * which episode ends up in use. FirstEpisodeToday makes one start: it puts the answer into a
 * global, builds a new Services scope, loads, and returns what TaskList took. The scope ends with
 * the call, so later checks in a test depend on what earlier starts left outside it, and their
 * order matters.
 */
#include "Domains/Configuration/GameDataLoader.h"
#include "Domains/Data/Configuration/Parsing/Parsers.h"
#include "Domains/Data/Configuration/SheetLoader.h"
#include "engine/core/ContentFolders.h"
#include "engine/core/Log.h"
#include "engine/core/Tests/TestFolder.h"
#include "platform/remote/LocalRemoteConfiguration.h"

namespace {

int32_t wardrobePlaces; // which are in no sheet, but in values.json

// A service that can't start without tasks.
struct TaskList : Service, SheetLoader<TasksConfigurationParser> {
    int32_t FirstEpisode = 0;
    // Throwing is how this service refuses a configuration. The check also protects front(), which
    // must not be called on an empty list.
    void TakeConfiguration(TasksConfiguration configuration, const IRemoteConfiguration* remote) override {
        wardrobePlaces = remote->GetRemoteConfigIntegerValue("MaxWardrobeSlots");
        if (configuration.EpisodeSettings.empty()) throw std::runtime_error("no tasks");
        FirstEpisode = configuration.EpisodeSettings.front().EpisodeId;
    }
};

std::string episodes; // the server's answer at the next start

int32_t FirstEpisodeToday(std::string answer) { // starts the game with this answer
    // The lambda below captures nothing and reads this global when it is called, so the answer has
    // to be in place before the start.
    episodes = std::move(answer);
    Services scope;
    scope.Add<LocalRemoteConfiguration, IRemoteConfiguration>(
        [] { return LocalRemoteConfiguration::Values{{"EpisodeSettings", episodes}}; });
    auto& tasks = scope.Add<TaskList, IRemoteConfigLoader>();
    auto& loader = scope.Add<GameDataLoader>();
    scope.Start();
    // Nobody waits for the task, so the next line relies on the loading being done when Prepare
    // returns.
    loader.Prepare([](float, const std::string&) {}).Forget();
    return tasks.FirstEpisode;
}

} // namespace

TEST_CASE("after a bad answer from the server, the game uses the last good one, or its own values") {
    TestFolder folder;
    auto before = ContentFolders::Set({OTTILIE_SOURCE "/content"});
    LogCatcher log;
    // The first is valid JSON without any episode, the second isn't JSON at all.
    const std::string badAnswers[] = {"[]", "<html>502 Bad Gateway</html>", ""};
    for (auto& bad : badAnswers) CHECK(FirstEpisodeToday(bad) == 1); // the game's own
    CHECK(wardrobePlaces == 5);
    CHECK(log.Lines().size() >= 3);
    CHECK(FirstEpisodeToday(R"([{"EpisodeId": 7}])") == 7);
    for (auto& bad : badAnswers) CHECK(FirstEpisodeToday(bad) == 7);
    CHECK(FirstEpisodeToday(R"([{"EpisodeId": 8}])") == 8);
    std::filesystem::remove(folder.Path / "values");
    // The link points to itself, so opening it fails. A good new answer must still be used then.
    std::filesystem::create_symlink("values", folder.Path / "values"); // can't be opened
    CHECK(FirstEpisodeToday(R"([{"EpisodeId": 9}])") == 9);
    ContentFolders::Set(before);
}

TEST_CASE("if new values cause more errors than the last ones, the game uses the last ones") {
    TestFolder folder;
    CHECK(FirstEpisodeToday(R"([{"EpisodeId": 5}, {"EpisodeId": "?"}])") == 5); // there are no earlier values
    // One error against one error in the last values: only more errors lead to a refusal, so 6
    // replaces 5.
    CHECK(FirstEpisodeToday(R"([{"EpisodeId": 6}, {"EpisodeId": "?"}])") == 6);
    CHECK(FirstEpisodeToday(R"([{"EpisodeId": 7}])") == 7);
    // One error against none, so 7 stays.
    CHECK(FirstEpisodeToday(R"([{"EpisodeId": 8}, {"EpisodeId": "?"}])") == 7);
    CHECK(FirstEpisodeToday(R"([{"EpisodeId": 9}])") == 9);
}
