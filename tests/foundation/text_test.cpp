/*
 * Exercises the text helpers: cleaning and formatting of text, input checks, parsing of numbers,
 * URIs, versions and scripts, conversion of CSV to JSON, and byte encodings. Many tests run a
 * table of inputs and expected outputs through one function. The tests share no state, and only
 * the CSV test writes a file, in the temporary folder.
 */
#include "foundation/file/storage.h"
#include "foundation/text/base64.h"
#include "foundation/text/csv.h"
#include "foundation/text/encoding.h"
#include "foundation/text/plain_text.h"
#include "foundation/text/simple_script_parser.h"
#include "foundation/text/string_extension.h"
#include "foundation/text/uri.h"
#include "foundation/text/version_parser.h"

#include <gtest/gtest.h>

#include <cmath>

namespace velmorine {

using namespace StringExtension;

TEST(ToPlainText, HasNoLineBreaksOrTags) {
    // A word joiner (U+2060) after "<" keeps the text readable but stops it from forming a tag, so
    // even "<3" gets one.
    const std::pair<const char*, const char*> cases[] = {{"루미 ♪ 😀", "루미 ♪ 😀"},
                                                         {"a\nb\tc\u2028d", "a b c d"},
                                                         {"\u202Eabc", "abc"},  // right-to-left override is stripped
                                                         {"<size=90>x</size>", "<\u2060size=90>x<\u2060/size>"},
                                                         {"I <3 you", "I <\u20603 you"}};
    for (auto& [text, expected] : cases) EXPECT_EQ(ToPlainText(text), expected);
}

TEST(NumberText, GroupsDigits) {
    EXPECT_EQ(ToCommaSeparatedStringI(1234567, 3), "1,234,567");
    EXPECT_EQ(ToCommaSeparatedStringI(-999), "-999");
    EXPECT_EQ(ToCommaSeparatedStringI(0), "0");
    // This value has no positive counterpart in int64_t, so negating it to get its digits would
    // overflow.
    EXPECT_EQ(ToCommaSeparatedStringL(INT64_MIN), "-9,223,372,036,854,775,808");
    EXPECT_EQ(ToCommaSeparatedStringR(1234.5, 3, 2), "1,234.5");
    EXPECT_EQ(ToCommaSeparatedStringR(1234.0, 3, 2), "1,234");
    // Grouping must follow rounding: 999.995 becomes 1000.00, which needs a comma and loses its
    // trailing zeros.
    EXPECT_EQ(ToCommaSeparatedStringR(-999.995, 3, 2), "-1,000");
    EXPECT_EQ(ToCommaSeparatedStringR(1e22, 3, 0), "10,000,000,000,000,000,000,000");
    // 0.1f is about 0.1000000015, which is 0.10000000 with 8 decimals and 0.1 without the trailing
    // zeros.
    EXPECT_EQ(ToCommaSeparatedStringF(0.1f, 3, 8), "0.1");
}

TEST(NumberText, FormatsPercentages) {
    // Surplus decimals are cut off, not rounded, so 0.999 gives 99%. Yet 0.29f, which is stored
    // slightly below 0.29, must still give 29%. NAN counts as 0.
    const struct {
        float rate;
        // The number of spaces before the percent sign, and the largest number of decimals.
        int space, lower;
        bool fill;
        // The least number of digits before the decimal point: 0.05 with 3 gives 005.
        int upper;
        const char* text;
    } cases[] = {
        {0.1234f, 0, 2, false, 0, "12.34%"}, {0.125f, 0, 2, false, 0, "12.5%"},  {0.12f, 0, 2, false, 0, "12%"},
        {0.12f, 0, 2, true, 0, "12.00%"},    {0.05f, 1, 0, false, 3, "005 %"},   {0.999f, 0, 0, false, 0, "99%"},
        {0.29f, 0, 0, false, 0, "29%"},      {1, 0, 2, false, 0, "100%"},        {0.5f, 0, 2, false, 0, "50%"},
        {0, 0, 0, false, 0, "0%"},           {0.0005f, 0, 2, false, 0, "0.05%"}, {NAN, 0, 0, false, 0, "0%"}};
    for (auto& c : cases) EXPECT_EQ(ToPercentStringF(c.rate, c.space, c.lower, c.fill, c.upper), c.text) << c.rate;

    EXPECT_EQ(ToPercent(-5) + ToPercent(42) + ToPercent(150), "0%42%100%");
    // The unrounded value decides whether a decimal is shown: 12.05 has a 0 after the point and
    // gives 12%, while 12.96 has a 9 there and is then rounded to 13.0%.
    EXPECT_EQ(ToPercent(12.34f) + ToPercent(12.05f) + ToPercent(12.96) + ToPercent(99.96f), "12.3%12%13.0%100.0%");
}

TEST(Text, ValidatesInputFromPlayers) {
    // The address may stand anywhere within a longer text.
    for (auto text : {"a@b.c", "two words: x.y+z@mail.example.org!", "@x a@b-c.de"})
        EXPECT_TRUE(IsValidEmail(text)) << text;
    // The domain needs a dot with something after it, and its parts must not begin or end with a
    // hyphen.
    for (auto text : {"", "@b.c", "a@b", "a@b.", "a@-b.c", "a@b-.c", "A@b.c a", "a@"})
        EXPECT_FALSE(IsValidEmail(text)) << text;
    EXPECT_TRUE(IsValidPasswrod("aZ09~!¥"));
    // "\xC2" is the first byte of the yen sign in UTF-8. The whole character is accepted above,
    // but its first byte alone must not be.
    for (auto text : {"", "a b", "é", "a\n", "\xC2"}) EXPECT_FALSE(IsValidPasswrod(text)) << text;
    EXPECT_TRUE(IsValidLength("노래😀", 4, 4));  // the length is counted in UTF-16 units
    EXPECT_FALSE(IsValidLength("노래😀", 5, 9));
    EXPECT_EQ(GetUnicodeString("Aé😀"), "\\u0041\\u00e9\\ud83d\\ude00");
}

TEST(Text, ParsesAndFormatsNumbersAndDates) {
    EXPECT_EQ(ToZeroFilledString(42, 5), "00042");
    // The 7 goes in front of the five filled digits but behind the sign. ToLong below undoes this
    // by trimming one digit after the sign.
    EXPECT_EQ(ToZeroFilledString(-42, 5, 7), "-70042");
    EXPECT_EQ(ToZeroFilledString(123456, 3), "123456");
    EXPECT_THROW(ToZeroFilledString(123456, 3, {}, true), std::out_of_range);
    EXPECT_EQ(ToLong("-70042", 1), -42);
    // Failure gives 0: trimming leaves no digit of "-5", "5" is shorter than the 9 characters to
    // trim, and the last number does not fit into 64 bits.
    const std::pair<const char*, int> invalidNumbers[] = {
        {"", 0}, {"12a", 0}, {"-5", 1}, {"5", 9}, {"99999999999999999999", 0}};
    for (auto [text, trim] : invalidNumbers) EXPECT_EQ(ToLong(text, trim), 0) << text;
    // The day is not checked against the length of the month, so 31 February passes, but month 13
    // and day 0 do not.
    EXPECT_EQ(ToYYYY_MM_DD("2019.02.31").ToString(), "2019.02.31");
    for (auto text : {"", "2019.13.01", "2019-01-01", "2019.01.00", "2019.01.011"})
        EXPECT_EQ(ToYYYY_MM_DD(text), YYYY_MM_DD()) << text;
    EXPECT_EQ(IntPow(-3, 3), -27);
}

TEST(Text, SplitsIntoValues) {
    auto parse = [](std::string_view piece) { return std::stoi(std::string(piece)); };
    EXPECT_EQ(ToArray<int>("1,2;3", parse, ",;"), (std::vector{1, 2, 3}));
    try {
        // The empty piece at index 1 makes std::stoi throw. ToArray wraps that exception in its
        // own, adding the index, the piece and the whole text, and keeps the original in Except.
        ToArray<int>("1,,3", parse, ",");
        FAIL();
    } catch (const ToArrayFailedException& error) {
        EXPECT_TRUE(std::string(error.what()).starts_with("INDEX:1, SPLIT:, STR:1,,3,\nEXCEPT:")) << error.what();
        EXPECT_EQ(ExceptionToString::ToExceptionString(error),
                  std::string("Type = ToArrayFailedException\nMessage = ") + error.what() +
                      "\nIndex = 1\nSplit = \nStr = 1,,3");
        EXPECT_THROW(std::rethrow_exception(error.Except), std::invalid_argument);
    }
}

TEST(Text, IsFormattedTrimmedAndShortened) {
    EXPECT_EQ(FormatJson("[1,[2,3]]"), "[\n    1,\n    [\n        2,\n        3\n    ]\n]");
    // Braces and commas inside quotes must not be formatted. The key ends in an escaped backslash,
    // so the quote after it closes the string, whereas the escaped quote in the value does not.
    EXPECT_EQ(FormatJson(R"({"k\\":"a,\"}"})"), "{\n    \"k\\\\\": \"a,\\\"}\"\n}");
    EXPECT_THROW(FormatJson("]"), std::invalid_argument);
    std::string text;
    int level = 1;
    // Opening raises the level after writing and closing lowers it before writing, at four spaces
    // per level, so both ends of a pair line up. No line breaks are added.
    AppendOpenBrace(text, level), AppendOpenArray(text, level), AppendIndentText(text, level, "x");
    AppendCloseArray(text, level), AppendCloseBrace(text, level);
    EXPECT_EQ(text, "    {        [            x        ]    }");
    EXPECT_EQ(TrimChar("'a'", '\''), "a");
    EXPECT_EQ(TrimChar("'", '\''), "'");
    EXPECT_EQ(LossString("노래방", 2), "노래...");
    EXPECT_EQ(LossString("노래", 2), "노래");
    // The result starts with the first marker and stops before the second. If the second stands
    // only before the first, the result is empty.
    EXPECT_EQ(ToCheckFileSize("a<b>c", "<", ">"), "<b");
    EXPECT_EQ(ToCheckFileSize("a>b<c", "<", ">"), "");
    EXPECT_EQ(NormalizePath("/a\\b", true), "/a/b/");
}

TEST(Uri, RecognisesSchemesAndBuildsFileUris) {
    // A scheme may have up to nine letters and needs "://" after it, except that "jar:" is enough.
    for (auto text : {"file://", "FILE://x", "abcdefghi://x", "jar:x", "https://x"})
        EXPECT_TRUE(MakeFileUri::IsUrl(text)) << text;
    for (auto text : {"", "file:/x", "abcdefghij://x", "C:/x"}) EXPECT_FALSE(MakeFileUri::IsUrl(text)) << text;
    const std::pair<const char*, const char*> paths[] = {{"", "file:///"},
                                                         {"/data/a b", "file:///data/a b"},
                                                         {"data/a", "file:///data/a"},
                                                         {"C:/work/a", "file:///C:/work/a"},
                                                         {"abc://x/a", "abc://x/a"}};
    for (auto [path, uri] : paths) EXPECT_EQ(MakeFileUri::Rebuild(path), uri);
    EXPECT_EQ(MakeFileUri::RebuildForWin32_fopen("C:/work/a"), "file://C:/work/a");
    // The numbers are the index of the drive's name and that of the first character after its
    // slash: in "/a/C:/x", C is at 3 and x at 6.
    const std::tuple<const char*, size_t, size_t> drivers[] = {{"C:/x", 0, 3}, {"/a/C:/x", 3, 6}};
    for (auto [path, name, next] : drivers) {
        const auto driver = MakeFileUri::IsExistWindowsDriver(path);
        EXPECT_TRUE(driver && driver->driverNameIdx == name && driver->next == next) << path;
    }
    for (auto path : {"", "C:/", "C://x", ":/x", "abcdefghij:/x"})
        EXPECT_FALSE(MakeFileUri::IsExistWindowsDriver(path)) << path;
    EXPECT_EQ(CheckUri::ToURI(" https://x/\na b"), "https://x/ab");
}

TEST(Uri, ParsesQueries) {
    using namespace UriQuery;
    EXPECT_FALSE(ExtractQueryText("qv://popup"));
    EXPECT_EQ(ExtractQueryText("qv://popup?"), "");
    // The first of two equal keys wins, and malformed escapes stay unchanged.
    EXPECT_EQ(ExtractKeyValues("qv://x?a=1&b=%41%eb%85%b8&c&a=2&d=%4&e=%zz+&\"f\"=\"x\"&g=y=z"),
              (KeyValues{{"a", "1"}, {"b", "A노"}, {"d", "%4"}, {"e", "%zz+"}, {"f", "x"}, {"g", "y=z"}}));
    // Unlike ExtractKeyValues, Parse drops a pair with a second "=" and leaves escapes undecoded.
    EXPECT_EQ(Parse("x?k=a=b&l=%41").keyValues, (KeyValues{{"l", "%41"}}));
    EXPECT_EQ(Parse("x?k=a").headText, "x");
    EXPECT_EQ(Encode("a/노%~"), "a%2F%EB%85%B8%25~");
    // Characters in the second argument are not escaped, which keeps the slashes of a path.
    EXPECT_EQ(Encode("/a b", "/"), "/a%20b");
}

TEST(Uri, ParsesVersionsAndScripts) {
    // Empty and unreadable parts become 0 instead of being left out, so the later parts keep their
    // positions.
    EXPECT_EQ(VersionParser::Parse("1..x.-4"), (std::vector{1, 0, 0, -4}));
    EXPECT_EQ(VersionParser::ParseMinor("1.2.3"), 2);
    EXPECT_EQ(VersionParser::ParseAt("1.2", 2) + VersionParser::ParseAt("1.2", -1) + VersionParser::ParseMajor(""), 0);
    // Lines without "=" are skipped, and only the first "=" separates the keyword from the value.
    const auto lines = SimpleScriptParser::Parse("a=1\n\nb=2=3\nc");
    ASSERT_EQ(lines.size(), 2u);
    EXPECT_EQ(lines[1].keyword + "|" + lines[1].value, "b|2=3");
    EXPECT_EQ(SimpleScriptParser::Parse(std::vector<std::string>{"a", "b=c"})[0].value, "c");
}

TEST(Csv, IsConvertedToJson) {
    using TypeUtility::CsvToJson;
    using Info = TypeUtility::CsvToJsonParseInfo;
    const std::string file = testing::TempDir() + "table.csv";
    // A doubled quote stands for one quote, the x after the closing quote is dropped, the final
    // comma adds an empty field, and the last quote is never closed.
    io::Storage::WriteAllText(file, "a,\"b,\"\"c\"\"\"x,\r\n\r\n\"open");
    CsvRow row;
    CsvFileReader reader = CsvFileReader::Open(file);
    EXPECT_TRUE(reader.ReadRow(row));
    EXPECT_EQ(row.LineText, "a,\"b,\"\"c\"\"\"x,");
    // ReadRow also returns false for an empty line, so a caller must ask IsAtEnd whether the file
    // has ended.
    EXPECT_FALSE(reader.ReadRow(row) || reader.IsAtEnd());
    EXPECT_EQ(row, (CsvRow{"a", "b,\"c\"", ""}));  // an empty line leaves the fields unchanged
    EXPECT_TRUE(reader.ReadRow(row) && row == CsvRow{"open"} && reader.IsAtEnd() && !reader.ReadRow(row));
    EXPECT_THROW(CsvFileReader::Open(file + "/none"), std::runtime_error);

    const std::vector<Info> headers{{"name", Info::String}, {"at", Info::ArrayOpen}, {"", Info::Plain},
                                    {"", Info::Plain},      {"", Info::ArrayClose},  {"x", Info::TYPE(6)},
                                    {"lv", Info::Plain}};
    // The last two arguments skip the title row and the first column. The array marks and the type
    // 6 entry take no field from a row. Plain values are copied as text, which keeps 1.50 and the
    // 23 digits exact, and empty array elements are left out. The empty line and the row with only
    // empty values after "c" give no object.
    EXPECT_EQ(
        CsvToJson("title\nx,\"a\"\"\",1,2,1.50\nx,b,,12345678901234567890123,{}\n\nx,c,,,\n", headers, false, 1, 1),
        R"([{"name": "a\"","at": [1,2],"lv": 1.50},{"name": "b","at": [12345678901234567890123],"lv": {}}])");
    EXPECT_EQ(CsvToJson("name,lv\nabc,3", {{"name", Info::String}, {"lv", Info::Plain}}, true, 1, 0),
              "[\n    {\n        \"name\": \"abc\",\n        \"lv\": 3\n    }\n]\n");
    // The row ends inside the array, so required fields are missing.
    EXPECT_THROW(CsvToJson("a,1", headers, false, 0, 0), std::runtime_error);
}

