/*
 * Runs the card book as three states: the chart of members, one member's cards and a single card.
 * Preload fetches the data for the state held in CardBookControl, OnOpen binds the views while
 * they are hidden, and OnLayout shows them and enters that state. From there, view events and
 * OnBack move between states; going back to the chart or on to another member fetches fresh data
 * first. The pages are built from selectedMember, savedCategory and selectBenefitCard, and
 * displayCards points into the card book held by cardBook_.
 */
#include "screens/cards/book/card_book_scene.h"

#include "basic/asset_path_control.h"
#include "basic/tunables/tutorial_help.h"
#include "foundation/setting.h"
#include "masterdata/player/user_control.h"
#include "masterdata/preload_control.h"
#include "masterdata/tables/artists.h"
#include "native/sound/bgm_player.h"
#include "play/loading/game_control.h"
#include "shared_ui/background_image.h"
#include "shared_ui/top_view.h"
#include "shell/overlay/fade.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/popup/popup_sound.h"
#include "shell/presenter/presenter_factory.h"
#include "shell/scene/scene_control.h"
#include "shell/services/sound_control.h"
#include "state/cards/inventory_control.h"
#include "state/profile/friendships.h"

namespace velmorine {

constexpr int cardBookTitleTextId = 30600011, memberCardsTitleTextId = 30100100;

// Static, so the chosen filter outlasts a single scene object and applies to every member opened
// afterwards.
static Setting<CardBookScene::CategoryType> savedCategory{"cardbook_category_type", CardBookScene::CategoryType::All};

host::Routine CardBookScene::Preload(std::function<void()> onPreloaded) {
    if (CardBookControl::CardBook) CardBookControl::CardBook->Preload("CardBook");
    co_await PreloadControl::PreloadTexture("CardBook");
    // The chart needs the friendship list and the cards with unlockable benefits. The other two
    // states need the details of one member, whose code is in ChartIndex.
    if (CardBookControl::StateType == StateType::Chart) {
        co_await CardBookControl::getFriendshipList();
        co_await CardBookControl::getUnlockableBenefitCardList();
    } else {
        co_await CardBookControl::GetDetail(UserControl::ObjectId(), CardBookControl::ChartIndex);
    }
    onPreloaded();
}

void CardBookScene::OnOpen() {
    constexpr int allCardsTextId = 20404020, collectedCardsTextId = 20404056;
    capabilities.insert("topView");
    BgmPlayer::PlaySingle(AssetPathControl::BGM_MY_ROOM, true, SoundControl::BGM_VOLUME, true);
    cardBook_ = CardBookControl::CardBook;
    BindViews();
    // The order matters: CardBookCategoryView reads index 0 of the drop-down as all cards and any
    // other index as owned cards.
    view().CardBookCategoryView().Initialize(LocaleControl::GetString(allCardsTextId),
                                             LocaleControl::GetString(collectedCardsTextId));
    // Hidden until OnLayout, because no state has been opened yet and the page has no content to
    // show.
    view().object().visible = false;
}

void CardBookScene::BindViews() {
    view().BindEvent(CardBookView::TouchEvent::MovieEnd, [this] { OnMovieEnd(); });
    view().ChartView().BindEvent(CardBookChartView::EventType::MemberDetail, [this](int member) {
        PlaySound(PopupSoundType::Select);
        Start(OpenMemberDetail(int16_t(member)));
    });

    using MemberEvent = CardBookMemberDetailView::EventType;
    CardBookMemberDetailView& memberView = view().MemberDetailView();
    memberView.BindEvent(MemberEvent::LeftArrow, [this] { OnArrowButton(true); });
    memberView.BindEvent(MemberEvent::RightArrow, [this] { OnArrowButton(false); });
    memberView.CardBookCardListView().BindEvent(CardBookCardListView::EventType::CardDetail,
                                                [this](int index) { OnCardDetail(index); });

    using CategoryEvent = CardBookCategoryView::TouchEvent;
    CardBookCategoryView& categoryView = view().CardBookCategoryView();
    // Opening the list, or closing it by a touch outside, only plays a sound; the filter changes
    // with the two events below.
    for (CategoryEvent event : {CategoryEvent::Select, CategoryEvent::Expand})
        categoryView.BindEvent(event, [] { PlaySound(PopupSoundType::Small); });
    for (auto [event, type] : {std::pair(CategoryEvent::All, CategoryType::All),
                               std::pair(CategoryEvent::Possession, CategoryType::Possession)})
        categoryView.BindEvent(event, [this, type] { PlaySound(PopupSoundType::Small), SetCategory(type); });

    using CardEvent = CardBookCardDetailView::EventType;
    CardBookCardDetailView& cardView = view().CardBookCardDetailView();
    cardView.BindEvent(CardEvent::CardDetail, [this] { OnDetail(); });
    cardView.BindEvent(CardEvent::BenefitDetail, [this](int index) { Start(OnBenefitDetail(index)); });
    cardView.BindEvent(CardEvent::BenefitPhoto, [this](int index) { Start(OnPhoto(index)); });
    cardView.BindEvent(CardEvent::BenefitVoice, [this](int index) { Start(OnVoice(index)); });
    cardView.BindEvent(CardEvent::BenefitMovie, [this](int index) { OnMovie(index); });
}

void CardBookScene::OnLayout() {
    LoadingIndicator::Complete();
    Fade::Close();
    if (TopView* topView = TopView::Instance()) topView->Active();
    BackgroundImage::NormalLayout(1);
    view().object().visible = true;
    // Must come before the reset below, because it reads the requested state, member and card from
    // CardBookControl.
    OpenState(CardBookControl::StateType, CardBookControl::ChartIndex, CardBookControl::CardID);
    CardBookControl::ClearCardBookStateType();
}

void CardBookScene::OpenState(StateType state, int16_t memberCode, int cardId) {
    if (state == StateType::Chart) return SetStateChart();
    // Marks that the player entered directly on a member or card, which OnBack uses to decide
    // whether to return to the inventory.
    CardBookControl::IsShortCut = true;
    selectedMember = memberCode;
    if (state == StateType::CardDetail && cardBook_)
        if (CardBookArtistData* artistData = cardBook_->GetArtist(memberCode))
            if (CardBookBenefit* benefitCard = artistData->Find(int16_t(cardId)); benefitCard && benefitCard->card) {
                // The card was found and is owned, which SetStateCardDetail relies on, as it
                // dereferences both pointers.
                selectBenefitCard = benefitCard;
                return SetStateCardDetail();
            }
    // This is also the fallback if the requested card isn't available.
    SetStateMemberDetail(memberCode);
}

void CardBookScene::OnClose() {
    StopVoice();
    BgmPlayer::ResumeAll();  // a movie may have paused the music
    CardBookControl::IsShortCut = false;
    // Discards the state that the inventory has saved, unless the player is returning to a card there.
    if (InventoryControl::State != InventoryState::Info) InventoryControl::SaveSceneState({}, {});
    using Status = GameControl::NewMarkOnLobbyStatus;
    if (GameControl::AlbumNewMarkOnLobbyStatus == Status::Displayed)
        GameControl::AlbumNewMarkOnLobbyStatus = Status::Disabled;
}

void CardBookScene::OnBack() {
    // While a movie is open, back only ends the movie; leaving the card takes another press.
    if (view().IsMovieOpen()) return OnMovieEnd();
    PlaySound(PopupSoundType::Cancel);
    const SCENE_TYPE previousScene = SceneControl::PrevSceneId();
    switch (StateType(State())) {
        case StateType::CardDetail:
            StopVoice(), StopMovie();
            // A card reached through a shortcut from the inventory goes back there. In every other
            // case, back leads to the cards of the selected member.
            if (previousScene != SCENE_TYPE::Inventory || !CardBookControl::IsShortCut)
                return SetStateMemberDetail(selectedMember);
            InventoryControl::SetInventoryStateType(InventoryState::Info);
            break;
        case StateType::MemberDetail: Start(ReturnToChart()); return;
        case StateType::Chart: CardBookControl::CheckNewMark(); break;
        default: return;  // another scene is already opening
    }
    LoadingIndicator::Active();
    SetStateOpenScene(previousScene, true);
}

// The functions below show the chart of all members.

void CardBookScene::SetStateChart() {
    SetState(StateType::Chart);
    CardBookChartView::Param param;
    if (cardBook_)
        for (const CardBookChart& chart : cardBook_->ChartList) param.cellParams.push_back(GetChartCellParam(chart));
    view().ShowChartLayout(LocaleControl::GetString(cardBookTitleTextId));
    view().ChartView().Refresh(std::move(param));
    PresenterFactory::Open(PresenterFactory::Type::TutorialHelp, TutorialHelpParam{TutorialHelpTunables::STATE::Album});
}

CardBookChartCellView::Param CardBookScene::GetChartCellParam(const CardBookChart& chart) {
    const int16_t memberCode = chart.ArtistCode();
    CardBookChartCellView::Param param;
    param.member = memberCode, param.rate = chart.Rate();
    param.imagePath = chart.Data->CardBookPhotoPath(), param.namePath = chart.Data->CardBookNamePath();
    param.isNewBenefit = CardBookControl::HasNewMark(memberCode);
    // Without friendship data, the defaults of level 1 and 0 points stay. This must run before the
    // lookup below, which uses the level to find the points needed for the next one; if that finds
    // nothing, friendship_Next stays 0 and the gauge is drawn full.
    if (const Friendship* friendship = CardBookControl::GetFriendship(memberCode))
        param.level = friendship->level, param.friendship_Now = friendship->friendship;
    if (const FriendshipLevel* friendshipLevel = FriendshipWrapper::GetArtistLevel(memberCode, int16_t(param.level)))
        param.friendship_Next = friendshipLevel->NextFriendship();
    if (const Artist* artist = ArtistDataWrapper::GetData(memberCode))
        param.name = artist->NonLatinName(), param.artistColor = artist->ColorCode();
    return param;
}

host::Routine CardBookScene::ReturnToChart() {
    {
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        // Fetched again here because a scene entered on a member or card has preloaded only that
        // member's details.
        co_await CardBookControl::getFriendshipList();
        co_await CardBookControl::getUnlockableBenefitCardList();
    }
    SetStateChart();
}

// The functions below show one member's cards.

host::Routine CardBookScene::OpenMemberDetail(int16_t memberCode) {
    {
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        co_await CardBookControl::GetDetail(UserControl::ObjectId(), memberCode);
    }
    // Runs after the download, so the previous page stays in place until the details have arrived.
    SetStateMemberDetail(memberCode);
}

void CardBookScene::OnArrowButton(bool isLeft) {
    PlaySound(PopupSoundType::Select);
    const auto& memberCharts = CardBookChartDataWrapper::DisplayList();
    if (memberCharts.empty()) return;
    const size_t currentIndex =
        size_t(std::ranges::find(memberCharts, selectedMember, &BookChart::ArtistCode) - memberCharts.begin());
    // Steps with wrap-around. Going left adds size - 1 instead of subtracting 1, because the index
    // is unsigned. With 5 members, left from index 0 gives (0 + 4) % 5 = 4 and right from index 4
    // gives (4 + 1) % 5 = 0. A member missing from the list has index 5, and the modulo still
    // gives a valid position.
    const size_t nextIndex = (currentIndex + (isLeft ? memberCharts.size() - 1 : 1)) % memberCharts.size();
    Start(OpenMemberDetail(memberCharts[nextIndex]->ArtistCode()));
}

void CardBookScene::SetStateMemberDetail(int16_t memberCode) {
    SetState(StateType::MemberDetail);
    selectedMember = memberCode;
    view().ShowMemberDetailLayout(LocaleControl::GetString(memberCardsTitleTextId));
    CardBookMemberDetailView::Param param;
    // For an unknown member code the page is still shown, with the empty defaults of Param.
    if (const Artist* artist = ArtistDataWrapper::GetData(memberCode)) {
        param.imagePath = artist->TutorialArtistImagePath();
        param.artistNameReading = artist->Name(), param.artistName = artist->RealName();
        param.birthday = artist->Birthday(), param.height = artist->data.height;
        param.blood = LocaleControl::GetString(artist->data.bloodType),
        param.hobby = LocaleControl::GetString(artist->data.hobby);
        param.specialskill = LocaleControl::GetString(artist->data.talent);
    }
    view().MemberDetailView().SetData(param);
    SetCategory(savedCategory);
}

void CardBookScene::SetCategory(CategoryType category) {
    savedCategory = category;
    // Moves the drop-down without raising its change event, so this doesn't call itself again.
    // Needed because SetStateMemberDetail also sets the filter, without a tap on the drop-down.
    if (category == CategoryType::Possession) view().CardBookCategoryView().SelectPossession();
    else view().CardBookCategoryView().SelectAll();
    // displayCards must be rebuilt first, since the list refresh takes its size and its entries
    // from there.
    UpdateDisplayCardList();
    RefreshMemberDetailList();
}

void CardBookScene::UpdateDisplayCardList() {
    // Cleared before the early return, so that a member without data shows an empty list and not
    // the cards of the previous member.
    displayCards.clear();
    CardBookArtistData* artistData = cardBook_ ? cardBook_->GetArtist(selectedMember) : nullptr;
    if (!artistData) return;
    for (CardBookBenefit& benefitCard : artistData->cardList)
        if (savedCategory == CategoryType::All || benefitCard.card) displayCards.push_back(&benefitCard);
    // Puts benefit-only cards first, because false sorts before true, and orders each group by
    // code. For example, benefit-only card 7 with ordinary cards 5 and 3 gives 7, 3, 5.
    std::ranges::sort(displayCards, {}, [](const CardBookBenefit* benefitCard) {
        return std::pair(!benefitCard->data->data.benefitOnly, benefitCard->data->Code());
    });
}

void CardBookScene::RefreshMemberDetailList() {
    view().MemberDetailView().CardBookCardListView().SetSlot(int(displayCards.size()),
                                                             [this](int index) { return GetCardParam(index); });
}

std::optional<CardAlbumCellView::Param> CardBookScene::GetCardParam(int cardIndex) const {
    // An index outside displayCards yields no parameters instead of reading past the end.
    if (cardIndex < 0 || cardIndex >= std::ssize(displayCards)) return {};
    const CardBookBenefit& benefitCard = *displayCards[size_t(cardIndex)];
    return CardAlbumCellView::Param{.cardImagePath = benefitCard.data->SmallImagePath(),
                                    .value = int(std::ranges::count(benefitCard.benefitDatas, true, &Benefit::Unlock)),
                                    .valueMax = int(benefitCard.benefitDatas.size()),
                                    .isNew = benefitCard.IsNew(),
                                    .isLock = !benefitCard.card};
}

// The functions below show a single card.

void CardBookScene::OnCardDetail(int cardIndex) {
    // Cards the player doesn't own are listed too under All, but can't be opened, as the detail
    // page dereferences the owned card.
    if (cardIndex < 0 || cardIndex >= std::ssize(displayCards) || !displayCards[size_t(cardIndex)]->card) return;
    PlaySound(PopupSoundType::Select);
    selectBenefitCard = displayCards[size_t(cardIndex)];
    SetStateCardDetail();
}

// Requires selectBenefitCard to be set and its card to be owned; OpenState and OnCardDetail make
// sure of both before they call this.
void CardBookScene::SetStateCardDetail() {
    SetState(StateType::CardDetail);
    view().ShowCardDetailLayout(LocaleControl::GetString(memberCardsTitleTextId));
    const CardDesign& cardDesign = *selectBenefitCard->data;
    CardBookCardDetailView::Param param;
    param.cardLargeInfo = GetCardLargeParam(*selectBenefitCard->card, true);
    if (const Artist* artist = cardDesign.ArtistData())
        param.nameReading = artist->RealName(), param.name = artist->Name();
    param.cardName = cardDesign.CardName();
    param.tabDatas = GetTabParams();
    view().CardBookCardDetailView().SetData(param);
}

// Builds one tab per benefit in the order of benefitDatas, so a tab's position is also the
// benefit's index. A benefit without a type is treated as a voice line, and the tab that matches
// playingBenefit is marked as playing.
CardBookCardDetailView::TabParams CardBookScene::GetTabParams() const {
    CardBookCardDetailView::TabParams tabParams;
    for (const Benefit* benefit : selectBenefitCard->benefitDatas)
        tabParams.push_back({.benefitImagePath = benefit->TitleImageURL(),
                             .benefitName = benefit->ButtonText(),
                             .type = benefit->data.benefitType.value_or(BenefitType::VOICE),
                             .isNew = benefit->isNew,
                             .isUnlock = benefit->Unlock,
                             .isRelease = benefit->isRelease(),
                             .isPlay = benefit == playingBenefit,
                             .releaseText = benefit->DisableText()});
    return tabParams;
}

void CardBookScene::RefreshCardDetailViewList() {
    // Updates only the tabs, without setting the large card again; does nothing if no card has
    // been selected yet.
    if (selectBenefitCard) view().CardBookCardDetailView().RefreshList(GetTabParams());
}

}
