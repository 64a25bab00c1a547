/*
 * Checks and changes nicknames and condition messages. A nickname has to pass CheckName() before
 * it is stored or paid for; a condition message only has its length, characters and words checked.
 * The first nickname is set once through entryNickname, and all later ones go through
 * changeNickname, which decides what the change costs.
 */
#include "foundation/text/utf8.h"
#include "network/command/account.h"
#include "player.h"
#include "records/asset/reference.h"

#include <algorithm>

namespace velmorine::server {
namespace {

constexpr Sheet<InputCharRangeData> allowedCharacterSheet{"inputcharrangedata"};

struct ForbiddenWordData : IAsset {
    std::string word;
    static void VisitFields(auto& visit) { IAsset::VisitFields(visit), visit("word", &ForbiddenWordData::word); }
};
constexpr Sheet<ForbiddenWordData> forbiddenWordSheet{"refusedworddata"};

// The table gives each range as hexadecimal text, with both ends included: a row from 41 to 5A
// allows A to Z. An empty table allows nothing.
bool IsAllowedCharacter(const RequestContext& context, char32_t character) {
    return std::ranges::any_of(
        context.content.Rows(allowedCharacterSheet), [character](const InputCharRangeData& range) {
            return character >= std::stoul(range.min, nullptr, 16) && character <= std::stoul(range.max, nullptr, 16);
        });
}

// Rejects forbidden words and characters. `invalidCharacterError` is the response code for forbidden characters.
void CheckText(const RequestContext& context, const std::string& text, int invalidCharacterError) {
    // ConsumeCharacter() removes the character it returns from the front of the view, which is
    // what ends this loop.
    for (std::string_view remainingText = text; !remainingText.empty();)
        Require(IsAllowedCharacter(context, ConsumeCharacter(remainingText)), invalidCharacterError);
    // Only A to Z are converted, so the table has to list its words in lower case. A word is also
    // found in the middle of a longer one.
    std::string lowerCase = text;
    for (char& character : lowerCase)
        if (character >= 'A' && character <= 'Z') character = char(character - 'A' + 'a');
    for (const ForbiddenWordData& forbiddenWord : context.content.Rows(forbiddenWordSheet))
        Require(lowerCase.find(forbiddenWord.word) == lowerCase.npos, ResponseCode::BAD_WORD);
}

void CheckName(RequestContext& context, const std::string& name) {
    const int64_t length = Utf16Length(name);
    Require(length >= Setting(context, GameConfig::NICKNAME_MINIMUM_LENGTH, 2) &&
                length <= Setting(context, GameConfig::NICKNAME_MAXIMUM_LENGTH, 12) && name.find(' ') == name.npos,
            ResponseCode::BAD_NICKNAME);
    CheckText(context, name, ResponseCode::BAD_NICKNAME);
    // Comes last, so the store is only searched for names that pass all other checks.
    Require(!context.store.CountRecordsWith(players.name, "nickname", name), ResponseCode::DUPLICATE_NICKNAME);
}

}

void AddNameRules(Rules& rules) {
    rules.AddDemoSetup([](RequestContext& context) { context.player.conditionMessage = "Encore! Encore! ♪"; });
    rules.AddHandler(AccountCommand::isValidNickname, CheckName);
    rules.AddHandler(AccountCommand::entryNickname, [](RequestContext& context, const std::string& name) {
        // Without this check, players could rename themselves here for free, bypassing the cost
        // and the count of changes.
        Require(context.player.nickname.empty(), ResponseCode::BAD_NICKNAME);
        CheckName(context, name);
        context.player.nickname = name;
    });
    rules.AddHandler(AccountCommand::changeNickname, [](RequestContext& context, const std::string& name) {
        CheckName(context, name);
        network::Player& player = context.player;
        // Compares the count before it goes up. A player with one nickname changer gets the first
        // change for free, uses the item for the second and pays diamonds for the third.
        if (player.nickChangeCount++ == 0) player.nickname = name;  // the first change is free
        else if (player.nicknameChanger > 0) player.nickname = name, --player.nicknameChanger;
        else {
            Pay(context, Currency::Diamond, int(Setting(context, GameConfig::NICKNAME_CHANGE_DIAMOND_COST, 50)));
            player.nickname = name;
        }
    });
    rules.AddHandler(AccountCommand::changeConditionMessage, [](RequestContext& context, const std::string& message) {
        const int64_t maxLength = Setting(context, GameConfig::CONDITION_MAXIMUM_LENGTH, 20);
        // A message that is too long gets the same response code as one with a forbidden word.
        Require(int64_t(Utf16Length(message)) <= maxLength, ResponseCode::BAD_WORD);
        CheckText(context, message, ResponseCode::BAD_WORD);
        context.player.conditionMessage = message;
    });
}

}
