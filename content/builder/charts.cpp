/*
 * Plans one job per chart and leaves the real work to the jobs' lambdas. Planning pairs each song
 * with each difficulty and picks the handmade file if there is one, or else a job that passes the
 * score through ArrangeChart and WriteChart. Jobs run on several threads after PlanCharts has
 * returned, so the lambdas capture copies of the piece and difficulty, not references.
 */
#include "charts/chart.h"
#include "native/chart/chart.h"
#include "play/rules/note.h"
#include "songs/piece.h"
#include "songs/render.h"

#include <algorithm>
#include <stdexcept>

// Creates three charts for each song, and one for the calibration music. A file such as content/songs/neon_tide_4.seq
// replaces the generated chart.
namespace velmorine::content {

// Parses the chart only to check it: the bytes are passed on unchanged.
static std::vector<File> ReadHandmadeChart(const std::string& path, const std::string& bytes) {
    std::string error;
    const auto chart = Chart::Read(bytes, path, error);
    if (chart && !std::ranges::count(chart->events, kMusicObjectId, &SEQEvent::objectId))
        error = "the music never starts: add note 0 on channel 13, with velocity 2";
    if (!error.empty()) throw std::runtime_error(path + ": " + error);
    // Drops the leading "content/", so content/songs/neon_tide_4.seq is written to
    // songs/neon_tide_4.seq in the assets folder.
    return {{path.substr(path.find("songs/")), bytes}};
}

void PlanCharts(BuildContext& context) {
    std::vector<std::string> handmadeChartPaths = context.FindFiles("content/songs", ".seq");
    for (auto& piece : ReadSongs(context))
        for (auto& difficulty : difficulties) {
            const std::string name = piece.name + "_" + difficulty.name,
                              handmadeChartPath = "content/songs/" + name + ".seq";
            // Erasing a match also marks the file as used; whatever is left after the loop belongs
            // to no song.
            if (std::erase(handmadeChartPaths, handmadeChartPath)) {
                // The handmade file is the only input, so changes to the piece's own inputs don't
                // rerun this job.
                context.jobs.push_back({.name = name,
                                        .inputs = {handmadeChartPath},
                                        .settings = {},
                                        .createFiles = [=, bytes = context.Read(handmadeChartPath)] {
                                            return ReadHandmadeChart(handmadeChartPath, bytes);
                                        }});
                continue;
            }
            context.jobs.push_back(
                {.name = name, .inputs = piece.inputs, .settings = {}, .createFiles = [=]() -> std::vector<File> {
                     const std::vector<Touch> touches = ArrangeChart(piece.score, difficulty);
                     if (touches.empty())
                         throw std::runtime_error(
                             "there is nothing to tap: in `taps` of a section, name a part that plays there");
                     return {{"songs/" + name + ".seq",
                              WriteChart(piece.score, touches, difficulty, piece.name + ".a.bytes")}};
                 }});
        }

    // Adds an error instead of throwing, so the jobs planned above still run although the build
    // fails.
    for (auto& path : handmadeChartPaths) context.errors.push_back(path + ": no song has a chart with this name");

    // The calibration chart has a tap on each bell stroke, always on the middle lane.
    const Piece piece = ReadPiece(context, "content/sync/sync.score");
    context.jobs.push_back(
        {.name = piece.name, .inputs = piece.inputs, .settings = {}, .createFiles = [=]() -> std::vector<File> {
             std::vector<Touch> touches;
             // A touch with a single point is a tap; holds have at least two. Lanes count from 0.
             for (auto& note : piece.score.FindPart("bell")->notes) touches.push_back({.points = {{note.tick, 3}}});
             return {{"sync/sync.seq", WriteChart(piece.score, touches, difficulties[1], "sync.a.bytes")}};
         }});
}

}
