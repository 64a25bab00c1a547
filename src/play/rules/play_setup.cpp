#include "play/rules/play_setup.h"

namespace velmorine {

PlaySwitches PlaySwitches::For(PLAYMODE_TYPE mode, bool isLogin, bool isTutorial) {
    PlaySwitches is{.EnableRaveParticle = false, .IsTutorialPlay = isTutorial, .IsLogin = isLogin};
    const bool isCalibration = mode == PLAYMODE_TYPE::AutoSync;
    is.EnableHud = is.EnableCardData = is.EnableTopScore = is.EnableMission = is.EnableRaveAndGauge = is.EnableRaveFx =
        !isCalibration;
    is.IsSyncMode = is.IsCustomMode = is.IsGameSettingAutoSync = isCalibration;
    is.IsInvincible = isCalibration || isTutorial;
    return is;
}

}
