/*
 * Derives the feature switches of a session from its mode, login and tutorial state; switches not
 * assigned here keep their defaults.
 */
#include "play/rules/play_setup.h"

namespace velmorine {

PlayFlags PlayFlags::ForMode(PLAYMODE_TYPE mode, bool isLogin, bool isTutorial) {
    PlayFlags flags{.EnableRaveParticle = false, .IsTutorialPlay = isTutorial, .IsLogin = isLogin};
    const bool isCalibration = mode == PLAYMODE_TYPE::AutoSync;
    // Turning off `EnableCardData` also makes `PlaySession` drop its cards.
    flags.EnableHud = flags.EnableCardData = flags.EnableTopScore = flags.EnableMission = flags.EnableRaveAndGauge =
        flags.EnableRaveFx = !isCalibration;
    flags.IsSyncMode = flags.IsCustomMode = flags.IsGameSettingAutoSync = isCalibration;
    flags.IsInvincible = isCalibration || isTutorial;
    return flags;
}

}
