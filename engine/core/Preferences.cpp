#include "engine/core/Preferences.h"
#include "engine/core/Files.h"
#include "engine/core/Log.h"
#include "engine/core/ProtectedFile.h"
#include "engine/core/Sheet.h"

namespace engine {

// Tests change the data folder, so the values are read again for a new one.
template <bool secret> static Preferences& Current() {
    static std::unique_ptr<Preferences> kept;
    static std::filesystem::path folder;
    if (!kept || folder != DataFolder()) {
        folder = DataFolder();
        kept = std::make_unique<Preferences>(secret ? "preferences" : "preferences.json", secret);
    }
    return *kept;
}
Preferences& Preferences::Plain() { return Current<false>(); }
Preferences& Preferences::Secret() { return Current<true>(); }

Preferences::Preferences(std::string_view fileName, bool secret) : _fileName(fileName), _secret(secret) {
    try {
        Read();
    } catch (const FileLocked& fault) { LogError(fault.what(), "Preferences"); }
}

void Preferences::Read() {
    std::map<std::string, std::string> saved;
    auto accept = [&](const std::string& text) {
        std::vector<std::string> faults;
        if (!FromJson(text, saved, &faults)) throw FormatError(faults.front());
    };
    if (_secret) ProtectedFile(_fileName).Read(accept);
    else ReadLastGood(DataFolder() / _fileName, accept);
    _isRead = true;
    _values.merge(saved); // keeps what was changed in the meantime
}

bool Preferences::Save() {
    try {
        if (!_isRead) {
            Read();
            Reopened();
        }
    } catch (const FileLocked&) { return !_changed; } // written now, the file would lose its values
    if (!_changed) return true;
    try {
        if (_secret) ProtectedFile(_fileName).Write(ToJson(_values));
        else WriteFile(DataFolder() / _fileName, ToJson(_values));
        _changed = false;
    } catch (const FileError& fault) { LogError(fault.what(), "Preferences"); }
    return !_changed;
}

void Preferences::Delete(const std::string& key) { _changed |= _values.erase(key) > 0; }
void Preferences::DeleteAll() {
    _changed = _isRead = true; // nobody needs the file's values any more
    _values.clear();
}

void Preferences::Set(const std::string& key, const std::string& value) {
    if (Has(key) && _values[key] == value) return; // otherwise each Save would write the file again
    _changed = true;
    _values[key] = value;
}
void Preferences::Set(const std::string& key, int32_t value) { Set(key, std::to_string(value)); }
void Preferences::Set(const std::string& key, float value) { Set(key, ToJson(value)); }
void Preferences::Set(const std::string& key, bool value) { Set(key, std::string(value ? "1" : "0")); }

std::string Preferences::Text(const std::string& key, std::string otherwise) const {
    auto found = _values.find(key);
    return found == _values.end() ? otherwise : found->second;
}
int32_t Preferences::Int(const std::string& key, int32_t otherwise) const {
    int32_t value;
    return IntegerFromText(Text(key), value) ? value : otherwise;
}
float Preferences::Float(const std::string& key, float otherwise) const {
    double value;
    return CellToDouble(Text(key), value) ? float(value) : otherwise;
}
bool Preferences::Bool(const std::string& key, bool otherwise) const { return Int(key, otherwise) != 0; }

} // namespace engine
