/*
 * Joins a card's entity with the matching table rows and derives names, images and experience from
 * them. SetAccount() does the lookups, so changing the entity's code, grade or level directly
 * leaves the row pointers on the old rows. AddExp() is the exception that moves level, stats and
 * balance row together. When a row is missing, the getters here return an empty or zero value.
 */
#include "state/cards/card.h"

#include "basic/tunables/inventory.h"
#include "masterdata/preload_control.h"
#include "records/growth/special_effects.h"

namespace velmorine {

void Card::SetAccount(CardEntity entity) {
    // This has to come first because Code(), Grade() and Level() read from Entity.
    Entity = entity;
    Data = CardDataWrapper::GetData(Code());
    BalanceData = CardBalanceDataWrapper::GetData(Entity.growthType, Grade(), Level());
    gradeData = CardGradeDataWrapper::GetData(Grade());
    const auto skillCode = Data ? Data->SkillID(Grade()) : std::nullopt;
    SkillData = skillCode ? SkillDataWrapper::GetData(*skillCode) : nullptr;
}

CardList Card::ConvertCardList(const RecentProvide& reward) {
    CardList cards;
    for (auto& entity : reward.ToCard()) cards.emplace_back(std::make_shared<Card>(entity))->IsNew = true;
    return cards;
}

// `Entity.exp` is a running total. With 1250 in total and 1000 in the current level's row, the
// result is 250.
int Card::Exp() const { return BalanceData ? Entity.exp - BalanceData->data.cardAccrueExp : 0; }

std::string Card::CardName() const { return Data ? Data->CardName() : ""; }
std::string Card::ThemeName() const {
    const Theme* theme = Data ? Data->ThemeData() : nullptr;
    return theme ? theme->Name() : "";
}
std::string Card::ArtistName() const {
    const Artist* artist = Data ? Data->ArtistData() : nullptr;
    return artist ? artist->Name() : "";
}
std::string Card::AlbumName() const {
    const AlbumInfo* album = Data ? Data->AlbumData() : nullptr;
    return album ? album->Name() : "";
}
DateTime Card::AlbumReleaseTime() const {
    const AlbumInfo* album = Data ? Data->AlbumData() : nullptr;
    return album ? album->ReleaseTime() : DateTime();
}

static WWWFile::DownloadPath GetSignImagePath(const Card& card, WWWFile::DownloadPath Artist::* imagePath) {
    // IsSign() is false if Data is null, so Data needs no check of its own.
    const Artist* artist = card.IsSign() ? card.Data->ArtistData() : nullptr;
    return artist ? artist->*imagePath : WWWFile::DownloadPath();
}
WWWFile::DownloadPath Card::SignImageSmallPath() const { return GetSignImagePath(*this, &Artist::SignImageSmallPath); }
WWWFile::DownloadPath Card::SignImageLargePath() const { return GetSignImagePath(*this, &Artist::SignImageLargePath); }

// Enabling keeps the stored power if the card has no power effect or if the effect has no strength
// for the card's grade.
void Card::SetSpecialEffectEnable(bool isEnabled) {
    Entity.isSpecialEffectEnable = isEnabled;
    if (!isEnabled) return void(Entity.specialEffectPower = 0);
    if (!Data) return;
    for (const SpecialEffectInfo* effect : Data->SpecialEffect())  // the last of several power effects applies
        if (effect->data.type == SpecialEffectType::POWER)
            Entity.specialEffectPower = StrengthOf(effect->data, Grade()).value_or(Entity.specialEffectPower);
}

static int GainedExp(const Card& card, const Card& material, CardIntensifyType outcome) {
    using Tunables = InventoryTunables;
    // IsSameCard() compares artists, so a different card of the same artist also counts as the
    // same card here.
    return growth::GainedExp(material.MaterialExp(), outcome, card.IsSameCard(material),
                             {Tunables::MaterialBonus, Tunables::LevelupBonusPerfect, Tunables::LevelupBonusSPerfect});
}
// Assumes the GOOD outcome, so AddExp() can add a different amount when the outcome is another
// one.
int Card::GetMaterialExp(const Card& material) const { return GainedExp(*this, material, CardIntensifyType::GOOD); }

void Card::AddExp(const Card& material, CardIntensifyType outcome) {
    Entity.exp += GainedExp(*this, material, outcome);
    // If no row matches, the added experience remains but level and stats keep their old values.
    // The grade doesn't change, so `gradeData` and `SkillData` need no new lookup.
    CardBalance* newStats = CardBalanceDataWrapper::GetDataWithAccrueExp(Grade(), Entity.growthType, Entity.exp);
    if (!newStats) return;
    BalanceData = newStats;
    Entity.level = newStats->data.level, Entity.energy = newStats->data.energy, Entity.score = newStats->data.score;
}

void Card::Preload(const std::string& preloadKey, bool isLarge) const {
    if (!Data) return;
    if (isLarge) Data->PreloadLarge(preloadKey, Grade());
    else Data->PreloadSmall(preloadKey, Grade());
    const Artist* artist = Data->ArtistData();
    if (!artist) return;
    PreloadControl::AddDownloadPath(preloadKey, isLarge ? artist->SignImageLargePath : artist->SignImageSmallPath);
    if (isLarge) PreloadControl::AddDownloadPath(preloadKey, artist->NameImagePath());
}

std::vector<int64_t> GetObjectIdList(const CardList& cards) {
    std::vector<int64_t> ids;
    for (auto& card : cards)
        if (card) ids.push_back(card->ObjectId());
    return ids;
}

}
