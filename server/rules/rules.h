#pragma once
#include "../content.h"
#include "../rounds.h"
#include "records/asset/row.h"
#include "records/entity/users.h"
#include "wire/method.h"
#include "wire/response_code.h"

#include <functional>
#include <unordered_map>

// The rules of the game, as the server keeps them. A feature is one file that says what its questions are answered
// with, and one row in rules.cpp:
//     constexpr Shelf<ScheduleEntity> schedules{"schedules"};
//     void AddSchedules(Rules& rules) {
//         rules.On(ScheduleCommand::getScheduleData, [](Visit& visit) { return visit.All(schedules); });
//     }
namespace velmorine::server {

// Thrown instead of an answer: nothing is changed, and the game is told the code.
struct Refusal {
    int code;
    bool keepsChanges = false;  // for who counts refusals
};
inline void Demand(bool isSo, int code = ResponseCode::EXCEPT) {
    if (!isSo) throw Refusal{code};
}

struct Visit;
using Gift = void (*)(Visit&);

// One question on its way.
struct Visit {
    const Content& content;
    Store& store;
    int64_t now = 0;                  // Unix ms
    Store::Account account;           // who asks; without an id if it is anybody
    network::Player player;           // and how he stands; changes are kept
    std::vector<wire::Invoke> tells;  // beside the answer
    std::vector<Gift> gifts = {};     // for a new player of the showcase
    bool isSecret = false;            // the answer is not kept for who asks again
    bool hasPaid = false;             // and so gets all of it, or keeps his money
    bool isOnStage = false;           // a play begins or goes on, and wants the machine for itself

    template <class... T> void Tell(const char* what, T... values) { tells.push_back({what, wire::Values(values...)}); }

    template <class T> std::optional<T> Get(Shelf<T> shelf, int64_t key = 0) {
        return store.Get(account.id, shelf, key);
    }
    template <class T> std::vector<T> All(Shelf<T> shelf) { return store.All(account.id, shelf); }
    template <class T> void Put(Shelf<T> shelf, int64_t key, T record) { store.Put(account.id, shelf, key, record); }
    template <class T> void Remove(Shelf<T> shelf, int64_t key) { store.Remove(account.id, shelf, key); }
    template <class T> std::optional<T> GetRound(Shelf<Rounds<T>> shelf, int64_t key, int64_t time) {
        return server::GetRound(store, account.id, shelf, key, time);
    }
    template <class T> std::optional<T> PutRound(Shelf<Rounds<T>> shelf, int64_t key, const T& record) {
        return server::PutRound(store, account.id, shelf, key, record);
    }
    template <class T, class K> const T& Row(Sheet<T> sheet, K key) const {  // refuses if there is none
        const T* row = content.Find(sheet, key);
        Demand(row);
        return *row;
    }
};

// Days and weeks are those of Seoul and Tokyo, and all times Unix ms.
constexpr int64_t hour = 60 * 60 * 1000, day = 24 * hour;
constexpr int64_t everybody = 0;  // whose account holds what belongs to nobody
int64_t DayOf(int64_t time);      // their number
int64_t EndOfWeek(int64_t now);   // Monday, 0:00

// Whether an event or an offer runs. Both ends belong to it, as the game has it.
inline bool IsOn(const ITiming& row, int64_t now) {
    return row.timeStartAt.value_or(0) <= now && now <= row.timeEndAt.value_or(INT64_MAX);
}

wire::Json NoResult();  // an object without members, where nothing is to be told

class Rules {
public:
    struct Rule {
        bool isForAll = false;  // also for those who have not signed in
        std::function<wire::Json(Visit&, const wire::Request&)> answer;
    };

    // `answer` takes the visit and the values of the question, and returns the result.
    template <class R, class... A, class F> void On(const Method<R(A...)>& method, F answer) {
        Add(method, answer, false);
    }
    template <class R, class... A, class F> void OnAnybody(const Method<R(A...)>& method, F answer) {
        Add(method, answer, true);
    }
    // Nothing to tell: an empty list, no event, no messages.
    template <class R, class... A> void Nothing(const Method<R(A...)>& method) {
        On(method, [](Visit&, const A&...) { return R(); });
    }

    // The player of the showcase has something of everything, so that all screens have something to show. Each feature
    // adds what it knows of.
    void ForShowcase(Gift gift) { gifts_.push_back(gift); }
    const std::vector<Gift>& Gifts() const { return gifts_; }

    const Rule* Find(const wire::Request& request) const {
        const auto found = rules_.find(request.clazz + "." + request.method);
        return found == rules_.end() ? nullptr : &found->second;
    }

private:
    template <class R, class... A, class F> void Add(const Method<R(A...)>& method, F answer, bool isForAll) {
        auto run = [method, answer](Visit& visit, const wire::Request& request) {
            auto values = method.Read(request);
            Demand(values.has_value(), ResponseCode::TYPE_CASTING_ERROR);
            const auto call = [&](auto&... each) { return answer(visit, each...); };
            using Result = decltype(std::apply(call, *values));
            if constexpr (std::is_void_v<Result>) return std::apply(call, *values), NoResult();
            else if constexpr (std::is_same_v<Result, wire::Json>) return std::apply(call, *values);
            else return method.WriteResult(std::apply(call, *values));
        };
        rules_[std::string(method.clazz) + "." + method.method] = {isForAll, run};
    }

    std::unordered_map<std::string, Rule> rules_;
    std::vector<Gift> gifts_;
};

Rules AllRules();

}
