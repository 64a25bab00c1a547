#include "moments.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <map>
#include <memory>
#include <optional>
#include <utility>

namespace velmorine::content {

namespace {

struct Hand {
    double lane = 0, last = -9, free = 0;  // `last`, `free`: seconds of its latest touch and of the earliest next one
};

// A way to play all moments up to this one. Ways share their earlier parts.
struct Way {
    std::shared_ptr<const Way> before;
    std::vector<Touch> touches;  // at this moment
    std::array<Hand, 2> hands;
    double cost = 0, lane = 0;
    std::optional<int> pitch;
};

class Fingers {
public:
    Fingers(const Score& score, const Difficulty& difficulty)
        : score_(score), difficulty_(difficulty), lanes_(difficulty.lanes) {}

    // Keeps the best ways to play from moment to moment. If both hands are busy, drops the least important moment and
    // starts its section again.
    std::vector<Touch> Play(std::vector<Moment> moments) {
        std::vector<std::shared_ptr<const Way>> ways = {
            std::make_shared<Way>(Way{.hands = {Hand{.lane = 0}, Hand{.lane = lanes_ - 1.0}}})};
        std::vector<Begin> sections;
        for (size_t i = 0; i < moments.size(); i++) {
            if (i == 0 || moments[i].section != moments[i - 1].section) {
                ways.resize(1);
                if (i > 0) Remember(*moments[i - 1].section, ways[0].get());
                sections.push_back({i, ways[0], played_});
            }
            FindRange(moments, i);
            std::vector<Way> next;
            for (auto& way : ways)
                for (int hand : {0, 1})
                    for (int lane = 0; lane < lanes_; lane++)
                        if (auto on = Touching(way, moments[i], i + 1 < moments.size() ? moments[i + 1].time : 1e9,
                                               hand, lane))
                            next.push_back(std::move(*on));
            if (next.empty()) {
                const size_t light = Lightest(moments, i, ways[0].get());
                moments.erase(moments.begin() + ptrdiff_t(light));
                while (sections.size() > 1 && sections.back().at >= light)
                    sections.pop_back();  // starts at or after the dropped moment
                i = sections.back().at - 1, ways = {sections.back().way}, played_ = sections.back().played;
                sections.pop_back();
                continue;
            }
            const size_t most = std::min<size_t>(next.size(), 60);
            std::partial_sort(next.begin(), next.begin() + ptrdiff_t(most), next.end(),
                              [](auto& a, auto& b) { return a.cost < b.cost; });
            ways.clear();
            for (size_t k = 0; k < most; k++) ways.push_back(std::make_shared<Way>(std::move(next[k])));
        }
        std::vector<Touch> touches;
        for (const Way* way = ways[0].get(); way; way = way->before.get())
            touches.insert(touches.end(), way->touches.rbegin(), way->touches.rend());
        std::ranges::reverse(touches);
        return touches;
    }

private:
    // Repeated sections, such as a chorus, are played as they were the first time.
    using Place = std::pair<std::string, int>;  // {type of section, ticks since its start}
    struct Begin {                              // the state at the start of a section
        size_t at;
        std::shared_ptr<const Way> way;
        std::map<Place, Touch> played;
    };
    static Place PlaceOf(const Section& section, int at) {
        return {section.name.substr(0, section.name.find_last_not_of("0123456789") + 1), at - section.at};
    }
    void Remember(const Section& section, const Way* way) {
        for (; way && !way->touches.empty() && way->touches[0].way[0].at >= section.at; way = way->before.get())
            played_.emplace(PlaceOf(section, way->touches[0].way[0].at), way->touches[0]);
    }
    double Unlike(const Moment& moment, int hand, int lane) const {
        const auto before = played_.find(PlaceOf(*moment.section, moment.at));
        if (before == played_.end()) return 0;
        return (lane == before->second.way[0].lane ? 0 : 6) + (hand == before->second.hand ? 0 : 1);
    }

    // Returns the least important moment: the current one, or the previous one of either hand.
    static size_t Lightest(const std::vector<Moment>& moments, size_t at, const Way* way) {
        size_t lightest = at;
        std::array<bool, 2> known = {};
        for (size_t i = at; i-- > 0 && !(known[0] && known[1]); way = way->before.get())
            for (auto& touch : way->touches)
                if (!std::exchange(known[size_t(touch.hand)], true) && moments[i].weight < moments[lightest].weight)
                    lightest = i;
        return lightest;
    }

    void FindRange(const std::vector<Moment>& moments, size_t at) {  // pitch range of the melody in this section
        if (at > 0 && moments[at].section == moments[at - 1].section) return;
        low_ = 127, high_ = 0;
        for (size_t i = at; i < moments.size() && moments[i].section == moments[at].section; i++)
            if (moments[i].pitch) low_ = std::min(low_, *moments[i].pitch), high_ = std::max(high_, *moments[i].pitch);
    }
    double LaneOf(int pitch) const {
        return high_ > low_ ? double(pitch - low_) / (high_ - low_) * (lanes_ - 1) : (lanes_ - 1) / 2.0;
    }

