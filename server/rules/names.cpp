#include "foundation/text/utf8.h"
#include "network/command/account.h"
#include "player.h"
#include "records/asset/reference.h"

#include <algorithm>

// Nicknames, and the messages on name cards.
namespace velmorine::server {
namespace {

constexpr Sheet<InputCharRangeData> letters{"inputcharrangedata"};

struct RefusedWordData : IAsset {
    std::string word;
    static void Fields(auto& f) { IAsset::Fields(f), f("word", &RefusedWordData::word); }
};
constexpr Sheet<RefusedWordData> refusedWords{"refusedworddata"};

bool IsAllowed(const Visit& visit, char32_t letter) {
    return std::ranges::any_of(visit.content.Rows(letters), [letter](const InputCharRangeData& range) {
        return letter >= std::stoul(range.min, nullptr, 16) && letter <= std::stoul(range.max, nullptr, 16);
    });
}

// Rejects forbidden words, and characters that aren't allowed. `wrong` is the response code for those characters.
void CheckText(const Visit& visit, const std::string& text, int wrong) {
    for (std::string_view rest = text; !rest.empty();) Demand(IsAllowed(visit, CutCharacter(rest)), wrong);
    std::string small = text;
    for (char& letter : small)
        if (letter >= 'A' && letter <= 'Z') letter = char(letter - 'A' + 'a');
    for (const RefusedWordData& refused : visit.content.Rows(refusedWords))
        Demand(small.find(refused.word) == small.npos, ResponseCode::BAD_WORD);
}

void CheckName(Visit& visit, const std::string& name) {
    const int64_t length = Utf16Length(name);
    Demand(length >= Setting(visit, GameConfig::NICKNAME_MINIMUM_LENGTH, 2) &&
               length <= Setting(visit, GameConfig::NICKNAME_MAXIMUM_LENGTH, 12) && name.find(' ') == name.npos,
           ResponseCode::BAD_NICKNAME);
    CheckText(visit, name, ResponseCode::BAD_NICKNAME);
    Demand(!visit.store.CountWith(players.name, "nickname", name), ResponseCode::DUPLICATE_NICKNAME);
}

}

void AddNames(Rules& rules) {
    rules.ForShowcase([](Visit& visit) { visit.player.conditionMessage = "Encore! Encore! ♪"; });
    rules.On(AccountCommand::isValidNickname, CheckName);
    rules.On(AccountCommand::entryNickname, [](Visit& visit, const std::string& name) {
        Demand(visit.player.nickname.empty(), ResponseCode::BAD_NICKNAME);
        CheckName(visit, name);
        visit.player.nickname = name;
    });
    rules.On(AccountCommand::changeNickname, [](Visit& visit, const std::string& name) {
        CheckName(visit, name);
        network::Player& player = visit.player;
        if (player.nickChangeCount++ == 0) player.nickname = name;  // the first change is free
        else if (player.nicknameChanger > 0) player.nickname = name, --player.nicknameChanger;
        else {
            Pay(visit, Money::Diamond, int(Setting(visit, GameConfig::NICKNAME_CHANGE_DIAMOND_COST, 50)));
            player.nickname = name;
        }
    });
    rules.On(AccountCommand::changeConditionMessage, [](Visit& visit, const std::string& message) {
        const int64_t longest = Setting(visit, GameConfig::CONDITION_MAXIMUM_LENGTH, 20);
        Demand(int64_t(Utf16Length(message)) <= longest, ResponseCode::BAD_WORD);
        CheckText(visit, message, ResponseCode::BAD_WORD);
        visit.player.conditionMessage = message;
    });
}

}
