#include "shared_ui/cards/card_small_view.h"

#include "engine_ext/remote/www_managed.h"
#include "play/loading/game_control.h"
#include "state/cards/card.h"
#include "state/music/songs.h"

namespace velmorine {

void CardSmallView::Refresh(const Param& param) {
    WWWManaged::SetCdnTexture(photo, param.photoPath);
    WWWManaged::SetCdnTexture(grade, param.gradePath);
    for (host::RawImage* part : {photo, grade})
        part->color = param.isCover ? host::Color{0.31f, 0.31f, 0.31f, 1} : host::Color{};
    level->object().SetActive(param.level > 0);
    level->text = "Lv." + std::to_string(param.level);
    for (size_t i = 0; i < attributeList.size(); ++i) attributeList[i]->SetActive(int(i) == param.attribute);
    attributeFrame->SetActive(param.attribute >= 0 && param.attribute == param.musicAttribute);
    specialEffectEvent->SetActive(SpecialEffectEventDataWrapper::IsEventCard(param.musicCode, param.code));
}

CardSmallView::Param GetCardSmallParam(const Card& card, bool isCover) {
    CardSmallView::Param param;
    param.code = card.Code(), param.grade = card.Grade(), param.level = card.Level(), param.isCover = isCover;
    param.attribute = card.Attribute();
    if (card.Data) {
        param.photoPath = card.Data->SmallImagePath();
        if (const ThemeType* frames = card.Data->ThemeTypeSmallData())
            param.gradePath = frames->GetImagePath(card.Grade());
    }
    if (const Song* song = MusicDataWrapper::GetData(GameControl::SelectedMusicCode))
        param.musicAttribute = song->data.attribute, param.musicCode = song->Code();
    return param;
}

}