    // Returns how much effort it takes a hand to reach a lane, or null if there isn't enough time.
    std::optional<double> Reach(const std::array<Hand, 2>& hands, int hand, int lane, double time) const {
        const Hand &own = hands[size_t(hand)], &other = hands[size_t(1 - hand)];
        const double rest = time - own.last, wide = std::abs(lane - own.lane) / (lanes_ - 1);
        if (time < own.free || wide > 0.12 + 2.2 * rest) return {};
        const bool crossed = hand == 0 ? lane >= other.lane : lane <= other.lane;
        if (crossed && (other.free > time || time - other.last < 0.4)) return {};
        const double middle = (lanes_ - 1) / 2.0, away = hand == 0 ? lane - middle : middle - lane;
        return 1.5 * wide + 4 * std::max(0.0, away) / lanes_ + (rest < 0.3 ? 6 * (0.3 - rest) : 0);
    }

    std::optional<Way> Touching(const std::shared_ptr<const Way>& before, const Moment& moment, double next, int hand,
                                int lane) const {
        const auto reach = Reach(before->hands, hand, lane, moment.time);
        if (!reach) return {};
        Way way{.before = before,
                .touches = {},
                .hands = before->hands,
                .cost = before->cost + *reach,
                .lane = double(lane),
                .pitch = moment.pitch};
        way.cost += moment.pitch           ? Against(*before, *moment.pitch, lane)
                    : lane == before->lane ? 1.5
                                           : 0.1 * std::abs(lane - before->lane);
        way.cost += Unlike(moment, hand, lane);

        const Touch touch = Hold(moment, next, hand, lane);
        const bool held = touch.way.size() > 1;
        const double end = score_.ToSeconds(touch.way.back().at);
        for (auto& point : touch.way)  // long notes must leave room for the other hand
            if (held && (hand == 0 ? point.lane >= lanes_ - 1 - lanes_ / 4 : point.lane <= lanes_ / 4)) way.cost += 4;
        way.hands[size_t(hand)] = {
            .lane = double(touch.way.back().lane), .last = end, .free = end + (held ? 0.25 : difficulty_.again)};
        way.touches.push_back(touch);

        if (moment.accent && !held) {
            const int apart = std::max(1, (lanes_ * 2 + 2) / 5), partner = hand == 0 ? lane + apart : lane - apart;
            const auto second =
                partner >= 0 && partner < lanes_ ? Reach(way.hands, 1 - hand, partner, moment.time) : std::nullopt;
            if (second) {
                way.touches.push_back({.hand = 1 - hand, .way = {{moment.at, partner}}});
                way.hands[size_t(1 - hand)] = {
                    .lane = double(partner), .last = moment.time, .free = moment.time + difficulty_.again};
            } else {
                way.cost += 2;
            }
        }
        return way;
    }

    // Returns a tap, or for long notes, a slide that follows the melody.
    Touch Hold(const Moment& moment, double next, int hand, int lane) const {
        Touch touch{.hand = hand, .way = {{moment.at, lane}}};
        if (!moment.melody || score_.ToSeconds(moment.end) - moment.time < difficulty_.hold) return touch;
        int last = moment.end - ticksPerStep;
        if (difficulty_.layout == 104)  // on Easy, long notes end before the next one instead of overlapping with it
            while (last > moment.at && score_.ToSeconds(last) > next - 0.35) last -= ticksPerStep;
        if (score_.ToSeconds(last) - moment.time < 0.4) return touch;
        int before = *moment.pitch;
        for (auto& [at, pitch] : moment.then) {
            if (at >= last) break;
            const int now = touch.way.back().lane,
                      up = (pitch > before) - (pitch < before);  // the slide moves in the direction of the melody
            int to = int(std::lround(lane + LaneOf(pitch) - LaneOf(*moment.pitch)));
            if ((to - now) * up <= 0) to = now + up;
            touch.way.push_back({at, std::clamp(to, 0, lanes_ - 1)});
            before = pitch;
        }
        touch.way.push_back({last, touch.way.back().lane});
        return touch;
    }

    // Returns a penalty for lanes that don't rise and fall with the melody.
    double Against(const Way& before, int pitch, int lane) const {
        const double home = std::abs(lane - LaneOf(pitch)) / lanes_;
        if (!before.pitch) return 3 * home;
        const double steps = lane - before.lane, wanted = LaneOf(pitch) - LaneOf(*before.pitch);
        const bool wrong = pitch > *before.pitch ? steps <= 0 : pitch < *before.pitch ? steps >= 0 : steps != 0;
        return 2 * home + (wrong ? 3 : 0) + 2.5 * std::abs(steps - wanted) / lanes_;
    }

    const Score& score_;
    const Difficulty& difficulty_;
    int lanes_, low_ = 0, high_ = 0;
    std::map<Place, Touch> played_;
};

}

std::vector<Touch> Arrange(const Score& score, const Difficulty& difficulty) {
    return Fingers(score, difficulty).Play(Listen(score, difficulty));
}

}
