#include "play/rules/play_setup.h"

namespace velmorine {

PlaySwitches PlaySwitches::ForMode(PLAYMODE_TYPE mode, bool isLogin, bool isTutorial) {
    PlaySwitches switches{.EnableRaveParticle = false, .IsTutorialPlay = isTutorial, .IsLogin = isLogin};
    const bool isCalibration = mode == PLAYMODE_TYPE::AutoSync;
    switches.EnableHud = switches.EnableCardData = switches.EnableTopScore = switches.EnableMission =
        switches.EnableRaveAndGauge = switches.EnableRaveFx = !isCalibration;
    switches.IsSyncMode = switches.IsCustomMode = switches.IsGameSettingAutoSync = isCalibration;
    switches.IsInvincible = isCalibration || isTutorial;
    return switches;
}

}
