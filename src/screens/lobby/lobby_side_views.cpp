/*
 * Fills in the lobby's collect event and membership panels. Refreshing the collect event panel
 * stops the previous countdown before it starts another, so two never write to the same text. The
 * membership panel matches item views with memberships by position.
 */
#include "screens/lobby/lobby_side_views.h"

#include "basic/locale_control.h"
#include "basic/urls_control.h"
#include "shell/text_format.h"

#include <fmt/core.h>

namespace velmorine {

void LobbyCollectEventView::Refresh(const Param& param) {
    // Comes before the isShow check so that hiding the panel ends its countdown too.
    if (countdown_) countdown_->Stop();
    object().SetActive(param.isShow);
    if (!param.isShow) return;
    const bool isSoldOut = param.isSoldOut();
    URLsControl::SetCdnTexture(collectEventItem, param.itemIconPath);
    open->SetActive(param.isOpenAvailable);
    time->SetActive(!param.isOpenAvailable && !isSoldOut);
    if (!isSoldOut) countdown_ = Start(RemainingTimeTask(param));
}

// Counts down the hours and minutes until the event's premium box can be opened for free.
host::Routine LobbyCollectEventView::RemainingTimeTask(Param param) {
    for (;;) {
        const DateTime now = param.timeFunc(), openTime = param.nextOpenTime();
        // The added minute rounds up: with 90 seconds left the cast gives 1, and the text shows
        // 00:02.
        const auto minutesLeft = std::chrono::duration_cast<std::chrono::minutes>(openTime - now).count() + 1;
        const std::string timeText = fmt::format("{:02}:{:02}", minutesLeft / 60 % 24, minutesLeft % 60);
        // The loop runs in every frame, but the text changes about once a minute.
        if (remainingTime->text != timeText) remainingTime->text = timeText;
        if (now >= openTime) co_return;
        co_await host::NextFrame();
    }
}

void LobbyMembershipItemView::Refresh(const WWWFile::DownloadPath& iconPath, const std::string& daysLeftText) {
    URLsControl::SetCdnTexture(image, iconPath);
    remainingText->text = daysLeftText;
}

void LobbyMembershipView::SetMembershipItem(const std::vector<Membership>& memberships) {
    constexpr int daysLeftTextId = 20403188;
    for (size_t i = 0; i < items.size(); ++i) {
        // Views beyond the end of the list count as having 0 days left and are hidden like expired
        // memberships.
        const int daysLeft = i < memberships.size() ? memberships[i].RemainingDays() : 0;
        items[i]->object().SetActive(daysLeft > 0);
        if (daysLeft > 0)
            items[i]->Refresh(memberships[i].IconPath(),
                              FormatText(LocaleControl::GetString(daysLeftTextId), {std::to_string(daysLeft)}));
    }
}

}
