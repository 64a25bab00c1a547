/*
 * Loads two language rows from layouts written by the test, binds both to one toggle group and
 * checks that the group keeps only the last selected row active.
 */
#include "host/layout/layout.h"
#include "host/register.h"
#include "screens/account/select_language_item_view.h"
#include "support/own_layouts.h"
#include "support/player.h"

#include <gtest/gtest.h>

namespace velmorine {

TEST(LanguageItemTest, OnlyOneLanguageIsSelected) {
    host::RegisterHost(), host::Register<SelectLanguageItemView>("SelectLanguageItemView");
    Player player;
    const host::OwnLayouts layouts;
    layouts.Write("item", R"(<SelectLanguageItemView><Toggle bind="toggle"><Text bind="language"/></Toggle>
        </SelectLanguageItemView>)");
    layouts.Write("list", "<ToggleGroup/>");
    auto& group = *player.scene.root.AddChild(host::LoadLayout("list")).Get<host::ToggleGroup>();
    std::vector<host::SceneObject*> items;
    for (const char* language : {"한국어", "English"}) {
        items.push_back(
            &player.scene.root.AddChild(host::LoadLayout("item")));  // a child of the root, not of the group
        const SelectLanguageItemView::StaticParam param{{.languageText = language}};
        // Both rows are set up with true, so the second call has to switch off the toggle that the
        // first one switched on. The group must therefore work through this argument, and the
        // checks after the loop depend on the order of the languages.
        items.back()->Get<SelectLanguageItemView>()->SetItem(group, &param, true);
        EXPECT_EQ(items.back()->GetInChildren<host::Text>()->text, language);
    }
    EXPECT_FALSE(items[0]->GetInChildren<host::Toggle>()->isOn());
    EXPECT_EQ(group.ActiveToggle(), items[1]->GetInChildren<host::Toggle>());
}

}
