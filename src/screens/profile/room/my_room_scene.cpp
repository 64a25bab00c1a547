/*
 * Drives the player's room: it fills the view, answers its buttons and keeps marks and rank up to
 * date. OnOpen() binds the buttons and subscribes to updates; OnLayout() ends the loading display
 * and calls SetStateMain(), which shows the profile, member and card. Buttons lead to another
 * scene, to a presenter or to a coroutine, such as one that waits for an edit and then refreshes
 * the changed text. The update handlers read the current state from the control classes.
 */
#include "screens/profile/room/my_room_scene.h"

#include "basic/asset_path_control.h"
#include "basic/tunables/tutorial_help.h"
#include "masterdata/player/user_control.h"
#include "native/sound/bgm_player.h"
#include "screens/profile/room/change_condition_presenter.h"
#include "screens/profile/room/change_nickname_presenter.h"
#include "shared_ui/background_image.h"
#include "shared_ui/top_view.h"
#include "shared_ui/view_control.h"
#include "shell/overlay/fade.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/overlay/toast.h"
#include "shell/presenter/presenter_factory.h"
#include "shell/services/sound_control.h"
#include "state/cards/card_book_control.h"
#include "state/cards/inventory_control.h"
#include "state/events/league_weekly_control.h"
#include "state/lobby/attendance_control.h"
#include "state/lobby/backgrounds.h"
#include "state/profile/achievement_control.h"
#include "state/profile/profile_control.h"

