/*
 * Presents newly received rewards in a series of popups. Callers queue views with AddParam or
 * AddParamInOrder and then call Open, which moves the views, the tagged rewards and a waiting
 * voice into a PresentRewards task. The task shows one view after another, and each view takes out
 * or credits its part of the RewardQueue. The queue's destructor credits the rest before onDone
 * runs. viewList and nextVoice are shared between calls, so views must be added before the Open
 * they belong to.
 */
#include "shared_ui/rewards/provide_presenter.h"

#include "basic/locale_control.h"
#include "engine_ext/coroutine_task_manager.h"
#include "masterdata/player/user_control.h"
#include "network/command/messages.h"
#include "shared_ui/common_popups.h"
#include "shared_ui/profile/profile_get_popup.h"
#include "shared_ui/rewards/reward_popup.h"
#include "shared_ui/rewards/user_levelup_popup.h"
#include "shell/overlay/loading_indicator.h"
#include "state/lobby/message_control.h"
#include "state/profile/advancement_control.h"

namespace velmorine {
namespace {

using ViewType = ProvidePresenter::ViewType;
using Item = ItemCategory;
using RewardType = RewardPopup::TYPE;

// Maps a ViewType to its item and icon. Some items also have a free variant; totals include both.
struct RewardKind {
    ViewType type;
    // None means that there is no free variant.
    Item item, freeItem = Item::None;
    // Stays at its default for NicknameChanger, which opens a notice instead of a RewardPopup.
    RewardType rewardType{};
};
// The order matters: for ViewType::All, AddParam queues the views in this order, so experience and
// a possible level-up come last.
constexpr RewardKind rewardKinds[] = {
    {ViewType::Ruby, Item::PaidRuby, Item::FreeRuby, RewardType::Ruby},
    {ViewType::Diamond, Item::PaidDiamond, Item::FreeDiamond, RewardType::Diamond},
    {ViewType::RhythmPoint, Item::PaidRhythmPoint, Item::FreeRhythmPoint, RewardType::RhythmPoint},
    {ViewType::Headphone, Item::PaidHeadphone, Item::FreeHeadphone, RewardType::Headphone},
    {ViewType::NicknameChanger, Item::NicknameChanger},
    {ViewType::PassTicket, Item::PassTicket, Item::None, RewardType::PassTicket},
    {ViewType::QX47_Ruby, Item::QX47_Ruby, Item::None, RewardType::QX47_Ruby},
    {ViewType::QX47_Emerald, Item::QX47_Emerald, Item::None, RewardType::QX47_Emerald},
    {ViewType::QX47_Sapphire, Item::QX47_Sapphire, Item::None, RewardType::QX47_Sapphire},
    {ViewType::VideoWatchItem, Item::VideoWatchItem, Item::None, RewardType::VideoWatchItem},
    {ViewType::RaffleEventTicket, Item::RaffleEventTicket, Item::None, RewardType::RaffleEventTicket},
    {ViewType::MarathonEventItem, Item::MarathonEventItem, Item::None, RewardType::MarathonEventTicket},
    {ViewType::Exp, Item::Exp, Item::None, RewardType::Exp},
};

// Several items can share a view. An item without one gets no popup from AddParamInOrder and is
// left to CreditAll.
std::optional<ViewType> FindViewType(Item item) {
    switch (item) {
        case Item::CardPackNormal:
        case Item::CardPackPremium:
        case Item::CardPackRuby:
        case Item::CardPackSign:
        case Item::CardPackPrism: return ViewType::CardPack;
        case Item::CardPackSpecial:
        case Item::CardPackC:
        case Item::CardPackB:
        case Item::CardPackA:
        case Item::CardPackS:
        case Item::CardPackR:
        case Item::CardPackDesign: return ViewType::CardSheet;
        case Item::Profile: return ViewType::Profile;
        // Must not reach the loop below, where None would match the unset freeItem of
        // NicknameChanger.
        case Item::None: return std::nullopt;
        default: break;
    }
    for (auto& kind : rewardKinds)
        if (item == kind.item || item == kind.freeItem) return kind.type;
    return std::nullopt;
}

// A flag is cleared only after the wait for its popup, so an interrupted wait leaves the notice
// pending. With showsOnlyOnce, a second flag stays set for a later call.
host::Routine ShowFullInventoryPopup(bool showsOnlyOnce = false) {
    for (bool* mustNotify : {&PostBoxCommand::isNewMessage, &PostBoxCommand::isInventoryFull}) {
        if (!*mustNotify) continue;
        co_await CommonPopups::OpenInventoryShortagePopup();
        *mustNotify = false;
        if (showsOnlyOnce) co_return;
    }
}

void SetTexts(RewardPopup::Param& param, const ProvidePresenter::Info& info) {
    constexpr int bonusTextId = 7400, purchaseTextId = 6052;
    // A bonus item takes precedence over a purchase. A purchase gets no message below, while a
    // bonus forces its message to be visible.
    param.SetTexts(info.isBonusItem ? bonusTextId : info.isPurchase ? purchaseTextId : RewardPopup::textId);
    constexpr int bonusMessageTextId = 40005000;
    if (info.isBonusItem)
        param.message = LocaleControl::GetString(bonusMessageTextId), param.forceMessageVisible = true;
    else if (!info.isPurchase) param.message = LocaleControl::GetString(RewardPopup::defaultMessageTextId);
}

UserLevelupStatusView::Param MakeStatusParam(const UserLevel& level) {
    const auto getText = [](int index) {
        return LocaleControl::GetString(UserLevelupPopup::textId, LocaleType::Message, index);
    };
    return {.level = level.Level(),
            .headphoneHeader = getText(0),
            .inventoryHeader = getText(1),
            .headphone = level.data.headphoneMax,
            .inventory = level.data.inventoryMax};
}

// The rewards still to be shown. The destructor credits any that are left, for example if the presentation is
// interrupted.
struct RewardQueue {
    // May be null. The Show functions use it unchecked, so PresentRewards tests it before calling
    // them.
    ProvideControl::DataRef rewards;
    ProvidePresenter::PopupOpenType openType{};
    bool isEvent = false;
    // Like isEvent, only passed on to the popups for diamonds and headphones.
    int bonusQuantity = 0;
    WWWFile::DownloadPath voice;

