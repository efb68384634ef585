/*
 * Lets one pair of virtual functions handle records of many types. The templates hand a derived
 * class the description from TypeOf and an untyped pointer, so a format implements Write and Read
 * without knowing T.
 */
#pragma once

ENUM(SerializationType, Binary, Json)

// Turns records into bytes and back. Damaged bytes throw a FormatError.
class ISerializer {
public:
    virtual ~ISerializer() = default;
    template <class T> std::string Serialize(const T& value) const { return Write(TypeOf<T>, &value); }
    template <class T> T Deserialize(std::string_view bytes) const {
        // Read fills in an object that already exists, so T must have a default constructor.
        T value{};
        Read(TypeOf<T>, &value, bytes);
        return value;
    }

protected:
    virtual std::string Write(const ValueType& type, const void* value) const = 0;
    virtual void Read(const ValueType& type, void* value, std::string_view bytes) const = 0;
};

class BinarySerializer : public ISerializer {
protected:
    std::string Write(const ValueType& type, const void* value) const override;
    void Read(const ValueType& type, void* value, std::string_view bytes) const override;
};

class JsonSerializer : public ISerializer {
protected:
    std::string Write(const ValueType& type, const void* value) const override;
    void Read(const ValueType& type, void* value, std::string_view bytes) const override;
};

const ISerializer& GetSerializer(SerializationType type);
