#pragma once
#include "../builder.h"
#include "score.h"

namespace velmorine::content {

// A score and its source files, including those of sections borrowed from other scores.
struct Piece {
    std::string name;
    Score score;
    std::vector<std::string> inputs;
    bool isHighQuality = false;  // encodes the music at a higher quality
};

Piece ReadPiece(const BuildContext& context, const std::string& path);
std::vector<Piece> ReadSongs(const BuildContext& context);  // all songs in group.json

}
