#include "platform/remote/IRemoteConfiguration.h"
#include "engine/core/Sheet.h"

double IRemoteConfiguration::GetRemoteConfigDoubleValue(std::string_view key) const {
    double number = 0;
    return CellToDouble(GetRemoteConfigStringValue(key), number) ? number : 0;
}

int32_t IRemoteConfiguration::GetRemoteConfigIntegerValue(std::string_view key) const {
    double number = std::trunc(GetRemoteConfigDoubleValue(key));
    return std::abs(number) <= INT32_MAX ? int32_t(number) : 0;
}

bool IRemoteConfiguration::GetRemoteConfigBooleanValue(std::string_view key) const {
    bool yes = false;
    return CellToBool(GetRemoteConfigStringValue(key), yes) && yes;
}
