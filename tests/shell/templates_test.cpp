/*
 * Opens the popup templates from a table and closes each through every button listed for it,
 * expecting no log lines and no popup left behind. A table entry joins a layout name with a
 * function that builds the parameters and with the names of its buttons. A second test looks for
 * errors in the layouts themselves. The run also saves a screenshot of each popup, so a new table
 * entry gets both the check and the picture.
 */
#include "shell/popup/debug_popup.h"
#include "shell/popup/exit_popup.h"
#include "shell/popup/gauge_popup.h"
#include "shell/popup/ingame_currency_popup.h"
#include "shell/popup/money_popup.h"
#include "shell/shell_test.h"
#include "support/layouts.h"

namespace velmorine {
namespace {

// Takes the parameters by value, so a caller can pass fields in braces and get them back with the
// texts of the code applied.
template <class P> P AddTexts(int code, P param = {}) {
    param.SetTexts(code);
    return param;
}

struct Template {
    const char* name;
    // A function and not a finished object, because the table is built before the fixture loads
    // the texts. It also gives every opening fresh parameters.
    std::function<Record()> param;
    // The first button matters: the screenshot is taken in its turn. An entry without a list gets
    // btnOk alone.
    std::vector<const char*> buttons{"btnOk"};
};

const Template templates[] = {
    {"Popup_Notice_1Btn", [] { return AddTexts<MessagePopup::Param>(5006); }},
    {"Popup_Notice_2Btn", [] { return AddTexts<MessagePopup::Param>(7202); }, {"btnOk", "btnCancel"}},
    {"Popup_Exception_1Btn",
     [] { return AddTexts<MessagePopup::Param>(6020, {.messages = {"서버 오류", "(HTTP STATUS:503)"}}); }},
    {"Popup_Exception_2Btn", [] { return AddTexts<MessagePopup::Param>(22); }, {"btnOk", "btnCancel"}},
    {"Popup_Money_1Btn", [] { return AddTexts<MoneyPopup::Param>(1003, {.type = MoneyPopup::TYPE::RhythmPoint}); }},
    {"Popup_Money_2Btn",
     [] { return AddTexts<MoneyPopup::Param>(1000, {.type = MoneyPopup::TYPE::Headphone}); },
     {"btnOk", "btnCancel"}},
    {"Popup_Inventory_Shortage", [] { return AddTexts<MessagePopup::Param>(5006); }},
    {"Popup_Exit", [] { return AddTexts<ExitPopup::Param>(23); }, {"btnOk", "btnCancel"}},
    {"Popup_Rights", [] { return AddTexts<MessagePopup::Param>(7010); }, {"btnClose"}},
    {"Popup_Debug",
     [] {
         // Brings its own header and message, so it needs no text code.
         return DebugPopup::Param{.header = "AUDIO WARNING",
                                  .message = "#1234:Debian GNU/Linux 12\nThe device went away.",
                                  .stackTrace = "MinaAudio::Update\nSystemControl::Update\nEngine::Frame"};
     }},
    {"Popup_Ingame_Currency",
     [] {
         return AddTexts<IngameCurrencyPopup::Param>(6033, {.titleFreeCurrency = "무료 다이아",
                                                            .freeCurrencyValue = "1,250",
                                                            .titleConpensationCurrency = "유료 다이아",
                                                            .conpensationCurrencyValue = "300"});
     }},
    {"Popup_Refund", [] { return AddTexts<MessagePopup::Param>(6047, {.messages = {"환불 안내", "다이아 12개"}}); }},
    {"Popup_Store_Detail", [] { return AddTexts<MessagePopup::Param>(6047, {.message = "상품 설명"}); }},
    {"Popup_Marathon_Detail", [] { return AddTexts<MessagePopup::Param>(7600); }},
    {"Popup_Gauge",
     [] {
         return AddTexts<GaugePopup::Param>(201, {.progressCallback =
                                                      [](GaugePopup& popup) {
                                                          // Reports the same progress on every call, as a
                                                          // label and as the fraction 0.42. It never reaches
                                                          // 1, so the loading view stays until the test
                                                          // cancels it.
                                                          popup.SetPercent("42%");
                                                          return 0.42f;
                                                      },
                                                  .displayTerm = 5,
                                                  .downloadText = "다운로드",
                                                  .tip = [] { return LocaleControl::GetString(31700002); },
                                                  .albumTitle = "First Light",
                                                  .musicTitle = "네온 타이드"});
     },
     {"downloadBtn", "btnCancel"}},
};

}

struct TemplatesTest : ShellTest {};

TEST_F(TemplatesTest, LayoutsHaveNoErrors) {
    EXPECT_EQ(FindLayoutErrors(player, "shell"), "");
    EXPECT_EQ(FindLayoutErrors(player, "popup"), "");
}

TEST_F(TemplatesTest, AllPopupsOpenAndClose) {
    // A popup is opened anew for each button, since pressing one normally closes it.
    // Popup_Notice_2Btn, for instance, is opened twice, once for btnOk and once for btnCancel.
    for (auto& [name, param, buttons] : templates)
        for (const char* button : buttons) {
            // Created anew in each pass, so that a logged line is reported under the popup and
            // button that caused it.
            const LogListener log;
            SCOPED_TRACE(name + std::string(" ") + button);
            // An assertion that stops the test, because the steps below need an open popup.
            ASSERT_TRUE(Popup::Open(name, param()));
            player.Run(0.4);
            // Comparing the pointers is enough, because `button` is a copy of the list's own
            // element.
            if (button == buttons[0]) player.SaveScreenshot(name);
            EXPECT_TRUE(player.Press(button));
            player.Run(0.6);
            // Compared as std::string, since two literals with the same text may have different
            // addresses. This button doesn't close the popup but switches it to its loading view,
            // so btnCancel has to follow.
            if (button == std::string("downloadBtn")) {
                player.SaveScreenshot("Popup_Gauge_loading");
                player.Press("btnCancel");
                player.Run(0.6);
            }
            // A popup left open here would also disturb the next pass, which looks for buttons by
            // the same names.
            EXPECT_EQ(Popup::OpenCount(), 0);
            EXPECT_EQ(log.lines, "");
        }
}

}
