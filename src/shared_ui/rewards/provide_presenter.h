#pragma once
#include "engine_ext/remote/download_path.h"
#include "state/rewards/provide_control.h"

namespace velmorine {

// Shows the rewards that ProvideControl holds for a tag. Currencies and items are credited when their popup closes. If
// this is interrupted, the rest is credited without a popup, and no callback is called.
class ProvidePresenter {
public:
    enum class ViewType {
        Card,
        CardPack,
        CardSheet,
        Profile,
        Ruby,
        Diamond,
        RhythmPoint,
        Headphone,
        NicknameChanger,
        PassTicket,
        Exp,
        QX47_Ruby,
        QX47_Emerald,
        QX47_Sapphire,
        VideoWatchItem,
        All,
        RaffleEventTicket,
        MarathonEventItem
    };
    enum class PopupOpenType { General, InOrder };  // shows the totals for the tag, or each reward by itself
    struct Info {
        ViewType type{};
        ItemCategory category = ItemCategory::None;
        bool isAutoEquip = false, isPurchase = false;
        int quantity = 0;
        bool isTutorial = false, isBonusItem = false;
    };

    // Set what the next call of Open shows.
    static void AddParam(ViewType type, bool isAutoEquip = false, bool isPurchase = false, bool isClear = true,
                         bool isTutorial = false);
    static void AddParamInOrder(const std::vector<RecentProvide>& provides, bool isAutoEquip, bool isPurchase);
    static inline std::vector<Info> viewList;

    // The last two parameters are for purchases: whether the bonus comes from an event, and its quantity.
    static void Open(std::function<void()> callback, const std::string& tag, PopupOpenType openType = {},
                     bool isEventFlag = false, int bonusQuantity = 0);
    static void OpenEventAttendance(std::function<void()> callback, const std::string& tag,
                                    WWWFile::DownloadPath voice);  // played with the first cards

    static Answer<bool> ShowAll(const std::string& tag);  // shows all views; answers when the last one has closed
    static Answer<bool> ShowAll(const std::vector<RecentProvide>& rewards);  // rewards for signing in; usually none

    // Shows card packs one after another, and ends when the player has seen them all. Set by screens/store/reveal.
    using CardPacks = std::list<ProvideControl::CardRaw>;
    using CardView = std::function<host::Routine(CardPacks packs, Info info, WWWFile::DownloadPath voice)>;
    static inline CardView OpenCardPacks;
};

}
