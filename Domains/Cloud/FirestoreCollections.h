#pragma once
#include "Domains/Data/Player/GameState.h"

// The saved game in the cloud: each record as text, by the name of its collection.
using CloudDocuments = std::map<std::string, std::string>;
CloudDocuments ToCloudDocuments(const GameState& state);
GameState FromCloudDocuments(const CloudDocuments& documents); // throws a FormatError if a document isn't readable

// Whether a higher version has saved these documents.
bool IsFromNewerGame(const CloudDocuments& documents, const std::string& version);
