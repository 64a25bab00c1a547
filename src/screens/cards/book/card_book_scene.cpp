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

using Book = CardBookControl;

static Setting<CardBookScene::CategoryType> category{"cardbook_category_type", CardBookScene::CategoryType::All};

host::Routine CardBookScene::Preload(std::function<void()> callback) {
    if (Book::CardBook) Book::CardBook->Preload("CardBook");
    co_await PreloadControl::PreloadTexture("CardBook");
    if (Book::StateType == StateType::Chart) {
        co_await Book::getFriendshipList();
        co_await Book::getUnlockableBenefitCardList();
    } else {
        co_await Book::GetDetail(UserControl::ObjectId(), Book::ChartIndex);
    }
    callback();
}

void CardBookScene::OnOpen() {
    capabilities.insert("topView");
    BgmPlayer::PlaySingle(AssetPathControl::BGM_MY_ROOM, true, SoundControl::BGM_VOLUME, true);
    book_ = Book::CardBook;
    BindViews();
    view().CardBookCategoryView().Initialize(LocaleControl::GetString(20404020), LocaleControl::GetString(20404056));
    view().object().visible = false;
}

void CardBookScene::BindViews() {
    view().BindEvent(CardBookView::TouchEvent::MovieEnd, [this] { OnMovieEnd(); });
    view().ChartView().BindEvent(CardBookChartView::EventType::MemberDetail, [this](int member) {
        PlaySound(PopupSoundType::Select);
        Start(OpenMember(int16_t(member)));
    });

    using Member = CardBookMemberDetailView::EventType;
    CardBookMemberDetailView& member = view().MemberDetailView();
    member.BindEvent(Member::LeftArrow, [this] { OnArrowButton(true); });
    member.BindEvent(Member::RightArrow, [this] { OnArrowButton(false); });
    member.CardBookCardListView().BindEvent(CardBookCardListView::EventType::CardDetail,
                                            [this](int index) { OnCardDetail(index); });

    using Choice = CardBookCategoryView::TouchEvent;
    CardBookCategoryView& choice = view().CardBookCategoryView();
    for (Choice event : {Choice::Select, Choice::Expand})
        choice.BindEvent(event, [] { PlaySound(PopupSoundType::Small); });
    for (auto [event, type] :
         {std::pair(Choice::All, CategoryType::All), std::pair(Choice::Possession, CategoryType::Possession)})
        choice.BindEvent(event, [this, type] { PlaySound(PopupSoundType::Small), SetCategory(type); });

    using Card = CardBookCardDetailView::EventType;
    CardBookCardDetailView& card = view().CardBookCardDetailView();
    card.BindEvent(Card::CardDetail, [this] { OnDetail(); });
    card.BindEvent(Card::BenefitDetail, [this](int index) { Start(OnBenefitDetail(index)); });
    card.BindEvent(Card::BenefitPhoto, [this](int index) { Start(OnPhoto(index)); });
    card.BindEvent(Card::BenefitVoice, [this](int index) { Start(OnVoice(index)); });
    card.BindEvent(Card::BenefitMovie, [this](int index) { OnMovie(index); });
}

void CardBookScene::OnLayout() {
    LoadingIndicator::Complete();
    Fade::Close();
    if (TopView* bar = TopView::Instance()) bar->Active();
    BackgroundImage::NormalLayout(1);
    view().object().visible = true;
    Enter(Book::StateType, Book::ChartIndex, Book::CardID);
    Book::ClearCardBookStateType();
}

void CardBookScene::Enter(StateType state, int16_t member, int card) {
    if (state == StateType::Chart) return SetStateChart();
    Book::IsShortCut = true;
    selectMember = member;
    if (state == StateType::CardDetail && book_)
        if (CardBookArtistData* page = book_->GetArtist(member))
            if (CardBookBenefit* entry = page->Find(int16_t(card)); entry && entry->card) {
                selectBenefitCard = entry;
                return SetStateCardDetail();
            }
    SetStateMemberDetail(member);  // also the fallback if the player has never owned the card
}

