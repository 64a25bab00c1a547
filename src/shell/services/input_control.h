#pragma once
#include <string>
#include <string_view>

namespace velmorine {

// Filters out characters that players may not enter. Open() reads the allowed characters from the master data; until
// then, all characters are allowed.
class InputControl {
public:
    static void Open();
    static void Close();
    static bool IsOpened();
    static bool IsVaild(int charNum);  // returns whether players may enter this UTF-16 code unit
    static std::string Filtering(std::string_view text);
};

}
