/*
 * Waits for a player's statistics and the textures to load, then shows the name card in place of
 * the leaderboard it was opened from. ShowNameCard does the loading first and opens the popup
 * last. On start, the popup fills its labels and passes its parameters to SetNamecard.
 */
#include "shared_ui/name_card/name_card_popup.h"

#include "basic/locale_control.h"
#include "masterdata/preload_control.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/popup/popup_hide_guard.h"
#include "state/music/music_ranking_control.h"

namespace velmorine {

void NameCardPopup::OnPopupDidStart() {
    Popup::OnPopupDidStart();
    nicknameText->text = LocaleControl::GetString(textId, LocaleType::Message, 0) + " /";
    commentText->text = LocaleControl::GetString(textId, LocaleType::Message, 1) + " /";
    SetNamecard(GetParam<Param>());
}

void NameCardPopup::SetNamecard(const Param& param) {
    nameCard->Refresh(param.player, param.isSigned);
    nameCard->RefreshBack(param.statistics);
}

host::Routine ShowNameCard(Ref<Popup> rankingPopup, User player, bool isSigned) {
    constexpr auto preloadKey = "NameCard";
    NameCardParam param;
    param.player = std::move(player), param.isSigned = isSigned;
    {
        // Lives only in this block, so the indicator is gone before the popup opens.
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        const auto statistics =
            co_await MusicRankingControl::GetStatistics(param.player.ObjectId());  // empty if the request fails
        for (const NameCardStatistics& entry : statistics.result) entry.Preload(preloadKey);
        co_await PreloadControl::PreloadTexture(preloadKey);
    }
    // Created after the loading, so the leaderboard stays on screen until the name card is ready
    // to open.
    const PopupHideGuard hideGuard(*rankingPopup);
    co_await Show<NameCardPopup>(param, NameCardPopup::textId);
}

}
