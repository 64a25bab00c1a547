#pragma once
#include <string>
#include <string_view>

namespace velmorine {

// Which characters players may enter. The ranges are a table of the master data. While that is closed, all are allowed.
class InputControl {
public:
    static void Open();
    static void Close();
    static bool IsOpened();
    static bool IsVaild(int charNum);  // a UTF-16 code unit
    static std::string Filtering(std::string_view text);
};

}
