/*
 * Sets up the fixture that the shared UI tests run on: it registers the screens, opens three
 * player levels, adds the top bar to the scene's content and opens a fixed player through
 * UserControl. Much of this is static state that outlives the test object, so the destructor
 * closes it again, disposes the tables tagged Asset and clears Preferences.
 */
#pragma once
#include "masterdata/player/user_control.h"
#include "play/screen/ingame_view.h"
#include "shared_ui/register.h"
#include "shared_ui/top_view.h"
#include "shared_ui/view_control.h"
#include "shell/shell_test.h"
#include "state/store/recommended.h"
#include "state/store/store_control.h"

namespace velmorine {

// Provides a top bar and a level 2 player.
struct SharedUiTest : ShellTest {
    SharedUiTest() {
        RegisterPlayScreen(), RegisterSharedUi();
        network::Storage<int16_t, UserLevelData>::Open(MakeLevels(), "Asset");
        UserLevelDataWrapper::Open();
        player.scene.root.Find("content")->AddChild(host::LoadLayout("shared_ui/top_view"));
        player.Run();
        ViewControl::Open();
        UserControl::Open(MakePlayer());
    }
    ~SharedUiTest() override {
        UserControl::Close(), ViewControl::Close();
        UserLevelDataWrapper::Close(), RecommendStoreDataWrapper::Close();
        network::DisposeMap::DisposeAllByTag("Asset");
        Preferences::DeleteAll();
    }

    // A level's expAccrue is the sum of exp over the levels before it: 0, 100 and 100 + 5000 =
    // 5100.
    static std::vector<UserLevelData> MakeLevels() {
        std::vector<UserLevelData> levels(3);
        for (int i = 0; i < 3; ++i) levels[i].code = i + 1, levels[i].headphoneMax = 20;
        levels[0].exp = 100;
        levels[1].expAccrue = 100, levels[1].exp = 5000;
        levels[2].expAccrue = 5100;
        return levels;
    }
    static network::Player MakePlayer() {
        network::Player me;
        // With 1334 exp the player is past the 100 of level 1 and has 1234 of the 5000 that level
        // 2 needs.
        me.objectId = 1, me.nickname = "Mina", me.exp = 1334;
        me.headphone = 3, me.freeHeadphone = 10, me.diamond = 123'456, me.freeDiamond = 20;
        me.rhythmPoint = 8'250'000, me.ruby = 480;
        return me;
    }
    // Fills the store's recommendations with one product, which can be bought once. `boughtCount` is how many times the
    // player has already bought it.
    static void Recommend(int16_t code, int boughtCount) {
        RecommendStoreData row;
        row.code = code, row.buyCount = 1;
        network::Storage<int16_t, RecommendStoreData>::Open({row}, "Asset");
        RecommendStoreDataWrapper::Open(), StoreControl::CountMap = {{code, boughtCount}};
    }
};

}
