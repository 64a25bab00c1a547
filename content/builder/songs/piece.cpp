/*
 * Loads scores along with the paths of all files read for them, which become the inputs of the
 * build jobs. ReadSongs calls ReadPiece for each song in group.json.
 */
#include "piece.h"

#include <nlohmann/json.hpp>

namespace velmorine::content {

Piece ReadPiece(const BuildContext& context, const std::string& path) {
    Piece piece{.name = std::filesystem::path(path).stem(), .score = {}, .inputs = {}};
    // Both the score and the scores it borrows from are read through this, so that none is missing
    // from the inputs.
    const auto readInput = [&](const std::string& inputPath) {
        piece.inputs.push_back(inputPath);
        return context.Read(inputPath);
    };
    try {
        piece.score = ReadScore(readInput(path),
                                [&](const std::string& name) { return readInput("content/songs/" + name + ".score"); });
    } catch (const std::exception& error) { throw std::runtime_error(path + ": " + error.what()); }
    return piece;
}

std::vector<Piece> ReadSongs(const BuildContext& context) {
    std::vector<Piece> songs;
    context.ReadJson("content/songs/group.json", [&](const nlohmann::json& group) {
        for (auto& song : group.at("songs")) {
            songs.push_back(ReadPiece(context, "content/songs/" + song.at("file").get<std::string>() + ".score"));
            songs.back().isHighQuality = song.value("highQuality", false);
        }
    });
    return songs;
}

}
