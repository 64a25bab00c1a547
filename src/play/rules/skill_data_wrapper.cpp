/*
 * Keeps the skill table in one static state that the whole program shares. Open parses the rows
 * into a map and stores the text source, lookups then read from both, and Close empties them
 * again.
 */
#include "play/rules/skill_data_wrapper.h"

#include "foundation/text/replace_all.h"
#include "records/asset/lists.h"

namespace velmorine {

static struct {
    bool isOpened = false;
    std::unordered_map<int16_t, SkillDataWrapper::Data> map;
    SkillDataWrapper::TextGetter getText;
} state;

SkillDataWrapper::Data::Data(const SkillData& row)
    : data(row),
      effectValue1(ReadNumbers(row.effectValue1)),
      effectValue2(ReadNumbers(row.effectValue2)),
      effectValue3(ReadNumbers(row.effectValue3)) {}

std::string SkillDataWrapper::Data::Describe(TextId textId) const {
    constexpr TextId noSkillTextId = 42'000'000;
    // Before Open and after Close there is no text source, and calling an empty std::function
    // would throw.
    if (!state.getText) return "";
    // Types outside the range from ScoreUp up to, but not including, Non get a fixed text instead
    // of their own.
    if (SkillEffectType() < SkillType::ScoreUp || SkillEffectType() >= SkillType::Non)
        return state.getText(noSkillTextId);
    // ScoreUp shows the first number of its second list, other types that of their first. A value
    // of 15 turns "{0}%" into "15%".
    const int value = SkillEffectType() == SkillType::ScoreUp ? EffectValue2(0) : EffectValue1(0);
    return ReplaceAll(state.getText(textId), "{0}", std::to_string(value));
}

std::string SkillDataWrapper::Data::GetJudgment(JUDGEMENT judgement) {
    constexpr TextId judgementTextIds[] = {30'210'000, 30'210'003, 30'210'002, 30'210'001};  // indexed by JUDGEMENT
    // A negative judgement becomes a huge index here, so the single upper bound check rejects it
    // too.
    const auto index = static_cast<size_t>(judgement);
    return state.getText && index < std::size(judgementTextIds) ? state.getText(judgementTextIds[index]) : "";
}

void SkillDataWrapper::Open(std::span<const SkillData> rows, TextGetter getText) {
    state = {.isOpened = true, .map = {}, .getText = std::move(getText)};
    // `emplace` keeps the first row if a code occurs twice.
    for (auto& row : rows) state.map.emplace(row.code, row);
}
void SkillDataWrapper::Close() { state = {}; }
bool SkillDataWrapper::IsOpened() { return state.isOpened; }
const std::unordered_map<int16_t, SkillDataWrapper::Data>& SkillDataWrapper::Map() { return state.map; }
const SkillDataWrapper::Data* SkillDataWrapper::GetData(int16_t code) {
    const auto found = state.map.find(code);
    return found == state.map.end() ? nullptr : &found->second;
}

}
