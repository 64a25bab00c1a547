/*
 * Moves an account in steps that share one stored ticket. IssueTicket creates it for the old
 * device, PrepareTransfer shows the new device which account it leads to, and ExecuteTransfer
 * gives that device an id and a token. With the token, CreateDevicePassword makes a new password,
 * but stores its digest only in the ticket. CompleteTransfer finally makes that digest the
 * account's own, and until then the old password stays in force.
 */
#include "../secrets.h"
#include "account.h"
#include "basic/game_config.h"
#include "foundation/text/parse_integer.h"
#include "foundation/text/string_extension.h"
#include "network/command/account.h"
#include "player.h"

// Transfers an account to another device with a ticket. The old device keeps the account until the new one has signed
// in, so an interrupted transfer loses nothing.
namespace velmorine::server {
namespace {

using namespace ResponseCode;
constexpr int maxTries = 5;

struct Ticket {  // each account has at most one
    int64_t code = 0, createdAt = 0;
    std::string ticketPasswordDigest;        // digest of the ticket's password, chosen by the player
    std::string devicePasswordDigest, uuid;  // digest of the new device's password; the new device's id
    int wrongTries = 0;
    bool isCompleted = false;
    static void VisitFields(auto& visit) {
        using Self = Ticket;
        // The stored names are independent of the field names, so renaming a field mustn't change
        // its string, or tickets already stored would lose the value.
        visit("code", &Self::code), visit("createdAt", &Self::createdAt),
            visit("password", &Self::ticketPasswordDigest);
        visit("secret", &Self::devicePasswordDigest), visit("uuid", &Self::uuid),
            visit("wrongTries", &Self::wrongTries);
        visit("isUsed", &Self::isCompleted);
    }
};
constexpr Shelf<Ticket> tickets{"ticket"};

struct TicketOwner {
    int64_t account = 0;
    static void VisitFields(auto& visit) { visit("account", &TicketOwner::account); }
};
// Leads from a code to its account, because whoever enters a code isn't signed in to that account
// yet.
constexpr Shelf<TicketOwner> ticketOwners{"ticketowner"};  // key: ticket code; stored under `sharedAccountId`

struct PreviousDevice {
    std::string passwordDigest;
    static void VisitFields(auto& visit) { visit("secret", &PreviousDevice::passwordDigest); }
};
constexpr Shelf<PreviousDevice> previousDevices{"left"};

int64_t NewTicketCode(RequestContext& context) {  // returns an unused number with twelve digits
    for (;;) {
        // Fifteen hexadecimal digits are 60 bits, which fit into the 64-bit result. The remainder
        // is below 900,000,000,000, so the code lies between 100,000,000,000 and 999,999,999,999
        // and never starts with a zero.
        const int64_t code =
            100'000'000'000 + int64_t(std::stoull(GenerateSecret().substr(0, 15), nullptr, 16) % 900'000'000'000);
        if (!context.store.Get(sharedAccountId, ticketOwners, code)) return code;
    }
}

Transfer IssueTicket(RequestContext& context, AuthProvider, const std::string& userId,
                     const std::string& devicePassword, const std::string& password) {
    // The handler is public, so the old device has to prove its identity before the account's
    // records are used.
    context.account = Authenticate(context, userId, devicePassword);
    Require(StringExtension::IsValidPasswrod(password) &&
                StringExtension::IsValidLength(password,
                                               int(Setting(context, GameConfig::TRANSFER_MINIMUM_PASSWORD_LENGTH, 8)),
                                               int(Setting(context, GameConfig::TRANSFER_MAXIMUM_PASSWORD_LENGTH, 64))),
            PASSWORD_INVALID);
    // The old code is known only from the old ticket, so its owner entry must go before the ticket
    // is overwritten. Otherwise, the old code would still lead to the account and its new ticket.
    if (const auto oldTicket = context.Get(tickets))
        context.store.Remove(sharedAccountId, ticketOwners, oldTicket->code);
    const int64_t ticketCode = NewTicketCode(context);
    const std::string ticketCodeText = std::to_string(ticketCode);
    context.store.Put(sharedAccountId, ticketOwners, ticketCode, TicketOwner{context.account.id});
    // The digest also depends on the code's text, so VerifyTicket has to hash with the same text.
    context.Put(tickets, 0,
                Ticket{.code = ticketCode,
                       .createdAt = context.now,
                       .ticketPasswordDigest = HashPassword(password, ticketCodeText)});
    return {.transferCode = ticketCodeText, .createdAt = context.now};
}

// After several wrong passwords, rejects even the right one, to prevent guessing.
Ticket VerifyTicket(RequestContext& context, const std::string& ticketCodeText, const std::string& password) {
    const auto ticketCode = ParseInteger<int64_t>(ticketCodeText);
    const auto owner = ticketCode ? context.store.Get(sharedAccountId, ticketOwners, *ticketCode) : std::nullopt;
    Require(owner.has_value(), TRANSFERTICKET_NOTFOUND);
    // Only the id is set, which is enough to read the account's records. The other account fields
    // aren't loaded here.
    context.account.id = owner->account;
    Ticket ticket = context.Get(tickets).value();
    Require(ticket.wrongTries < maxTries, TRANSFERTICKET_LOCKED);
    if (ticket.ticketPasswordDigest != HashPassword(password, std::to_string(ticket.code))) {
        // The fourth wrong password raises the count to 4 and is reported as invalid; the fifth
        // raises it to 5 and reports the limit. Later tries stop at the check above. A right
        // password doesn't reset the count, but a new ticket starts at 0.
        const bool isLastTry = ++ticket.wrongTries == maxTries;
        context.Put(tickets, 0, ticket);
        // The request fails, but the raised count must be kept, or the limit would never be
        // reached.
        throw RequestError{.code = isLastTry ? WRONG_PASSWORD_LIMIT_EXCEEDED : PASSWORD_INVALID, .keepsChanges = true};
    }
    // Checked after the password, so only someone who knows it learns that the ticket was used.
    Require(!ticket.isCompleted, ALREADY_TRANSFERED);
    return ticket;
}

Transfer ToTransfer(RequestContext& context, const Ticket& ticket) {
    return {.transferCode = std::to_string(ticket.code),
            .createdAt = ticket.createdAt,
            .userID = context.account.id,
            .uuid = ticket.uuid,
            .player = context.Get(players).value()};
}

Transfer PrepareTransfer(RequestContext& context, const std::string& code, const std::string& password,
                         const std::string& uuid) {
    const Ticket ticket = VerifyTicket(context, code, password);
    const auto device = context.Get(devices);
    Require(!device || device->UUID != uuid, SAME_DEVICE);
    return ToTransfer(context, ticket);
}

Transfer ExecuteTransfer(RequestContext& context, const std::string& code, const std::string& password, Device) {
    Ticket ticket = VerifyTicket(context, code, password);
    // Each call replaces the id, so a repeated request is possible until the transfer is
    // completed. A filled uuid also shows CreateDevicePassword that this step was done.
    ticket.uuid = GenerateSecret();
    context.Put(tickets, 0, ticket);
    // Loads the whole account before the token is issued, since VerifyTicket has set only its id.
    context.account = context.store.FindById(context.account.id).value();
    IssueToken(context);  // the new device needs a token to request its own password
    return ToTransfer(context, ticket);
}

Authentication CreateDevicePassword(RequestContext& context, int64_t objectId) {
    auto ticket = context.Get(tickets);
    // The player may only ask for their own account, and an empty uuid means that ExecuteTransfer
    // hasn't run for this ticket.
    Require(objectId == context.account.id && ticket && !ticket->isCompleted && !ticket->uuid.empty(),
            TRANSFERTICKET_NOTFOUND);
    const std::string newPassword = GenerateSecret();
    // Only the digest is stored; the password itself exists just in this response. Calling again
    // replaces an unused password.
    ticket->devicePasswordDigest = HashSecret(newPassword);
    context.Put(tickets, 0, *ticket);
    context.isResponseSecret = true;
    return {context.account.id, AuthProvider::TEMP, context.account.userId, newPassword};
}

}

