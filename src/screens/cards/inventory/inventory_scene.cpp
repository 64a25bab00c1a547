/*
 * Sets up the inventory screen, routes the events of its panels to their handlers and keeps the
 * history for the Back button. Opening a panel goes through a SetState function; PushState stores
 * the panel with the selected card, its artist and the materials in stateLists, and OnBack takes
 * that entry out again and passes its state to RestoreState. OnOpen prepares the hidden view,
 * OnLayout reveals it and chooses the first panel, and OnClose releases what the scene holds.
 * Values in InventoryControl outlast the scene and carry the state, card and history across scene
 * changes.
 */
#include "screens/cards/inventory/inventory_scene.h"

#include "basic/asset_path_control.h"
#include "basic/tunables/tutorial_help.h"
#include "masterdata/player/user_control.h"
#include "masterdata/preload_control.h"
#include "native/sound/bgm_player.h"
#include "play/loading/game_control.h"
#include "screens/cards/card_texts.h"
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

void InventoryScene::OnPreload(std::function<void()> onPreloaded) {
    // The callback is a parameter and not a capture on purpose. Parameters are moved into the
    // coroutine's own frame, while captures would die with this temporary lambda at the end of the
    // statement, although the coroutine still needs the callback after its co_await.
    Start([](auto onPreloaded) -> host::Routine {
        // Albums are preloaded under the same name that the next line waits for, so onPreloaded
        // runs after that wait.
        for (const Album* album : Inventory::DisplayAlbumList) album->Preload("Inventory");
        co_await PreloadControl::PreloadTexture("Inventory");
        Inventory::CardSaveSync();
        onPreloaded();
    }(std::move(onPreloaded)));
}

// Returns the group member on the player's profile picture or, if it doesn't show one, on the player's best card.
static const Artist* FeaturedMember() {
    if (const Profile* profile = UserControl::ProfileData())
        if (const Artist* member = ArtistDataWrapper::GetData(profile->data.artist)) return member;
    const CardRef bestCard = Inventory::GetBestCard();
    // Can be null if there is no best card or if it has no Data. InitializePanels then passes an
    // empty download path in place of the member's picture.
    return bestCard && bestCard->Data ? bestCard->Data->ArtistData() : nullptr;
}

void InventoryScene::OnOpen() {
    capabilities.insert("topView");
    BgmPlayer::PlaySingle(AssetPathControl::BGM_INVENTORY, true, SoundControl::BGM_VOLUME, true);
    Inventory::UpdateDisplayUnitList();
    BindViews();
    // The handlers capture `this`, so they have to be gone before the scene is. They stay
    // registered through subscriptions_, which OnClose clears.
    subscriptions_.push_back(UpdateTunnel::Add(UserEvent::CardCount, [this](auto&) { ShowCardCount(); }));
    subscriptions_.push_back(
        UpdateTunnel::Add("com.corvanthel.update.leagueweekly", [this](auto&) { ShowLeagueRank(); }));

    InitializePanels();
    // The subscription above reports later updates, so the rank known at this moment has to be
    // shown explicitly.
    ShowLeagueRank();
    // Keeps the view hidden until OnLayout has the scene ready to be seen.
    view().object().visible = false;
}

