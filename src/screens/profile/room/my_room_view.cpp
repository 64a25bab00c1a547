/*
 * Puts the room's texts, marks, card and member picture on screen. MyRoomScene supplies the
 * values, and the methods here pass them on to widgets or turn objects on and off.
 */
#include "screens/profile/room/my_room_view.h"

#include "engine_ext/remote/www_managed.h"

namespace velmorine {

void MyRoomView::Initialize(const std::string& title, const std::string& backLabel, const std::string& cardBookLabel,
                            const std::string& achievementLabel, const std::string& statisticsLabel,
                            const std::string& attendanceLabel, const std::string& favoriteLabel) {
    headlineView->SetHeadline(title, 1), headlineView->SetSubTitle({});
    // The header title may be missing from a layout, so it is checked for null; the other labels
    // are used without a check.
    if (headerTitle) headerTitle->text = title;
    btnBack->SetText(backLabel), btnCardBook->SetText(cardBookLabel), btnAchievement->SetText(achievementLabel);
    btnStatistics->SetText(statisticsLabel), btnAttendance->SetText(attendanceLabel),
        btnFavorite->SetText(favoriteLabel);
}

// Only these two events have a mark; other types are ignored.
void MyRoomView::SetMark(EventType type, bool isVisible) {
    if (type == EventType::CardBook) markCardBook->object().SetActive(isVisible);
    if (type == EventType::Achievement) markAchievement->object().SetActive(isVisible);
}

void MyRoomView::RefreshCard(const CardLargeView::Param& param, const std::string& artistText,
                             const std::string& themeText) {
    // MyRoomScene calls this only when there is a card to show, so the card's parent is turned on
    // here.
    card->object().parent()->SetActive(true);
    card->Refresh(param);
    artistName->text = artistText, themeName->text = themeText;
}

void MyRoomView::RefreshMember(const WWWFile::DownloadPath& imagePath) {
    member->object().SetActive(bool(imagePath));
    if (imagePath) WWWManaged::SetCdnTexture(member, imagePath);
}

void MyRoomView::SetEffectsVisible(bool isVisible) {
    for (auto& effect : effects) effect->SetActive(isVisible);
    isVisible ? card->ShowEffect() : card->HideEffect();
}

}
