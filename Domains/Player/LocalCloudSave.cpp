#include "Domains/Player/LocalCloudSave.h"
#include "engine/core/Files.h"
#include "engine/core/Log.h"

static std::string DocumentOf(const std::string& playerId) { return "cloud-" + playerId; }

Task<CloudCopy> LocalCloudSave::LoadUserState(std::string playerId) {
    using enum CloudCopy::Answer;
    CloudCopy copy;
    auto document = DocumentOf(playerId);
    if (playerId.empty() || !_files->FileExists(document)) co_return copy;
    auto accept = [&](const std::string& text) {
        copy.State = FromSavedJson<GameState>(text);
        copy.State.Migrate();
    };
    try {
        copy.Kind = _files->LoadFromFile(document, accept) ? Copy : Failed;
    } catch (const FileLocked& error) {
        LogError(error.what(), "LocalCloudSave");
        copy.Kind = Failed;
    }
    co_return copy;
}

void LocalCloudSave::SaveUserState(const GameState& state) {
    if (state.PlayerId.empty()) return LogError("Data without a player id has no place in the cloud", "LocalCloudSave");
    _files->SaveToFileAsync(ToJson(state), DocumentOf(state.PlayerId)).Forget();
}

void LocalCloudSave::DeleteUserState(const std::string& playerId) { _files->DeleteFile(DocumentOf(playerId)); }
