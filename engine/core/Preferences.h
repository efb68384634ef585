#pragma once
#include "engine/core/Event.h"
#include "engine/core/Record.h"

namespace engine {

// Small values that belong to this device and not to the player's progress, for example whether the sound is on.
// Changes stay in memory until Save.
class Preferences {
public:
    // The plain file is text that anybody may edit, the secret one is encrypted.
    static Preferences& Plain();
    static Preferences& Secret();

    Preferences(std::string_view fileName, bool secret);
    bool Has(const std::string& key) const { return _values.contains(key); }
    void Delete(const std::string& key);
    void DeleteAll();
    bool Save(); // false: the file can't be opened or written. The log says why
    // If the file couldn't be opened at the start, each Save tries again. Fires once the values are there.
    Event<> Reopened;

    int32_t Int(const std::string& key, int32_t otherwise = 0) const;
    float Float(const std::string& key, float otherwise = 0) const;
    bool Bool(const std::string& key, bool otherwise = false) const;
    std::string Text(const std::string& key, std::string otherwise = {}) const;
    void Set(const std::string& key, int32_t value);
    void Set(const std::string& key, float value);
    void Set(const std::string& key, bool value);
    void Set(const std::string& key, const std::string& value);
    void Set(const std::string& key, const char* value) { Set(key, std::string(value)); }

private:
    void Read(); // throws a FileLocked
    std::string _fileName;
    bool _secret;
    bool _isRead = false; // false: the file couldn't be opened yet
    bool _changed = false;
    std::map<std::string, std::string> _values;
};

} // namespace engine
