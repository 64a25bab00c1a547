#pragma once
#include "shell/popup/money_popup.h"
#include "shell/text_format.h"

namespace velmorine {

// A popup that always says the same, whoever opens it. Who waits for it learns whether OK was pressed.
//     ViewControl::OpenAdErrorPopup();
//     if (!co_await ViewControl::OpenShortageDiamondPopup()) co_return;
struct CommonPopup {
    enum {
        Foremost = 1,     // above all else
        EndsLoading = 2,  // takes the loading indicator away
        Quits = 4,        // the game ends with it
        Urgent = Foremost | EndsLoading,
        OnlyOnce = 8,    // if it is open already, another one does not open, and nobody is answered
        OnlyTells = 16,  // there is nothing to refuse: however it is closed, that is OK
    };
    const char* layout;
    int texts;  // the code of its popup text
    int how = 0;
    MoneyPopup::TYPE currency{};

    Answer<bool> operator()() const { return Open(Texts()); }
    Answer<bool> With(const std::vector<FormatValue>& values) const;  // in its message
    Answer<bool> Adding(const std::string& line) const;               // below its message

    MoneyPopup::Param Texts() const;
    Answer<bool> Open(Record param) const;
};

}
