#include "charts/chart.h"
#include "songs/piece.h"
#include "songs/record.h"

// The charts: three for each song, and that of the calibration piece.
namespace velmorine::content {

void PlanCharts(Plan& plan) {
    for (auto& piece : ReadSongs(plan))
        for (auto& difficulty : difficulties) {
            const std::string name = piece.name + "_" + difficulty.name;
            plan.jobs.push_back(
                {.name = name, .inputs = piece.inputs, .settings = {}, .make = [=]() -> std::vector<File> {
                     return {{"songs/" + name + ".seq", WriteChart(piece.score, Arrange(piece.score, difficulty),
                                                                   difficulty, piece.name + ".a.bytes")}};
                 }});
        }

    // For the calibration run: a tap on each stroke of the bell, always in the middle.
    const Piece piece = ReadPiece(plan, "content/sync/sync.score");
    plan.jobs.push_back(
        {.name = piece.name, .inputs = piece.inputs, .settings = {}, .make = [=]() -> std::vector<File> {
             std::vector<Touch> touches;
             for (auto& note : piece.score.Find("bell")->played) touches.push_back({.way = {{note.at, 3}}});
             return {{"sync/sync.seq", WriteChart(piece.score, touches, difficulties[1], "sync.a.bytes")}};
         }});
}

}
