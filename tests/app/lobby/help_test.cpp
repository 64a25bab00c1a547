#include "app/game_test.h"
#include "screens/lobby/help/help_popup.h"
#include "shell/presenter/presenter_factory.h"
#include "state/lobby/help_pages.h"

namespace velmorine {

TEST_F(GameTest, HelpOpensRequestedEntryAndListsAllOthers) {
    Startup::Load();
    ASSERT_TRUE(ReachesTitle());
    log.lines.clear();
    static int closed;
    closed = 0;
    const auto open = [&](int16_t code) {
        PresenterFactory::Open(PresenterFactory::Type::Help, HelpParam{code},
                               [](auto& result) { closed += result.isOk; });
        ASSERT_TRUE(Until([] { return Popup::Focused(); }));
        player.Run(0.5);
    };
    const auto title = [&] { return player.scene.root.Find("contentsTitle")->Get<host::Text>()->text; };
    const auto titleOf = [](int16_t code) { return HelpDataWrapper::GetData(code)->ContentTitle(); };

    open(7);
    player.SaveScreenshot("help");
    EXPECT_EQ(title(), titleOf(7));
    size_t most = 0;
    for (int16_t now = HelpDataWrapper::GetData(7)->Group(); const int16_t group : HelpDataWrapper::Groups()) {
        const auto entries = HelpDataWrapper::GetGroupEntries(group);
        most = std::max(most, entries.size());
        if (std::exchange(now, group) != group) {
            EXPECT_TRUE(player.Press(("group" + std::to_string(group)).c_str()));
            player.Run(0.5);
            EXPECT_EQ(title(), entries[0]->ContentTitle());
        }
        EXPECT_TRUE(player.Press(("entry" + std::to_string(entries.back()->Code())).c_str()));
        player.Run(0.5);
        EXPECT_EQ(title(), entries.back()->ContentTitle());
        for (const HelpEntry* entry : entries) EXPECT_FALSE(entry->Pages().empty()) << entry->Code();
    }
    EXPECT_EQ(HelpDataWrapper::GetMaxChildCount(), int(most));

    auto& popup = dynamic_cast<HelpPopup&>(*Popup::Focused());
    popup.SetSelectedCode(7), popup.Refresh();
    player.Run(0.5);
    EXPECT_EQ(title(), titleOf(7));
    const auto isOn = [&](int16_t code) {
        const auto* entry = popup.object().Find(("entry" + std::to_string(code)).c_str());
        return entry->active() && entry->Get<host::Toggle>()->on();
    };
    const int16_t first = HelpDataWrapper::GetGroupEntries(HelpDataWrapper::GetData(7)->Group())[0]->Code();
    EXPECT_TRUE(isOn(7));
    popup.ResetToggle();
    EXPECT_TRUE(isOn(first));
    EXPECT_TRUE(player.Press("btnClose"));
    EXPECT_TRUE(Until([] { return closed == 1; }));

    open(999);  // there is no such entry, so the first one opens
    EXPECT_EQ(title(), titleOf(0));
    EXPECT_EQ(LoggedErrors(), "");
}

}
