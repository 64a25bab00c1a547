#pragma once
#include "engine_ext/remote/download_path.h"
#include "foundation/time/date_time.h"
#include "host/canvas/button.h"
#include "host/canvas/image.h"
#include "host/canvas/text.h"
#include "shell/view.h"

namespace velmorine {

// The bar at the top of the menu screens. It shows the player's profile and currencies, and has buttons that open other
// screens. ViewControl supplies the data.
class TopView : public View {
public:
    enum class EventType {
        Info,  // the profile picture or name was tapped
        Headphone,
        Diamond,
        Ruby,
        Expand,  // the menu was closed
        Home,
        Notice,
        Setting,
        Help,
        Select,  // the menu button opened or closed the menu
        Mileage,
        MyRoom,
        Shop,
        MyRoomAchievement,  // not an event: identifies the badge for something new in the player's room
    };
    static TopView* Instance() { return instance_; }

    void UpdateProfile(const WWWFile::DownloadPath& path);
    void UpdateNickname(const std::string& name) { nickname->text = name; }
    void UpdateLevel(int level);
    void UpdateExp(int exp, int maxExp, bool isMaxLevel, const std::string& maxLevel);
    void UpdateLivePoint(int nowPoint, int maxPoint);
    void UpdateHeadphone(int value, int maxValue) { ShowCount(headphone, value, maxValue); }
    void UpdateRhythmPoint(int value, int maxValue) { ShowCount(rhythmPoint, value, maxValue); }
    void UpdateDiamond(int value, int maxValue) { ShowCount(diamond, value, maxValue); }
    void UpdateRuby(int value, int maxValue) { ShowCount(ruby, value, maxValue); }
    void UpdateRemainingTime(DateTime time);  // shows only minutes and seconds
    void SetMark(EventType type, bool isVisible);
    bool IsRemaining() const { return remainingTime->object().active(); }  // whether the countdown is visible

    // Disable the buttons that lead to the current scene.
    void UpdateHome(bool isHome) { btnHome->SetUsable(!isHome); }
    void UpdateMyRoom(bool isMyRoom) { btnMyRoom->SetUsable(!isMyRoom); }
    void UpdateShop(bool isShop) { btnShop->SetUsable(!isShop); }

    void ActiveEffect() { SetEffects(true); }
    void InactiveEffect() { SetEffects(false); }
    void ShowDetail();  // shows level details for three seconds
    bool CloseAll();    // closes the menu and level details; false if neither was open

    // A full-screen button that calls all added functions when touched.
    void ShowTouchLock() { touchLock->object().SetActive(true); }
    void AddFunctionTouchLock(std::function<void()> callback);
    void HideTouchLock();

    // Animates the headphone count as it changes to `headphoneCount`. `soundCallback` is called when the number
    // changes, and `callback` when the animation ends.
    void PlayConsumeTicket(int headphoneCount, std::function<void()> callback, std::function<void()> soundCallback);

    void Show() override { Active(); }
    void Hide() override { Inactive(); }
    void Created() override { instance_ = this; }
    void Enabled() override { SetMenuOpen(false), detailBase->SetActive(false); }
    void Started() override { HideTouchLock(), Hide(); }
    static void Fields(auto& field) {
        using T = TopView;
        View::Fields(field), field("profile", &T::profile), field("nickname", &T::nickname), field("rank", &T::rank);
        field("exp", &T::exp), field("expNumber", &T::expNumber), field("headphone", &T::headphone);
        field("remainingTime", &T::remainingTime), field("livePoint", &T::livePoint);
        field("livePointNumberFull", &T::livePointNumberFull), field("headphoneAnimText", &T::headphoneAnimText);
        field("rhythmPoint", &T::rhythmPoint), field("diamond", &T::diamond);
        field("ruby", &T::ruby), field("expand", &T::expand), field("btnHome", &T::btnHome),
            field("btnMyRoom", &T::btnMyRoom);
        field("btnShop", &T::btnShop), field("touchLock", &T::touchLock), field("effects", &T::effects);
        field("detailBase", &T::detailBase), field("nextRank", &T::nextRank), field("pointUntil", &T::pointUntil);
        field("remaining", &T::remaining), field("menuMark", &T::menuMark),
            field("achievementMark", &T::achievementMark);
        field("OnInfo", &T::Send<EventType::Info>), field("OnHeadphone", &T::Send<EventType::Headphone>);
        field("OnDiamond", &T::Send<EventType::Diamond>), field("OnRuby", &T::Send<EventType::Ruby>);
        field("OnSelect", &T::OnSelect), field("OnExpand", &T::Leave<EventType::Expand>);
        field("OnHome", &T::Leave<EventType::Home>), field("OnNotice", &T::Leave<EventType::Notice>);
        field("OnSetting", &T::Leave<EventType::Setting>), field("OnHelp", &T::Leave<EventType::Help>);
        field("OnMyRoom", &T::Leave<EventType::MyRoom>), field("OnShop", &T::Leave<EventType::Shop>);
        field("OnMileage", &T::Leave<EventType::Mileage>);
    }

private:
    template <EventType event> void Send() { DoEvent(event); }
    template <EventType event> void Leave() { SetMenuOpen(false), DoEvent(event); }
    void OnSelect();
    void SetMenuOpen(bool isOpen);
    void UpdateMarks();
    void SetEffects(bool isActive);
    static void ShowCount(host::Text* label, int value, int maxValue);
    static host::Routine AnimatePayment(Ref<TopView> bar, int headphoneCount, std::function<void()> callback,
                                        std::function<void()> soundCallback);

    static inline Ref<TopView> instance_;
    Ref<host::RawImage> profile;
    Ref<host::Text> nickname, rank, expNumber, headphone, remainingTime, livePointNumberFull, headphoneAnimText;
    Ref<host::Text> rhythmPoint, diamond, ruby, nextRank, pointUntil, remaining;
    Ref<host::Image> exp, livePoint;
    Ref<host::SceneObject> expand, detailBase, menuMark, achievementMark;
    Ref<host::Button> btnHome, btnMyRoom, btnShop, touchLock;
    std::vector<Ref<host::SceneObject>> effects;
    bool isAchievmentNew = false;
    Ref<host::Job> detailTimer_;
};

}
