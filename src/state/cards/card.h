#pragma once
#include "play/rules/skill_data_wrapper.h"
#include "records/entity/rewards.h"
#include "records/growth/card_growth.h"
#include "state/cards/card_balance.h"
#include "state/cards/card_design.h"
#include "state/cards/card_grades.h"

namespace velmorine {

class Card;
using CardRef = std::shared_ptr<Card>;
using CardList = std::vector<CardRef>;

// A copy of a card design, with its own grade and level. Store references as CardRef, which remain valid after the card
// has been sold or used up.
class Card {
public:
    explicit Card(CardEntity entity) { SetAccount(std::move(entity)); }
    void SetAccount(CardEntity entity);  // replaces the card's data and looks up the matching table rows
    CardRef Copy() const { return std::make_shared<Card>(Entity); }
    // Returns the cards contained in a reward, marked as new.
    static CardList ConvertCardList(const RecentProvide& provide);

    CardEntity Entity;
    CardDesign* Data = nullptr;          // null if the master data has no such card
    CardBalance* BalanceData = nullptr;  // like the next two members, null if there is no matching table row
    CardGradeInfo* gradeData = nullptr;
    const SkillDataWrapper::Data* SkillData = nullptr;
    bool IsMaterial = false, IsNew = false;

    int64_t ObjectId() const { return Entity.objectId; }
    int16_t Code() const { return Entity.card; }
    CardGrade Grade() const { return Entity.grade; }
    int Level() const { return Entity.level; }
    int MaxLevel() const { return gradeData ? gradeData->data.maxLevel : 0; }
    bool IsMaxLevel() const { return gradeData && Level() >= MaxLevel(); }
    int AccrueExp() const { return Entity.exp; }
    int Exp() const;  // experience gained since reaching the current level
    int MaxExp() const { return GetBalanceValue(&CardBalanceData::cardExp); }
    int MaterialExp() const { return GetBalanceValue(&CardBalanceData::materialExp); }
    int MaterialPrice() const { return GetBalanceValue(&CardBalanceData::materialPrice); }
    int SellPrice() const { return GetBalanceValue(&CardBalanceData::sellPrice); }
    int UpgradePrice() const { return gradeData ? gradeData->data.upgradePrice : 0; }
    double GradeValue() const { return gradeData ? gradeData->data.gradeValue : 0; }
    int Score() const { return Entity.score; }
    int Energy() const { return Entity.energy; }
    int SumScore() const { return Entity.score + Entity.totalExtScore; }
    int SumEnergy() const { return Entity.energy + Entity.totalExtEnergy; }
    int StatSummary() const { return SumScore() + SumEnergy(); }
    int16_t Attribute() const { return Data ? Data->data.attribute : -1; }
    int16_t AlbumCode() const { return Data ? Data->data.album : -1; }
    int16_t ThemeCode() const { return Data ? Data->data.theme : -1; }
    int16_t ArtistCode() const { return Data ? Data->data.artist : -1; }
    std::string CardName() const, ThemeName() const, ArtistName() const, AlbumName() const;
    DateTime AlbumReleaseTime() const;
    bool IsBenefit() const { return Data && Data->data.benefitOnly; }
    bool IsSign() const { return Data && Data->data.type != CardType::Normal; }
    bool IsPrism() const { return Data && Data->data.type == CardType::Prism; }
    bool IsAnimation() const { return Grade() > CardGrade::A; }
    // Images of the artist's signature. Currently, the paths are always empty (see Artist::SignImageSmallPath).
    WWWFile::DownloadPath SignImageSmallPath() const, SignImageLargePath() const;
    bool IsEquip() const { return Entity.isEquip; }
    bool IsLock() const { return Entity.isLock; }
    void SetSpecialEffectEnable(bool isEnabled);  // also updates `Entity.specialEffectPower`

    bool IsSameCard(const Card& other) const { return Data && other.Data && ArtistCode() == other.ArtistCode(); }
    int GetMaterialExp(const Card& material) const;
    void AddExp(const Card& material, CardIntensifyType outcome);  // to preview a level-up, call this on a copy
    void Preload(const std::string& preloadKey, bool isLarge) const;

private:
    int GetBalanceValue(int32_t CardBalanceData::* field) const { return BalanceData ? BalanceData->data.*field : 0; }
};

// Returns the cards' ids in the same order, skipping null cards.
std::vector<int64_t> GetObjectIdList(const CardList& cards);

}
