#pragma once
#include "shell/popup/money_popup.h"
#include "shell/text_format.h"

namespace velmorine {

// A popup with a fixed message. Calling it opens the popup and returns an Answer: true for OK, false otherwise.
//     ViewControl::OpenAdErrorPopup();
//     if (!co_await ViewControl::OpenShortageDiamondPopup()) co_return;
struct CommonPopup {
    enum {
        Foremost = 1,     // shown above everything else
        EndsLoading = 2,  // hides the loading indicator
        Quits = 4,        // quits the game on closing
        Urgent = Foremost | EndsLoading,
        OnlyOnce = 8,   // if already open, cancels the calling routine instead
        AlwaysOk = 16,  // counts as OK no matter how it is closed
    };
    const char* layout;
    int texts;  // code of the popup's texts
    int flags = 0;
    MoneyPopup::TYPE currency{};

    Answer<bool> operator()() const { return Open(MakeParam()); }
    Answer<bool> With(const std::vector<FormatValue>& values) const;  // inserts `values` into the message
    Answer<bool> Adding(const std::string& line) const;               // adds `line` below the message

    MoneyPopup::Param MakeParam() const;
    Answer<bool> Open(Record param) const;
};

}