void CompleteTransfer(RequestContext& context, const std::string& devicePasswordDigest) {
    // A device that gave the account away gets its own error. This comes before the ticket check,
    // which would reject it with a less precise one.
    for (const PreviousDevice& device : context.All(previousDevices))
        Require(device.passwordDigest != devicePasswordDigest, ALREADY_TRANSFERED_FROM_THIS_DEVICE);
    auto ticket = context.Get(tickets);
    Require(ticket && !ticket->isCompleted && ticket->devicePasswordDigest == devicePasswordDigest,
            NOT_EXIST_AUTH_INFO);
    ticket->isCompleted = true;
    context.Put(tickets, 0, *ticket);
    // Must come before the account's digest is replaced, because the old one is still needed here.
    // The ticket code as key keeps one entry for each completed transfer.
    context.Put(previousDevices, ticket->code, PreviousDevice{context.account.passwordDigest});
    context.Put(devices, 0, UserDevice{.UUID = ticket->uuid, .objectID = context.account.id});
    context.account.passwordDigest = devicePasswordDigest;
    context.store.Update(context.account);
}

void AddTransferRules(Rules& rules) {
    rules.AddPublicHandler(AccountCommand::IssueTransferTicket, IssueTicket);
    rules.AddPublicHandler(AccountCommand::prepareTransfer, PrepareTransfer);
    rules.AddPublicHandler(AccountCommand::ExecuteTransfer, ExecuteTransfer);
    rules.AddHandler(AccountCommand::findUserObjectID, CreateDevicePassword);
}

}
