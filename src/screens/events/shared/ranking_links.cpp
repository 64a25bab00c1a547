#include "screens/events/shared/ranking_links.h"

#include "shared_ui/name_card/name_card_popup.h"
#include "shared_ui/share.h"

namespace velmorine {

host::Routine ShowPlayer(Ref<Popup> ranking, User player, bool isSigned) {
    Share::HideButton();
    co_await ShowNameCard(ranking, std::move(player), isSigned);
    Share::ActiveButton();
}

void OpenRewardInfo(PresenterFactory::Type rewards) {
    Share::HideButton();
    PresenterFactory::Open(rewards, {}, [](auto&) { Share::ActiveButton(); });
}

}
