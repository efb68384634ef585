#include "Domains/Tutorial/FtueDataProvider.h"
#include "Domains/Data/Configuration/ConfigurationParsingUtils.h"
#include "Domains/Data/Core/EnumerableExtensions.h"

static constexpr const char* LogTag = "FtueDataProvider";

void FtueDataProvider::LoadConfiguration(FtueConfiguration configuration) {
    _settings = std::move(configuration);
    using Utils = ConfigurationParsingUtils;
    Utils::DropRepeated(_settings.InitialBalance, &CurrencyInitialSetting::CurrencyType);
    Utils::DropRepeated(_settings.InitialBoardItems, &FtueBoardItemSetting::Coordinates);
    Utils::DropRepeated(_settings.ReducedCaseDifficulties, &ReducedCaseDifficulty::EpisodeId);
    Utils::DropRepeated(_settings.TaskTriggers, &FtueTaskTrigger::Key);
    Utils::DropRepeated(_settings.GridUnlockSettings, &FtueGridUnlockSetting::Coordinates);
    Utils::DropRepeated(_settings.FeatureReleaseConfigs, &FeatureReleaseConfig::FeatureType);
    Utils::DropRepeated(_settings.OnboardingSettings, &FtueOnboardingSetting::Order);
    Utils::DropRepeated(_settings.FtueCaseProgressions, &FtueCaseProgression::CaseId);
    std::ranges::sort(_settings.OnboardingSettings, {}, &FtueOnboardingSetting::Order);
    _validProgressions.clear();
}

// ---- which lessons run and which are done

void FtueDataProvider::ReportBlocked(bool blocked) {
    LogInfo(std::string("Ftues are now ") + (blocked ? "blocked" : "unblocked"), LogTag);
    OnFtuesBlocked(blocked);
}

void FtueDataProvider::SetActiveFtue(const std::string& key) {
    if (key == _activeFtue) return;
    _activeFtue = key;
    OnFtueActivated(!_activeFtue.empty());
}

bool FtueDataProvider::CanActivateFtue(const std::string& key) {
    return !key.empty() && _activeFtue.empty() && !IsCompletedKey(key);
}

void FtueDataProvider::RegisterTriggerableFtue(const std::string& key) {
    if (!key.empty()) _triggerableFtues.insert(key);
}

bool FtueDataProvider::IsTriggerableFtue(const std::string& key) {
    return _triggerableFtues.contains(key) && !IsCompletedKey(key);
}

void FtueDataProvider::MarkFtueKeysAsCompleted(const std::vector<std::string>& keys) {
    for (auto& key : keys)
        if (!key.empty()) CompleteByKey(key);
}

void FtueDataProvider::CompleteByKey(const std::string& key) {
    if (!_record || IsCompletedKey(key)) return;
    _record->OneTimeFlags.CompleteByKey(key);
    OnFtueKeyCompleted(key);
}

void FtueDataProvider::ResetByKey(const std::string& key) {
    if (_record) _record->OneTimeFlags.ResetByKey(key);
}

bool FtueDataProvider::IsOnboardingCompleteTillOrder(int32_t order) {
    auto isDone = [&](auto& step) { return step.Order >= order || IsCompletedKey(step.EventKey); };
    return !_settings.OnboardingSettings.empty() && std::ranges::all_of(_settings.OnboardingSettings, isDone);
}

// ---- what the speaker says

std::vector<std::string> FtueDataProvider::GetFtueDialogues(const std::string& key) const {
    std::multimap<int32_t, std::string> lines;
    for (auto& dialog : _settings.DialogSettings)
        if (dialog.EventTrigger == key) lines.emplace(dialog.Id, dialog.DialogText);
    std::vector<std::string> texts;
    for (auto& [id, text] : lines) texts.push_back(text);
    return texts;
}

std::string FtueDataProvider::GetFtueDialogue(const std::string& key) const {
    auto* dialog = FindBy(_settings.DialogSettings, &FtueDialogSetting::EventTrigger, key);
    return dialog ? dialog->DialogText : "";
}

std::string FtueDataProvider::GetFtueCharacter(const std::string& key) const {
    auto* dialog = FindBy(_settings.DialogSettings, &FtueDialogSetting::EventTrigger, key);
    return dialog ? dialog->CharacterId : "";
}

// ---- what new players start with, and when features open

