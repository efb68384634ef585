#include "Domains/Player/PersistentDataManager.h"
#include "Domains/Data/Core/EnvironmentUtils.h"
#include "engine/core/Preferences.h"

static std::string FileNameOf(const std::string& location) {
    constexpr auto environment = EnvironmentUtils::GetEnvironmentType();
    if (environment == EnvironmentType::Production) return location;
    return location + "_" + std::string(EnumTableOf<EnvironmentType>().ByValue(int32_t(environment))->Display);
}

Task<SerializationOperationResult> PersistentDataManager::SaveToAsync(const std::string& location, std::string bytes) {
    return _serializationService->SaveToFileAsync(std::move(bytes), FileNameOf(location));
}
SerializationOperationResult PersistentDataManager::SaveToAsyncOnExit(const std::string& location, std::string bytes) {
    return _serializationService->SaveToFileAsyncOnExit(std::move(bytes), FileNameOf(location));
}
GoodCopy PersistentDataManager::LoadFrom(const std::string& location,
                                         const std::function<void(const std::string&)>& accept) {
    return _serializationService->LoadFromFile(FileNameOf(location), accept);
}
void PersistentDataManager::DeleteDataAt(const std::string& location) {
    _serializationService->DeleteFile(FileNameOf(location));
}

void PersistentDataManager::DeleteAll() {
    for (auto* preferences : {&Preferences::Plain(), &Preferences::Secret()}) {
        preferences->DeleteAll();
        preferences->Save();
    }
    for (auto* location : PlayerDataSaveLocations::All) DeleteDataAt(location);
}
