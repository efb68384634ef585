/*
 * Turns values into bytes or JSON text and back, with a ValueType doing the work for each type.
 * GetSerializer() picks one of two shared serializers.
 */
#include "Domains/Data/Common/ISerializer.h"

#include <stdexcept>

std::string BinarySerializer::Write(const ValueType& type, const void* value) const {
    ByteWriter out;
    type.Write(out, value);
    return std::move(out.Bytes);
}
void BinarySerializer::Read(const ValueType& type, void* value, std::string_view bytes) const {
    ByteReader in(bytes);
    type.Read(in, value);
}

std::string JsonSerializer::Write(const ValueType& type, const void* value) const {
    JsonWriter out;
    type.ToJson(out, value);
    return std::move(out.Text);
}
void JsonSerializer::Read(const ValueType& type, void* value, std::string_view bytes) const {
    JsonDocument document(bytes);
    // The value may already be partly filled when either of these errors is thrown.
    if (!type.FromJson(document.Root(), value)) throw FormatError(document.Root().Preview() + " does not fit");
    // A value that fits as a whole can still have faults inside; the first one is reported.
    if (!document.Faults().empty()) throw FormatError(document.Faults().front());
}

const ISerializer& GetSerializer(SerializationType type) {
    static const BinarySerializer binary;
    static const JsonSerializer json;
    if (type == SerializationType::Binary) return binary;
    if (type == SerializationType::Json) return json;
    // Reached by numbers outside the enumeration, such as 7.
    throw std::invalid_argument("Unsupported serialization type");
}
