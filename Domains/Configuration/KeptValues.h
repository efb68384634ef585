#pragma once
#include "platform/remote/IRemoteConfiguration.h"

// The answers that a source gave, kept on this device for a day on which it gives bad ones.
class KeptValues : public IRemoteConfiguration {
public:
    using Values = std::map<std::string, std::string>;
    explicit KeptValues(const IRemoteConfiguration& source) : _source(&source) {}
    KeptValues(); // those of the last Keep()
    bool Empty() const { return _values.empty(); }
    void Keep() const;

    std::string GetRemoteConfigStringValue(std::string_view key) const override;
    bool HasRemoteConfigKey(std::string_view key) const override;
    bool operator==(const KeptValues& o) const { return _values == o._values; }

private:
    const IRemoteConfiguration* _source = nullptr; // asked once for each key
    mutable Values _values;
};
