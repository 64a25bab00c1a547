#include "../secrets.h"
#include "account.h"
#include "basic/game_config.h"
#include "foundation/text/parse_integer.h"
#include "foundation/text/string_extension.h"
#include "network/command/account.h"
#include "player.h"

// Moves an account to another device with a ticket. The ticket can be used several times, until the new device has
// signed in. The old device keeps the account until then, so an interrupted transfer loses nothing.
namespace velmorine::server {
namespace {

using namespace ResponseCode;
constexpr int mostTries = 5;

struct Ticket {  // one for each account
    int64_t code = 0, createdAt = 0;
    std::string password;      // digest of the password that the player chose for it
    std::string secret, uuid;  // digest of the new device's password; the device's id
    int wrongTries = 0;
    bool isUsed = false;
    static void Fields(auto& f) {
        using T = Ticket;
        f("code", &T::code), f("createdAt", &T::createdAt), f("password", &T::password), f("secret", &T::secret);
        f("uuid", &T::uuid), f("wrongTries", &T::wrongTries), f("isUsed", &T::isUsed);
    }
};
constexpr Shelf<Ticket> tickets{"ticket"};

struct Owner {
    int64_t account = 0;
    static void Fields(auto& f) { f("account", &Owner::account); }
};
constexpr Shelf<Owner> owners{"ticketowner"};  // key: ticket code; stored in account 0

struct Left {
    std::string secret;  // digest of the previous device's password
    static void Fields(auto& f) { f("secret", &Left::secret); }
};
constexpr Shelf<Left> left{"left"};

int64_t NewCode(Visit& visit) {  // twelve digits
    for (;;) {
        const int64_t code =
            100'000'000'000 + int64_t(std::stoull(NewSecret().substr(0, 15), nullptr, 16) % 900'000'000'000);
        if (!visit.store.Get(0, owners, code)) return code;
    }
}

Transfer Issue(Visit& visit, AuthProvider, const std::string& userId, const std::string& secret,
               const std::string& password) {
    visit.account = Known(visit, userId, secret);
    Demand(StringExtension::IsValidPasswrod(password) &&
               StringExtension::IsValidLength(password,
                                              int(Setting(visit, GameConfig::TRANSFER_MINIMUM_PASSWORD_LENGTH, 8)),
                                              int(Setting(visit, GameConfig::TRANSFER_MAXIMUM_PASSWORD_LENGTH, 64))),
           PASSWORD_INVALID);
    if (const auto before = visit.Get(tickets)) visit.store.Remove(0, owners, before->code);
    const int64_t number = NewCode(visit);
    const std::string code = std::to_string(number);
    visit.store.Put(0, owners, number, Owner{visit.account.id});
    visit.Put(tickets, 0, Ticket{.code = number, .createdAt = visit.now, .password = SlowDigestOf(password, code)});
    return {.transferCode = code, .createdAt = visit.now};
}

// Rejects any password after several wrong ones, to prevent guessing.
Ticket OpenTicket(Visit& visit, const std::string& code, const std::string& password) {
    const auto number = ParseInteger<int64_t>(code);
    const auto owner = number ? visit.store.Get(0, owners, *number) : std::nullopt;
    Demand(owner.has_value(), TRANSFERTICKET_NOTFOUND);
    visit.account.id = owner->account;
    Ticket ticket = visit.Get(tickets).value();
    Demand(ticket.wrongTries < mostTries, TRANSFERTICKET_LOCKED);
    if (ticket.password != SlowDigestOf(password, std::to_string(ticket.code))) {
        const bool isLast = ++ticket.wrongTries == mostTries;
        visit.Put(tickets, 0, ticket);
        throw Refusal{isLast ? WRONG_PASSWORD_LIMIT_EXCEEDED : PASSWORD_INVALID, true};
    }
    Demand(!ticket.isUsed, ALREADY_TRANSFERED);
    return ticket;
}

Transfer Answer(Visit& visit, const Ticket& ticket) {
    return {.transferCode = std::to_string(ticket.code),
            .createdAt = ticket.createdAt,
            .userID = visit.account.id,
            .uuid = ticket.uuid,
            .player = visit.Get(players).value()};
}

Transfer Prepare(Visit& visit, const std::string& code, const std::string& password, const std::string& uuid) {
    const Ticket ticket = OpenTicket(visit, code, password);
    const auto device = visit.Get(devices);
    Demand(!device || device->UUID != uuid, SAME_DEVICE);
    return Answer(visit, ticket);
}

Transfer Execute(Visit& visit, const std::string& code, const std::string& password, Device) {
    Ticket ticket = OpenTicket(visit, code, password);
    ticket.uuid = NewSecret();
    visit.Put(tickets, 0, ticket);
    visit.account = visit.store.FindById(visit.account.id).value();
    GiveToken(visit);  // for the next requests of the new device
    return Answer(visit, ticket);
}

Authentication HandOver(Visit& visit, int64_t objectId) {
    auto ticket = visit.Get(tickets);
    Demand(objectId == visit.account.id && ticket && !ticket->isUsed && !ticket->uuid.empty(), TRANSFERTICKET_NOTFOUND);
    const std::string secret = NewSecret();
    ticket->secret = DigestOf(secret);
    visit.Put(tickets, 0, *ticket);
    visit.isSecret = true;
    return {visit.account.id, AuthProvider::TEMP, visit.account.userId, secret};
}

}

void Arrive(Visit& visit, const std::string& secret) {
    for (const Left& device : visit.All(left)) Demand(device.secret != secret, ALREADY_TRANSFERED_FROM_THIS_DEVICE);
    auto ticket = visit.Get(tickets);
    Demand(ticket && !ticket->isUsed && ticket->secret == secret, NOT_EXIST_AUTH_INFO);
    ticket->isUsed = true;
    visit.Put(tickets, 0, *ticket);
    visit.Put(left, ticket->code, Left{visit.account.secret});
    visit.Put(devices, 0, UserDevice{.UUID = ticket->uuid, .objectID = visit.account.id});
    visit.account.secret = secret;
    visit.store.Change(visit.account);
}

void AddTransfer(Rules& rules) {
    rules.OnAnybody(AccountCommand::IssueTransferTicket, Issue);
    rules.OnAnybody(AccountCommand::prepareTransfer, Prepare);
    rules.OnAnybody(AccountCommand::ExecuteTransfer, Execute);
    rules.On(AccountCommand::findUserObjectID, HandOver);
}

}
