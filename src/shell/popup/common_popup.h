#pragma once
#include "shell/popup/money_popup.h"
#include "shell/text_format.h"

namespace velmorine {

// A popup that always shows the same message. Its answer is whether OK was pressed.
//     ViewControl::OpenAdErrorPopup();
//     if (!co_await ViewControl::OpenShortageDiamondPopup()) co_return;
struct CommonPopup {
    enum {
        Foremost = 1,     // above everything else
        EndsLoading = 2,  // hides the loading indicator
        Quits = 4,        // quits the game when it closes
        Urgent = Foremost | EndsLoading,
        OnlyOnce = 8,    // if it is already open, no other opens, and the waiting routine ends
        OnlyTells = 16,  // counts as OK however it is closed
    };
    const char* layout;
    int texts;  // code of its popup text
    int how = 0;
    MoneyPopup::TYPE currency{};

    Answer<bool> operator()() const { return Open(Texts()); }
    Answer<bool> With(const std::vector<FormatValue>& values) const;  // inserted into its message
    Answer<bool> Adding(const std::string& line) const;               // shown below its message

    MoneyPopup::Param Texts() const;
    Answer<bool> Open(Record param) const;
};

}
