/*
 * Wires the top bar to the scenes, popups and player data behind it. Two tables drive this: one
 * gives a button event its sound and handler, the other gives a data event the code that refreshes
 * the bar. Open binds both tables and installs the hooks for scene layout, menu closing and
 * sharing; Close drops the subscriptions and the sharing callback. Loading tips are also chosen
 * here, from a shuffled list that is kept between calls.
 */
#include "shared_ui/view_control.h"

#include "basic/locale_control.h"
#include "foundation/collection/array_extension.h"
#include "foundation/text/plain_text.h"
#include "host/device/device.h"
#include "masterdata/player/user_control.h"
#include "shared_ui/background_image.h"
#include "shared_ui/share.h"
#include "shared_ui/top_view.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/popup/popup_sound.h"
#include "shell/presenter/presenter_factory.h"
#include "state/profile/achievement_control.h"
#include "state/profile/my_room_control.h"
#include "state/store/store_control.h"
#include "widgets/input/camera.h"

namespace velmorine {
namespace {

using Event = TopView::EventType;
using Presenter = PresenterFactory::Type;

constexpr int firstTipTextId = 31700001;

std::vector<Subscription> topBarSubscriptions;

void OpenScene(SCENE_TYPE scene) {
    LoadingIndicator::Active();
    SceneControl::OpenScene(scene);
}

// Pressing the button of the current scene returns early, before the background animation is
// stopped.
void SwitchToScene(SCENE_TYPE scene) {
    if (SceneControl::IsCurrentScene(scene)) return;
    BackgroundImage::StopAnim();
    // The store goes through OpenStore, because a tab has to be chosen as well: the recommended
    // one if it has a product that can be bought now, otherwise the diamonds.
    if (scene == SCENE_TYPE::Store)
        ViewControl::OpenStore(StoreControl::HasRecommendedProduct(/*onlyPurchasable=*/true) ? StoreTab::Recommend
                                                                                             : StoreTab::Diamond);
    else OpenScene(scene);
}

void UpdateNavigationButtons(TopView& topBar) {
    topBar.UpdateHome(SceneControl::IsCurrentScene(SCENE_TYPE::Lobby));
    topBar.UpdateMyRoom(SceneControl::IsCurrentScene(SCENE_TYPE::MyRoom));
    topBar.UpdateShop(SceneControl::IsCurrentScene(SCENE_TYPE::Store));
}

// Actions and sounds for the buttons in the top bar.
const struct {
    Event event;
    PopupSoundType sound;
    // A plain function pointer, so handlers can't capture anything and get the bar passed in. A
    // handler may be empty, as for Expand, which then just plays its sound.
    void (*handle)(TopView& topBar);
} buttonActions[] = {
    {Event::Info, PopupSoundType::Select, [](TopView& topBar) { topBar.ShowDetail(); }},
    {Event::Headphone, PopupSoundType::Select, [](auto&) { ViewControl::OpenStore(StoreTab::Headphone); }},
    {Event::Diamond, PopupSoundType::Select, [](auto&) { ViewControl::OpenStore(StoreTab::Diamond); }},
    {Event::Ruby, PopupSoundType::Select, [](auto&) { ViewControl::OpenStore(StoreTab::Ruby); }},
    {Event::Select, PopupSoundType::Small, &UpdateNavigationButtons},
    {Event::Expand, PopupSoundType::Small, [](auto&) {}},
    {Event::Home, PopupSoundType::Select, [](auto&) { OpenScene(SCENE_TYPE::Lobby); }},
    {Event::MyRoom, PopupSoundType::Select, [](auto&) { SwitchToScene(SCENE_TYPE::MyRoom); }},
    {Event::Shop, PopupSoundType::Select, [](auto&) { SwitchToScene(SCENE_TYPE::Store); }},
    {Event::Notice, PopupSoundType::Select, [](auto&) { ViewControl::OpenWebNotice(); }},
    {Event::Setting, PopupSoundType::Select, [](auto&) { PresenterFactory::Open(Presenter::GameSetting); }},
    {Event::Help, PopupSoundType::Select, [](auto&) { PresenterFactory::Open(Presenter::Help); }},
    {Event::Mileage, PopupSoundType::Select, [](auto&) { PresenterFactory::Open(Presenter::Mileage); }},
};

// How to update the top bar after changes to the player's data.
const struct {
    const char* eventKey;
    void (*update)(TopView& topBar);
} topBarUpdates[] = {
    {UserEvent::Profile, [](TopView& topBar) { topBar.UpdateProfile(UserControl::ProfileImagePath()); }},
    {UserEvent::Nickname, [](TopView& topBar) { topBar.UpdateNickname(ToPlainText(UserControl::Nickname())); }},
    {UserEvent::Level,
     [](TopView& topBar) {
         topBar.UpdateLevel(UserControl::Level());
         topBar.UpdateExp(UserControl::Exp(), UserControl::ExpMax(), UserControl::IsMaxLevel(),
                          LocaleControl::GetString(ViewControl::maxLevelTextId));
     }},
    {UserEvent::Headphone,
     [](TopView& topBar) {
         // One value feeds two displays: the count is limited by a display maximum, while the live
         // points are compared with the player's own maximum.
         topBar.UpdateHeadphone(UserControl::Headphone(), ViewControl::HeadphoneDisplayMaxCount);
         topBar.UpdateLivePoint(UserControl::Headphone(), UserControl::MaxHeadphone());
     }},
    {UserEvent::RemainingTime,
     [](TopView& topBar) { topBar.UpdateRemainingTime(UserControl::HeadphoneRemainingTime()); }},
    {UserEvent::RhythmPoint,
     [](TopView& topBar) {
         topBar.UpdateRhythmPoint(UserControl::RhythmPoint(), ViewControl::RhythmPointDisplayMaxCount);
     }},
    {UserEvent::Diamond,
     [](TopView& topBar) { topBar.UpdateDiamond(UserControl::Diamond(), ViewControl::DiamondDisplayMaxCount); }},
    {UserEvent::Ruby,
     [](TopView& topBar) { topBar.UpdateRuby(UserControl::Ruby(), ViewControl::RubyDisplayMaxCount); }},
};

void UpdateRoomBadge() {  // shows or hides the badge for the player's room
    if (TopView* topBar = TopView::Instance()) topBar->SetMark(Event::MyRoomAchievement, MyRoomControl::IsNewMark());
}

// Scenes without the "topView" capability leave the effects as they are, whether `isShown` is true
// or false.
void ShowTopBarEffects(bool isShown) {
    const Scene* scene = SceneControl::SceneInstance();
    TopView* topBar = TopView::Instance();
    if (!topBar || !scene || !scene->Capabilities().contains("topView")) return;
    isShown ? topBar->ActiveEffect() : topBar->InactiveEffect();
}

}

void ViewControl::Open() {
    // Makes repeated calls possible. Without it, a second call would add the subscriptions again
    // and one change would refresh the bar twice.
    Close();
    if (TopView* topBar = TopView::Instance()) {
        topBar->RemoveEvents();
        // The callbacks may keep a reference to their table row, because the table exists until
        // the program ends. If there is no bar yet, its buttons stay unbound until Open is called
        // again.
        for (auto& action : buttonActions)
            topBar->BindEvent(action.event, [topBar, &action] { PlaySound(action.sound), action.handle(*topBar); });
    }
    for (auto& topBarUpdate : topBarUpdates)
        topBarSubscriptions.push_back(UpdateTunnel::Add(topBarUpdate.eventKey, [&topBarUpdate](auto&) {
            // Looks up the bar at the time of the change instead of capturing it, since it may be
            // gone or replaced by then.
            if (TopView* topBar = TopView::Instance()) topBarUpdate.update(*topBar);
        }));
    topBarSubscriptions.push_back(UpdateTunnel::Add(NewMark::Update, [](auto&) { UpdateRoomBadge(); }));
    // Close leaves this hook in place, so the function checks for itself that a bar and a scene
    // exist.
    SceneControl::OnSceneLayout = &ShowTopBarEffects;
    SceneControl::CloseMenu = [] {
        // CloseAll must run even if no sound is needed. The result tells the caller whether a menu
        // was open.
        const bool wasOpen = TopView::Instance() && TopView::Instance()->CloseAll();
        if (wasOpen) PlaySound(PopupSoundType::Small);
        return wasOpen;
    };
    Share::SetDefaultCallback([] { AchievementControl::AchieveSNSSharing(); });
    host::Device::frameRate = 60, host::Device::multiTouch = false;
    UICamera::EnableProcessMouse = UICamera::EnableProcessTouch = UICamera::EnableProcessOthers = true;
}

void ViewControl::OpenStore(StoreTab tab) {
    // Set before the scene opens, so the store can start with this tab. If the store is already
    // open, this is the only step.
    StoreControl::SetStoreTabType(tab);
    if (!SceneControl::IsCurrentScene(SCENE_TYPE::Store)) OpenScene(SCENE_TYPE::Store);
}

void ViewControl::Close() {
    topBarSubscriptions.clear();
    Share::SetDefaultCallback({});
}

// Takes tips from the end of a shuffled index list. If the list is {2, 0, 1}, the calls use the
// texts 31700002, 31700001 and 31700003, and the fourth call shuffles again.
std::string ViewControl::GetLoadingTip() {
    static std::vector<int> remainingTipIndexes;  // indexes of the tips left in this round; the last one is next
    static int shuffledCount = 0;
    // A new count discards the rest of the round, because old indexes might point past the last
    // tip. The last tip of one round can also be the first of the next.
    if (remainingTipIndexes.empty() || shuffledCount != LoadingTipCount) {
        shuffledCount = LoadingTipCount;
        remainingTipIndexes = ArrayExtension::ToIndexArrayWithRandom(shuffledCount);
    }
    // Still empty if there are no tips at all. Calling back() on an empty vector would be
    // undefined.
    if (remainingTipIndexes.empty()) return "";
    const int tipIndex = remainingTipIndexes.back();
    remainingTipIndexes.pop_back();
    return LocaleControl::GetString(firstTipTextId + tipIndex);
}

}
