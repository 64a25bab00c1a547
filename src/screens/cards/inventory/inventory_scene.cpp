#include "screens/cards/inventory/inventory_scene.h"

#include "basic/asset_path_control.h"
#include "basic/tunables/tutorial_help.h"
#include "masterdata/player/user_control.h"
#include "masterdata/preload_control.h"
#include "native/sound/bgm_player.h"
#include "play/loading/game_control.h"
#include "shared_ui/background_image.h"
#include "shared_ui/top_view.h"
#include "shared_ui/view_control.h"
#include "shell/overlay/fade.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/presenter/presenter_factory.h"
#include "shell/scene/scene_control.h"
#include "shell/services/sound_control.h"
#include "state/cards/card_book_control.h"
#include "state/events/league_weekly_control.h"
#include "state/lobby/help_pages.h"
#include "state/music/select_music_control.h"
#include "state/store/inven_expansions.h"
#include "state/store/store_control.h"

namespace velmorine {

using Inventory = InventoryControl;
using Presenter = PresenterFactory::Type;

void InventoryScene::OnPreload(std::function<void()> callback) {
    Start([](auto callback) -> host::Routine {
        for (const Album* team : Inventory::DisplayAlbumList) team->Preload("Inventory");
        co_await PreloadControl::PreloadTexture("Inventory");
        Inventory::CardSaveSync();
        callback();
    }(std::move(callback)));
}

// The member on the player's profile picture, otherwise the one on their best card.
static const Artist* FavoriteMember() {
    if (const Profile* profile = UserControl::ProfileData())
        if (const Artist* member = ArtistDataWrapper::GetData(profile->data.artist)) return member;
    const CardRef best = Inventory::GetBestCard();
    return best && best->Data ? best->Data->ArtistData() : nullptr;
}

void InventoryScene::OnOpen() {
    capabilities.insert("topView");
    BgmPlayer::PlaySingle(AssetPathControl::BGM_INVENTORY, true, SoundControl::BGM_VOLUME, true);
    Inventory::UpdateDisplayUnitList();
    BindViews();
    subscriptions_.push_back(UpdateTunnel::Add(UserEvent::CardCount, [this](auto&) { ShowCardCount(); }));
    subscriptions_.push_back(UpdateTunnel::Add("com.corvanthel.update.leagueweekly", [this](auto&) { ShowRank(); }));

    view().Initialize(LocaleControl::GetString(20404018), LocaleControl::GetString(30300001),
                      LocaleControl::GetString(20404088));
    const Artist* member = FavoriteMember();
    view().TopView().Initialize(
        member ? member->TutorialArtistImagePath() : WWWFile::DownloadPath(),
        {LocaleControl::GetString(20404069), LocaleControl::GetString(20404070), LocaleControl::GetString(20404027),
         LocaleControl::GetString(20404028), LocaleControl::GetString(20404025), LocaleControl::GetString(20404071)});
    view().MainView().Initialize(Inventory::UnitCount(), LocaleControl::GetString(20404019));
    view().CardSelectView().Initialize(LocaleControl::GetString(20403922), LocaleControl::GetString(20403923),
                                       LocaleControl::GetString(20403924));
    view().SellView().Initialize(LocaleControl::GetString(20102017), LocaleControl::GetString(20403062),
                                 LocaleControl::GetString(20404025));
    view().LevelupView().Initialize(LocaleControl::GetString(20404027));
    view().UpgradeView().Initialize(LocaleControl::GetString(20403064), LocaleControl::GetString(20403065),
                                    LocaleControl::GetString(20404028));
    view().CollectView().Initialize(
        {LocaleControl::GetString(20404089), LocaleControl::GetString(20404090), LocaleControl::GetString(20404106),
         LocaleControl::GetString(20404025), LocaleControl::GetString(20404024), LocaleControl::GetString(20404026),
         LocaleControl::GetString(20404029)},
        CardChoice::isEquipSort());
    ShowRank();
    view().object().visible = false;
}

void InventoryScene::BindViews() {
    view().BindEvent(InventoryView::EventType::Help, [] {
        PlaySound(PopupSoundType::Select);
        PresenterFactory::Open(Presenter::Help, HelpParam{.selectCode = 2});
    });
    view().BindEvent(InventoryView::EventType::LeagueWeekly, [] {
        PlaySound(PopupSoundType::Select);
        PresenterFactory::Open(Presenter::LeagueWeekly);
    });

    using Top = InvenTopView::TouchEvent;
    InvenTopView& top = view().TopView();
    top.BindEvent(Top::Unit, [this] { PlaySound(PopupSoundType::Select), SetStateUnit(true); });
    top.BindEvent(Top::Info, [this] {
        PlaySound(PopupSoundType::Select);
        selectedCard = {};
        SetStateInfo(true, true);
    });
    top.BindEvent(Top::Levelup, [this] { OnLevelup(); });
    top.BindEvent(Top::Upgrade, [this] { OnUpgrade(); });
    top.BindEvent(Top::Sell, [this] { OnSell(); });
    top.BindEvent(Top::Album, [this] { OnAlbum(); });

    using Main = InvenMainView::TouchEvent;
    InvenMainView& units = view().MainView();
    units.BindEvent(Main::List, [this] { OnList(); });
    units.BindEvent(Main::Card, [this](int slot) { OnMainCard(slot); });
    units.BindEvent(Main::CardLongTap, [this](int slot) { OnMainLongTapInfo(slot); });
    units.BindEvent(Main::Recommend, [this] { OnAutoEquip(); });
    units.BindEvent(Main::Clear, [this] { OnClearUnit(); });
    units.BindEvent(Main::OK, [this] { Start(OnUnitOK()); });
    units.PageJumpListener.Add([this](int page) { OnUnitPage(page); });

    view().CardSelectView().BindEvent(InvenCardSelectView::TouchEvent::SelectCard, [this] { OnCardSelect(); });
    view().CardSelectView().BindEvent(InvenCardSelectView::TouchEvent::OK, [this] { OnCardSelectOK(); });

    using Info = InvenInfoView::EventType;
    InvenInfoView& info = view().InfoView();
    info.BindEvent(Info::Detail, [this] { OnDetail(); });
    info.BindEvent(Info::Favorite, [this] { OnFavorite(); });
    info.BindEvent(Info::Lock, [this] { OnLock(); });
    info.BindEvent(Info::Levelup, [this] { OnLevelup(); });
    info.BindEvent(Info::Upgrade, [this] { OnUpgrade(); });
    info.BindEvent(Info::Equip, [this] { Start(OnEquip()); });
    info.BindEvent(Info::Unequip, [this] { OnUnequip(); });
    info.BindEvent(Info::Benefit, [this] { OnBenefit(); });

    view().SellView().BindEvent(InvenSellView::TouchEvent::Card, [this](int index) { OnSellCard(index); });
    view().SellView().BindEvent(InvenSellView::TouchEvent::Execute, [this] { Start(OnSellExecute()); });

    using Levelup = InvenLevelupView::TouchEvent;
    InvenLevelupView& levelup = view().LevelupView();
    levelup.BindEvent(Levelup::Material, [this](int index) { OnLevelupMaterial(index); });
    levelup.BindEvent(Levelup::Detail, [this] { OnDetail(); });
    levelup.BindEvent(Levelup::Execute, [this] { Start(OnLevelupExecute()); });
    levelup.BindEvent(Levelup::Recommend, [this] { OnAutoRegist(); });
    levelup.BindEvent(Levelup::SelectedCard, [this] { OnLevelupSelectedCard(); });

    using Upgrade = InvenUpgradeView::TouchEvent;
    InvenUpgradeView& upgrade = view().UpgradeView();
    upgrade.BindEvent(Upgrade::Material, [this] { OnUpgradeMaterial(); });
    upgrade.BindEvent(Upgrade::Detail, [this] { OnDetail(); });
    upgrade.BindEvent(Upgrade::Execute, [this] { Start(OnUpgradeExecute()); });
    upgrade.BindEvent(Upgrade::SelectedCard, [this] { OnUpgradeSelectedCard(); });

    using Collect = InvenCollectView::EventType;
    InvenCollectView& cards = view().CollectView();
    cards.BindEvent(Collect::Grade, [this] { OnSortGrade(); });
    cards.BindEvent(Collect::Number, [this] { Start(OnNumber()); });
    cards.BindEvent(Collect::Recommend, [this] { OnRecommend(); });
    cards.BindEvent(Collect::Sell, [this] { OnSell(); });
    cards.BindEvent(Collect::Shop, [this] { OnShop(); });
    cards.BindEvent(Collect::Card, [this](int index) { OnCollectCard(index); });
    cards.BindEvent(Collect::CardLongTap, [this](int index) { OnCollectLongTapInfo(index); });
    cards.BindEvent(Collect::Sort, [this] { Start(OnShowSortPopup()); });
    cards.BindEvent(Collect::Order, [this] { OnSortOrder(); });
    cards.BindEvent(Collect::EquipSort, [this] { OnEquipSort(true); });
    cards.BindEvent(Collect::NoneEquipSort, [this] { OnEquipSort(false); });
}

void InventoryScene::ShowRank() {
    const auto& league = LeagueWeeklyControl::League;
    const Ranking* mine = league ? league->MyRanking() : nullptr;
    view().LeagueButtonView().object().SetActive(mine);
    if (mine) view().LeagueButtonView().SetRank(mine->Rank);
}

void InventoryScene::OnLayout() {
    LoadingIndicator::Complete();
    Fade::Close();
    if (velmorine::TopView* bar = velmorine::TopView::Instance()) bar->Active();
    BackgroundImage::CoverLayout();
    view().object().visible = true;
    view().CollectView().SetOrder(CardChoice::isAscending());
    ShowUnits();
    ClearMaterialCards();
    if (std::exchange(GameControl::IsForceInventoryMove, false)) view().HideAll();

    const StateType state = Inventory::State;
    const auto visited = std::move(Inventory::SaveList);
    if (state == StateType::Top || state == StateType::CardSelect) {
        SetStateTop();
    } else {
        const CardRef wanted = std::exchange(Inventory::ForceSelectCard, {});
        SetCard(wanted ? wanted : Inventory::SaveCard);
        Return(state);
        if (!visited.empty()) stateLists = visited, selectedUnitCardIndex = Inventory::SaveUnitCardIndex;
    }
    Inventory::ClearStateType();
}

void InventoryScene::OnClose() {
    Inventory::HideNewMark();
    for (const CardRef& card : Inventory::CardMap) card->IsMaterial = false;
    subscriptions_.clear();
    stateLists.clear();
}

void InventoryScene::SetCard(const CardRef& card) {
    selectedCard = card;
    selectedArtist = card && card->Data ? card->Data->ArtistData() : nullptr;
}

// States and back navigation

void InventoryScene::SetStateTop() {
    SetState(StateType::Top);
    Inventory::UpdateDisplayUnitList();
    if (stateLists.empty()) stateLists.push_back({StateType::Top, {}, nullptr, {}});
    view().ShowTopLayout(LocaleControl::GetString(30300029));
    view().TopView().UpdateAlbumNewMark(CardBookControl::IsMarked());
    ShowTopCards();
    OpenHelp();
}

// Shows some matching cards on each button, if possible without repeating any.
void InventoryScene::ShowTopCards() {
    CardList shown;
    const auto show = [&](InvenTopView::TouchEvent button, const CardList& cards, size_t most) {
        CardList chosen;
        for (const CardRef& card : cards)
            if (card && chosen.size() < most && std::ranges::count(shown, card) == 0)
                chosen.push_back(card), shown.push_back(card);
        if (chosen.empty() && !cards.empty() && cards[0]) chosen.push_back(cards[0]);
        view().TopView().ShowCards(button, chosen);
    };
    using enum InvenTopView::TouchEvent;
    const velmorine::Unit* unit = Inventory::SelectedUnit();
    show(Unit, unit ? CardList(unit->cards.begin(), unit->cards.end()) : CardList(), 3);
    const CardList all = CardChoice::Of(StateType::Info, {});
    show(Info, all, 3);
    show(Upgrade, CardChoice::Of(StateType::Upgrade, {}), 1);
    show(Sell, CardChoice::Of(StateType::Sell, {}), 1);
    show(Levelup, CardChoice::Of(StateType::Levelup, {}), 1);
    show(Album, all, 1);
}

void InventoryScene::Enter(StateType state) {
    SetState(state);
    OrderlyStateList();
    if (!stateLists.empty() && stateLists.back().state == state) stateLists.pop_back();
    stateLists.push_back({state, selectedCard, selectedArtist, materialCards});
    view().EnableSelectButton(true);
}

// If the player has been in this state with this card before, removes all earlier visits with the card. Back doesn't
// lead through them again.
void InventoryScene::OrderlyStateList() {
    const auto first = std::ranges::find_if(
        stateLists, [this](const StateTiedInfo& visit) { return int(visit.state) == State() && visit.selectCard; });
    if (first == stateLists.end()) return;
    const int64_t card = first->selectCard->ObjectId();
    const auto isOfCard = [card](const StateTiedInfo& visit) {
        return visit.selectCard && visit.selectCard->ObjectId() == card;
    };
    std::vector<StateType> states;
    for (auto& visit : stateLists)
        if (isOfCard(visit)) states.push_back(visit.state);
    std::erase_if(stateLists, [&](const StateTiedInfo& visit) {
        return isOfCard(visit) || (!visit.selectCard && std::ranges::count(states, visit.state));
    });
}

void InventoryScene::ClearMaterialCards() {
    for (const CardRef& card : Inventory::CardMap) card->IsMaterial = false;
    materialCards.clear();
    view().LevelupView().SetMaterialScroll(1);
}

void InventoryScene::OpenHelp() {
    using Help = TutorialHelpTunables::STATE;
    static constexpr Help pages[] = {Help::Inventory, Help::UnitSelect,  Help::Inventory,  Help::CardInfo,
                                     Help::CardSale,  Help::CardLevelUp, Help::CardGradeUp};
    PresenterFactory::Open(Presenter::TutorialHelp, TutorialHelpParam{pages[State()]});
}

void InventoryScene::Return(StateType state) {
    switch (state) {
        case StateType::Top: return SetStateTop();
        case StateType::Unit: return SetStateUnit(true);
        case StateType::CardSelect: return SetStateCardSelect(false);
        case StateType::Info: return SetStateInfo(true, true);
        case StateType::Sell: return SetStateSell(true);
        case StateType::Levelup: RefreshEvents(); return SetStateLevelup(true, false);
        case StateType::Upgrade: return SetStateUpgrade(true);
    }
}

void InventoryScene::OnBack() {
    PlaySound(PopupSoundType::Cancel);
    if (!stateLists.empty()) stateLists.pop_back();
    SetCard({});
    ClearMaterialCards();
    if (stateLists.empty()) return Leave();
    const StateTiedInfo before = std::move(stateLists.back());
    stateLists.pop_back();
    const auto isThere = [](const CardRef& card) { return card && Inventory::GetCard(card->ObjectId()); };
    if (before.state != StateType::Top && before.state != StateType::Sell && isThere(before.selectCard))
        SetCard(before.selectCard);
    const bool isStillSo = !before.selectCard || isThere(before.selectCard);
    for (const CardRef& card : before.selectMaterials)  // some may have been used up or locked since
        if (isStillSo && isThere(card) && !card->IsLock() && !Inventory::IsEquipAllUnit(*card))
            materialCards.push_back(card);
    Return(before.state);
}

void InventoryScene::Leave() {
    LoadingIndicator::Active();
    const SCENE_TYPE before = SceneControl::PrevSceneId();
    const auto& way = SceneControl::SceneStack();  // PrevSceneId may be the card book or the store
    if (way.size() > 1 && way[way.size() - 2] == SCENE_TYPE::SelectMusic) {
        GameControl::ForceSelectedMusicCode = GameControl::SelectedMusicCode;
        GameControl::ForceSelectDifficult = int16_t(Difficult(GameControl::SelectedDifficult));
        SelectMusicControl::ForcedSelectMusicInfo = GameControl::SelectedMusicCode >= 0;
    }
    SetStateOpenScene(before, true);
}

// Links to other screens

void InventoryScene::OnAlbum() {
    PlaySound(PopupSoundType::Select);
    LoadingIndicator::Active();
    SetStateOpenScene(SCENE_TYPE::CardBook);
}

void InventoryScene::OpenStore(StoreTab tab) {
    SetCard({});
    ClearMaterialCards();
    LoadingIndicator::Active();
    StoreControl::SetStoreTabType(tab);
    SetStateOpenScene(SCENE_TYPE::Store);
}

void InventoryScene::OnShop() {
    PlaySound(PopupSoundType::Select);
    OpenStore(StoreTab::CardPack);
}

host::Routine InventoryScene::OnNumber() {
    PlaySound(PopupSoundType::Select);
    if ((co_await PresenterFactory::Run(Presenter::InventoryExpand, InventoryExpandParam{})).isOk)
        OpenStore(StoreTab::Diamond);
}

}
