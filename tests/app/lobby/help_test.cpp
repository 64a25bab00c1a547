/*
 * Drives the help popup with a simulated player and compares the title on screen with the one in
 * the help data. The test opens entry 7, then walks through the groups by pressing their buttons,
 * and finally steers the popup directly to check its toggles. The last part opens a code without
 * an entry to check the fallback.
 */
#include "app/game_test.h"
#include "screens/lobby/help/help_popup.h"
#include "shell/presenter/presenter_factory.h"
#include "state/lobby/help_pages.h"

namespace velmorine {

TEST_F(GameTest, HelpOpensRequestedEntryAndListsAllOthers) {
    Startup::Load();
    ASSERT_TRUE(ReachesTitle());
    log.lines.clear();
    // Static, so that the callback below can count without a capture. It is reset because a static
    // keeps its value if the test is repeated in one process.
    static int closedCount;
    closedCount = 0;
    const auto openHelp = [&](int16_t code) {
        PresenterFactory::Open(PresenterFactory::Type::Help, HelpParam{code},
                               [](auto& result) { closedCount += result.isOk; });
        ASSERT_TRUE(Until([] { return Popup::Focused(); }));
        player.Run(0.5);
    };
    const auto readTitle = [&] { return player.scene.root.Find("contentsTitle")->Get<host::Text>()->text; };
    const auto getTitle = [](int16_t code) { return HelpDataWrapper::GetData(code)->ContentTitle(); };

    openHelp(7);
    player.SaveScreenshot("help");
    EXPECT_EQ(readTitle(), getTitle(7));
    size_t maxEntryCount = 0;
    // The group of entry 7 is already open, so a group button is pressed only when the loop moves
    // to another group. If entry 7 is in group 1 and the groups are 1, 2 and 3, only 2 and 3 are
    // pressed.
    for (int16_t currentGroup = HelpDataWrapper::GetData(7)->Group(); const int16_t group : HelpDataWrapper::Groups()) {
        const auto entries = HelpDataWrapper::GetGroupEntries(group);
        maxEntryCount = std::max(maxEntryCount, entries.size());
        if (std::exchange(currentGroup, group) != group) {
            EXPECT_TRUE(player.Press(("group" + std::to_string(group)).c_str()));
            player.Run(0.5);
            EXPECT_EQ(readTitle(), entries[0]->ContentTitle());
        }
        // A newly opened group shows its first entry, so pressing the last one proves that the
        // entry buttons work too.
        EXPECT_TRUE(player.Press(("entry" + std::to_string(entries.back()->Code())).c_str()));
        player.Run(0.5);
        EXPECT_EQ(readTitle(), entries.back()->ContentTitle());
        for (const HelpEntry* entry : entries) EXPECT_FALSE(entry->Pages().empty()) << entry->Code();
    }
    EXPECT_EQ(HelpDataWrapper::GetMaxChildCount(), int(maxEntryCount));

    auto& popup = dynamic_cast<HelpPopup&>(*Popup::Focused());
    popup.SetSelectedCode(7), popup.Refresh();
    player.Run(0.5);
    EXPECT_EQ(readTitle(), getTitle(7));
    const auto isOn = [&](int16_t code) {
        const auto* entry = popup.object().Find(("entry" + std::to_string(code)).c_str());
        return entry->isActive() && entry->Get<host::Toggle>()->isOn();
    };
    const int16_t firstCode = HelpDataWrapper::GetGroupEntries(HelpDataWrapper::GetData(7)->Group())[0]->Code();
    EXPECT_TRUE(isOn(7));
    popup.ResetToggle();
    EXPECT_TRUE(isOn(firstCode));
    EXPECT_TRUE(player.Press("btnClose"));
    EXPECT_TRUE(Until([] { return closedCount == 1; }));

    openHelp(999);  // there is no such entry, so the first one opens
    EXPECT_EQ(readTitle(), getTitle(0));
    EXPECT_EQ(LoggedErrors(), "");
}

}
