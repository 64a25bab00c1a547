#pragma once
#include <string>
#include <string_view>

namespace velmorine {

// Checks which characters players may enter. `Open` reads the allowed ranges from the master data. Until then, and
// after `Close`, all characters are allowed.
class InputControl {
public:
    static void Open();
    static void Close();
    static bool IsOpened();
    static bool IsVaild(int charNum);  // `charNum` is a UTF-16 code unit
    static std::string Filtering(std::string_view text);
};

}
