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

constexpr int advancementTexts = 4503, priceQuestion = 6054, isBought = 6000, levelText = 30000008;

std::vector<std::string> GetStatusParam() {
    std::vector<std::string> ranks;
    for (const auto& range : UserLevelDataWrapper::RangeList())
        ranks.push_back(fmt::format(
            "{} <size=14>{}</size>", LocaleControl::GetString(levelText),
            range.Min == range.Max ? fmt::to_string(range.Min) : fmt::format("{}-{}", range.Min, range.Max)));
    return ranks;
}

std::vector<UserAdvancementMissionView::Param> GetMissionParam() {
    std::vector<UserAdvancementMissionView::Param> missions;
    for (const Advancement& each : AdvancementControl::DisplayList)
        missions.push_back({each.Description(), each.Value, each.ValueMax(), each.IsCompleted, each.IsAnimation()});
    return missions;
}

// Shows the rewards, then closes the popup.
host::Routine Advanced(PopupRef popup) {
    co_await ProvidePresenter::ShowAll("all");
    if (popup) popup->Close();
}

host::Routine OnReward(PopupRef popup) {
    const HiddenPopup hidden(*popup);
    if (co_await Waited(AdvancementControl::Advancement()) == ResponseCode::OK) co_await Advanced(popup);
}

host::Async<bool> Confirm(int price) {
    MoneyPopup::Param param;
    param.type = MoneyPopup::TYPE::Diamond, param.isPriceActive = true;
    param.messages = {LocaleControl::GetString(priceQuestion, LocaleType::Message, 0), "",
                      StringExtension::ToCommaSeparatedStringI(price)};
    co_return (co_await Show<MoneyPopup>("Popup_Money_2Btn", param, priceQuestion)).isOk;
}

host::Routine OnImmediately(PopupRef popup) {
    PlaySound(PopupSoundType::Select);
    const HiddenPopup hidden(*popup);
    const int price = popup->GetParam<UserAdvancementPopup::Param>().price;
    if (!co_await Confirm(price)) co_return;
    const int code = co_await Waited(AdvancementControl::ImmediatelyAdvancement(price));
    if (code == ResponseCode::OK) {
        co_await ViewControl::OpenNotice1BtnPopup(isBought);
        co_await Advanced(popup);
    } else if (code == ResponseCode::NOT_ENOUGH_DIAMOND && co_await ViewControl::OpenShortageDiamondPopup()) {
        if (popup) popup->Close();
        ViewControl::OpenStore(StoreTab::Diamond);
    }
}

void OnHelp() {
    PlaySound(PopupSoundType::Select);
    PresenterFactory::Open(PresenterFactory::Type::Help, HelpParam{.selectCode = 7});
}

}

host::Routine UserAdvancementPresenter::Run() {
    const UserLevel* next = UserLevelDataWrapper::GetData(int16_t(UserControl::Level() + 1));
    const UserLevel* level = UserControl::LevelData();
    if (!next || !level) co_return Close(true);
    // The server also counts things that the game doesn't. If the request fails, the last known progress is shown.
    co_await Waited(AdvancementControl::GetAdvancement());
    UserAdvancementPopup::Param param;
    param.starType = next->data.starType, param.starTitle = next->Title(), param.rangeList = GetStatusParam();
    param.missionHeader = LocaleControl::GetString(advancementTexts, LocaleType::Message, 0);
    param.progressText = LocaleControl::GetString(advancementTexts, LocaleType::Message, 1);
    param.missionParams = GetMissionParam();
    param.rewardHeader = LocaleControl::GetString(advancementTexts, LocaleType::Message, 2);
    param.productParam = ProductView::Param::Of(*level, level->RewardIconPath(), true);
    param.btnImmediatelyText = LocaleControl::GetString(advancementTexts, LocaleType::Button, 1);
    param.price = level->data.missionPrice;
    param.useBtnClose = true;
    co_await velmorine::Show<UserAdvancementPopup>(param, advancementTexts, [](UserAdvancementPopup& popup) {
        using Event = UserAdvancementPopup::EventType;
        popup.BindEvent(Event::Reward, [&popup] { popup.Start(OnReward(&popup)); });
        popup.BindEvent(Event::Immediately, [&popup] { popup.Start(OnImmediately(&popup)); });
        popup.BindEvent(Event::Help, &OnHelp);
    });
    for (const Advancement& each : AdvancementControl::DisplayList) each.SetAnimation(false);  // seen by the player
    Close(true);
}

}
