#include "Domains/Cloud/FirestoreCollections.h"
#include "Domains/Data/Core/VersionUtils.h"

static constexpr const char *User = "user", *History = "history";

// Names and order are those of the server: a new record of the game gets a line here and a column there.
template <class State, class Use> static void EachCollection(State& state, Use use) {
    use("tasks", state.TasksSaveData);
    use("board", state.BoardSaveData);
    use("gifts", state.GiftsSavedData);
    use("notifs", state.NotificationSavedData);
    use("store", state.StoreSaveData);
    use("book", state.SketchBookSaveData);
    use("tutorial", state.TutorialSaveData);
    use("balance", state.UserBalance);
    use("calendar", state.CalendarSaveData);
    use("flags", state.OneTimeFlags);
    use(History, state.PlayerHistory);
    use("piggy", state.PiggyBankSaveData);
    use("challenge", state.DailyChallengeSaveData);
}

CloudDocuments ToCloudDocuments(const GameState& state) {
    CloudDocuments documents;
    documents[User] = ToJson(UserData{state.PlayerAdId, state.PlayerId, state.UpdateTimeUtc, ""});
    EachCollection(state, [&](const char* name, auto& record) { documents[name] = ToJson(record); });
    return documents;
}

template <class Record> static void Read(const CloudDocuments& documents, const char* name, Record& record) {
    auto found = documents.find(name);
    if (found == documents.end()) throw FormatError(std::string("the document \"") + name + "\" is missing");
    try {
        record = FromSavedJson<Record>(found->second);
    } catch (const FormatError& fault) {
        throw FormatError(std::string("the document \"") + name + "\": " + fault.what());
    }
}

GameState FromCloudDocuments(const CloudDocuments& documents) {
    GameState state;
    UserData user;
    Read(documents, User, user);
    state.PlayerAdId = user.PlayerAdId;
    state.PlayerId = user.PlayerId;
    state.UpdateTimeUtc = user.UpdateTimeUtc;
    EachCollection(state, [&](const char* name, auto& record) { Read(documents, name, record); });
    state.Migrate();
    return state;
}

bool IsFromNewerGame(const CloudDocuments& documents, const std::string& version) {
    PlayerHistory history;
    if (auto found = documents.find(History); found != documents.end()) FromJson(found->second, history);
    auto latest = history.GetLatestVersion();
    return latest && VersionUtils::IsVersionGreater(*latest, version);
}
