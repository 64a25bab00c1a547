#pragma once
#include "shell/popup/money_popup.h"
#include "shell/text_format.h"

namespace velmorine {

// A popup with predefined texts. Calling the object opens the popup and returns whether the player chose OK:
//     ViewControl::OpenAdErrorPopup();
//     if (!co_await ViewControl::OpenShortageDiamondPopup()) co_return;
struct CommonPopup {
    enum {
        Foremost = 1,     // shows the popup above the others and the loading indicator
        EndsLoading = 2,  // calls LoadingIndicator::Complete()
        Quits = 4,        // quits the game when the popup is closed
        Urgent = Foremost | EndsLoading,
        OnlyOnce = 8,   // if the popup is already open, doesn't open it again, and cancels the awaiting coroutine
        AlwaysOk = 16,  // returns true even if the player doesn't choose OK
    };
    const char* layout;
    int textId;  // ID of the popup's texts
    int flags = 0;
    MoneyPopup::TYPE currency{};

    Answer<bool> operator()() const { return Open(MakeParam()); }
    // Opens the popup with `values` inserted into the placeholders of its message.
    Answer<bool> OpenWithValues(const std::vector<FormatValue>& values) const;
    Answer<bool> OpenWithExtraLine(const std::string& line) const;  // also shows `line` below the message

    MoneyPopup::Param MakeParam() const;
    Answer<bool> Open(Record param) const;
};

}
