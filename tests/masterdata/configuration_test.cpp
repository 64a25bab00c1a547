/*
 * Opens small setting tables and checks which tunables ConfigureTunables changes. A setting
 * without a row keeps the value it had, whether set beforehand or by an earlier table, and the
 * loading tip term is also kept in the preferences.
 */
#include "masterdata/configuration.h"

#include "basic/fresh_device.h"
#include "basic/game_config.h"
#include "basic/tunables/game.h"
#include "basic/tunables/inventory.h"
#include "basic/tunables/view.h"
#include "records/asset/texts.h"

namespace velmorine {

struct ConfigurationTest : FreshDevice {
    static GameConfigData Row(GameConfig key, float value) {
        GameConfigData row;
        row.code64 = int64_t(key), row.floatValue = value;
        return row;
    }
};

TEST_F(ConfigurationTest, ChangesOnlySettingsInTable) {
    ViewTunables::SetLoadingTipTerm(7);
    Open<GameConfigData>({Row(GameConfig::FEVER_LEVEL_ENTER_COUNT, 40), Row(GameConfig::LIFE_EASY_RECOVER, 2.5f),
                          Row(GameConfig::ALBUM_GRADE_THEME_BONUS_R3, 600000)});
    ConfigureTunables();
    EXPECT_EQ(GameTunables::FeverLevelEnterCount, 40);
    EXPECT_EQ(GameTunables::LifeGaugeEasyRecover, 2.5f);
    // No row sets the penalty, so 10 is the value it had before the table was opened.
    EXPECT_EQ(GameTunables::LifeGaugeEasyPenalty, 10);
    EXPECT_EQ(InventoryTunables::AlbumGradeThemeBonusR3, 600000);
    EXPECT_EQ(ViewTunables::LoadingTipTerm(), 7);

    Open<GameConfigData>({Row(GameConfig::LOADING_TIP_TERM, 3)});
    ConfigureTunables();
    EXPECT_EQ(GameTunables::FeverLevelEnterCount, 40) << "must keep the value from the previous table";
    // Reading the preferences again shows that 3 was saved and not just held in memory.
    Preferences::Load();
    EXPECT_EQ(ViewTunables::LoadingTipTerm(), 3) << "must survive a restart";
}

}
