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

int64_t NewCode(RequestContext& context) {  // twelve digits
    for (;;) {
        const int64_t code =
            100'000'000'000 + int64_t(std::stoull(NewSecret().substr(0, 15), nullptr, 16) % 900'000'000'000);
        if (!context.store.Get(0, owners, code)) return code;
    }
}

Transfer Issue(RequestContext& context, AuthProvider, const std::string& userId, const std::string& secret,
               const std::string& password) {
    context.account = Known(context, userId, secret);
    Require(StringExtension::IsValidPasswrod(password) &&
                StringExtension::IsValidLength(password,
                                               int(Setting(context, GameConfig::TRANSFER_MINIMUM_PASSWORD_LENGTH, 8)),
                                               int(Setting(context, GameConfig::TRANSFER_MAXIMUM_PASSWORD_LENGTH, 64))),
            PASSWORD_INVALID);
    if (const auto before = context.Get(tickets)) context.store.Remove(0, owners, before->code);
    const int64_t number = NewCode(context);
    const std::string code = std::to_string(number);
    context.store.Put(0, owners, number, Owner{context.account.id});
    context.Put(tickets, 0, Ticket{.code = number, .createdAt = context.now, .password = SlowDigestOf(password, code)});
    return {.transferCode = code, .createdAt = context.now};
}

// Rejects any password after several wrong ones, to prevent guessing.
Ticket OpenTicket(RequestContext& context, const std::string& code, const std::string& password) {
    const auto number = ParseInteger<int64_t>(code);
    const auto owner = number ? context.store.Get(0, owners, *number) : std::nullopt;
    Require(owner.has_value(), TRANSFERTICKET_NOTFOUND);
    context.account.id = owner->account;
    Ticket ticket = context.Get(tickets).value();
    Require(ticket.wrongTries < mostTries, TRANSFERTICKET_LOCKED);
    if (ticket.password != SlowDigestOf(password, std::to_string(ticket.code))) {
        const bool isLast = ++ticket.wrongTries == mostTries;
        context.Put(tickets, 0, ticket);
        throw RequestError{isLast ? WRONG_PASSWORD_LIMIT_EXCEEDED : PASSWORD_INVALID, true};
    }
    Require(!ticket.isUsed, ALREADY_TRANSFERED);
    return ticket;
}

Transfer Answer(RequestContext& context, const Ticket& ticket) {
    return {.transferCode = std::to_string(ticket.code),
            .createdAt = ticket.createdAt,
            .userID = context.account.id,
            .uuid = ticket.uuid,
            .player = context.Get(players).value()};
}

Transfer Prepare(RequestContext& context, const std::string& code, const std::string& password,
                 const std::string& uuid) {
    const Ticket ticket = OpenTicket(context, code, password);
    const auto device = context.Get(devices);
    Require(!device || device->UUID != uuid, SAME_DEVICE);
    return Answer(context, ticket);
}

Transfer Execute(RequestContext& context, const std::string& code, const std::string& password, Device) {
    Ticket ticket = OpenTicket(context, code, password);
    ticket.uuid = NewSecret();
    context.Put(tickets, 0, ticket);
    context.account = context.store.FindById(context.account.id).value();
    GiveToken(context);  // for the next requests of the new device
    return Answer(context, ticket);
}

Authentication HandOver(RequestContext& context, int64_t objectId) {
    auto ticket = context.Get(tickets);
    Require(objectId == context.account.id && ticket && !ticket->isUsed && !ticket->uuid.empty(),
            TRANSFERTICKET_NOTFOUND);
    const std::string secret = NewSecret();
    ticket->secret = DigestOf(secret);
    context.Put(tickets, 0, *ticket);
    context.isSecret = true;
    return {context.account.id, AuthProvider::TEMP, context.account.userId, secret};
}

}

void Arrive(RequestContext& context, const std::string& secret) {
    for (const Left& device : context.All(left)) Require(device.secret != secret, ALREADY_TRANSFERED_FROM_THIS_DEVICE);
    auto ticket = context.Get(tickets);
    Require(ticket && !ticket->isUsed && ticket->secret == secret, NOT_EXIST_AUTH_INFO);
    ticket->isUsed = true;
    context.Put(tickets, 0, *ticket);
    context.Put(left, ticket->code, Left{context.account.secret});
    context.Put(devices, 0, UserDevice{.UUID = ticket->uuid, .objectID = context.account.id});
    context.account.secret = secret;
    context.store.Change(context.account);
}

void AddTransfer(Rules& rules) {
    rules.OnAnybody(AccountCommand::IssueTransferTicket, Issue);
    rules.OnAnybody(AccountCommand::prepareTransfer, Prepare);
    rules.OnAnybody(AccountCommand::ExecuteTransfer, Execute);
    rules.On(AccountCommand::findUserObjectID, HandOver);
}

}
