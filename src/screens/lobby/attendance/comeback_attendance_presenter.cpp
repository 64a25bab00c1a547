/*
 * Shows returning players a list of daily rewards and claims the current one. Run leaves early if
 * there is nothing to claim; otherwise it preloads the images and opens the popup, whose cells get
 * their data from GetComebackRewardItems. The claim button and the back key lead to the same
 * Reward event, which starts OnReward on the popup. That routine sends the request, shows the
 * outcome and closes the popup, after which Run finishes.
 */
#include "screens/lobby/attendance/comeback_attendance_presenter.h"

#include "basic/locale_control.h"
#include "basic/urls_control.h"
#include "foundation/text/number_text.h"
#include "masterdata/player/user_control.h"
#include "masterdata/preload_control.h"
#include "masterdata/tables/artists.h"
#include "masterdata/tables/profiles.h"
#include "screens/lobby/attendance/attendance_presenter.h"
#include "shared_ui/common_popups.h"
#include "shared_ui/rewards/provide_presenter.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/system_control.h"
#include "shell/text_format.h"
#include "state/lobby/attendance_control.h"
#include "wire/response_code.h"

namespace velmorine {
namespace {

constexpr int comebackWelcomeTextId = 6111, dayTextId = 20403901;

ComebackRewardItemView::Param GetComebackRewardItems(int index) {
    ComebackRewardItemView::Param param;
    const ComebackAttendance* day = ComebackAttendanceDataWrapper::GetData(int16_t(index));
    // A day without data gives an empty cell.
    if (!day) return param;
    param.iconPath = day->IconImagePath();
    // With RewardedDay() at 3, indices 0, 1 and 2 are marked as claimed.
    param.isRewarded = index < AttendanceControl::RewardedDay(),
    param.isFocus = index == AttendanceControl::FocusIndex();
    param.isQuantity = day->IsShowQuantity(), param.textColor = day->TextColor;
    param.dayText = FormatText(LocaleControl::GetString(dayTextId), {day->Day()});
    param.displayNameText = day->DisplayName();
    param.quantityText = StringExtension::ToCommaSeparatedStringI(day->data.quantity);
    return param;
}

host::Routine OnReward(Ref<ComebackAttendancePopup> popup) {
    PlaySound(PopupSoundType::Select);
    int responseCode = 0;
    {
        // The inner scope ends the loading indicator before the outcome is shown.
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        responseCode = co_await AttendanceControl::ComebackAttendanceTakeReward();
    }
    // The popup is hidden first but closed last. This routine runs on the popup, which isn't
    // recycled, so closing it earlier would cancel the steps in between.
    popup->Hide();
    if (responseCode == ResponseCode::OK) co_await ProvidePresenter::ShowAll("all");
    else if (responseCode != ResponseCode::ATTENDANCE_HAD_REWARD) co_await AttendancePresenter::OpenExceptionPopup();
    else co_await CommonPopups::OpenNotice1BtnPopup(giftAlreadyClaimedTextId), SystemControl::Reset();
    popup->Close();
}

WWWFile::DownloadPath FavoriteMemberImagePath() {
    const Profile* profile = UserControl::ProfileData();
    // A missing profile falls back to artist 0, and a missing artist to an empty path.
    const Artist* artist = ArtistDataWrapper::GetData(profile ? profile->data.artist : int16_t{0});
    return artist ? artist->TutorialArtistImagePath() : WWWFile::DownloadPath();
}

host::Routine Preload(WWWFile::DownloadPath memberImagePath) {
    const auto loadingIndicator = LoadingIndicator::KeepVisible();
    constexpr auto preloadKey = "ComebackAttendance";
    // Paths are collected under one key so that a single call can load them together.
    PreloadControl::AddDownloadPath(preloadKey, memberImagePath);
    for (const ComebackAttendance& day : ComebackAttendanceDataWrapper::Map())
        PreloadControl::AddDownloadPath(preloadKey, day.IconImagePath());
    co_await PreloadControl::PreloadTexture(preloadKey);
}

}

void ComebackRewardItemView::SetData(const Param& param, std::function<void()> onReward) {
    URLsControl::SetCdnTexture(icon, param.iconPath);
    day->text = param.dayText, displayName->text = param.displayNameText, quantity->text = param.quantityText;
    quantity->color = param.textColor, quantity->object().SetActive(param.isQuantity);
    // Only the focused day shows a button, and it can't be used once that day is claimed.
    btnReward->SetUsable(param.isFocus && !param.isRewarded), btnReward->object().SetActive(param.isFocus);
    focus->SetActive(param.isFocus), rewardedRect->SetActive(param.isRewarded);
    onReward_ = std::move(onReward);
}

void ComebackAttendancePopup::OnPopupDidStart() {
    MessagePopup::OnPopupDidStart();
    const auto& param = GetParam<Param>();
    isClaimed_ = false;
    URLsControl::SetCdnTexture(member, param.member);
    list->Show<ComebackRewardItemView>(param.dayCount, [this](ComebackRewardItemView& cell, int index) {
        cell.SetData(GetParam<Param>().cellParams(index), [this] { ClaimReward(); });
    });
    // Must follow the list's Show call, because the jump is limited by the list's item count.
    JumpToDataIndex(param.focusIndex, false);
}

void ComebackAttendancePopup::JumpToDataIndex(int dataIndex, bool isTween) {
    const int lastIndex = list->count() - 1;
    // With seven days, index 9 becomes 1 and -1 becomes 6. With a single day, an index that is too
    // large becomes 0.
    const int validIndex = dataIndex <= lastIndex ? dataIndex : std::min(1, lastIndex);
    list->JumpToItem(dataIndex < 0 ? lastIndex : validIndex, isTween);
}

void ComebackAttendancePopup::OnBack() {
    // Goes through the same one-time check as the button, so using both still sends one request.
    ClaimReward();
    Popup::OnBack();
}

host::Routine ComebackAttendancePresenter::Run() {
    if (!AttendanceControl::IsComebackUser() || AttendanceControl::IsRewardedComebackAttendance())
        co_return Close(true);
    ComebackAttendancePopup::Param param;
    param.member = FavoriteMemberImagePath();
    // Waits here so that the images are requested and loaded before the popup needs them.
    co_await Preload(param.member);
    param.recycle = false, param.backBtnLock = true;
    param.dayCount = AttendanceControl::ComebackAttendanceDayCount(),
    param.focusIndex = AttendanceControl::FocusIndex();
    param.cellParams = &GetComebackRewardItems;
    co_await velmorine::Show<ComebackAttendancePopup>(param, comebackWelcomeTextId, [](ComebackAttendancePopup& popup) {
        popup.BindEvent(ComebackAttendancePopup::EVENT::Reward, [&popup] { popup.Start(OnReward(&popup)); });
    });
    Close(true);
}

}