// Sets the texts that don't depend on the player's selection. What changes with the selection is
// filled in later by the SetState functions.
void InventoryScene::InitializePanels() {
    const auto getText = [](int textId) { return LocaleControl::GetString(textId); };
    using Id = CardTextIds;
    view().Initialize(getText(Id::backButton), getText(Id::inventoryTitle), getText(Id::sortAndFilter));
    const Artist* member = FeaturedMember();
    view().TopView().Initialize(member ? member->TutorialArtistImagePath() : WWWFile::DownloadPath(),
                                {.unit = getText(Id::units),
                                 .info = getText(Id::myCards),
                                 .levelup = getText(Id::levelUp),
                                 .upgrade = getText(Id::upgrade),
                                 .sell = getText(Id::sell),
                                 .album = getText(Id::cardBook)});
    view().MainView().Initialize(Inventory::UnitCount(), getText(Id::cardsByTheme));
    view().CardSelectView().Initialize(getText(Id::pickUnitCard), getText(Id::stats), getText(Id::skill));
    view().SellView().Initialize(getText(Id::cardsForSale), getText(Id::saleIsFinal), getText(Id::sell));
    view().LevelupView().Initialize(getText(Id::levelUp));
    view().UpgradeView().Initialize(getText(Id::upgradeGuide), getText(Id::materialIsUsedUp), getText(Id::upgrade));
    view().CollectView().Initialize({.ascending = getText(Id::lowestFirst),
                                     .descending = getText(Id::highestFirst),
                                     .equipSort = getText(Id::unitsFirst),
                                     .sell = getText(Id::sell),
                                     .shop = getText(Id::cardPacks),
                                     .autoEquip = getText(Id::autoUnit),
                                     .autoRegist = getText(Id::suggestMaterials)},
                                    CardChoice::isEquipSort());
}

