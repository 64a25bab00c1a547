#pragma once
#include "engine_ext/remote/download_path.h"
#include "state/rewards/provide_control.h"

namespace velmorine {

// Shows the rewards that ProvideControl has collected under a tag. Currencies and items are credited when their popup
// closes. If the presentation is interrupted, the remaining rewards are credited silently, and callbacks aren't
// invoked.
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
    // General shows a total for each item. InOrder shows most rewards separately, in the order in which they were
    // granted.
    enum class PopupOpenType { General, InOrder };
    struct Info {
        ViewType type{};
        ItemCategory category = ItemCategory::None;
        bool isAutoEquip = false, isPurchase = false;
        int quantity = 0;
        bool isTutorial = false, isBonusItem = false;
    };

    // These functions specify the rewards that the next call to Open shows.
    static void AddParam(ViewType type, bool isAutoEquip = false, bool isPurchase = false, bool isClear = true,
                         bool isTutorial = false);
    static void AddParamInOrder(const std::vector<RecentProvide>& rewards, bool isAutoEquip, bool isPurchase);
    static inline std::vector<Info> viewList;

    // For purchases: `bonusQuantity` is the size of the bonus, and `isEventFlag` is true if the bonus comes from an
    // event.
    static void Open(std::function<void()> onDone, const std::string& tag, PopupOpenType openType = {},
                     bool isEventFlag = false, int bonusQuantity = 0);
    static void OpenEventAttendance(std::function<void()> onDone, const std::string& tag,
                                    WWWFile::DownloadPath voice);  // `voice` is played with the first cards

    static Answer<bool> ShowAll(const std::string& tag);                     // completes when the last popup has closed
    static Answer<bool> ShowAll(const std::vector<RecentProvide>& rewards);  // login rewards; if empty, shows nothing

    // Shows newly received cards and returns when the player is done. Set by screens/store/reveal.
    using CardPacks = std::list<ProvideControl::CardRaw>;
    using CardView = std::function<host::Routine(CardPacks packs, Info info, WWWFile::DownloadPath voice)>;
    static inline CardView OpenCardPacks;
};

}
