#pragma once
#include "shell/popup/money_popup.h"
#include "shell/text_format.h"

namespace velmorine {

// A popup with a fixed message. Calling it opens the popup and returns an Answer, which is true if OK was pressed.
//     ViewControl::OpenAdErrorPopup();
//     if (!co_await ViewControl::OpenShortageDiamondPopup()) co_return;
struct CommonPopup {
    enum {
        Foremost = 1,     // shown above everything else
        EndsLoading = 2,  // hides the loading indicator
        Quits = 4,        // quits the game when it closes
        Urgent = Foremost | EndsLoading,
        OnlyOnce = 8,   // if it is already open, doesn't open another one, and ends the waiting routine
        AlwaysOk = 16,  // counts as OK however it is closed
    };
    const char* layout;
    int texts;  // code of its popup text
    int flags = 0;
    MoneyPopup::TYPE currency{};

    Answer<bool> operator()() const { return Open(MakeParam()); }
    Answer<bool> With(const std::vector<FormatValue>& values) const;  // inserts them into its message
    Answer<bool> Adding(const std::string& line) const;               // shows `line` below its message

    MoneyPopup::Param MakeParam() const;
    Answer<bool> Open(Record param) const;
};

}
