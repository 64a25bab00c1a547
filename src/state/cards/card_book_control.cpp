#include "state/cards/card_book_control.h"

#include "foundation/event/broadcast_tunnel.h"
#include "masterdata/player/ask.h"
#include "network/api_except_control.h"
#include "network/command/cards.h"
#include "play/loading/game_control.h"
#include "state/cards/inventory_control.h"
#include "state/profile/mission_control.h"

#include <algorithm>

namespace velmorine {

using Control = CardBookControl;
constexpr int ok = ResponseCode::OK;

void Control::Open(BookRef book) {
    Close();
    CardBook = std::move(book);
}
void Control::Close() { CardBook.reset(), FriendshipList.clear(); }

void Control::SignOut() {
    Close();
    for (Benefit& benefit : BenefitDataWrapper::Map()) benefit.Unlock = benefit.IsForAll();  // for the next player
    unlockableList_.clear();
    isNewMark_ = IsShortCut = false;
    GameControl::AlbumNewMarkOnLobbyStatus = GameControl::NewMarkOnLobbyStatus::None;
    IsLobbyNewMark.Set(false);
    ClearCardBookStateType();
}

// Requests for the book's content

Answer<Control::Loaded> Control::GetList(int64_t user) {
    Answer<Loaded> answer;
    const auto loaded = std::make_shared<Loaded>();
    const auto keep = [=](const std::vector<CardBookBenefitEntity>& members) {
        loaded->book = std::make_shared<velmorine::CardBook>(members);
        if (user == UserControl::ObjectId()) Open(loaded->book);
    };
    CoroutineTaskManager::AddTask(
        player::Follow(CardBookCommand::getBenefitList(user), keep, [=, take = answer.Taker()](int code) {
            loaded->code = code;
            take(std::move(*loaded));
        }));
    return answer;
}

Control::Code Control::GetDetail(int64_t user, int16_t artist) {
    return Ask(CardBookCommand::getDetail(user, artist), [=](const CardBookDetailEntity& detail) {
        if (user != UserControl::ObjectId()) return;
        for (const int16_t code : detail.benefitID)
            if (Benefit* benefit = BenefitDataWrapper::GetData(code)) benefit->Unlock = true;
        CardBookArtistData* member = CardBook ? CardBook->GetArtist(artist) : nullptr;
        if (!member) return;
        for (auto& best : detail.cardHistory)
            if (CardBookBenefit* entry = member->Find(best.cardID))
                entry->SetCard(best.cardID, CardGrade(best.max_grade), best.level);
    });
}

Control::Code Control::Unlock(int16_t code) {
    return Ask(CardBookCommand::unlock(code), [code](std::vector<CardEntity> cards) -> host::Routine {
        if (Benefit* benefit = BenefitDataWrapper::GetData(code)) benefit->Unlock = true;
        if (CardBook) CardBook->AddChartRate(code);
        for (const CardEntity& card : cards) InventoryControl::UpdateCardStatus(card);
        co_await getFriendshipList();  // missions count friendship levels
        getUnlockableBenefitCardList();
        if (const Benefit* benefit = BenefitDataWrapper::GetData(code))
            MissionControl::CardBenefitUnlock(benefit->Id());
    });
}

Control::Code Control::getFriendshipList() {
    Code answer;
    const auto keep = [](const std::vector<Friendship>& list) {
        FriendshipList.clear();
        for (const Friendship& friendship : list) FriendshipList[friendship.artistID] = friendship;
    };
    CoroutineTaskManager::AddTask(
        player::Follow(CardBookCommand::getFriendshipList(), keep, [take = answer.Taker()](int code) {
            if (code != ok) FriendshipList.clear();
            take(code);
        }));
    return answer;
}

Control::Code Control::getUnlockableBenefitCardList() {
    return Ask(CardBookCommand::getUnlockableBenefitcardList(), [](std::vector<int16_t>& cards) {
        unlockableList_ = std::move(cards);
        IsLobbyNewMark.Set(!unlockableList_.empty());
    });
}

Control::Code Control::hasUnlockableBenefit() {
    Code answer;
    CoroutineTaskManager::AddTask([](std::function<void(int)> take) -> host::Routine {
        int code = co_await Ask(CardBookCommand::hasUnlockableBenefit(), [](bool has) { IsLobbyNewMark.Set(has); });
        if (code == ok) code = co_await getUnlockableBenefitCardList();
        take(code);
    }(answer.Taker()));
    return answer;
}

// Registration of new cards

Control::Code Control::Regist(const CardList& cards) {
    const std::vector<int64_t> ids = GetObjectIdList(cards);
    if (ids.empty()) return AtOnce(ok);
    auto call = CardBookCommand::regist(ids);
    call.setExternalOption(ApiExceptControl::FLAG_IGNORE);  // on failure, the next sign-in registers them
    return Ask(std::move(call), [cards] {
        isNewMark_ = true;
        UpdateTunnel::Notify(NewMark::Update, {"MyRoom", "CardBook"});
        AddUnlockableList(cards);
    });
}

static CardList WithoutHeld(const auto& cards) {
    CardList others;
    for (const CardRef& card : cards)
        if (card && !(Control::CardBook && Control::CardBook->IsContains(card.get()))) others.push_back(card);
    return others;
}
Control::Code Control::Regist(const CardRef& card) { return Regist(WithoutHeld(CardList{card})); }
Control::Code Control::Regist(const CardMap& cards) { return Regist(WithoutHeld(cards)); }
CardList Control::ExtractCardList(const RecentProvide& provide) { return WithoutHeld(Card::ConvertCardList(provide)); }
Control::Code Control::Regist(const std::vector<RecentProvide>& provides) {
    CardList all;
    for (auto& provide : provides) std::ranges::move(ExtractCardList(provide), std::back_inserter(all));
    return Regist(all);
}

// Badges

static bool IsPayable(const Benefit& benefit) {  // only benefits that cost gems get a badge
    const auto has = [&] {
        switch (benefit.ItemCategory()) {
            case ItemCategory::QX47_Ruby: return UserControl::QX47_Ruby();
            case ItemCategory::QX47_Sapphire: return UserControl::QX47_Sapphire();
            case ItemCategory::QX47_Emerald: return UserControl::QX47_Emerald();
            default: return -1;
        }
    }();
    return !benefit.Unlock && has >= 0 && has >= benefit.data.price;
}

void Control::AddUnlockableList(const CardList& cards) {
    for (const CardRef& card : cards) {
        const auto isDue = [&](const Benefit* benefit) {
            const auto& grade = benefit->data.grade;
            return (!grade || card->Grade() >= *grade) && IsPayable(*benefit);
        };
        if (card && !UnlockableCard(card->Code()) &&
            std::ranges::any_of(BenefitDataWrapper::GetDataFromCardDataCode(card->Code()), isDue))
            unlockableList_.push_back(card->Code());
    }
    CheckUnlockableList();
}

void Control::CheckUnlockableList() {
    std::erase_if(unlockableList_, [](int16_t card) {
        return std::ranges::none_of(BenefitDataWrapper::GetDataFromCardDataCode(card),
                                    [](const Benefit* benefit) { return IsPayable(*benefit); });
    });
    IsLobbyNewMark.Set(!unlockableList_.empty());
}

const Friendship* Control::GetFriendship(int16_t artist) {
    const auto found = FriendshipList.find(artist);
    return found == FriendshipList.end() ? nullptr : &found->second;
}

static bool IsBookKnown() {
    return GameControl::AlbumNewMarkOnLobbyStatus == GameControl::NewMarkOnLobbyStatus::Disabled;
}
bool Control::IsMarked() { return BenefitDataWrapper::IsNewMark || (IsLobbyNewMark() && !IsBookKnown()); }
bool Control::IsMarked(int16_t artist) {
    const CardBookArtistData* page = CardBook ? CardBook->GetArtist(artist) : nullptr;
    return (page && std::ranges::any_of(page->cardList, &CardBookBenefit::IsNew)) ||
           (UnlockableArtist(artist) && !IsBookKnown());
}

bool Control::UnlockableCard(int16_t card) { return std::ranges::count(unlockableList_, card); }
bool Control::UnlockableArtist(int16_t artist) {
    return std::ranges::any_of(unlockableList_, [=](int16_t code) {
        const CardDesign* card = CardDataWrapper::GetData(code);
        return card && card->data.artist == artist;
    });
}

}
