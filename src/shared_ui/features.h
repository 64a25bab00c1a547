#pragma once
#include "host/task/routine.h"
#include "state/cards/inventory_control.h"
#include "state/store/store_control.h"

#include <cstdint>
#include <functional>
#include <string>

namespace velmorine {

// An operation of somebody who stands higher. Until he fills it in, it does nothing, and answers with nothing.
template <class F> class Hook;
template <class R, class... A> class Hook<R(A...)> {
public:
    template <class F> void operator=(F call) { call_ = std::move(call); }
    R operator()(A... values) const {
        if (call_) return call_(std::move(values)...);
        if constexpr (requires { typename R::promise_type; }) return []() -> R { co_return {}; }();
        else return R();
    }

private:
    std::function<R(A...)> call_;
};

// What the shared screens need of features, which all stand higher. Each feature fills in its own when it registers:
//     features.TransferCode = [] { return LoginControl::TransferCode(); };
inline struct Features {
    // The account on this device
    Hook<std::string()> AccountCode;   // empty: none
    Hook<std::string()> TransferCode;  // the last that was issued
    Hook<int()> LocalPaidDiamond;
    Hook<host::Async<int>(std::string password)> IssueTransferTicket;  // a ResponseCode
    Hook<host::Async<bool>()> SignInAgain;                             // and shows what that brought; false: refused

    // The store
    Hook<void(StoreTab tab)> ShowStoreTab;   // in the store that is open, or opens next
    Hook<bool(bool canBeBought)> HasOffers;  // recommended ones, that are shown or can still be bought

    // Cards and songs
    Hook<void(InventoryState state)> SetInventoryState;  // in which it opens next
    Hook<void(int16_t album)> SetInventoryAlbum;         // the same
    Hook<void(bool isShown)> ShowMusicInfo;              // of the song that the selection opens with
    Hook<bool()> PlayPreview;                            // again, where a song was being looked at

    // The lobby and its messages
    Hook<void()> StopBackground;  // of the menu: a large screen comes
    Hook<host::Async<int>()> GetMessageList, GetUnreadWebNotices;

    // Achievements
    Hook<bool()> IsNewAchievement;
    Hook<void()> CheckNewAchievement;

    // Events
    Hook<void()> HideLeagueBubble;
    Hook<bool()> IsCollectEvent;                // now
    Hook<host::Async<int>()> GetTitleJackRank;  // a ResponseCode

    Hook<void()> ShowOfferwall;
} features;

}
