#pragma once
#include "platform/remote/IRemoteConfiguration.h"

// Remembers on this device what a source answered, in case its next answers are bad.
class KeptValues : public IRemoteConfiguration {
public:
    using Values = std::map<std::string, std::string>;
    explicit KeptValues(const IRemoteConfiguration& source) : _source(&source) {}
    KeptValues(); // reads the answers that the last Keep() has saved
    bool Empty() const { return _values.empty(); }
    void Keep() const;

    std::string GetRemoteConfigStringValue(std::string_view key) const override;
    bool HasRemoteConfigKey(std::string_view key) const override;
    bool operator==(const KeptValues& o) const { return _values == o._values; }

private:
    const IRemoteConfiguration* _source = nullptr; // asked only once for each key
    mutable Values _values;
};
