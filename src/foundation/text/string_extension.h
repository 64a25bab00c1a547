#pragma once
#include "foundation/text/exception_to_string.h"
#include "foundation/text/number_text.h"
#include "foundation/text/split.h"

#include <optional>
#include <stdexcept>

// Small helpers over texts, which are UTF-8.
namespace velmorine::StringExtension {

bool IsValidEmail(std::string_view value);                     // some part of the text is an address in lower case
bool IsValidPasswrod(std::string_view value);                  // printable ASCII without the space, and the yen sign
bool IsValidLength(std::string_view value, int min, int max);  // in UTF-16 units, as the server counts

std::string GetUnicodeString(std::string_view text);  // "\u0041\u00e9"

// "-700042" for -42 with 5 digits and the prefix 7. A number that is too long stands whole, or throws if `isStrict`.
std::string ToZeroFilledString(int64_t value, int digitCount, std::optional<int64_t> prefix = {},
                               bool isStrict = false);
// Reads such a text without the first `trimCount` digits. 0 for anything that is no number.
int64_t ToLong(std::string_view zeroFilledString, int trimCount);

std::string FormatJson(std::string_view text);  // compact JSON, laid out over lines

// For who writes such a layout: four spaces for each level, and what stands behind them. A bracket moves the level.
std::string& AppendIndent(std::string& builder, int indent);
std::string& AppendIndentText(std::string& builder, int indent, std::string_view text);
std::string& AppendOpenBrace(std::string& builder, int& indent);
std::string& AppendOpenArray(std::string& builder, int& indent);
std::string& AppendCloseBrace(std::string& builder, int& indent);
std::string& AppendCloseArray(std::string& builder, int& indent);

std::string NormalizePath(std::string_view path, bool isDir);  // absolute, with "/" alone, and one at a folder's end
std::string_view TrimChar(std::string_view text, char token);  // without a pair of tokens around it
std::string LossString(std::string_view text, int length);     // "Long na..."
// What lies between two markers, the first one included; empty if they are not there in this order.
std::string ToCheckFileSize(std::string_view value, std::string_view str1, std::string_view str2);

int IntPow(int x, unsigned pow);
int ExtractInt(std::string_view value, size_t start, size_t count);  // whatever is no digit counts as 0

struct YYYY_MM_DD {
    int Year = 0, Month = 1, Day = 1;
    std::string ToString() const;  // "2019.03.05"
    friend bool operator==(const YYYY_MM_DD&, const YYYY_MM_DD&) = default;
};
bool IsYYYY_MM_DD(std::string_view value);
YYYY_MM_DD ToYYYY_MM_DD(std::string_view value);  // "0000.01.01" for anything else

struct ToArrayFailedException : std::runtime_error, ExceptionToString::Detailed {
    ToArrayFailedException(size_t index, std::string_view split, std::string_view str, const std::exception& except);
    size_t Index;
    std::string Split, Str;
    std::exception_ptr Except = std::current_exception();  // what the parser threw
    Value Details() const override { return ValueOf(const_cast<ToArrayFailedException&>(*this)); }  // only read
    static void Fields(auto& f) {
        f("Index", &ToArrayFailedException::Index), f("Split", &ToArrayFailedException::Split);
        f("Str", &ToArrayFailedException::Str);
    }
};

template <class T, class Parser>
std::vector<T> ToArray(std::string_view text, Parser parser, std::string_view separators) {
    std::vector<T> values;
    for (auto piece : Split(text, separators)) try {
            values.push_back(parser(piece));
        } catch (const std::exception& error) { throw ToArrayFailedException(values.size(), piece, text, error); }
    return values;
}

}