namespace velmorine {

using Event = MyRoomView::EventType;
using Presenter = PresenterFactory::Type;

void MyRoomScene::OnOpen() {
    capabilities.insert("topView");
    BgmPlayer::PlaySingle(AssetPathControl::BGM_MY_ROOM, /*loop=*/true, SoundControl::BGM_VOLUME, /*isStreaming=*/true);
    BindView();
    // The callbacks capture this, so the subscriptions are kept in subscriptions_ and dropped in
    // OnClose().
    subscriptions_.push_back(
        UpdateTunnel::Add(NewMark::Update, [this](auto& menuNames) { OnUpdateNewMark(menuNames); }));
    subscriptions_.push_back(
        UpdateTunnel::Add("com.corvanthel.update.leagueweekly", [this](auto&) { OnUpdateLeagueWeekly(); }));
    constexpr int titleTextId = 30600001, backTextId = 20404018, cardBookTextId = 30600002,
                  achievementTextId = 30600003, statisticsTextId = 30600004, attendanceTextId = 30600005,
                  favoriteTextId = 30600006;
    view().Initialize(LocaleControl::GetString(titleTextId), LocaleControl::GetString(backTextId),
                      LocaleControl::GetString(cardBookTextId), LocaleControl::GetString(achievementTextId),
                      LocaleControl::GetString(statisticsTextId), LocaleControl::GetString(attendanceTextId),
                      LocaleControl::GetString(favoriteTextId));
    OnUpdateLeagueWeekly();
}

void MyRoomScene::BindView() {
    // Wraps each action so that the select sound plays first. onClick is copied into the handler
    // because the handler outlives this call.
    const auto bindButton = [this](Event event, auto onClick) {
        view().BindEvent(event, [onClick] { PlaySound(PopupSoundType::Select), onClick(); });
    };
    bindButton(Event::CardBook, [this] { GoToScene(SCENE_TYPE::CardBook); });
    bindButton(Event::Profile, [this] { GoToScene(SCENE_TYPE::Profile); });
    bindButton(Event::Achievement, [] {
        PresenterFactory::Open(Presenter::Achievement, {}, [](auto&) { AchievementControl::CheckNewMark(); });
    });
    bindButton(Event::Statistics, [] { PresenterFactory::Open(Presenter::Statistics); });
    bindButton(Event::Attendance,
               [] { PresenterFactory::Open(Presenter::Attendance, AttendanceParam{.forceOpened = true}); });
    bindButton(Event::LeagueWeekly, [] { PresenterFactory::Open(Presenter::LeagueWeekly); });
    bindButton(Event::Favorite, [this] { Start(OpenSelectFavoritePopup()); });
    bindButton(Event::EditNickname, [this] { Start(EditNickname()); });
    bindButton(Event::EditComment, [this] { Start(EditComment()); });
}

void MyRoomScene::OnLayout() {
    LoadingIndicator::Complete();
    Fade::Close();
    if (TopView* topView = TopView::Instance()) topView->Active();
    BackgroundImage::CoverLayout();
    PresenterFactory::Open(Presenter::TutorialHelp, TutorialHelpParam{TutorialHelpTunables::STATE::MyRoom});
    SetStateMain();
}

void MyRoomScene::SetStateMain() {
    SetState(StateType::Main);
    // Uses the saved picture, not SelectedProfileCode, which may hold a choice the player never
    // confirmed.
    RefreshProfileCard(UserControl::ProfileCode());
    // Sends the update through the tunnel, so the first marks take the same path through
    // OnUpdateNewMark() as later ones.
    UpdateTunnel::Notify(NewMark::Update, {"CardBook", "Achievement"});
}

void MyRoomScene::OnBack() {
    PlaySound(PopupSoundType::Cancel);
    LoadingIndicator::Active();
    SetStateOpenScene(SceneControl::PrevSceneId(), /*isBackButton=*/true);
}

void MyRoomScene::GoToScene(SCENE_TYPE scene) {
    LoadingIndicator::Active();
    SetStateOpenScene(scene);
}

// Returns the player's highest-level card of the given member or, if they have none, of any member.
static CardRef FindDisplayedCard(int16_t artistCode) {
    // Tuples compare from left to right, so the member counts before the level and the level
    // before the stats. For member 3, a level 1 card of member 3 beats a level 9 card of member 5.
    const auto getPriority = [artistCode](const CardRef& card) {
        return std::tuple(card->ArtistCode() == artistCode, card->Level(), card->StatSummary());
    };
    // Of cards with equal priority, the first in the map wins. An empty map gives a null card.
    const auto it = std::ranges::max_element(InventoryControl::CardMap, {}, getPriority);
    return it == InventoryControl::CardMap.end() ? nullptr : *it;
}

// Shows the player's name card, favourite member and one of their cards. Without a profile picture, no member is shown.
void MyRoomScene::RefreshProfileCard(int64_t profileCode) {
    const Profile* profile = ProfileDataWrapper::GetData(profileCode);
    view().ProfileCardView().Refresh(profile);
    // Without a profile the list stays empty, which gives RefreshMember() an empty path and hides
    // the member. With several backgrounds, the first one is used.
    const auto backgrounds =
        profile ? BackgroundDataWrapper::GetDataList(profile->data.artist) : std::vector<LobbyBackground*>();
    view().RefreshMember(backgrounds.empty() ? WWWFile::DownloadPath() : backgrounds.front()->ImagePath());
    // Without a profile, -1 is passed as the member code. If the player has no cards, the card
    // area is left as it was.
    if (const CardRef card = FindDisplayedCard(profile ? profile->data.artist : -1))
        view().RefreshCard(GetCardLargeParam(*card, /*isAnimation=*/true), card->ArtistName(), card->ThemeName());
}

void MyRoomScene::OnUpdateNewMark(const MenuNames& menuNames) {
    // view() dereferences SceneViewComponent, so an update that arrives without a view must stop
    // here.
    if (!SceneViewComponent) return;
    for (const std::string& menuName : menuNames) {
        // Both names refer to the same mark. The update says only which mark to look at, and the
        // control class supplies its state.
        if (menuName == "CardBook" || menuName == "Album")
            view().SetMark(Event::CardBook, CardBookControl::HasNewMark());
        if (menuName == "Achievement") view().SetMark(Event::Achievement, AchievementControl::IsNewMark());
    }
}

void MyRoomScene::OnUpdateLeagueWeekly() {
    const auto& league = LeagueWeeklyControl::League;
    const Ranking* myRanking = league ? league->MyRanking() : nullptr;
    // Without a league or a ranking for the player, the rank shown stays unchanged.
    if (SceneViewComponent && myRanking) view().LeagueButtonView().SetRank(myRanking->Rank);
}

host::Routine MyRoomScene::EditNickname() {
    ChangeNicknamePresenter::Param param;
    param.nickname = UserControl::Nickname();
    // isOk comes from the presenter's Close(isChanged_), so nothing is announced or refreshed
    // after a cancelled or failed change.
    if (!(co_await PresenterFactory::Run(Presenter::ChangeNickname, param)).isOk) co_return;
    UpdateTunnel::Notify(ProfileControl::FreeNicknameChanged);
    Toast::Active(LocaleControl::GetString(ChangeNicknamePresenter::changedTextId));
    view().ProfileCardView().RefreshNickname(UserControl::Nickname());
}

host::Routine MyRoomScene::EditComment() {
    ChangeConditionPresenter::Param param;
    param.message = UserControl::ConditionMessage();
    if (!(co_await PresenterFactory::Run(Presenter::ChangeCondition, param)).isOk) co_return;
    Toast::Active(LocaleControl::GetString(ChangeConditionPresenter::changedTextId));
    // The message is read back from UserControl, not from the popup, so the card shows the stored
    // text.
    view().ProfileCardView().RefreshComment(UserControl::ConditionMessage());
}

}
