/*
 * Saves one value per file and loads it again, with failures reported as false or an empty
 * optional. The serialization type chooses both the format and the file's ending, so a file must
 * be loaded, found and deleted with the type it was saved with.
 */
#pragma once
#include "Domains/Data/Common/ISerializer.h"
#include "engine/core/Files.h"
#include "engine/core/Log.h"

// Reads and writes plain, unprotected files in the player's data folder. The saved game doesn't use them.
class SerializationService {
public:
    static std::filesystem::path GetFilePath(const std::string& fileName, SerializationType type) {
        // "a" becomes a.savebinary as Binary and a.save as Json, so both can exist side by side.
        return DataFolder() / (fileName + (type == SerializationType::Binary ? ".savebinary" : ".save"));
    }
    template <class T> static bool SaveToFile(const T& data, const std::string& fileName, SerializationType type) {
        try {
            WriteFile(GetFilePath(fileName, type), GetSerializer(type).Serialize(data));
            return true;
        } catch (const std::exception& error) {
            LogError(std::string("Error saving data: ") + error.what());
            return false;
        }
    }
    template <class T> static std::optional<T> LoadFromFile(const std::string& fileName, SerializationType type) {
        std::optional<T> data;
        auto accept = [&](const std::string& bytes) { data = GetSerializer(type).Deserialize<T>(bytes); };
        // Bytes that can't be deserialized throw inside accept, before data is assigned.
        if (!ReadLastGood(GetFilePath(fileName, type), accept)) data.reset();
        return data;
    }
    static void DeleteFile(const std::string& fileName, SerializationType type) {
        // Without engine::, the name would mean this class's own DeleteFile, which takes other
        // arguments.
        engine::DeleteFile(GetFilePath(fileName, type));
    }
    static bool FileExists(const std::string& fileName, SerializationType type) {
        return FileThere(GetFilePath(fileName, type));
    }
};
