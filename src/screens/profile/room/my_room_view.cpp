#include "screens/profile/room/my_room_view.h"

#include "engine_ext/remote/www_managed.h"

namespace velmorine {

void MyRoomView::Initialize(const std::string& header, const std::string& back, const std::string& cardBook,
                            const std::string& achievement, const std::string& statistics,
                            const std::string& attendance, const std::string& favorite) {
    headlineView->SetHeadline(header, 1), headlineView->SetSubTitle({});
    if (headerTitle) headerTitle->text = header;
    btnBack->SetText(back), btnCardBook->SetText(cardBook), btnAchievement->SetText(achievement);
    btnStatistics->SetText(statistics), btnAttendance->SetText(attendance), btnFavorite->SetText(favorite);
}

void MyRoomView::SetMark(EventType type, bool isVisible) {
    if (type == EventType::CardBook) markCardBook->object().SetActive(isVisible);
    if (type == EventType::Achievement) markAchievement->object().SetActive(isVisible);
}

void MyRoomView::RefreshCard(const CardLargeView::Param& param, const std::string& artist, const std::string& theme) {
    card->object().parent()->SetActive(true);
    card->Refresh(param);
    artistName->text = artist, themeName->text = theme;
}

void MyRoomView::RefreshMember(const WWWFile::DownloadPath& picture) {
    member->object().SetActive(bool(picture));
    if (picture) WWWManaged::SetCdnTexture(member, picture);
}

void MyRoomView::ShowEffects(bool isShown) {
    for (auto& effect : effects) effect->SetActive(isShown);
    isShown ? card->ShowEffect() : card->HideEffect();
}

}
