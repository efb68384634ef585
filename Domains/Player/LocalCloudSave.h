#pragma once
#include "Domains/Data/Player/IAsyncSerializationService.h"
#include "Domains/Data/Player/ICloudSaveService.h"

// Stands in for the cloud: one document for each player, in the player's data folder.
class LocalCloudSave : public Service, public ICloudSaveService {
public:
    Task<CloudCopy> LoadUserState(std::string playerId) override;
    void SaveUserState(const GameState& state) override;
    void DeleteUserState(const std::string& playerId) override;

private:
    Inject<IAsyncSerializationService> _files;
};
