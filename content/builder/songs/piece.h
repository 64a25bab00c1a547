#pragma once
#include "../builder.h"
#include "score.h"

namespace velmorine::content {

// A score of the checkout, with the files that it is read from: its own, and those that it borrows from.
struct Piece {
    std::string name;
    Score score;
    std::vector<std::string> inputs;
    bool isHighQuality = false;  // its sound is kept as fine as one can hear
};

Piece ReadPiece(const Plan& plan, const std::string& path);
std::vector<Piece> ReadSongs(const Plan& plan);  // those of the group

}
