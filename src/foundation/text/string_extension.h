#pragma once
#include "foundation/text/exception_to_string.h"
#include "foundation/text/number_text.h"
#include "foundation/text/split.h"

#include <optional>
#include <stdexcept>

namespace velmorine::StringExtension {

// Whether the text contains an email address in lower case.
bool IsValidEmail(std::string_view value);
// Whether all characters are allowed in passwords. Returns false for an empty string.
bool IsValidPasswrod(std::string_view value);
// The length is counted in UTF-16 units, as on the server.
bool IsValidLength(std::string_view value, int min, int max);

std::string GetUnicodeString(std::string_view text);  // returns text such as "\u0041\u00e9"

// Returns a number with leading zeros, after an optional prefix: -42 with 5 digits and the prefix 7 becomes "-70042".
// If there are already more than `digitCount` digits, adds no zeros, or throws an exception if `isStrict` is true.
std::string ToZeroFilledString(int64_t value, int digitCount, std::optional<int64_t> prefix = {},
                               bool isStrict = false);
// Converts the result of ToZeroFilledString() back to a number, without its first `trimCount` digits, such as a prefix.
// Returns 0 if the rest isn't a number.
int64_t ToLong(std::string_view zeroFilledString, int trimCount);

std::string FormatJson(std::string_view text);  // adds line breaks and indentation

// These functions append text to `builder`, indented by four spaces per level.
std::string& AppendIndent(std::string& builder, int indent);
std::string& AppendIndentText(std::string& builder, int indent, std::string_view text);
std::string& AppendOpenBrace(std::string& builder, int& indent);
std::string& AppendOpenArray(std::string& builder, int& indent);
std::string& AppendCloseBrace(std::string& builder, int& indent);
std::string& AppendCloseArray(std::string& builder, int& indent);

// Returns an absolute path with forward slashes. If `isDir` is true, it ends with a slash.
std::string NormalizePath(std::string_view path, bool isDir);
// Removes one `character` from each end, but only if the text starts and ends with it.
std::string_view TrimChar(std::string_view text, char character);
// Cuts text that is longer than `maxLength` UTF-16 units and appends "...", as in "Long na...".
std::string LossString(std::string_view text, int maxLength);
// Returns the part of `value` from the first `str1` up to, but not including, the first `str2`. Returns an empty string
// if there is no such part.
std::string ToCheckFileSize(std::string_view value, std::string_view str1, std::string_view str2);

int IntPow(int x, unsigned pow);
// Converts `count` characters to a number. Characters other than digits count as 0.
int ExtractInt(std::string_view value, size_t start, size_t count);

struct YYYY_MM_DD {
    int Year = 0, Month = 1, Day = 1;
    std::string ToString() const;  // returns text such as "2019.03.05"
    friend bool operator==(const YYYY_MM_DD&, const YYYY_MM_DD&) = default;
};
bool IsYYYY_MM_DD(std::string_view value);
YYYY_MM_DD ToYYYY_MM_DD(std::string_view value);  // returns {0, 1, 1} if the text is invalid

struct ToArrayFailedException : std::runtime_error, ExceptionToString::DetailedException {
    ToArrayFailedException(size_t index, std::string_view part, std::string_view text, const std::exception& error);
    size_t Index;
    std::string Split, Str;
    std::exception_ptr Except = std::current_exception();  // the exception thrown by the parser
    // The const_cast is safe, because the value is only read.
    Value Details() const override { return ValueOf(const_cast<ToArrayFailedException&>(*this)); }
    static void VisitFields(auto& visit) {
        visit("Index", &ToArrayFailedException::Index), visit("Split", &ToArrayFailedException::Split);
        visit("Str", &ToArrayFailedException::Str);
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
