#pragma once
#include "records/asset/cards.h"
#include "records/entity/cards.h"

#include <span>

namespace velmorine {

enum class CardIntensifyType : int32_t { GOOD, PERFECT, SUPER_PERFECT };

// How cards grow. The game shows it before it happens, and the server decides by the same sums.
namespace growth {

struct Bonuses {  // percent of a material's experience
    int sameArtist = 10, perfect = 50, superPerfect = 100;
};

// The row of a card: by its level, or by all its experience. Null if there is none.
const CardBalanceData* Row(std::span<const CardBalanceData> rows, int16_t growthType, CardGrade grade, int level);
const CardBalanceData* RowOfExp(std::span<const CardBalanceData> rows, CardGrade grade, int16_t growthType, int exp);

int ExpOf(int materialExp, CardIntensifyType luck, bool isSameArtist, const Bonuses& bonuses);
int PriceOf(int materialPrice, int discountPercent);

}
}
