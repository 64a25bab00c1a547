#include "builder.h"
#include "songs/chart.h"
#include "songs/record.h"

#include <nlohmann/json.hpp>

#include <algorithm>

// All that is played from a score: the songs with their charts, which the content server serves; the menu music and the
// calibration piece, which ship with the game.
namespace velmorine::content {

namespace {

constexpr double loudness = -13;  // LUFS, of every piece

struct Piece {
    Score score;
    std::vector<std::string> inputs;  // its own text, and those that it borrows from
};

Piece ReadPiece(const Plan& plan, const std::string& path) {
    Piece piece;
    const auto read = [&](const std::string& file) {
        piece.inputs.push_back(file);
        return plan.Read(file);
    };
    piece.score =
        ReadScore(read(path), [&](const std::string& name) { return read("content/songs/" + name + ".score"); });
    return piece;
}

std::string NameOf(const std::string& path) { return std::filesystem::path(path).stem(); }

std::vector<std::string> Songs(const Plan& plan) {
    std::vector<std::string> paths;
    const auto group = nlohmann::json::parse(plan.Read("content/songs/group.json"));
    for (auto& song : group.at("songs"))
        paths.push_back("content/songs/" + song.at("file").get<std::string>() + ".score");
    return paths;
}

// The first chorus, as one hears it while choosing a song.
Sound Preview(const Score& score, const Sound& song) {
    const auto chorus = std::ranges::find(score.sections, "chorus1", &Section::name);
    if (chorus == score.sections.end()) throw std::runtime_error("has no section chorus1 to preview");
    const auto at = [&](int tick) { return ptrdiff_t((leadIn + score.ToSeconds(tick)) * rate); };
    const ptrdiff_t begin = at(chorus->at), end = at(chorus->at + chorus->bars * ticksPerBar);
    Sound preview;
    preview.left.assign(song.left.begin() + begin, song.left.begin() + end);
    preview.right.assign(song.right.begin() + begin, song.right.begin() + end);
    for (size_t i = 0; i < preview.Size(); i++) {
        const double in = double(i) / (0.02 * rate), out = double(preview.Size() - i) / (2.0 * rate);
        const float fade = float(std::min({1.0, in, out}));
        preview.left[i] *= fade, preview.right[i] *= fade;
    }
    return preview;
}

void AddMusic(Plan& plan, const std::string& path, const std::string& target) {
    auto [score, inputs] = ReadPiece(plan, path);
    plan.jobs.push_back(
        {.name = NameOf(path), .inputs = inputs, .settings = target, .make = [=]() -> std::vector<File> {
             return {{target, EncodeOgg(Record(score, loudness), 0.5)}};
         }});
}

}

void PlanMusic(Plan& plan) {
    for (auto& path : Songs(plan)) {
        auto [score, inputs] = ReadPiece(plan, path);
        plan.jobs.push_back(
            {.name = NameOf(path), .inputs = inputs, .settings = {}, .make = [=]() -> std::vector<File> {
                 const Sound song = Record(score, loudness);
                 return {{"songs/" + NameOf(path) + ".a.bytes", EncodeOgg(song, 0.5)},
                         {"songs/" + NameOf(path) + "_preview.a.bytes", EncodeOgg(Preview(score, song), 0.3)}};
             }});
    }
    for (auto& path : plan.Find("content/music", ".score"))
        AddMusic(plan, path, "new_bgm/" + NameOf(path) + ".a.bytes");
    AddMusic(plan, "content/sync/sync.score", "sync/sync.a.bytes");
}

void PlanCharts(Plan& plan) {
    for (auto& path : Songs(plan)) {
        auto [score, inputs] = ReadPiece(plan, path);
        for (auto& difficulty : difficulties) {
            const std::string name = NameOf(path) + "_" + difficulty.name;
            plan.jobs.push_back({.name = name, .inputs = inputs, .settings = {}, .make = [=]() -> std::vector<File> {
                                     return {
                                         {"songs/" + name + ".seq",
                                          WriteChart(score, Arrange(score, difficulty), difficulty.layout,
                                                     difficulty.lanes, NameOf(path) + ".a.bytes", SecondsOf(score))}};
                                 }});
        }
    }
    // The calibration run: a tap on each stroke of the bell, always in the middle.
    auto [score, inputs] = ReadPiece(plan, "content/sync/sync.score");
    plan.jobs.push_back(
        {.name = "sync", .inputs = inputs, .settings = {}, .make = [=]() -> std::vector<File> {
             std::vector<Touch> touches;
             for (auto& note : score.Find("bell")->played) touches.push_back({.hand = 0, .way = {{note.at, 3}}});
             return {{"sync/sync.seq", WriteChart(score, touches, 107, 7, "sync.a.bytes", SecondsOf(score))}};
         }});
}

}
