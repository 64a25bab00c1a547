#include "foundation/text/serialization.h"

#include "foundation/text/base64.h"
#include "foundation/text/replaced.h"

#include <cstdint>
#include <cstring>

namespace velmorine::MiscUtility {
namespace {

enum Record : uint8_t { Header = 0, ClassWithTypes = 4, Reference = 9, End = 11, Numbers = 15 };
enum Kind : uint8_t { Primitive = 0, PrimitiveArray = 7, Int32 = 8 };

struct Writer {
    std::string bytes;
    void Byte(uint8_t value) { bytes += static_cast<char>(value); }
    void Int(int32_t value) { bytes.append(reinterpret_cast<char*>(&value), sizeof value); }  // little endian
    void Text(std::string_view text) { Byte(text.size()), bytes += text; }                    // up to 127 bytes
};

// A read past the end fails, and so do all reads after it.
struct Reader {
    std::string_view bytes;
    bool failed = false;

    std::string_view Cut(size_t length) {
        failed = failed || length > bytes.size();
        if (failed) return {};
        const auto cut = bytes.substr(0, length);
        bytes.remove_prefix(length);
        return cut;
    }
    uint8_t Byte() {
        const auto cut = Cut(1);
        return failed ? 0 : cut[0];
    }
    int32_t Int() {
        int32_t value = 0;
        const auto cut = Cut(sizeof value);
        if (!failed) std::memcpy(&value, cut.data(), sizeof value);
        return value;
    }
    std::string_view Text() {
        size_t length = 0;
        for (int shift = 0; shift < 35; shift += 7) {  // 7 bits per byte, lowest first
            const uint8_t byte = Byte();
            length |= static_cast<size_t>(byte & 0x7F) << shift;
            if (byte < 0x80) return Cut(length);
        }
        failed = true;
        return {};
    }
    void Expect(bool holds) { failed = failed || !holds; }
};

}

std::string Serialize(const std::vector<int32_t>& numbers) {
    Writer out;
    out.Byte(Header), out.Int(1), out.Int(-1), out.Int(1), out.Int(0);
    out.Byte(ClassWithTypes), out.Int(1), out.Text("List<int32>"), out.Int(3);
    for (auto member : {"_items", "_size", "_version"}) out.Text(member);
    for (uint8_t kind : {PrimitiveArray, Primitive, Primitive, Int32, Int32, Int32}) out.Byte(kind);
    out.Byte(Reference), out.Int(2), out.Int(numbers.size()), out.Int(0);
    out.Byte(Numbers), out.Int(2), out.Int(numbers.size()), out.Byte(Int32);
    for (int32_t number : numbers) out.Int(number);
    out.Byte(End);
    out.bytes.resize(std::max<size_t>(out.bytes.size(), 256));
    return Base64::Encode(out.bytes);
}

std::vector<int32_t> Deserialize(std::string_view text) {
    const auto bytes = Base64::Decode(text);
    if (!bytes) return {};
    Reader in{*bytes};
    in.Expect(in.Byte() == Header), in.Cut(16);
    in.Expect(in.Byte() == ClassWithTypes), in.Cut(4), in.Text();
    in.Expect(in.Int() == 3);
    for (auto member : {"_items", "_size", "_version"}) in.Expect(in.Text() == member);
    in.Cut(6);
    in.Expect(in.Byte() == Reference), in.Cut(4);
    const int32_t size = in.Int();
    in.Cut(4);
    in.Expect(in.Byte() == Numbers), in.Cut(4);
    const int32_t capacity = in.Int();
    in.Expect(in.Byte() == Int32 && size >= 0 && size <= capacity);
    const auto items = in.Cut(static_cast<size_t>(capacity) * sizeof(int32_t));
    in.Expect(in.Byte() == End);
    if (in.failed) return {};
    std::vector<int32_t> numbers(size);
    if (size) std::memcpy(numbers.data(), items.data(), size * sizeof(int32_t));
    return numbers;
}

std::string ReplaceURL(std::string_view url, std::string_view languageCode) {
    return Replaced(Replaced(std::string(url), "XXXXXX", languageCode), "XXXOSXXX", GetOSString());
}

}
