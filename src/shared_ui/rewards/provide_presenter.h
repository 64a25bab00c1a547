#pragma once
#include "engine_ext/remote/download_path.h"
#include "state/rewards/provide_control.h"

namespace velmorine {

// Shows what a tag of ProvideControl holds, one popup after the other, and credits each as it closes. Where that is
// interrupted, all that is left is credited without a word, and nobody is called back.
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
    enum class PopupOpenType { General, InOrder };  // the tag's sums, or each row by itself
    struct Info {
        ViewType type{};
        ItemCategory category = ItemCategory::None;
        bool isAutoEquip = false, isPurchase = false;
        int quantity = 0;
        bool isTutorial = false, isBonusItem = false;
    };

    // What the next Open shows
    static void AddParam(ViewType type, bool isAutoEquip = false, bool isPurchase = false, bool isClear = true,
                         bool isTutorial = false);
    static void AddParamInOrder(const std::vector<RecentProvide>& provides, bool isAutoEquip, bool isPurchase);
    static inline std::vector<Info> viewList;

    // The last two are for the popup of what was bought: whether an event added `bonusQuantity`.
    static void Open(std::function<void()> callback, const std::string& tag, PopupOpenType openType = {},
                     bool isEventFlag = false, int bonusQuantity = 0);
    static void OpenEventAttendance(std::function<void()> callback, const std::string& tag,
                                    WWWFile::DownloadPath voice);  // of the first cards

    static Answer<bool> ShowAll(const std::string& tag);  // for routines: all views of it, until the last has closed
    static Answer<bool> ShowAll(const std::vector<RecentProvide>& given);  // of who has just signed in; mostly nothing

    // Shows packs, one after the other, and ends when the player has seen them (screens/store/reveal).
    using CardPacks = std::list<ProvideControl::CardRaw>;
    using CardView = std::function<host::Routine(CardPacks packs, Info info, WWWFile::DownloadPath voice)>;
    static inline CardView OpenCardPacks;
};

}
