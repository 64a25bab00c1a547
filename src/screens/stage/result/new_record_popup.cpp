/*
 * Fills the popup from its Param when it starts. The flag switches between the world-record
 * decoration and the personal border, then the sound and the opening clip play.
 */
#include "screens/stage/result/new_record_popup.h"

#include "basic/urls_control.h"

namespace velmorine {

void NewRecordPopup::OnPopupDidStart() {
    Popup::OnPopupDidStart();
    const auto& param = GetParam<Param>();
    URLsControl::SetCdnTexture(album, param.albumPath);
    albumTitle->SetText(param.albumTitle), score->text = param.score;
    world->SetActive(param.isWorldRecord), worldBorder->SetActive(param.isWorldRecord);
    myBorder->SetActive(!param.isWorldRecord);
    PlaySound(PopupSoundType::Reward);
    openingAnimation->Play(openingAnimation->startClipName);
}

}
