/*
 * Plain records that nest into one another: a group holds parameters by name, and a version holds
 * the user who made the update. FIELDS names the members of each record, so a new member has to be
 * added there too.
 */
#pragma once
#include "engine/core/Record.h"

// The file in which a configuration server exchanges its values.
ENUM(RemoteConfigValueType, STRING, NUMBER, BOOLEAN, JSON)

struct RemoteConfigParameter {
    std::map<std::string, std::string> DefaultValue;
    std::string ValueType; // a RemoteConfigValueType
    FIELDS(DefaultValue, ValueType)
};

struct RemoteConfigParameterGroup {
    std::map<std::string, RemoteConfigParameter> Parameters;
    FIELDS(Parameters)
};

struct RemoteConfigUpdateUser {
    std::string Email;
    FIELDS(Email)
};

struct RemoteConfigVersion {
    // Text, not a number, so a plain comparison goes by characters: "10" would sort before "9".
    std::string VersionNumber;
    std::string UpdateTime;
    RemoteConfigUpdateUser UpdateUser;
    std::string UpdateOrigin = "REMOTE_CONFIG_UPDATE_ORIGIN_UNSPECIFIED";
    std::string UpdateType = "INCREMENTAL_UPDATE";
    FIELDS(VersionNumber, UpdateTime, UpdateUser, UpdateOrigin, UpdateType)
};
