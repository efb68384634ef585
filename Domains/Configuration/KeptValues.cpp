#include "Domains/Configuration/KeptValues.h"
#include "engine/core/ProtectedFile.h"

static constexpr const char* File = "values";

KeptValues::KeptValues() {
    auto accept = [this](const std::string& text) {
        std::vector<std::string> faults;
        if (!FromJson(text, _values, &faults)) throw FormatError(faults.front());
    };
    Guarded("the last configuration", [&] { ProtectedFile(File).Read(accept); });
}

void KeptValues::Keep() const { ProtectedFile(File).Write(ToJson(_values)); }

std::string KeptValues::GetRemoteConfigStringValue(std::string_view key) const {
    if (_source && _source->HasRemoteConfigKey(key))
        _values.try_emplace(std::string(key), _source->GetRemoteConfigStringValue(key));
    auto found = _values.find(std::string(key));
    return found == _values.end() ? std::string() : found->second;
}

bool KeptValues::HasRemoteConfigKey(std::string_view key) const {
    return _source ? _source->HasRemoteConfigKey(key) : _values.contains(std::string(key));
}
