/*
 * Stores a list of integers as Base64 text that holds a fixed sequence of binary records, and
 * reads it back. Serialize() and Deserialize() must agree on the order and size of all fields,
 * since nothing is looked up by name. BinaryReader remembers a failure, so Deserialize() runs its
 * reads in a row and checks once at the end.
 */
#include "foundation/text/serialization.h"

#include "foundation/text/base64.h"
#include "foundation/text/replace_all.h"

#include <cstdint>
#include <cstring>

namespace velmorine::MiscUtility {
namespace {

enum Record : uint8_t { Header = 0, ClassWithTypes = 4, Reference = 9, End = 11, Numbers = 15 };
enum Kind : uint8_t { Primitive = 0, PrimitiveArray = 7, Int32 = 8 };

struct BinaryWriter {
    std::string bytes;
    void WriteByte(uint8_t value) { bytes += static_cast<char>(value); }
    // Writes the lowest byte first.
    void WriteInt(int32_t value) { bytes.append(reinterpret_cast<char*>(&value), sizeof value); }
    // The length is stored in a single byte, so the text can't be longer than 127 bytes.
    void WriteText(std::string_view text) { WriteByte(text.size()), bytes += text; }
};

// Reads binary data. Sets `hasFailed` if the data is invalid.
struct BinaryReader {
    // The bytes still to be read. The view doesn't own them, so the decoded data must outlive the
    // reader.
    std::string_view bytes;
    bool hasFailed = false;

    std::string_view ReadBytes(size_t length) {
        // A failure lasts: later reads return zero or empty values and consume nothing.
        hasFailed = hasFailed || length > bytes.size();
        if (hasFailed) return {};
        const auto chunk = bytes.substr(0, length);
        bytes.remove_prefix(length);
        return chunk;
    }
    uint8_t ReadByte() {
        const auto chunk = ReadBytes(1);
        return hasFailed ? 0 : chunk[0];
    }
    int32_t ReadInt() {
        int32_t value = 0;
        const auto chunk = ReadBytes(sizeof value);
        if (!hasFailed) std::memcpy(&value, chunk.data(), sizeof value);
        return value;
    }
    std::string_view ReadText() {
        size_t length = 0;
        // The length is stored in 7 bits per byte, lowest bits first.
        for (int shift = 0; shift < 35; shift += 7) {
            // The highest bit announces another byte: 0x85 0x01 gives 5 + (1 << 7) = 133. Five
            // bytes are the limit.
            const uint8_t byte = ReadByte();
            length |= static_cast<size_t>(byte & 0x7F) << shift;
            if (byte < 0x80) return ReadBytes(length);
        }
        hasFailed = true;
        return {};
    }
    void Expect(bool condition) { hasFailed = hasFailed || !condition; }
};

}

std::string Serialize(const std::vector<int32_t>& numbers) {
    BinaryWriter writer;
    writer.WriteByte(Header), writer.WriteInt(1), writer.WriteInt(-1), writer.WriteInt(1), writer.WriteInt(0);
    writer.WriteByte(ClassWithTypes), writer.WriteInt(1), writer.WriteText("List<int32>"), writer.WriteInt(3);
    for (auto member : {"_items", "_size", "_version"}) writer.WriteText(member);
    // One kind for each of the three members, then the number type of each. Deserialize() skips
    // these six bytes.
    for (uint8_t kind : {PrimitiveArray, Primitive, Primitive, Int32, Int32, Int32}) writer.WriteByte(kind);
    // The values of the three members: `_items` refers to the array with ID 2 that follows, then
    // come the size and version 0.
    writer.WriteByte(Reference), writer.WriteInt(2), writer.WriteInt(numbers.size()), writer.WriteInt(0);
    writer.WriteByte(Numbers), writer.WriteInt(2), writer.WriteInt(numbers.size()), writer.WriteByte(Int32);
    for (int32_t number : numbers) writer.WriteInt(number);
    writer.WriteByte(End);
    // The fixed parts take 90 bytes, so lists of up to 41 numbers are padded with zeros.
    // Deserialize() stops at End and ignores the padding.
    writer.bytes.resize(std::max<size_t>(writer.bytes.size(), 256));
    return Base64::Encode(writer.bytes);
}

std::vector<int32_t> Deserialize(std::string_view text) {
    const auto bytes = Base64::Decode(text);
    if (!bytes) return {};
    BinaryReader reader{*bytes};
    reader.Expect(reader.ReadByte() == Header), reader.ReadBytes(16);
    reader.Expect(reader.ReadByte() == ClassWithTypes), reader.ReadBytes(4), reader.ReadText();
    reader.Expect(reader.ReadInt() == 3);
    for (auto member : {"_items", "_size", "_version"}) reader.Expect(reader.ReadText() == member);
    reader.ReadBytes(6);
    reader.Expect(reader.ReadByte() == Reference), reader.ReadBytes(4);
    const int32_t size = reader.ReadInt();
    reader.ReadBytes(4);
    reader.Expect(reader.ReadByte() == Numbers), reader.ReadBytes(4);
    const int32_t capacity = reader.ReadInt();
    // Catches a negative size or capacity before `capacity` becomes an unsigned length. With size
    // 3 and capacity 4, 16 bytes are read and 12 used.
    reader.Expect(reader.ReadByte() == Int32 && size >= 0 && size <= capacity);
    const auto numberBytes = reader.ReadBytes(static_cast<size_t>(capacity) * sizeof(int32_t));
    reader.Expect(reader.ReadByte() == End);
    // Must come before the allocation: from here on, `size` is known to be covered by bytes that
    // are present.
    if (reader.hasFailed) return {};
    std::vector<int32_t> numbers(size);
    if (size) std::memcpy(numbers.data(), numberBytes.data(), size * sizeof(int32_t));
    return numbers;
}

std::string ReplaceURL(std::string_view url, std::string_view languageCode) {
    // The first pass leaves a separate "XXXOSXXX" alone, since it has no six X in a row.
    return ReplaceAll(ReplaceAll(std::string(url), "XXXXXX", languageCode), "XXXOSXXX", GetOSString());
}

}
