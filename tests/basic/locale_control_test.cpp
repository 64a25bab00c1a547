/*
 * Checks how LocaleControl finds texts and settles on a language. A popup refers to its title and
 * buttons by text code, so looking up a popup text goes through two tables. SetLanguageBuiltInType
 * sets a language directly, and LocaleControl::Open may then replace it, depending on the settings
 * and the system. LogListener collects the log, which shows which failed lookups are reported and
 * which stay silent.
 */
#include "basic/locale_control.h"

#include "basic/fresh_device.h"
#include "basic/game_config.h"
#include "host/layout/layout.h"
#include "records/asset/texts.h"
#include "support/log_listener.h"

#include <SDL2/SDL_stdinc.h>

namespace velmorine {

struct LocaleControlTest : FreshDevice {
    LocaleControlTest() {
        LocaleData title, yesText, noText;
        title.code64 = 11, title.koKR = "제목", title.jaJP = "題名", title.enUS = "Title", title.trTR = "Başlık";
        yesText.code64 = 12, yesText.enUS = "Yes";
        noText.code64 = 13, noText.enUS = "No";
        PopupLocaleData popup;
        // No text has the code 99, so button 2 is a dangling reference that the logging test uses.
        popup.code64 = 6019, popup.title = 11, popup.btns = {12, 13, 99};
        Open<LocaleData>({title, yesText, noText});
        Open<PopupLocaleData>({popup});
    }
    // Closes LocaleControl before the destructor of FreshDevice disposes of the tables.
    ~LocaleControlTest() override { LocaleControl::Close(); }

    static void OpenForAllRegions() {
        GameConfigData setting;
        setting.code64 = int64_t(GameConfig::TAIWAN_IS_OPEN), setting.booleanValue = true;
        Open<GameConfigData>({setting});
    }
    LogListener log;
};

TEST_F(LocaleControlTest, FindsTextsInChosenLanguage) {
    EXPECT_EQ(LocaleControl::GetString(11), "") << "no language is set yet";
    LocaleControl::SetLanguageBuiltInType(Language::English);
    EXPECT_EQ(LocaleControl::GetString(11), "Title");
    EXPECT_EQ(LocaleControl::GetString(11, Language::Japanese), "題名");
    // The row does have a Turkish text, but a lookup in that language still returns nothing.
    EXPECT_EQ(LocaleControl::GetString(11, Language::Turkish), "");
    EXPECT_EQ(LocaleControl::GetString(6019, LocaleType::Title, 0), "Title");
    // Button 1 is the second entry, code 13, whose English text is "No". Index 3 below is past the
    // end of the three buttons and gives an empty text.
    EXPECT_EQ(LocaleControl::GetString(6019, LocaleType::Button, 1), "No");
    EXPECT_EQ(LocaleControl::GetString(6019, LocaleType::Button, 3), "");
    EXPECT_EQ(LocaleControl::GetString(6019, LocaleType::Message, 0), "");
    EXPECT_EQ(LocaleControl::TryParseString("11"), "Title");
    EXPECT_EQ(LocaleControl::TryParseString("6019", LocaleType::Button, 0), "Yes");
    EXPECT_EQ(LocaleControl::TryParseString("eleven"), "");
    LocaleControl::Open("");
    EXPECT_EQ(host::getTextByCode("11"), "Title") << "layouts must use the same texts";
    // Neither a bad index, a popup without a message nor a reference that isn't a number may be
    // logged.
    EXPECT_EQ(log.lines, "");
}

TEST_F(LocaleControlTest, LogsMissingCodesOnce) {
    LocaleControl::SetLanguageBuiltInType(Language::English);
    for (int i = 0; i < 3; ++i) {
        EXPECT_EQ(LocaleControl::GetString(20403040), "");
        EXPECT_EQ(LocaleControl::GetString(6020, LocaleType::Title, 0), "");
        EXPECT_EQ(LocaleControl::GetString(6019, LocaleType::Button, 2), "");
    }
    // Nine failed lookups leave three lines, one for each code. The popup 6019 itself exists, so
    // the last line names the text 99 that its button refers to.
    EXPECT_EQ(log.lines, "there is no text 20403040\nthere is no popup text 6020\nthere is no text 99\n");
}

TEST_F(LocaleControlTest, OffersDefaultAndAllowedLanguages) {
    using enum Language;
    LocaleControl::Open("");
    EXPECT_EQ(LocaleControl::AllowList(), (std::vector{Korean, Japanese, English}));
    LocaleControl::Open("12");
    EXPECT_EQ(LocaleControl::AllowList(), (std::vector{English, Spanish, Korean, Japanese}));
    // Korean was in both lists above, so this shows that closing withdraws even the default
    // languages.
    LocaleControl::Close();
    EXPECT_FALSE(LocaleControl::IsOpenLanguage(Korean));
}

TEST_F(LocaleControlTest, ChoosesLanguageWhenItOpens) {
    using enum Language;
    const auto chooseLanguage = [](Language storedLanguage) {
        LocaleControl::SetLanguageBuiltInType(storedLanguage);
        LocaleControl::Open("");
        return LocaleControl::LanguageBuiltInType();
    };
    // Without the setting from OpenForAllRegions, a stored Japanese gives way to Korean, while a
    // stored English is kept.
    EXPECT_EQ(chooseLanguage(Japanese), Korean);
    EXPECT_EQ(chooseLanguage(English), English);
    EXPECT_EQ(chooseLanguage(None), Korean);
    OpenForAllRegions();
    EXPECT_EQ(chooseLanguage(Japanese), Japanese);
    for (auto& [system, language] : {std::pair{"ko_KR.UTF-8", Korean}, {"ja_JP.UTF-8", Japanese}, {"fr_FR", English}}) {
        // The system's language is tried only with None, when no choice is stored. French isn't
        // among the languages offered, so it ends in English.
        SDL_setenv("LANG", system, 1);
        EXPECT_EQ(chooseLanguage(None), language) << system;
    }
}

}