// Connects the events of the panels to this scene. Handlers that return a host::Routine are
// wrapped in Start, and plain ones are called directly; a handler that becomes a routine needs the
// same change here.
void InventoryScene::BindViews() {
    view().BindEvent(InventoryView::EventType::Help, [] {
        PlaySound(PopupSoundType::Select);
        PresenterFactory::Open(Presenter::Help, HelpParam{.selectCode = 2});
    });
    view().BindEvent(InventoryView::EventType::LeagueWeekly, [] {
        PlaySound(PopupSoundType::Select);
        PresenterFactory::Open(Presenter::LeagueWeekly);
    });

    using TopEvent = InvenTopView::TouchEvent;
    InvenTopView& topView = view().TopView();
    topView.BindEvent(TopEvent::Unit, [this] { PlaySound(PopupSoundType::Select), SetStateUnit(reloadList); });
    topView.BindEvent(TopEvent::Info, [this] {
        PlaySound(PopupSoundType::Select);
        selectedCard = {};
        SetStateInfo(reloadList, scrollToStart);
    });
    topView.BindEvent(TopEvent::Levelup, [this] { OnLevelup(); });
    topView.BindEvent(TopEvent::Upgrade, [this] { OnUpgrade(); });
    topView.BindEvent(TopEvent::Sell, [this] { OnSell(); });
    topView.BindEvent(TopEvent::Album, [this] { OnAlbum(); });

    using UnitEvent = InvenMainView::TouchEvent;
    InvenMainView& unitView = view().MainView();
    unitView.BindEvent(UnitEvent::List, [this] { OnList(); });
    unitView.BindEvent(UnitEvent::Card, [this](int slot) { OnMainCard(slot); });
    unitView.BindEvent(UnitEvent::CardLongTap, [this](int slot) { OnMainLongTapInfo(slot); });
    unitView.BindEvent(UnitEvent::Recommend, [this] { OnAutoEquip(); });
    unitView.BindEvent(UnitEvent::Clear, [this] { OnClearUnit(); });
    unitView.BindEvent(UnitEvent::OK, [this] { Start(OnUnitOK()); });
    unitView.PageJumpListener.Add([this](int page) { OnUnitPageChanged(page); });

    view().CardSelectView().BindEvent(InvenCardSelectView::TouchEvent::SelectCard, [this] { OnCardSelect(); });
    view().CardSelectView().BindEvent(InvenCardSelectView::TouchEvent::OK, [this] { OnCardSelectOK(); });

    using InfoEvent = InvenInfoView::EventType;
    InvenInfoView& infoView = view().InfoView();
    infoView.BindEvent(InfoEvent::Detail, [this] { OnDetail(); });
    infoView.BindEvent(InfoEvent::Favorite, [this] { OnFavorite(); });
    infoView.BindEvent(InfoEvent::Lock, [this] { OnLock(); });
    infoView.BindEvent(InfoEvent::Levelup, [this] { OnLevelup(); });
    infoView.BindEvent(InfoEvent::Upgrade, [this] { OnUpgrade(); });
    infoView.BindEvent(InfoEvent::Equip, [this] { Start(OnEquip()); });
    infoView.BindEvent(InfoEvent::Unequip, [this] { OnUnequip(); });
    infoView.BindEvent(InfoEvent::Benefit, [this] { OnBenefit(); });

    view().SellView().BindEvent(InvenSellView::TouchEvent::Card, [this](int index) { OnSellCard(index); });
    view().SellView().BindEvent(InvenSellView::TouchEvent::Execute, [this] { Start(OnSellExecute()); });

    using LevelupEvent = InvenLevelupView::TouchEvent;
    InvenLevelupView& levelupView = view().LevelupView();
    levelupView.BindEvent(LevelupEvent::Material, [this](int index) { OnLevelupMaterial(index); });
    // The detail buttons of the info, level-up and upgrade panels share this handler, because it
    // depends on nothing but selectedCard.
    levelupView.BindEvent(LevelupEvent::Detail, [this] { OnDetail(); });
    levelupView.BindEvent(LevelupEvent::Execute, [this] { Start(OnLevelupExecute()); });
    levelupView.BindEvent(LevelupEvent::Recommend, [this] { OnAutoRegist(); });
    levelupView.BindEvent(LevelupEvent::SelectedCard, [this] { OnLevelupSelectedCard(); });

    using UpgradeEvent = InvenUpgradeView::TouchEvent;
    InvenUpgradeView& upgradeView = view().UpgradeView();
    upgradeView.BindEvent(UpgradeEvent::Material, [this] { OnUpgradeMaterial(); });
    upgradeView.BindEvent(UpgradeEvent::Detail, [this] { OnDetail(); });
    upgradeView.BindEvent(UpgradeEvent::Execute, [this] { Start(OnUpgradeExecute()); });
    upgradeView.BindEvent(UpgradeEvent::SelectedCard, [this] { OnUpgradeSelectedCard(); });

    using ListEvent = InvenCollectView::EventType;
    InvenCollectView& listView = view().CollectView();
    listView.BindEvent(ListEvent::Grade, [this] { OnSortGrade(); });
    listView.BindEvent(ListEvent::Number, [this] { Start(OnNumber()); });
    listView.BindEvent(ListEvent::Recommend, [this] { OnRecommend(); });
    listView.BindEvent(ListEvent::Sell, [this] { OnSell(); });
    listView.BindEvent(ListEvent::Shop, [this] { OnShop(); });
    listView.BindEvent(ListEvent::Card, [this](int index) { OnCollectCard(index); });
    listView.BindEvent(ListEvent::CardLongTap, [this](int index) { OnCollectLongTapInfo(index); });
    listView.BindEvent(ListEvent::Sort, [this] { Start(OnShowSortPopup()); });
    listView.BindEvent(ListEvent::Order, [this] { OnSortOrder(); });
    listView.BindEvent(ListEvent::EquipSort, [this] { OnEquipSort(true); });
    listView.BindEvent(ListEvent::NoneEquipSort, [this] { OnEquipSort(false); });
}

void InventoryScene::ShowLeagueRank() {
    const auto& league = LeagueWeeklyControl::League;
    const Ranking* myRanking = league ? league->MyRanking() : nullptr;
    // The pointer serves as the flag: without a league or a ranking of the player in it, the
    // button is hidden. A later league update runs this function again and can bring it back.
    view().LeagueButtonView().object().SetActive(myRanking);
    if (myRanking) view().LeagueButtonView().SetRank(myRanking->Rank);
}

