/*
 * Lets callers choose a popup sound by purpose. PlaySound() uses the value as a table index, so
 * order matters.
 */
#pragma once

namespace velmorine {

enum class PopupSoundType {
    Close,
    Cancel,
    Select,
    Small,
    Equip,
    ReceiveWind,
    ReceiveCard,
    OpenNormalCard,
    OpenPremiumCard,
    CardJackpot,
    CardTurnA,
    CardTurnS,
    CardTurnR,
    CardLevelupCombine1,
    CardLevelupSlide,
    CardLevelupResult,
    Reward,
    UserLevelup
};
void PlaySound(PopupSoundType type);

}
