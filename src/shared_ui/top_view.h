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
        Info,  // the player's profile was tapped
        Headphone,
        Diamond,
        Ruby,
        Expand,  // the player tapped outside the menu, which closes it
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
    void UpdateExp(int currentExp, int maxExp, bool isMaxLevel, const std::string& maxLevelText);
    void UpdateLivePoint(int nowPoint, int maxPoint);
    void UpdateHeadphone(int value, int maxValue) { ShowCount(headphone, value, maxValue); }
    void UpdateRhythmPoint(int value, int maxValue) { ShowCount(rhythmPoint, value, maxValue); }
    void UpdateDiamond(int value, int maxValue) { ShowCount(diamond, value, maxValue); }
    void UpdateRuby(int value, int maxValue) { ShowCount(ruby, value, maxValue); }
    void UpdateRemainingTime(DateTime time);  // time until the next headphone; shows only minutes and seconds
    void SetMark(EventType type, bool isVisible);
    bool IsRemaining() const { return remainingTime->object().isActive(); }  // whether `remainingTime` is visible

    // These functions disable the button that leads to the current scene.
    void UpdateHome(bool isHome) { btnHome->SetUsable(!isHome); }
    void UpdateMyRoom(bool isMyRoom) { btnMyRoom->SetUsable(!isMyRoom); }
    void UpdateShop(bool isShop) { btnShop->SetUsable(!isShop); }

    void ActiveEffect() { SetEffects(true); }
    void InactiveEffect() { SetEffects(false); }
    void ShowDetail();  // shows details of level and headphones for three seconds
    bool CloseAll();    // closes the menu and the details; false if neither was open

    // The touch lock is a full-screen button that calls all added functions when touched.
    void ShowTouchLock() { touchLock->object().SetActive(true); }
    void AddFunctionTouchLock(std::function<void()> onTouched);
    void HideTouchLock();

    // Animates the headphone count as it changes to `remainingHeadphones`. `playSound` is called when the number
    // changes, and `onFinished` when the animation ends.
    void PlayConsumeTicket(int remainingHeadphones, std::function<void()> onFinished, std::function<void()> playSound);

    void Show() override { Active(); }
    void Hide() override { Inactive(); }
    void OnCreated() override { instance_ = this; }
    void OnEnabled() override { SetMenuOpen(false), detailBase->SetActive(false); }
    void OnStarted() override { HideTouchLock(), Hide(); }
    static void VisitFields(auto& visit) {
        using Self = TopView;
        View::VisitFields(visit), visit("profile", &Self::profile), visit("nickname", &Self::nickname),
            visit("rank", &Self::rank);
        visit("exp", &Self::exp), visit("expNumber", &Self::expNumber), visit("headphone", &Self::headphone);
        visit("remainingTime", &Self::remainingTime), visit("livePoint", &Self::livePoint);
        visit("livePointNumberFull", &Self::livePointNumberFull), visit("headphoneAnimText", &Self::headphoneAnimText);
        visit("rhythmPoint", &Self::rhythmPoint), visit("diamond", &Self::diamond), visit("ruby", &Self::ruby);
        visit("expand", &Self::expand), visit("btnHome", &Self::btnHome), visit("btnMyRoom", &Self::btnMyRoom);
        visit("btnShop", &Self::btnShop), visit("touchLock", &Self::touchLock), visit("effects", &Self::effects);
        visit("detailBase", &Self::detailBase), visit("nextRank", &Self::nextRank);
        visit("pointUntil", &Self::pointUntil), visit("remaining", &Self::remaining);
        visit("menuMark", &Self::menuMark), visit("achievementMark", &Self::achievementMark);
        visit("OnInfo", &Self::Send<EventType::Info>), visit("OnHeadphone", &Self::Send<EventType::Headphone>);
        visit("OnDiamond", &Self::Send<EventType::Diamond>), visit("OnRuby", &Self::Send<EventType::Ruby>);
        visit("OnSelect", &Self::OnSelect), visit("OnExpand", &Self::CloseMenuAndSend<EventType::Expand>);
        visit("OnHome", &Self::CloseMenuAndSend<EventType::Home>);
        visit("OnNotice", &Self::CloseMenuAndSend<EventType::Notice>);
        visit("OnSetting", &Self::CloseMenuAndSend<EventType::Setting>);
        visit("OnHelp", &Self::CloseMenuAndSend<EventType::Help>);
        visit("OnMyRoom", &Self::CloseMenuAndSend<EventType::MyRoom>);
        visit("OnShop", &Self::CloseMenuAndSend<EventType::Shop>);
        visit("OnMileage", &Self::CloseMenuAndSend<EventType::Mileage>);
    }

private:
    template <EventType event> void Send() { DoEvent(event); }
    template <EventType event> void CloseMenuAndSend() { SetMenuOpen(false), DoEvent(event); }
    void OnSelect();
    void SetMenuOpen(bool isOpen);
    void UpdateMarks();
    void SetEffects(bool isActive);
    static void ShowCount(host::Text* label, int value, int maxValue);
    static host::Routine AnimatePayment(Ref<TopView> topBar, int remainingHeadphones, std::function<void()> onFinished,
                                        std::function<void()> playSound);

    static inline Ref<TopView> instance_;
    Ref<host::RawImage> profile;
    Ref<host::Text> nickname, rank, expNumber, headphone, remainingTime, livePointNumberFull, headphoneAnimText;
    Ref<host::Text> rhythmPoint, diamond, ruby, nextRank, pointUntil, remaining;
    Ref<host::Image> exp, livePoint;
    Ref<host::SceneObject> expand, detailBase, menuMark, achievementMark;
    Ref<host::Button> btnHome, btnMyRoom, btnShop, touchLock;
    std::vector<Ref<host::SceneObject>> effects;
    bool isAchievmentNew = false;
    Ref<host::Job> hideDetailJob_;
};

}