void CardBookScene::OnClose() {
    StopVoice();
    BgmPlayer::ResumeAll();  // a movie may have paused the music, and the next screen may continue it
    Book::IsShortCut = false;
    if (InventoryControl::State != InventoryState::Info)  // keep the saved state if the player returns to it
        InventoryControl::SaveSceneState({}, {});
    using Status = GameControl::NewMarkOnLobbyStatus;
    if (GameControl::AlbumNewMarkOnLobbyStatus == Status::Displayed)
        GameControl::AlbumNewMarkOnLobbyStatus = Status::Disabled;
}

void CardBookScene::OnBack() {
    if (view().IsMovieShown()) return OnMovieEnd();
    PlaySound(PopupSoundType::Cancel);
    const SCENE_TYPE before = SceneControl::PrevSceneId();
    switch (StateType(State())) {
        case StateType::CardDetail:
            StopVoice(), StopMovie();
            if (before != SCENE_TYPE::Inventory || !Book::IsShortCut) return SetStateMemberDetail(selectMember);
            InventoryControl::SetInventoryStateType(InventoryState::Info);
            break;
        case StateType::MemberDetail: Start(ReturnToChart()); return;
        case StateType::Chart: Book::CheckNewMark(); break;
        default: return;  // another scene is already opening
    }
    LoadingIndicator::Active();
    SetStateOpenScene(before, true);
}

// The chart of all members

void CardBookScene::SetStateChart() {
    SetState(StateType::Chart);
    CardBookChartView::Param param;
    if (book_)
        for (const CardBookChart& chart : book_->ChartList) param.cellParams.push_back(GetChartParam(chart));
    view().ShowChartLayout(LocaleControl::GetString(30600011));
    view().ChartView().Refresh(std::move(param));
    PresenterFactory::Open(PresenterFactory::Type::TutorialHelp, TutorialHelpParam{TutorialHelpTunables::STATE::Album});
}

CardBookChartCellView::Param CardBookScene::GetChartParam(const CardBookChart& chart) {
    const int16_t code = chart.ArtistCode();
    CardBookChartCellView::Param param;
    param.member = code, param.rate = chart.Rate();
    param.imagePath = chart.Data->CardBookPhotoPath(), param.namePath = chart.Data->CardBookNamePath();
    param.isNewBenefit = Book::IsMarked(code);
    if (const Friendship* friendship = Book::GetFriendship(code))
        param.level = friendship->level, param.friendship_Now = friendship->friendship;
    if (const FriendshipLevel* level = FriendshipWrapper::GetArtistLevel(code, int16_t(param.level)))
        param.friendship_Next = level->NextFriendship();
    if (const Artist* artist = ArtistDataWrapper::GetData(code))
        param.name = artist->NameBesideImage(), param.artistColor = artist->ColorCode();
    return param;
}

host::Routine CardBookScene::ReturnToChart() {
    {
        const auto busy = LoadingIndicator::Hold();
        co_await Book::getFriendshipList();
        co_await Book::getUnlockableBenefitCardList();
    }
    SetStateChart();
}

// A member's cards

host::Routine CardBookScene::OpenMember(int16_t member) {
    {
        const auto busy = LoadingIndicator::Hold();
        co_await Book::GetDetail(UserControl::ObjectId(), member);
    }
    SetStateMemberDetail(member);
}

void CardBookScene::OnArrowButton(bool isLeft) {
    PlaySound(PopupSoundType::Select);
    const auto& all = CardBookChartDataWrapper::DisplayList();
    const size_t place = size_t(std::ranges::find(all, selectMember, &BookChart::ArtistCode) - all.begin());
    if (!all.empty()) Start(OpenMember(all[(place + (isLeft ? all.size() - 1 : 1)) % all.size()]->ArtistCode()));
}