void InventoryScene::OnLayout() {
    LoadingIndicator::Complete();
    Fade::Close();
    if (velmorine::TopView* topView = velmorine::TopView::Instance()) topView->Active();
    BackgroundImage::CoverLayout();
    view().object().visible = true;
    view().CollectView().SetOrder(CardChoice::isAscending());
    ShowUnits();
    ClearMaterialCards();
    // Reads the flag and resets it in one step, so it affects this opening and not the next.
    if (std::exchange(GameControl::IsForceInventoryMove, false)) view().HideAll();

    // The state and the history are taken out before a panel is opened, because opening one sets a
    // new state.
    const StateType state = Inventory::State;
    const auto savedStates = std::move(Inventory::SaveList);
    // Card selection isn't resumed: like Top, it leads to the overview, and the saved card and
    // history go unused.
    if (state == StateType::Top || state == StateType::CardSelect) {
        SetStateTop();
    } else {
        // A requested card takes precedence over the saved one. The exchange clears the request,
        // so that it isn't applied again at the next opening.
        const CardRef requestedCard = std::exchange(Inventory::ForceSelectCard, {});
        // Has to precede RestoreState, whose panels read selectedCard and record it in the
        // history.
        SetCard(requestedCard ? requestedCard : Inventory::SaveCard);
        RestoreState(state);
        // Assigned after RestoreState, because PushState would otherwise remove saved visits with
        // the same card. A saved history of Top, Info(A) is kept exactly like that, and Back leads
        // to Top.
        if (!savedStates.empty()) stateLists = savedStates, selectedUnitCardIndex = Inventory::SaveUnitCardIndex;
    }
    Inventory::ClearStateType();
}

void InventoryScene::OnClose() {
    Inventory::HideNewMark();
    // The cards belong to InventoryControl and outlive this scene, so a flag left set would still
    // mark them as materials at the next opening.
    for (const CardRef& card : Inventory::CardMap) card->IsMaterial = false;
    subscriptions_.clear();
    stateLists.clear();
}

// Sets both fields together, so that the artist matches the card. The artist is null if there is
// no card or the card has no Data. Passing an empty reference clears the selection.
void InventoryScene::SetCard(const CardRef& card) {
    selectedCard = card;
    selectedArtist = card && card->Data ? card->Data->ArtistData() : nullptr;
}

// The functions below switch between the inventory's states and handle the Back button.

void InventoryScene::SetStateTop() {
    SetState(StateType::Top);
    Inventory::UpdateDisplayUnitList();
    // Unlike the panels that use PushState, the overview is added just as the bottom entry of an
    // empty history. OnBack relies on this: it takes the Top entry out, and this line puts it
    // back. Pressing Back in the overview then empties the list and leaves the scene.
    if (stateLists.empty()) stateLists.push_back({StateType::Top, {}, nullptr, {}});
    view().ShowTopLayout(LocaleControl::GetString(CardTextIds::overviewTitle));
    view().TopView().UpdateAlbumNewMark(CardBookControl::HasNewMark());
    ShowTopCards();
    OpenHelp();
}

// Shows some of the player's cards on each section's button, without showing any card twice if possible.
void InventoryScene::ShowTopCards() {
    CardList shownCards;
    // Sections are filled in the order of the calls below, and an earlier one gets first pick. If
    // the unit holds A, B, C and allCards holds A to E, Unit shows A, B, C and Info shows D and E.
    const auto showInSection = [&](InvenTopView::TouchEvent section, const CardList& cards, size_t maxCount) {
        CardList sectionCards;
        for (const CardRef& card : cards)
            if (card && sectionCards.size() < maxCount && std::ranges::count(shownCards, card) == 0)
                sectionCards.push_back(card), shownCards.push_back(card);
        // When its cards are all taken by earlier sections, a section repeats its first card
        // instead of staying blank. In the example, Album shows the first of allCards again.
        if (sectionCards.empty() && !cards.empty() && cards[0]) sectionCards.push_back(cards[0]);
        view().TopView().ShowCards(section, sectionCards);
    };
    using enum InvenTopView::TouchEvent;
    const velmorine::Unit* unit = Inventory::SelectedUnit();
    // Without a selected unit, the section gets an empty list. Null entries in a unit are skipped
    // by the lambda.
    showInSection(Unit, unit ? CardList(unit->cards.begin(), unit->cards.end()) : CardList(), 3);
    const CardList allCards = CardChoice::GetSelectableCards(StateType::Info, {});
    showInSection(Info, allCards, 3);
    showInSection(Upgrade, CardChoice::GetSelectableCards(StateType::Upgrade, {}), 1);
    showInSection(Sell, CardChoice::GetSelectableCards(StateType::Sell, {}), 1);
    showInSection(Levelup, CardChoice::GetSelectableCards(StateType::Levelup, {}), 1);
    showInSection(Album, allCards, 1);
}

