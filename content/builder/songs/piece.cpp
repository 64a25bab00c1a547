#include "piece.h"

#include <nlohmann/json.hpp>

namespace velmorine::content {

Piece ReadPiece(const Plan& plan, const std::string& path) {
    Piece piece{.name = std::filesystem::path(path).stem(), .score = {}, .inputs = {}};
    const auto readInput = [&](const std::string& file) {
        piece.inputs.push_back(file);
        return plan.Read(file);
    };
    try {
        piece.score = ReadScore(readInput(path),
                                [&](const std::string& name) { return readInput("content/songs/" + name + ".score"); });
    } catch (const std::exception& error) { throw std::runtime_error(path + ": " + error.what()); }
    return piece;
}

std::vector<Piece> ReadSongs(const Plan& plan) {
    std::vector<Piece> songs;
    plan.ReadJson("content/songs/group.json", [&](const nlohmann::json& group) {
        for (auto& song : group.at("songs")) {
            songs.push_back(ReadPiece(plan, "content/songs/" + song.at("file").get<std::string>() + ".score"));
            songs.back().isHighQuality = song.value("highQuality", false);
        }
    });
    return songs;
}

}
