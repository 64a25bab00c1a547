// Creates the live videos listed in content/videos/shows.txt.
#include "drawing.h"
#include "memory.h"
#include "songs/piece.h"
#include "videos/show.h"
#include "videos/video_encoder.h"
#include "words.h"

#include <fmt/core.h>
#include <nlohmann/json.hpp>

#include <algorithm>
#include <limits>
#include <sstream>
#include <stdexcept>

namespace velmorine::content {
namespace {

// Both halve without a remainder, so StageShow's half-size background is exactly 384 by 216
// pixels.
constexpr int width = 768, height = 432, framesPerSecond = 20;

StageShow::WallPattern ParseWallPattern(const std::string& name) {
    // The position in this list is converted into the enumerator, so the order must match
    // StageShow::WallPattern: "lanterns" is found at 1 and becomes the value 1.
    constexpr std::string_view patternNames[] = {"waves", "lanterns", "stars"};
    const auto found = std::ranges::find(patternNames, name);
    if (found == std::end(patternNames))
        throw std::runtime_error("the wall must be waves, lanterns or stars, not " + name);
    return StageShow::WallPattern(found - patternNames);
}

// A song, or a part of it: "neon_tide:40+8" is 8 seconds long and starts at 0:40.
struct Excerpt {
    std::string songName;
    double startSeconds = 0, lengthSeconds = std::numeric_limits<double>::infinity();
    // Without a colon, `find` returns npos, so the song name is the whole text and the defaults
    // stay: start at 0 with an infinite length, which the job later cuts to the end of the show.
    // With "neon_tide:40+8", the range is "40+8".
    explicit Excerpt(const std::string& text) : songName(text.substr(0, text.find(':'))) {
        if (songName == text) return;
        const std::string range = text.substr(songName.size() + 1);
        startSeconds = ParseNumber(range.substr(0, range.find('+'))),
        lengthSeconds = ParseNumber(range.substr(range.find('+') + 1));
    }
};

// Reads, parses and composes everything first, so that a bad argument throws before a job is
// queued. The slow rendering and encoding wait until the job's `createFiles` runs.
void PlanVideo(BuildContext& context, const std::vector<std::string>& arguments) {
    // The members start at index 5, so six words mean at least one singer.
    if (arguments.size() < 6)
        throw std::runtime_error("a live video needs a name, a song, a wall, two colours and members");
    const Excerpt excerpt(arguments[1]);
    const Piece piece = ReadPiece(context, "content/songs/" + excerpt.songName + ".score");
    const StageShow::WallPattern wallPattern = ParseWallPattern(arguments[2]);
    const Light firstLight = ParseColor(arguments[3]), secondLight = ParseColor(arguments[4]);
    const Drawing crowd = ComposeDrawing(context, "crowd");
    Job job{.name = arguments[0], .inputs = piece.inputs, .settings = {}, .createFiles = {}};
    // Any changed word in the line, even just the order of the members, changes the settings.
    for (auto& word : arguments) job.settings += word + ' ';
    std::map<std::string, std::string> memberColors;
    context.ReadJson("content/songs/group.json", [&](const nlohmann::json& group) {
        for (auto& member : group.at("members")) {
            std::string name = member.at("name").at("en");
            // The list writes members with a small first letter, so "Mira" in the JSON must be
            // stored as "mira" to be found below.
            name[0] = char(std::tolower(name[0]));
            memberColors[name] = member.at("color");
        }
    });
    struct DrawnSinger {
        std::string listeningSvg, singingSvg;
        Light color;
    };
    std::vector<DrawnSinger> drawnSingers;
    for (size_t i = 5; i < arguments.size(); ++i) {
        const std::string& member = arguments[i];
        const auto drawSinger = [&](const char* expression) {
            const Drawing drawing =
                ComposeDrawing(context, fmt::format("figure {} {} {} vocal none", member, member, expression));
            std::ranges::copy(drawing.inputs, std::back_inserter(job.inputs));
            return drawing.svg;
        };
        const auto color = memberColors.find(member);
        // Tested before the two drawings are composed, so an unknown member is reported by name.
        if (color == memberColors.end()) throw std::runtime_error("there is no member " + member);
        drawnSingers.push_back({drawSinger("bright"), drawSinger("sing"), ParseColor(color->second)});
        job.settings += color->second + ' ';  // group.json isn't an input, because only this value affects the video
    }
    std::ranges::copy(crowd.inputs, std::back_inserter(job.inputs));
    // `std::unique` removes only adjacent duplicates, so the inputs must be sorted first.
    // Duplicates are likely because two drawings are composed for each singer.
    std::ranges::sort(job.inputs);
    job.inputs.erase(std::unique(job.inputs.begin(), job.inputs.end()), job.inputs.end());

    // The job outlives this call, so it captures copies rather than references to the local
    // variables.
    job.createFiles = [=, name = arguments[0], score = piece.score, crowd = crowd.svg]() -> std::vector<File> {
        // Grows with the singers, each of whom adds two decoded sprites: four singers reserve 80 +
        // 4 * 27 = 188. It is held until the function returns.
        const MemoryReservation memory(80 + 27 * int(drawnSingers.size()));
        const auto render = [](const std::string& drawing) {
            return Sprite(RenderPng(drawing, {"--zoom", "1"}), "the drawing of a singer");
        };
        std::vector<Singer> singers;
        for (auto& member : drawnSingers)
            singers.push_back({render(member.listeningSvg), render(member.singingSvg), member.color});
        StageShow show(score, wallPattern, firstLight, secondLight, std::move(singers), render(crowd));
        VideoEncoder encoder(width, height, framesPerSecond);
        Canvas canvas(width, height);
        // Limits the excerpt to what is left of the show. A start after the end gives a negative
        // length, and then the loop adds no frames.
        const double length = std::min(excerpt.lengthSeconds, show.totalSeconds() - excerpt.startSeconds);
        // Each time is computed from the frame number instead of a running sum, so rounding errors
        // don't add up. Eight seconds from 0:40 are 160 frames, the last at 47.95 seconds.
        for (int frame = 0; frame < length * framesPerSecond; ++frame) {
            show.Draw(canvas, excerpt.startSeconds + double(frame) / framesPerSecond);
            encoder.AddFrame(canvas);
        }
        return {{"server/live/movies/" + name + ".mkv", encoder.Finish()}};
    };
    context.jobs.push_back(std::move(job));
}

}

void PlanVideos(BuildContext& context) {
    std::istringstream lines(context.Read("content/videos/shows.txt"));
    // The `try` block is the body of the loop, so a failing line is recorded with its message and
    // the next lines are still planned.
    for (std::string line; std::getline(lines, line);) try {
            const auto words = SplitWords(line);
            if (!words.empty() && words[0][0] != '#') PlanVideo(context, words);
        } catch (const std::exception& error) {
            context.errors.push_back(fmt::format("content/videos/shows.txt: {}: {}", line, error.what()));
        }
}

}