void InventoryScene::PushState(StateType state) {
    // Must come before OrderlyStateList, which looks for visits to the state set here.
    SetState(state);
    OrderlyStateList();
    // Covers visits that OrderlyStateList leaves alone, such as a panel opened without a card.
    // When A is then chosen in the level-up panel, Levelup without a card is replaced by
    // Levelup(A), not stacked under it.
    if (!stateLists.empty() && stateLists.back().state == state) stateLists.pop_back();
    // Adding a material calls this function again, so the entry of the level-up panel holds the
    // latest materials when the player leaves it for another panel.
    stateLists.push_back({state, selectedCard, selectedArtist, materialCards});
    view().EnableSelectButton(true);
}

// Keeps the Back button from going in circles. If the current panel was already open with a card selected, removes all
// visits with that card from the history. Visits to the same panels without a card are removed, too.
void InventoryScene::OrderlyStateList() {
    // The first such visit decides which card is cleaned up. The currently selected card isn't
    // consulted, and without a match the history stays as it is.
    const auto it = std::ranges::find_if(
        stateLists, [this](const StateTiedInfo& visit) { return int(visit.state) == State() && visit.selectCard; });
    if (it == stateLists.end()) return;
    // Copied out, because erase_if below moves and destroys the entries that `it` points into.
    const int64_t cardId = it->selectCard->ObjectId();
    const auto hasSameCard = [cardId](const StateTiedInfo& visit) {
        return visit.selectCard && visit.selectCard->ObjectId() == cardId;
    };
    // Collected before anything is erased, because the second condition below needs the states of
    // the removed visits.
    std::vector<StateType> visitedStates;
    for (auto& visit : stateLists)
        if (hasSameCard(visit)) visitedStates.push_back(visit.state);
    // For example, with the history Top, Levelup, Info(A), Levelup(A), returning to Info removes
    // Info(A) and Levelup(A), and also the Levelup without a card. Top is left, and PushState then
    // adds the new Info visit.
    std::erase_if(stateLists, [&](const StateTiedInfo& visit) {
        return hasSameCard(visit) || (!visit.selectCard && std::ranges::count(visitedStates, visit.state));
    });
}

void InventoryScene::ClearMaterialCards() {
    // Goes through the whole inventory and not just materialCards, so a flag is also cleared on a
    // card that isn't in the list.
    for (const CardRef& card : Inventory::CardMap) card->IsMaterial = false;
    materialCards.clear();
    view().LevelupView().SetMaterialScroll(1);
}

void InventoryScene::OpenHelp() {
    using Help = TutorialHelpTunables::STATE;
    // Indexed by the numeric value of the state, so the order must match StateType, and a new
    // state needs an entry at its index. The functions that open a panel set the state before they
    // call OpenHelp.
    static constexpr Help helpPages[] = {Help::Inventory, Help::UnitSelect,  Help::Inventory,  Help::CardInfo,
                                         Help::CardSale,  Help::CardLevelUp, Help::CardGradeUp};
    PresenterFactory::Open(Presenter::TutorialHelp, TutorialHelpParam{helpPages[State()]});
}

// Opens the panel for `state` using the current selection, so callers set the card and materials
// first. The panel records its own visit, which is why OnBack removes the old entry beforehand.
void InventoryScene::RestoreState(StateType state) {
    switch (state) {
        case StateType::Top: return SetStateTop();
        case StateType::Unit: return SetStateUnit(reloadList);
        case StateType::CardSelect: return SetStateCardSelect(updateList);
        case StateType::Info: return SetStateInfo(reloadList, scrollToStart);
        case StateType::Sell: return SetStateSell(reloadList);
        // Doesn't go through OnLevelup, because that would clear the materials OnBack has just
        // restored. The event values it would have updated are therefore updated here.
        case StateType::Levelup: UpdateEventValues(); return SetStateLevelup(reloadList, keepEvents);
        case StateType::Upgrade: return SetStateUpgrade(reloadList);
    }
}

