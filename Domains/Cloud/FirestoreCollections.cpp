#include "Domains/Cloud/FirestoreCollections.h"
#include "Domains/Data/Core/VersionUtils.h"

static constexpr const char *User = "user", *History = "history", *Parts = "parts";

// The names are those on the server. The records of newer features share one document, "parts".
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
    documents[Parts] = ToJson(state.Parts);
    return documents;
}

template <class Record> static void Read(const CloudDocuments& documents, const char* name, Record& record) {
    auto found = documents.find(name);
    if (found == documents.end()) throw FormatError(std::string("the document \"") + name + "\" is missing");
    try {
        record = FromSavedJson<Record>(found->second);
    } catch (const FormatError& fault) {
        throw FormatError(std::string("the document \"") + name + "\": " + fault.what(), fault.IsNewer);
    }
}

static std::optional<std::string> VersionOf(const CloudDocuments& documents) {
    PlayerHistory history;
    if (auto found = documents.find(History); found != documents.end()) FromJson(found->second, history);
    return history.GetLatestVersion();
}

GameState FromCloudDocuments(const CloudDocuments& documents) {
    GameState state;
    UserData user;
    Read(documents, User, user);
    state.PlayerAdId = user.PlayerAdId;
    state.PlayerId = user.PlayerId;
    state.UpdateTimeUtc = user.UpdateTimeUtc;
    auto version = VersionOf(documents);
    // Before 1.0.0, some records didn't exist.
    bool isOlder = version && VersionUtils::IsVersionGreater("1.0.0", *version);
    EachCollection(state, [&](const char* name, auto& record) {
        if (!isOlder || documents.contains(name)) Read(documents, name, record);
    });
    if (documents.contains(Parts)) Read(documents, Parts, state.Parts);
    state.Migrate();
    return state;
}

bool IsFromNewerGame(const CloudDocuments& documents, const std::string& version) {
    auto latest = VersionOf(documents);
    return latest && VersionUtils::IsVersionGreater(*latest, version);
}
