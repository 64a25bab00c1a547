/*
 * Defines the lobby's panels for the collect event and for memberships. Their widgets are bound by
 * name in VisitFields. The collect event panel receives functions as well as values, so its
 * countdown can ask for the times anew in each frame.
 */
#pragma once
#include "engine_ext/remote/download_path.h"
#include "foundation/time/date_time.h"
#include "host/canvas/button.h"
#include "host/canvas/image.h"
#include "host/canvas/text.h"
#include "shell/view.h"
#include "state/lobby/membership_control.h"

namespace velmorine {

// Shows the current collect event's item and the time until the event's premium box can be opened for free.
class LobbyCollectEventView : public View {
public:
    // The functions are called after Refresh has returned, so what they capture has to outlive the
    // countdown. If isShow is true, isSoldOut must be set; unless it returns true, so must both
    // time functions.
    struct Param {
        bool isShow = false, isOpenAvailable = false;
        std::function<bool()> isSoldOut;
        WWWFile::DownloadPath itemIconPath;
        std::function<DateTime()> timeFunc, nextOpenTime;
    };
    void Refresh(const Param& param);
    static void VisitFields(auto& visit) {
        using Self = LobbyCollectEventView;
        View::VisitFields(visit), visit("collectEventItem", &Self::collectEventItem), visit("open", &Self::open),
            visit("time", &Self::time);
        visit("remainingTime", &Self::remainingTime);
    }

private:
    // Takes a copy, because the coroutine goes on after the reference passed to Refresh may have
    // ended.
    host::Routine RemainingTimeTask(Param param);
    Ref<host::RawImage> collectEventItem;
    Ref<host::SceneObject> open, time;
    Ref<host::Text> remainingTime;
    // Null until the first countdown starts; may also refer to one that has finished.
    Ref<host::Job> countdown_;
};

class LobbyMembershipItemView : public View {
public:
    void Refresh(const WWWFile::DownloadPath& iconPath, const std::string& daysLeftText);
    static void VisitFields(auto& visit) {
        View::VisitFields(visit), visit("image", &LobbyMembershipItemView::image);
        visit("remainingText", &LobbyMembershipItemView::remainingText);
    }

private:
    Ref<host::RawImage> image;
    Ref<host::Text> remainingText;
};

// Shows the remaining days of the player's memberships.
class LobbyMembershipView : public View {
public:
    enum class TouchEvent { Membership };  // the event Membership carries the index of the clicked membership
    void SetMembershipItem(const std::vector<Membership>& memberships);
    static void VisitFields(auto& visit) {
        View::VisitFields(visit), visit("items", &LobbyMembershipView::items);
        visit("OnMembership", &LobbyMembershipView::OnMembership);
    }

private:
    // The button's tag serves as the index, so tags have to follow the order of the memberships.
    void OnMembership(host::Button& item) { DoEvent(TouchEvent::Membership, {.number = double(item.object().tag)}); }
    std::vector<Ref<LobbyMembershipItemView>> items;
};

}
