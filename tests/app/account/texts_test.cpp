/*
 * Checks three separate things: how legal text is cut into three pieces, which nicknames the entry
 * popup accepts, and that the scene before the lobby leads on to it. The first test calls the
 * function directly, while the others start the game and wait for its title screen before they
 * open anything.
 */
#include "app/game_test.h"
#include "screens/account/terms_text.h"
#include "shell/popup/input_popup.h"
#include "shell/presenter/presenter_factory.h"

namespace velmorine {

// Pieces are cut between characters and not bytes, as the Korean and emoji rows show. A line break
// at a cut is dropped, while others stay in their piece.
TEST(TermsTextTest, SplitsIntoThirdsAtLineBreaks) {
    using Pieces = std::array<std::string, 3>;
    const struct {
        std::string text;
        Pieces pieces;
    } cases[] = {
        {"", {}},
        {"ab", {"", "", "ab"}},
        {"abcdef", {"ab", "cd", "ef"}},
        {"abcde\nfghij\nkl", {"abcde", "fghij", "kl"}},
        {"a\nbcdefgh\n\n", {"a\nb", "cdefgh", ""}},
        {"가나다라마바", {"가나", "다라", "마바"}},
        {"🎵🎵🎵", {"🎵", "🎵", "🎵"}},
    };
    for (auto& [text, pieces] : cases) EXPECT_EQ(SplitLegalText(text), pieces) << text;

    // The even cuts would be at 1000 and 2000. The nearest line breaks are at 1050 and 2010, so
    // the pieces cover 0 to 1049, 1051 to 2009 and 2011 to 2999.
    std::string text(3000, 'x');
    text[500] = text[1050] = text[1500] = text[2010] = text[2500] = '\n';
    const Pieces pieces = SplitLegalText(text);
    EXPECT_EQ(pieces[0].size(), 1050u);
    EXPECT_EQ(pieces[1].size(), 959u);
    EXPECT_EQ(pieces[2].size(), 989u);
}

TEST_F(GameTest, NicknamesAreValidated) {
    Startup::Load();
    ASSERT_TRUE(ReachesTitle());
    // Stays empty until the popup reports a result, which tells "not closed yet" from "closed
    // without a name".
    std::optional<bool> isNamed;
    PresenterFactory::Open(PresenterFactory::Type::EntryNickName, {}, [&](auto& result) { isNamed = result.isOk; });
    ASSERT_TRUE(Until([] { return Popup::Focused(); }));
    player.Run(0.5);
    auto& popup = dynamic_cast<InputPopup&>(*Popup::Focused());
    player.Press("input[0]");
    // Some characters are dropped during input: "<A" becomes "A", which is too short, and "###"
    // leaves nothing. The last row has 13 letters and is cut to 12.
    const struct {
        const char *typedText, *expectedText, *expectedMessage;
    } cases[] = {
        {"A", "A", "2 to 12"},     {"A b", "A b", "Spaces"}, {"Al", "Al", ""}, {"<A", "A", "2 to 12"},
        {"<b>Al</b>", "bAlb", ""}, {"가나", "가나", ""},     {"###", "", ""},  {"Abcdefghijklm", "Abcdefghijkl", ""},
    };
    for (auto& [typedText, expectedText, expectedMessage] : cases) {
        SCOPED_TRACE(typedText);
        // The text is typed on the keyboard if `composedText` is empty, and otherwise composed with an input method.
        for (const char* composedText : {"", typedText}) {
            popup.SetInputString("");
            player.engine.RunFrame({.composition = composedText}, 0.1, false);
            player.Type(typedText);
            player.Run(0.1);
            EXPECT_EQ(popup.InputString(), expectedText);
            const std::string message = popup.MessageString();
            // A message made only of spaces counts as no message.
            EXPECT_EQ(message.find_first_not_of(' ') != message.npos, *expectedMessage != 0) << message;
            EXPECT_NE(message.find(expectedMessage), message.npos) << message;
            // The button needs a text as well as the absence of a message: "###" produces no
            // message but must not be accepted.
            EXPECT_EQ(popup.BtnOkEnable(), *expectedText && !*expectedMessage);
        }
    }
    // Submits the text left by the last row, so that row has to be a valid name.
    EXPECT_TRUE(player.Press("btnOk"));
    ASSERT_TRUE(Until([&] { return isNamed.has_value(); })) << log.lines;
    EXPECT_TRUE(*isNamed);
    EXPECT_EQ(UserControl::Nickname(), "Abcdefghijkl");
}

TEST_F(GameTest, PreLobbyLeadsToLobby) {
    Startup::Load();
    ASSERT_TRUE(ReachesTitle());
    SceneControl::OpenScene(SCENE_TYPE::PreLobby);
    ASSERT_TRUE(Reaches(SCENE_TYPE::PreLobby));
    ASSERT_TRUE(Reaches(SCENE_TYPE::Lobby)) << log.lines;
}

}
