#pragma once
#include "../content.h"
#include "../event_records.h"
#include "records/asset/row.h"
#include "records/entity/users.h"
#include "wire/method.h"
#include "wire/response_code.h"

#include <functional>
#include <unordered_map>

// The game's rules on the server. Features register their request handlers in functions such as this one, which
// AllRules() runs:
//     void AddUnitRules(Rules& rules) {
//         rules.AddHandler(UnitCommand::setList, SaveUnits);
//     }
namespace velmorine::server {

// Thrown to reject a request: rolls back its changes and responds with `code`.
struct RequestError {
    int code;
    bool keepsChanges = false;  // if true, records stored so far are kept, such as a count of failed attempts
};
inline void Require(bool condition, int code = ResponseCode::EXCEPT) {
    if (!condition) throw RequestError{code};
}

struct RequestContext;
using DemoSetup = void (*)(RequestContext&);

// A request in progress and the player who sent it.
struct RequestContext {
    const Content& content;
    Store& store;
    int64_t now = 0;                         // time of the request, in Unix ms
    Store::Account account;                  // the sender's account; still empty when a public handler starts
    network::Player player;                  // the sender's state; saved if the request succeeds
    std::vector<wire::Invoke> pushMessages;  // sent with the response
    std::vector<DemoSetup> demoSetups = {};  // add sample data to new accounts; only set for the demo account
    bool isResponseSecret = false;           // the response contains login data, so it isn't stored for retries
    // Set once the player has paid for something. From then on, the request fails if a reward would exceed the
    // maximum balance. Otherwise, the reward is capped.
    bool hasPaid = false;
    bool isOnStage = false;  // a song or live video is starting or continuing, so backups must wait

    template <class... T> void Push(const char* method, T... values) {
        pushMessages.push_back({method, wire::Values(values...)});
    }

    template <class T> std::optional<T> Get(Shelf<T> shelf, int64_t key = 0) {
        return store.Get(account.id, shelf, key);
    }
    template <class T> std::vector<T> All(Shelf<T> shelf) { return store.All(account.id, shelf); }
    template <class T> void Put(Shelf<T> shelf, int64_t key, T record) { store.Put(account.id, shelf, key, record); }
    template <class T> void Remove(Shelf<T> shelf, int64_t key) { store.Remove(account.id, shelf, key); }
    template <class T>
    std::optional<T> FindEventRecord(Shelf<EventRecords<T>> shelf, int64_t key, int64_t occurrenceId) {
        return server::FindEventRecord(store, account.id, shelf, key, occurrenceId);
    }
    template <class T> std::optional<T> SaveEventRecord(Shelf<EventRecords<T>> shelf, int64_t key, const T& record) {
        return server::SaveEventRecord(store, account.id, shelf, key, record);
    }
    // Rejects the request if the row doesn't exist.
    template <class T, class K> const T& RequireRow(Sheet<T> sheet, K key) const {
        const T* row = content.Find(sheet, key);
        Require(row);
        return *row;
    }
};

// Times are in Unix milliseconds. Days and weeks start at midnight in Seoul and Tokyo (UTC+9).
constexpr int64_t hour = 60 * 60 * 1000, day = 24 * hour;
constexpr int64_t sharedAccountId = 0;  // the account id for records shared by all players
int64_t DayOf(int64_t time);            // days since 1970
int64_t EndOfWeek(int64_t now);         // the next Monday at 0:00

// Whether an event or offer is running. Its start and end times are optional and inclusive.
inline bool IsActive(const ITiming& row, int64_t now) {
    return row.timeStartAt.value_or(0) <= now && now <= row.timeEndAt.value_or(INT64_MAX);
}

wire::Json NoResult();  // an empty object, for requests without a result

class Rules {
public:
    struct Rule {
        bool isPublic = false;  // if true, the request doesn't require signing in
        std::function<wire::Json(RequestContext&, const wire::Request&)> handler;
    };

    // Registers the function that handles a request. `handler` takes the context and the request's parameters, and
    // returns the result.
    template <class R, class... A, class F> void AddHandler(const Method<R(A...)>& method, F handler) {
        AddRule(method, handler, false);
    }
    template <class R, class... A, class F> void AddPublicHandler(const Method<R(A...)>& method, F handler) {
        AddRule(method, handler, true);
    }
    // Registers a request whose result is always empty (`R()`).
    template <class R, class... A> void AddEmptyHandler(const Method<R(A...)>& method) {
        AddHandler(method, [](RequestContext&, const A&...) { return R(); });
    }

    // Registers a function that adds a feature's sample data to new demo accounts.
    void AddDemoSetup(DemoSetup demoSetup) { demoSetups_.push_back(demoSetup); }
    const std::vector<DemoSetup>& DemoSetups() const { return demoSetups_; }

    const Rule* Find(const wire::Request& request) const {
        const auto found = rules_.find(request.clazz + "." + request.method);
        return found == rules_.end() ? nullptr : &found->second;
    }

private:
    template <class R, class... A, class F> void AddRule(const Method<R(A...)>& method, F handler, bool isPublic) {
        auto handleRequest = [method, handler](RequestContext& context, const wire::Request& request) {
            auto arguments = method.ReadParameters(request);
            Require(arguments.has_value(), ResponseCode::TYPE_CASTING_ERROR);
            const auto callHandler = [&](auto&... values) { return handler(context, values...); };
            using Result = decltype(std::apply(callHandler, *arguments));
            if constexpr (std::is_void_v<Result>) return std::apply(callHandler, *arguments), NoResult();
            else if constexpr (std::is_same_v<Result, wire::Json>) return std::apply(callHandler, *arguments);
            else return method.WriteResult(std::apply(callHandler, *arguments));
        };
        rules_[std::string(method.clazz) + "." + method.method] = {isPublic, handleRequest};
    }

    std::unordered_map<std::string, Rule> rules_;
    std::vector<DemoSetup> demoSetups_;
};

Rules AllRules();

}