void InventoryScene::OnBack() {
    PlaySound(PopupSoundType::Cancel);
    // The last entry is the panel being left. The one before it, if there is one, is the panel to
    // return to.
    if (!stateLists.empty()) stateLists.pop_back();
    SetCard({});
    // Has to run before the previous visit's materials are added below, so that they don't mix
    // with those of the panel being left.
    ClearMaterialCards();
    if (stateLists.empty()) return Leave();
    // Taken out of the list before it's restored, since the panel adds itself again. Otherwise the
    // visit could be there twice.
    const StateTiedInfo previousVisit = std::move(stateLists.back());
    stateLists.pop_back();
    const auto stillExists = [](const CardRef& card) { return card && Inventory::GetCard(card->ObjectId()); };
    // Cards can disappear while another panel is open, so the id is looked up again. A lost card
    // leaves the selection empty, and Top and Sell are reopened without a card in any case.
    if (previousVisit.state != StateType::Top && previousVisit.state != StateType::Sell &&
        stillExists(previousVisit.selectCard))
        SetCard(previousVisit.selectCard);
    // Materials chosen for a card that is gone are dropped with it. If the visit had no card to
    // begin with, its materials can still be restored.
    const bool canRestoreMaterials = !previousVisit.selectCard || stillExists(previousVisit.selectCard);
    // They must also still be usable. Take the history Top, Levelup(A) with materials B and C,
    // Info(B): if the player locks B there and goes back, A is selected again with just C as
    // material.
    for (const CardRef& card : previousVisit.selectMaterials)  // some cards may no longer be available
        if (canRestoreMaterials && stillExists(card) && !card->IsLock() && !Inventory::IsEquipAllUnit(*card))
            materialCards.push_back(card);
    RestoreState(previousVisit.state);
}

void InventoryScene::Leave() {
    LoadingIndicator::Active();
    const SCENE_TYPE previousScene = SceneControl::PrevSceneId();
    // If the player is going back to song selection, opens the selected song's details there. `previousScene` isn't
    // reliable here, because it may have been opened from the inventory.
    const auto& sceneStack = SceneControl::SceneStack();
    // The top of the stack is the current scene and the entry below it is where the player returns
    // to: with SelectMusic, Inventory the size is 2 and index 0 is read. The size test comes
    // first, because the unsigned subtraction would wrap around on an empty stack.
    if (sceneStack.size() > 1 && sceneStack[sceneStack.size() - 2] == SCENE_TYPE::SelectMusic) {
        GameControl::ForceSelectedMusicCode = GameControl::SelectedMusicCode;
        GameControl::ForceSelectDifficult = int16_t(Difficult(GameControl::SelectedDifficult));
        // A negative code means that no song is selected, so no details are requested then.
        SelectMusicControl::ForcedSelectMusicInfo = GameControl::SelectedMusicCode >= 0;
    }
    SetStateOpenScene(previousScene, true);
}

// The functions below lead to other screens.

void InventoryScene::OnAlbum() {
    // Unlike OnBenefit, this neither picks a card for the card book nor calls SaveSceneState.
    PlaySound(PopupSoundType::Select);
    LoadingIndicator::Active();
    SetStateOpenScene(SCENE_TYPE::CardBook);
}

// Drops the selection and the materials before leaving for the store, and sets the tab before the
// store scene is opened.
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
    // An OK result means that the player has to get diamonds first, not that the inventory was
    // expanded. With other results the player stays here with the selection untouched.
    if ((co_await PresenterFactory::Run(Presenter::InventoryExpand, InventoryExpandParam{})).isOk)
        OpenStore(StoreTab::Diamond);
}

}
