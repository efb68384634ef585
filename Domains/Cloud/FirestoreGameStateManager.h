#pragma once
#include "Domains/Cloud/CloudSession.h"
#include "Domains/Cloud/FirestoreCollections.h"
#include "Domains/Data/Player/IFireStoreService.h"

// Saves the game in the cloud and loads it, on the cloud's thread. Only changed documents are sent.
class FirestoreGameStateManager {
public:
    FirestoreGameStateManager(std::shared_ptr<CloudSession> session, std::string version)
        : _session(std::move(session)), _version(std::move(version)) {}

    CloudCopy Load();
    ICloud::Answer SaveState(const GameState& state);
    bool DeleteUserData();

private:
    CloudCopy Understand(CloudDocuments documents);

    std::shared_ptr<CloudSession> _session;
    std::string _version;
    CloudDocuments _lastKnown; // documents that the cloud certainly has
};