void CardBookScene::SetStateMemberDetail(int16_t member) {
    SetState(StateType::MemberDetail);
    selectMember = member;
    view().ShowMemberDetailLayout(LocaleControl::GetString(30100100));
    CardBookMemberDetailView::Param param;
    if (const Artist* artist = ArtistDataWrapper::GetData(member)) {
        param.imagePath = artist->TutorialArtistImagePath();
        param.artistNameReading = artist->Name(), param.artistName = artist->RealName();
        param.birthday = artist->Birthday(), param.height = artist->data.height;
        param.blood = LocaleControl::GetString(artist->data.bloodType),
        param.hobby = LocaleControl::GetString(artist->data.hobby);
        param.specialskill = LocaleControl::GetString(artist->data.talent);
    }
    view().MemberDetailView().SetData(param);
    SetCategory(category);
}

void CardBookScene::SetCategory(CategoryType type) {
    category = type;
    if (type == CategoryType::Possession) view().CardBookCategoryView().SelectPossession();
    else view().CardBookCategoryView().SelectAll();
    UpdateDisplayCardList();
    RefreshMemberDetailList();
}

void CardBookScene::UpdateDisplayCardList() {
    displayCards.clear();
    CardBookArtistData* member = book_ ? book_->GetArtist(selectMember) : nullptr;
    if (!member) return;
    for (CardBookBenefit& entry : member->cardList)
        if (category == CategoryType::All || entry.card) displayCards.push_back(&entry);
    std::ranges::sort(displayCards, {}, [](const CardBookBenefit* entry) {
        return std::pair(!entry->data->data.benefitOnly, entry->data->Code());
    });
}

void CardBookScene::RefreshMemberDetailList() {
    view().MemberDetailView().CardBookCardListView().SetSlot(int(displayCards.size()),
                                                             [this](int index) { return GetCardParam(index); });
}

std::optional<CardAlbumCellView::Param> CardBookScene::GetCardParam(int index) const {
    if (index < 0 || index >= std::ssize(displayCards)) return {};
    const CardBookBenefit& entry = *displayCards[size_t(index)];
    return CardAlbumCellView::Param{.cardImagePath = entry.data->SmallImagePath(),
                                    .value = int(std::ranges::count(entry.benefitDatas, true, &Benefit::Unlock)),
                                    .valueMax = int(entry.benefitDatas.size()),
                                    .isNew = entry.IsNew(),
                                    .isLock = !entry.card};
}

// A single card

void CardBookScene::OnCardDetail(int index) {
    if (index < 0 || index >= std::ssize(displayCards) || !displayCards[size_t(index)]->card) return;
    PlaySound(PopupSoundType::Select);
    selectBenefitCard = displayCards[size_t(index)];
    SetStateCardDetail();
}

void CardBookScene::SetStateCardDetail() {
    SetState(StateType::CardDetail);
    view().ShowCardDetailLayout(LocaleControl::GetString(30100100));
    const CardDesign& design = *selectBenefitCard->data;
    CardBookCardDetailView::Param param;
    param.cardLargeInfo = GetCardLargeParam(*selectBenefitCard->card, true);
    if (const Artist* artist = design.ArtistData()) param.nameReading = artist->RealName(), param.name = artist->Name();
    param.cardName = design.CardName();
    param.tabDatas = GetTabParams();
    view().CardBookCardDetailView().SetData(param);
}

CardBookCardDetailView::Tabs CardBookScene::GetTabParams() const {
    CardBookCardDetailView::Tabs tabs;
    for (const Benefit* benefit : selectBenefitCard->benefitDatas)
        tabs.push_back({.benefitImagePath = benefit->TitleImageURL(),
                        .benefitName = benefit->ButtonText(),
                        .type = benefit->data.benefitType.value_or(BenefitType::VOICE),
                        .isNew = benefit->isNew,
                        .isUnlock = benefit->Unlock,
                        .isRelease = benefit->isRelease(),
                        .isPlay = benefit == speakingBenefit,
                        .releaseText = benefit->DisableText()});
    return tabs;
}

void CardBookScene::RefreshCardDetailViewList() {
    if (selectBenefitCard) view().CardBookCardDetailView().RefreshList(GetTabParams());
}

}
