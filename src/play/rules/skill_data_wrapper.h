/*
 * Declares a static registry of skills. Each raw row is wrapped in a Data object that holds both
 * the row and its parsed number lists, so callers never parse text themselves. Open has to come
 * before lookups, which otherwise find nothing.
 */
#pragma once
#include "play/rules/enums.h"
#include "records/asset/skills.h"

#include <functional>
#include <span>
#include <string>
#include <unordered_map>
#include <vector>

namespace velmorine {

// All card skills, keyed by code, with their number lists parsed.
class SkillDataWrapper {
public:
    using TextGetter = std::function<std::string(TextId)>;  // returns a text in the player's language

    // A default-constructed Data has empty lists, so its effect values all read as 0.
    struct Data {
        Data() = default;
        explicit Data(const SkillData& row);

        SkillData data;
        // Parsed once from the fields of the same names in `data`. Changing `data` later doesn't
        // update them.
        std::vector<int16_t> effectValue1, effectValue2, effectValue3;

        int16_t Code() const { return data.code; }
        int16_t ActivatePeriod() const { return data.activatePeriod; }
        int16_t ActivatePercent() const { return data.activatePercent; }
        int16_t ActivateDuration() const { return data.activateDuration; }
        int16_t SkillProduction() const { return data.skillProduction; }
        SkillType SkillEffectType() const { return data.skillEffectType; }
        int EffectValue1(size_t i) const { return At(effectValue1, i); }  // 0 if `i` is out of range
        int EffectValue2(size_t i) const { return At(effectValue2, i); }
        int EffectValue3(size_t i) const { return At(effectValue3, i); }
        int EffectValue1Count() const { return static_cast<int>(effectValue1.size()); }
        int EffectValue2Count() const { return static_cast<int>(effectValue2.size()); }
        int EffectValue3Count() const { return static_cast<int>(effectValue3.size()); }

        // Both names go through Describe, which fills in the effect value, so they depend on the
        // text source given to Open and are empty without it.
        std::string LocaleName() const { return Describe(data.localName); }
        std::string UpgradeLocaleName() const { return Describe(data.UpgradeLocalName); }
        static std::string GetJudgment(JUDGEMENT judgement);

    private:
        // Lists may differ in length between skills, so a missing entry reads as 0 instead of
        // running past the end.
        static int At(const std::vector<int16_t>& list, size_t i) { return i < list.size() ? list[i] : 0; }
        std::string Describe(TextId text) const;
    };

    // Replaces everything from an earlier Open, so pointers from GetData must not be kept across
    // this call or Close.
    static void Open(std::span<const SkillData> rows, TextGetter getText);
    static void Close();
    static bool IsOpened();
    static const Data* GetData(int16_t code);  // null if not found
    static const std::unordered_map<int16_t, Data>& Map();
};

}