    RewardQueue() = default;
    // Declaring the move constructor also rules out copies, whose destructors would credit the
    // same rewards again.
    RewardQueue(RewardQueue&&) = default;
    ~RewardQueue() {
        if (rewards) rewards->CreditAll();
    }

    // Exp has to be tested first: it is also in rewardKinds and would otherwise get a plain amount
    // popup without the level-up check. The comparison with CardSheet relies on the order of the
    // enum, with the card types up to CardSheet and the others after it.
    host::Routine Show(ProvidePresenter::Info info) {
        if (info.type == ViewType::Exp) co_return co_await ShowExp();
        if (info.type <= ViewType::CardSheet) co_return co_await ShowCards(info);
        if (info.type == ViewType::Profile) co_return co_await ShowProfilePictures();
        for (auto& kind : rewardKinds)
            if (kind.type == info.type) co_await ShowAmount(info, kind);
    }
    host::Routine ShowCards(ProvidePresenter::Info info);
    host::Routine ShowAmount(ProvidePresenter::Info info, RewardKind kind);
    host::Routine ShowExp();
    host::Routine ShowProfilePictures();
};

host::Routine RewardQueue::ShowCards(ProvidePresenter::Info info) {
    const bool showsAllCards = info.type == ViewType::Card;
    ProvidePresenter::CardPacks packs;
    for (auto* packList : {&rewards->CardPack, &rewards->CardSheet}) {
        // CardPack and CardSheet each skip the other's list, while Card empties both.
        if (info.type == (packList == &rewards->CardPack ? ViewType::CardSheet : ViewType::CardPack)) continue;
        // The two narrower types take a single pack per view, so three queued CardPack views open
        // three packs one by one.
        while (!packList->empty() && (showsAllCards || packs.empty()))
            packs.splice(packs.end(), *packList, packList->begin());
    }
    const bool hasPacks = !packs.empty(), skipsVoice = info.isPurchase || info.isTutorial;
    if (hasPacks && ProvidePresenter::OpenCardPacks) {
        // The exchange empties the voice, so it accompanies only the first packs opened. Purchases
        // and the tutorial leave it untouched.
        auto cardVoice = skipsVoice ? WWWFile::DownloadPath() : std::exchange(voice, {});
        co_await ProvidePresenter::OpenCardPacks(std::move(packs), info, std::move(cardVoice));
    }
    // After a single pack the notice is held back, so that it doesn't interrupt a run of packs;
    // PresentRewards shows it at the end.
    if (showsAllCards || !hasPacks) co_await ShowFullInventoryPopup();
}

host::Routine RewardQueue::ShowAmount(ProvidePresenter::Info info, RewardKind kind) {
    constexpr int nicknameChangeTextId = 4501;
    const auto totalAmount = rewards->GetAmount(kind.item, kind.freeItem);
    // A view with quantity 0 asks for the total, even if the rewards are shown in order.
    const bool isShownSeparately = openType == ProvidePresenter::PopupOpenType::InOrder && info.quantity > 0;
    // A separate view is capped by what is left of its category: 50 requested with 30 remaining
    // shows 30. If nothing is left, the view is skipped.
    const int quantity =
        isShownSeparately ? std::min(info.quantity, rewards->GetAmount(info.category).quantity) : totalAmount.quantity;
    if (quantity < 1) co_return;
    if (kind.type == ViewType::NicknameChanger) {
        co_await CommonPopups::OpenNotice1BtnPopup(nicknameChangeTextId, {quantity});
    } else {
        RewardPopup::Param param;
        SetTexts(param, info);
        param.type = kind.rewardType, param.quantity = quantity;
        param.includeBonusQuantity = totalAmount.SpecialBonus, param.includeEventBonusQuantity = totalAmount.EventBonus;
        if (kind.type == ViewType::Diamond || kind.type == ViewType::Headphone)
            param.isEvent = isEvent, param.bonusQuantity = bonusQuantity;
        // Qualified because the member function Show hides the function template of the namespace.
        co_await velmorine::Show<RewardPopup>(param);
    }
    // Credited only after the popup, so an interruption leaves the amount to the destructor. A
    // separate view credits just its share of one category; a total covers the paid and the free
    // variant.
    if (isShownSeparately) rewards->Credit(info.category, quantity);
    else rewards->Credit(kind.item), rewards->Credit(kind.freeItem);
}

host::Routine RewardQueue::ShowExp() {
    if (const auto exp = rewards->GetAmount(Item::Exp); exp.quantity > 0) {
        RewardPopup::Param param;
        param.SetTexts(RewardPopup::textId);
        param.type = RewardType::Exp, param.quantity = exp.quantity;
        param.includeBonusQuantity = exp.SpecialBonus, param.includeEventBonusQuantity = exp.EventBonus;
        co_await velmorine::Show<RewardPopup>(param);
    }
    // Independent of the amount above: a pending level-up is shown even if there is no experience
    // to show.
    if (const auto levelUp = LevelUp::GetPending()) {
        UserLevelupPopup::Param param;
        param.beforeParam = MakeStatusParam(*levelUp->oldLevel), param.afterParam = MakeStatusParam(*levelUp->newLevel);
        // The gains are differences between the two levels: an inventory limit that rises from 50
        // to 60 gives inventoryPlus 10.
        param.headphonePlus = param.afterParam.headphone - param.beforeParam.headphone;
        param.inventoryPlus = param.afterParam.inventory - param.beforeParam.inventory;
        co_await velmorine::Show<UserLevelupPopup>(param, UserLevelupPopup::textId);
    }
    // Runs even if neither popup was shown.
    rewards->CreditExp();
    co_await AdvancementControl::CheckAdvancement(UserControl::CanAdvancement());
}

host::Routine RewardQueue::ShowProfilePictures() {
    std::vector<int32_t> allProfileCodes;
    // Merges all lists into one popup. Taking them out leaves nothing for a second Profile view,
    // which then ends without a popup.
    for (auto& profileCodes : std::exchange(rewards->Profiles, {}))
        allProfileCodes.insert(allProfileCodes.end(), profileCodes.begin(), profileCodes.end());
    const auto param = ProfileGetPopup::MakeParam(allProfileCodes);
    if (!param.profileParam.empty()) co_await velmorine::Show<ProfileGetPopup>(param, ProfileGetPopup::textId);
}

// Takes its arguments by value, because the task can go on long after Open has returned.
host::Routine PresentRewards(RewardQueue pendingRewards, std::vector<ProvidePresenter::Info> viewInfos,
                             std::function<void()> onDone) {
    {
        // Moved into this block so that its destructor credits the leftovers before onDone runs;
        // the parameter itself would live until the coroutine ends.
        RewardQueue queue = std::move(pendingRewards);
        if (PostBoxCommand::isNewMessage) {
            const auto loadingIndicator = LoadingIndicator::KeepVisible();
            co_await MessageControl::GetMessageList(/*isForce=*/true);
        }
        if (queue.rewards)
            for (auto& info : viewInfos) co_await queue.Show(info);
        // Without rewards, at most one notice is shown.
        co_await ShowFullInventoryPopup(!queue.rewards);
    }
    if (onDone) onDone();
}

// Carries the voice from OpenEventAttendance to the Open call that follows it.
WWWFile::DownloadPath nextVoice;

}

// Adds one view, or the full set for ViewType::All. With isClear, views queued earlier are dropped
// first. In the full set, isAutoEquip goes only to the card view.
void ProvidePresenter::AddParam(ViewType type, bool isAutoEquip, bool isPurchase, bool isClear, bool isTutorial) {
    if (isClear) viewList.clear();
    const auto addView = [](Info info) { viewList.push_back(info); };
    if (type != ViewType::All)
        return addView({.type = type, .isAutoEquip = isAutoEquip, .isPurchase = isPurchase, .isTutorial = isTutorial});
    addView({.type = ViewType::Card, .isAutoEquip = isAutoEquip, .isPurchase = isPurchase});
    addView({.type = ViewType::Profile});
    for (auto& kind : rewardKinds) {
        // Limits the purchase texts to certain kinds: if isPurchase is set, Ruby keeps it because
        // it has a free variant, while QX47_Ruby gets false.
        const bool canBePurchased = kind.freeItem != Item::None || kind.type == ViewType::PassTicket;
        addView({.type = kind.type, .isPurchase = canBePurchased && isPurchase});
    }
}

// Queues a view for each reward that has one, in the given order. Amounts are only split up this
// way if Open is then called with PopupOpenType::InOrder; otherwise, ShowAmount uses totals.
void ProvidePresenter::AddParamInOrder(const std::vector<RecentProvide>& rewards, bool isAutoEquip, bool isPurchase) {
    for (auto& reward : rewards) {
        const auto type = FindViewType(reward.item);
        if (!type) continue;
        const bool isCard = type <= ViewType::CardSheet;
        // These get quantity 0, so the first such view presents the whole amount instead of one
        // popup per entry.
        const bool isShownAsTotal =
            type == ViewType::NicknameChanger || type == ViewType::PassTicket || type == ViewType::Exp;
        viewList.push_back({.type = *type,
                            .category = reward.item,
                            .isAutoEquip = isCard && isAutoEquip,
                            .isPurchase = isPurchase,
                            .quantity = isCard || isShownAsTotal ? 0 : reward.quantity,
                            .isBonusItem = reward.tag == "gatchaBonusItem"});
    }
}

void ProvidePresenter::Open(std::function<void()> onDone, const std::string& tag, PopupOpenType openType,
                            bool isEventFlag, int bonusQuantity) {
    RewardQueue queue;
    queue.rewards = ProvideControl::GetData(tag), queue.openType = openType;
    queue.isEvent = isEventFlag, queue.bonusQuantity = bonusQuantity;
    // Emptied here, as viewList is below, so that the next Open starts without leftovers from this
    // one.
    queue.voice = std::exchange(nextVoice, {});
    CoroutineTaskManager::AddTask(PresentRewards(std::move(queue), std::exchange(viewList, {}), std::move(onDone)));
}

void ProvidePresenter::OpenEventAttendance(std::function<void()> onDone, const std::string& tag,
                                           WWWFile::DownloadPath voice) {
    nextVoice = std::move(voice);
    Open(std::move(onDone), tag);
}

// The answer is set from onDone, so it arrives after the popups have been shown and the remaining
// rewards credited.
Answer<bool> ProvidePresenter::ShowAll(const std::string& tag) {
    AddParam(ViewType::All);
    Answer<bool> isShown;
    Open([setShown = isShown.MakeCallback()] { setShown(true); }, tag);
    return isShown;
}

Answer<bool> ProvidePresenter::ShowAll(const std::vector<RecentProvide>& rewards) {
    // Answered at once, without touching ProvideControl or the queued views.
    if (rewards.empty()) return ReadyAnswer(true);
    ProvideControl::Clear();
    ProvideControl::AddRewards(rewards, "all");
    return ShowAll("all");
}

}
