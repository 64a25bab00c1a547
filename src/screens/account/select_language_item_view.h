/*
 * Declares one choice in a list of languages: a toggle with the language's name, which joins the
 * group it shares with the other items.
 */
#pragma once
#include "host/canvas/text.h"
#include "host/canvas/toggle.h"
#include "shell/view.h"

namespace velmorine {

class SelectLanguageItemView : public View {
public:
    struct Param {
        int score = 0;
    };
    struct LanguageInfo {
        int languageIndex = 0;
        std::string languageText;
    };
    struct StaticParam {
        LanguageInfo languageInfo;
    };
    // Does nothing if `param` is null.
    void SetItem(host::ToggleGroup& group, const StaticParam* param, bool isSelected);
    // Each call resets the buffer, so values written through an earlier reference are lost.
    Param& GetParam() { return paramBuffer = {}; }
    static void VisitFields(auto& visit) {
        View::VisitFields(visit), visit("toggle", &SelectLanguageItemView::toggle),
            visit("language", &SelectLanguageItemView::language);
    }

private:
    Param paramBuffer;
    Ref<host::Toggle> toggle;
    Ref<host::Text> language;
};

}
