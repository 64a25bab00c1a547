/*
 * Runs the popup in which the player advances to the next rank, either by completing missions or
 * by paying diamonds. Run stops early if there is no next level; otherwise it fetches the
 * progress, fills the popup's parameters and waits for the popup to finish. Both ways of advancing
 * send a request and, on success, end in FinishAdvancement, which shows the rewards and closes the
 * popup. Their coroutines hold a hide guard for the whole time and check the popup again after
 * waiting.
 */
#include "screens/profile/missions/user_advancement_presenter.h"

#include "foundation/text/number_text.h"
#include "masterdata/player/user_control.h"
#include "screens/profile/missions/mission_list.h"
#include "screens/profile/missions/user_advancement_popup.h"
#include "shared_ui/view_control.h"
#include "shell/presenter/presenter_factory.h"
#include "state/lobby/help_pages.h"
#include "state/profile/advancement_control.h"
#include "state/store/store_control.h"
#include "wire/response_code.h"

#include <fmt/format.h>

namespace velmorine {
namespace {

using PopupRef = Ref<UserAdvancementPopup>;

constexpr int advancementTextId = 4503, rankUpNowTextId = 6054, purchasedTextId = 6000, levelTextId = 30000008;

// The order of the ranges is kept, because the popup uses a rank as the index into this list. A
// range from 5 to 9 is written as "5-9", and one from 5 to 5 as just "5".
std::vector<std::string> GetStatusParam() {
    std::vector<std::string> levelRanges;
    for (const auto& range : UserLevelDataWrapper::RangeList())
        levelRanges.push_back(fmt::format(
            "{} <size=14>{}</size>", LocaleControl::GetString(levelTextId),
            range.Min == range.Max ? fmt::to_string(range.Min) : fmt::format("{}-{}", range.Min, range.Max)));
    return levelRanges;
}

// The values are matched to the fields of Param by position, so their order must follow its
// declaration.
std::vector<UserAdvancementMissionView::Param> GetMissionParam() {
    std::vector<UserAdvancementMissionView::Param> missions;
    for (const Advancement& advancement : AdvancementControl::DisplayList)
        missions.push_back({advancement.Description(), advancement.Value, advancement.ValueMax(),
                            advancement.IsCompleted, advancement.IsAnimation()});
    return missions;
}

// Shows the rewards for the new rank, then closes `popup`.
host::Routine FinishAdvancement(PopupRef popup) {
    co_await ProvidePresenter::ShowAll("all");
    if (popup) popup->Close();
}

host::Routine OnReward(PopupRef popup) {
    // Stays in force while the request runs and the rewards are shown. If the request fails, the
    // coroutine just ends, and the popup isn't closed.
    const PopupHideGuard hideGuard(*popup);
    if (co_await AwaitWithLoadingIndicator(AdvancementControl::Advancement()) == ResponseCode::OK)
        co_await FinishAdvancement(popup);
}

// Asks whether to spend `price` diamonds and returns true only if the player accepts. Nothing is
// bought here.
host::Async<bool> ConfirmRankUp(int price) {
    MoneyPopup::Param param;
    param.type = MoneyPopup::TYPE::Diamond, param.isPriceActive = true;
    param.messages = {LocaleControl::GetString(rankUpNowTextId, LocaleType::Message, 0), "",
                      StringExtension::ToCommaSeparatedStringI(price)};
    co_return (co_await Show<MoneyPopup>("Popup_Money_2Btn", param, rankUpNowTextId)).isOk;
}

host::Routine OnImmediately(PopupRef popup) {
    PlaySound(PopupSoundType::Select);
    const PopupHideGuard hideGuard(*popup);
    // Copied before the first wait, so the price the player confirms is the one sent to the
    // server, and the popup isn't needed to read it later.
    const int price = popup->GetParam<UserAdvancementPopup::Param>().price;
    if (!co_await ConfirmRankUp(price)) co_return;
    const int responseCode = co_await AwaitWithLoadingIndicator(AdvancementControl::ImmediatelyAdvancement(price));
    // The shortage popup opens only for NOT_ENOUGH_DIAMOND, because `&&` skips it for other codes.
    // The store then opens only if that popup returns true.
    if (responseCode == ResponseCode::OK) {
        co_await ViewControl::OpenNotice1BtnPopup(purchasedTextId);
        co_await FinishAdvancement(popup);
    } else if (responseCode == ResponseCode::NOT_ENOUGH_DIAMOND && co_await ViewControl::OpenShortageDiamondPopup()) {
        // The rank popup is closed first so that it doesn't stay open along with the store.
        if (popup) popup->Close();
        ViewControl::OpenStore(StoreTab::Diamond);
    }
}

// Needs neither the popup nor a wait, so unlike the other two handlers it is a plain function.
void OnHelp() {
    constexpr int advancementHelpCode = 7;
    PlaySound(PopupSoundType::Select);
    PresenterFactory::Open(PresenterFactory::Type::Help, HelpParam{.selectCode = advancementHelpCode});
}

}

host::Routine UserAdvancementPresenter::Run() {
    // Adding 1 turns the level into an int, hence the cast back. At the highest level there is no
    // next entry, and the check below closes the presenter without showing a popup.
    const UserLevel* nextLevel = UserLevelDataWrapper::GetData(int16_t(UserControl::Level() + 1));
    const UserLevel* currentLevel = UserControl::LevelData();
    if (!nextLevel || !currentLevel) co_return Close(true);
    // Load the current progress, because the server also tracks progress that the game doesn't.
    co_await AwaitWithLoadingIndicator(AdvancementControl::GetAdvancement());
    UserAdvancementPopup::Param param;
    // The title and rank come from the next level, but the reward and price below come from the
    // current one. At level 4, the popup shows the title of level 5 with the reward and price
    // stored for level 4.
    param.starType = nextLevel->data.starType, param.starTitle = nextLevel->Title(), param.rangeList = GetStatusParam();
    param.missionHeader = LocaleControl::GetString(advancementTextId, LocaleType::Message, 0);
    param.progressText = LocaleControl::GetString(advancementTextId, LocaleType::Message, 1);
    // Reads the display list, so it has to come after the progress was fetched.
    param.missionParams = GetMissionParam();
    param.rewardHeader = LocaleControl::GetString(advancementTextId, LocaleType::Message, 2);
    param.productParam = ProductView::Param::From(*currentLevel, currentLevel->RewardIconPath(), /*isName=*/true);
    param.btnImmediatelyText = LocaleControl::GetString(advancementTextId, LocaleType::Button, 1);
    param.price = currentLevel->data.missionPrice;
    param.useBtnClose = true;
    co_await velmorine::Show<UserAdvancementPopup>(param, advancementTextId, [](UserAdvancementPopup& popup) {
        using Event = UserAdvancementPopup::EventType;
        popup.BindEvent(Event::Reward, [&popup] { popup.Start(OnReward(&popup)); });
        popup.BindEvent(Event::Immediately, [&popup] { popup.Start(OnImmediately(&popup)); });
        popup.BindEvent(Event::Help, &OnHelp);
    });
    // Waits until the popup has finished. The flags were copied into the parameters earlier, so
    // clearing them affects only the next time the popup is opened.
    for (const Advancement& advancement : AdvancementControl::DisplayList)
        advancement.SetAnimation(false);  // the player has now seen the animation
    Close(true);
}

}
