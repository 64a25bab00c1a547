#pragma once
#include "engine_ext/remote/download_path.h"
#include "state/rewards/provide_control.h"

namespace velmorine {

// Shows what a tag of ProvideControl holds, one popup after the other, and credits each as it closes. One queue for
// all.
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

    static void AddParam(ViewType type, bool isAutoEquip = false, bool isPurchase = false, bool isClear = true,
                         bool isTutorial = false);
    static void AddParamInOrder(const std::vector<RecentProvide>& provides, bool isAutoEquip, bool isPurchase);
    static void Open(std::function<void()> callback, const std::string& tag, PopupOpenType openType = {},
                     bool isEventFlag = false, int bonusQuantity = 0);
    static void OpenEventAttendance(std::function<void()> callback, const std::string& tag,
                                    WWWFile::DownloadPath voice);

    static Answer<bool> ShowAll(const std::string& tag);  // for routines: all views of it, until the last has closed
};

}
