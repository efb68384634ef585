#pragma once
#include "Domains/Cloud/CloudSession.h"
#include "Domains/Cloud/FirestoreCollections.h"
#include "Domains/Data/Player/IFireStoreService.h"

// The saved game's way to the cloud and back, on the cloud's thread. A save sends only the documents that have changed.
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
    CloudDocuments _lastKnown; // what the cloud holds for certain
};
