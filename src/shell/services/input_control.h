#pragma once
#include <string>
#include <string_view>

namespace velmorine {

// Checks which characters players may enter. The allowed characters are listed in the master data, which `Open` reads.
// Before that, all characters are allowed.
class InputControl {
public:
    static void Open();
    static void Close();
    static bool IsOpened();
    static bool IsVaild(int charNum);  // returns whether players may enter this character, given as a UTF-16 code unit
    static std::string Filtering(std::string_view text);
};

}
