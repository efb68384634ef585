#pragma once

// Statistics about the player as a whole, like the number of merges so far.
class IUserProperties {
public:
    virtual ~IUserProperties() = default;
    virtual void SetUserProperty(const std::string& name, const std::string& value) = 0;
};

inline void SetUserProperty(const std::string& name, const std::string& value) {
    for (auto* properties : Services::All<IUserProperties>()) properties->SetUserProperty(name, value);
}
inline void SetUserProperty(const std::string& name, uint32_t value) { SetUserProperty(name, std::to_string(value)); }
