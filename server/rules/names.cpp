#include "foundation/text/utf8.h"
#include "network/command/account.h"
#include "network/model/asset/artists.h"
#include "network/model/asset/reference.h"
#include "player.h"

#include <algorithm>

// What a player is called, says, and looks like.
namespace velmorine::server {
namespace {

constexpr Sheet<ProfileData> profiles{"profiledata"};
constexpr Sheet<NationData> nations{"nationdata"};
constexpr Sheet<InputCharRangeData> letters{"inputcharrangedata"};
constexpr int shortestName = 2, longestName = 12, longestMessage = 20, namePrice = 50;

bool IsAllowed(const Visit& visit, char32_t letter) {
    return std::ranges::any_of(visit.content.Rows(letters), [letter](const InputCharRangeData& range) {
        return letter >= std::stoul(range.min, nullptr, 16) && letter <= std::stoul(range.max, nullptr, 16);
    });
}

void CheckName(Visit& visit, const std::string& name) {
    const size_t length = Utf16Length(name);
    Demand(length >= shortestName && length <= longestName, ResponseCode::BAD_NICKNAME);
    for (std::string_view rest = name; !rest.empty();)
        Demand(IsAllowed(visit, CutCharacter(rest)), ResponseCode::BAD_NICKNAME);
    Demand(!visit.store.CountWith(players.name, "nickname", name), ResponseCode::DUPLICATE_NICKNAME);
}

}

void AddNames(Rules& rules) {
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
        else Pay(visit, Money::Diamond, namePrice), player.nickname = name;
    });
    rules.On(AccountCommand::changeConditionMessage, [](Visit& visit, const std::string& message) {
        Demand(Utf16Length(message) <= longestMessage, ResponseCode::BAD_WORD);
        visit.player.conditionMessage = message;
    });
    rules.On(AccountCommand::changeProfileImage,
             [](Visit& visit, ZeroForNone<int64_t> code, ZeroForNone<int32_t> nation) {
                 if (code.value) {
                     const ProfileData& profile = visit.Row(profiles, code.value);
                     Demand(!profile.sell && !profile.onlyReward && profile.userLevel <= visit.player.level);
                     visit.player.profileCode = code.value;
                 }
                 if (nation.value) visit.player.nationCode = visit.Row(nations, int16_t(nation.value)).code;
             });
}

}
