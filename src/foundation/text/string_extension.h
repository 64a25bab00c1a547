#pragma once
#include "foundation/text/exception_to_string.h"
#include "foundation/text/number_text.h"
#include "foundation/text/split.h"

#include <optional>
#include <stdexcept>

// Helpers for UTF-8 strings.
namespace velmorine::StringExtension {

bool IsValidEmail(std::string_view value);                     // contains what looks like a lower-case email address
bool IsValidPasswrod(std::string_view value);                  // printable ASCII except spaces, plus the yen sign
bool IsValidLength(std::string_view value, int min, int max);  // in UTF-16 code units, as on the server

std::string GetUnicodeString(std::string_view text);  // "\u0041\u00e9"

// Pads a number with leading zeros, after an optional prefix: -42 with 5 digits and the prefix 7 becomes "-70042". If
// the number has too many digits, returns all of them, or throws if `isStrict` is set.
std::string ToZeroFilledString(int64_t value, int digitCount, std::optional<int64_t> prefix = {},
                               bool isStrict = false);
// Parses a zero-filled number without its first `trimCount` digits. Returns 0 if it isn't a number.
int64_t ToLong(std::string_view zeroFilledString, int trimCount);

std::string FormatJson(std::string_view text);  // adds line breaks and indentation to compact JSON

// These functions append text, indented by four spaces per level. The brace and array functions also update `indent`.
std::string& AppendIndent(std::string& builder, int indent);
std::string& AppendIndentText(std::string& builder, int indent, std::string_view text);
std::string& AppendOpenBrace(std::string& builder, int& indent);
std::string& AppendOpenArray(std::string& builder, int& indent);
std::string& AppendCloseBrace(std::string& builder, int& indent);
std::string& AppendCloseArray(std::string& builder, int& indent);

// Returns an absolute path with forward slashes. Folder paths end in a slash.
std::string NormalizePath(std::string_view path, bool isDir);
std::string_view TrimChar(std::string_view text, char token);  // removes one `token` from both ends, if both have it
std::string LossString(std::string_view text, int length);     // shortens to `length` UTF-16 code units: "Long na..."
// Returns the text from `str1` (inclusive) to `str2` (exclusive), or an empty string if they don't occur in this order.
std::string ToCheckFileSize(std::string_view value, std::string_view str1, std::string_view str2);

int IntPow(int x, unsigned pow);
int ExtractInt(std::string_view value, size_t start, size_t count);  // characters other than digits count as 0

struct YYYY_MM_DD {
    int Year = 0, Month = 1, Day = 1;
    std::string ToString() const;  // "2019.03.05"
    friend bool operator==(const YYYY_MM_DD&, const YYYY_MM_DD&) = default;
};
bool IsYYYY_MM_DD(std::string_view value);
YYYY_MM_DD ToYYYY_MM_DD(std::string_view value);  // "0000.01.01" if the text is invalid

struct ToArrayFailedException : std::runtime_error, ExceptionToString::DetailedException {
    ToArrayFailedException(size_t index, std::string_view split, std::string_view str, const std::exception& except);
    size_t Index;
    std::string Split, Str;
    std::exception_ptr Except = std::current_exception();  // the parser's exception
    // The const_cast is safe, because the value is only read.
    Value Details() const override { return ValueOf(const_cast<ToArrayFailedException&>(*this)); }
    static void Fields(auto& field) {
        field("Index", &ToArrayFailedException::Index), field("Split", &ToArrayFailedException::Split);
        field("Str", &ToArrayFailedException::Str);
    }
};

template <class T, class Parser>
std::vector<T> ToArray(std::string_view text, Parser parser, std::string_view separators) {
    std::vector<T> values;
    for (auto part : Split(text, separators)) try {
            values.push_back(parser(part));
        } catch (const std::exception& error) { throw ToArrayFailedException(values.size(), part, text, error); }
    return values;
}

}