std::optional<uint32_t> FtueDataProvider::GetInitialBalanceForCurrency(CurrencyType currency) const {
    auto* balance = FindBy(_settings.InitialBalance, &CurrencyInitialSetting::CurrencyType, currency);
    if (!balance) return {};
    return uint32_t(std::max(balance->Amount, 0));
}

std::vector<Int2> FtueDataProvider::GetBoxesToUnlockFor(int32_t episodeId, int32_t taskOptionId) const {
    std::vector<Int2> cells;
    for (auto& box : _settings.GridUnlockSettings)
        if (box.UnlockEpisode == episodeId && (!taskOptionId || box.UnlockTask.value_or(taskOptionId) == taskOptionId))
            cells.push_back(box.Coordinates);
    return cells;
}

const FtueGridUnlockSetting* FtueDataProvider::GetUnlockDataForCoordinates(Int2 cell) const {
    return FindBy(_settings.GridUnlockSettings, &FtueGridUnlockSetting::Coordinates, cell);
}

std::vector<FtueForcedSpawningSetting> FtueDataProvider::GetForcedSpawningSettings(int32_t caseId) const {
    auto settings = _settings.ForcedSpawningSettings;
    std::erase_if(settings, [caseId](auto& setting) { return setting.CaseId != caseId; });
    return settings;
}

std::optional<int32_t> FtueDataProvider::GetEpisodeReleaseForFeature(FeatureType feature) const {
    auto* release = FindBy(_settings.FeatureReleaseConfigs, &FeatureReleaseConfig::FeatureType, feature);
    if (!release || feature == FeatureType::Unknown) return {};
    return release->EpisodeId;
}

bool FtueDataProvider::IsFeatureActive(FeatureType feature, int32_t episodeId) const {
    return episodeId >= GetEpisodeReleaseForFeature(feature).value_or(episodeId);
}

int32_t FtueDataProvider::GetMaxEpisodeForFtueTriggers() const {
    int32_t last = 0;
    for (auto& trigger : _settings.TaskTriggers) last = std::max(last, trigger.EpisodeId);
    return last;
}

int32_t FtueDataProvider::GetTriggerOfTask(int32_t episodeId, int32_t optionId) const {
    auto* trigger = FindBy(_settings.TaskTriggers, &FtueTaskTrigger::Key, std::pair(episodeId, optionId));
    return trigger ? trigger->OptionTriggerId : 0;
}

// ---- easier cases

const ReducedCaseDifficulty* FtueDataProvider::GetReducedCaseDifficulty(int32_t episodeId) const {
    return FindBy(_settings.ReducedCaseDifficulties, &ReducedCaseDifficulty::EpisodeId, episodeId);
}

void FtueDataProvider::SetCaseDifficulty(int32_t episodeId) {
    if (auto* row = GetReducedCaseDifficulty(episodeId))
        _caseDifficulty = {row->Round1ChargeFactor, row->CaseOutputFactor, row->SkipRechargeGems};
}

const FtueCaseProgression* FtueDataProvider::TryGetValidCaseProgressionSetting(int32_t caseId) const {
    return FindBy(_validProgressions, &FtueCaseProgression::CaseId, caseId);
}

std::optional<ItemCollectionType> FtueDataProvider::GetMainCollectionOfCase(int32_t caseId) const {
    auto* progression = TryGetValidCaseProgressionSetting(caseId);
    if (!progression) return {};
    return ItemCollectionType(progression->MainCollectionId);
}

void FtueDataProvider::InvalidateCaseProgressionWithEpisode(int32_t episodeId, int32_t firstOpenOptionId) {
    auto heldBefore = _validProgressions.size();
    _validProgressions = _settings.FtueCaseProgressions;
    std::erase_if(_validProgressions, [&](auto& row) {
        if (row.MaxEpisodeId != episodeId) return row.MaxEpisodeId < episodeId;
        return firstOpenOptionId == 0 || row.MaxTaskOptionId < firstOpenOptionId;
    });
    if (_validProgressions.size() < heldBefore) // at least one case isn't restricted any more
        LogInfo(Format("Invalidated case progression for episode %d and task option %d with %d valid progression "
                       "settings",
                       int(episodeId), int(firstOpenOptionId), int(_validProgressions.size())),
                LogTag);
    OnVerifyCaseLockedProgression();
}