TEST(Encoding, EncodesAndDecodesText) {
    using namespace std::string_literals;
    const std::string text = "aé노😀";
    // 노 is U+B178, hence 78 B1 or B1 78 depending on the byte order. 😀 is U+1F600, which takes two
    // units in UTF-16 but one in UTF-32. The s suffix is needed because a plain literal would end
    // at its first zero byte.
    const std::pair<Encoding, std::string> cases[] = {
        {Encoding::Ascii, "a???"},
        {Encoding::Utf16, "a\0\xE9\0\x78\xB1\x3D\xD8\0\xDE"s},
        {Encoding::Utf16BigEndian, "\0a\0\xE9\xB1\x78\xD8\x3D\xDE\0"s},
        {Encoding::Utf32, "a\0\0\0\xE9\0\0\0\x78\xB1\0\0\0\xF6\x01\0"s},
        {Encoding::Utf32BigEndian, "\0\0\0a\0\0\0\xE9\0\0\xB1\x78\0\x01\xF6\0"s}};
    for (auto& [encoding, bytes] : cases) {
        EXPECT_EQ(EncodeText(text, encoding), bytes) << NameOf(encoding);
        EXPECT_EQ(DecodeText(bytes, encoding), encoding == Encoding::Ascii ? "a???" : text) << NameOf(encoding);
    }
    // Invalid input, such as unpaired surrogates or an odd byte at the end, becomes U+FFFD.
    EXPECT_EQ(DecodeText("\x3D\xD8\x3D\xD8\0\xDE\0\xDE\x61"s, Encoding::Utf16), "\uFFFD😀\uFFFD\uFFFD");
    EXPECT_EQ(DecodeText("\x3D\xD8", Encoding::Utf16), "\uFFFD");
    // These bytes are 0x110000, the first number beyond the Unicode range.
    EXPECT_EQ(DecodeText("\0\0\x11\0"s, Encoding::Utf32), "\uFFFD");
    EXPECT_EQ(DecodeText("\xFF\x61", Encoding::Ascii), "\uFFFDa");
}

TEST(Base64, RejectsInvalidText) {
    // Lengths from 0 to 3 cover each possible amount of padding.
    for (std::string bytes : {"", "a", "ab", "abc", "\xFF\x01"})
        EXPECT_EQ(Base64::Decode(Base64::Encode(bytes)), bytes);
    EXPECT_EQ(Base64::Encode("ab"), "YWI=");
    EXPECT_EQ(Base64::Decode(" YWI=\r\n"), "ab");
    // Padding must be present, complete and at the very end, so even two valid texts in a row are
    // rejected.
    for (auto text : {"YWI", "YW=I", "Y===", "====", "YW?=", "=", "YWI=YWI="})
        EXPECT_FALSE(Base64::Decode(text)) << text;
}

}
