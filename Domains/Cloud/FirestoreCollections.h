#pragma once
#include "Domains/Data/Player/GameState.h"

// The saved game as the cloud keeps it: a text for each record, by the name of its collection.
using CloudDocuments = std::map<std::string, std::string>;
CloudDocuments ToCloudDocuments(const GameState& state);
GameState FromCloudDocuments(const CloudDocuments& documents); // throws a FormatError when any of it isn't readable

// Written by a version that knows more than this one.
bool IsFromNewerGame(const CloudDocuments& documents, const std::string& version);
