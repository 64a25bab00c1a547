/*
 * Connects the shared user interface to the systems that create it by name or type.
 * RegisterSharedUi binds view and popup classes to the names under which layouts refer to them,
 * registers the presenter for the game settings, turns on popups for server errors and adds the
 * showcase entries. It has no state of its own and reports no result.
 */
#include "shared_ui/register.h"

#include "host/layout/layout.h"
#include "shared_ui/background_image.h"
#include "shared_ui/caption.h"
#include "shared_ui/cards/card_ability_view.h"
#include "shared_ui/cards/card_large_view.h"
#include "shared_ui/cards/card_level_view.h"
#include "shared_ui/cards/card_movie.h"
#include "shared_ui/cards/card_small_view.h"
#include "shared_ui/cover.h"
#include "shared_ui/credits/credit_popup.h"
#include "shared_ui/events/game_event_extra_exp_view.h"
#include "shared_ui/events/league_weekly_button_view.h"
#include "shared_ui/events/ranking_view.h"
#include "shared_ui/missions/achievement_popup.h"
#include "shared_ui/name_card/name_card_popup.h"
#include "shared_ui/profile/profile_get_popup.h"
#include "shared_ui/rewards/product_view.h"
#include "shared_ui/rewards/reward_popup.h"
#include "shared_ui/rewards/user_levelup_popup.h"
#include "shared_ui/server_errors.h"
#include "shared_ui/settings/game_setting_popup.h"
#include "shared_ui/settings/select_language_popup.h"
#include "shared_ui/settings/transfer_popup.h"
#include "shared_ui/share.h"
#include "shared_ui/top_view.h"
#include "shared_ui/web/page_area.h"
#include "shared_ui/web/webview_manager.h"
#include "shell/presenter/presenter_factory.h"

namespace velmorine {

void AddCommonPopupsToShowcase();  // defined in common_showcase.cpp
void AddRewardPopupsToShowcase();  // defined in rewards/showcase.cpp

// Call this before a layout that uses one of these classes is loaded, since the name has to be
// known by then.
void RegisterSharedUi() {
    using host::Register;
    // Each name repeats the class name, but it is a plain string: the compiler won't notice if a
    // class is renamed and its string isn't.
    Register<BackgroundImage>("BackgroundImage");
    Register<Caption>("Caption"), Register<Share>("Share"), Register<Cover>("Cover"), Register<TopView>("TopView");
    Register<GameSettingPopup>("GameSettingPopup"), Register<SettingView>("SettingView");
    Register<SupportView>("SupportView"), Register<TransferPopup>("TransferPopup");
    Register<SelectLanguagePopup>("SelectLanguagePopup"), Register<CreditPopup>("CreditPopup");
    Register<RewardPopup>("RewardPopup"), Register<UserLevelupPopup>("UserLevelupPopup");
    // Registered on its own because it is also a building block: AchievementCellView has one as
    // its reward tile.
    Register<ProductView>("ProductView");
    Register<AchievementCellView>("AchievementCellView"), Register<AchievementPopup>("AchievementPopup");
    Register<UserLevelView>("UserLevelView"), Register<UserLevelupStatusView>("UserLevelupStatusView");
    Register<CardSmallView>("CardSmallView"), Register<CardLargeView>("CardLargeView");
    Register<CardPrismView>("CardPrismView"), Register<CardLevelView>("CardLevelView");
    Register<CardMovie>("CardMovie"), Register<CardAbilityView>("CardAbilityView"),
        Register<GameEventExtraExpView>("GameEventExtraExpView");
    Register<LeagueWeeklyButtonView>("LeagueWeeklyButtonView"), Register<RankingView>("RankingView");
    // A popup and the view inside it are separate classes, so both need an entry. The same goes
    // for the profile classes below.
    Register<NameCardView>("NameCardView"), Register<NameCardPopup>("NameCardPopup");
    Register<ProfileItemView>("ProfileItemView"), Register<ProfileGetPopup>("ProfileGetPopup");
    Register<WebView>("WebView"), Register<WebviewRoot>("WebviewRoot"), Register<WebviewView>("WebviewView");
    Register<PageArea>("PageArea");
    // Presenters are looked up by an enum value instead of a name, so they go through a different
    // factory.
    PresenterFactory::Register<GameSettingPresenter>(PresenterFactory::Type::GameSetting);
    ShowServerErrorsInPopups();
    AddCommonPopupsToShowcase(), AddRewardPopupsToShowcase();
}

}
