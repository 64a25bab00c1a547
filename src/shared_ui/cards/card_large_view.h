#pragma once
#include "engine_ext/remote/download_path.h"
#include "records/enums.h"
#include "shell/view.h"

namespace velmorine {

class Card;
struct CardDesign;

// A card as large as it stands in its own screens, with all that shines on it.
class CardLargeView : public View {
public:
    struct Param {
        int16_t code = 0;
        WWWFile::DownloadPath photoPath, gradePath, namePath;
        bool useGrade = true, isPrism = false, isAnimation = false;
        CardGrade grade = CardGrade::N;
        int level = 0, maxLevel = 0;  // 0 does not show
        int16_t attribute = -1;
        std::string largeMovieURL, fullMovieURL;  // labels of movies that may take its place
    };
};

CardLargeView::Param GetCardLargeParam(const Card& card, bool isAnimation);
CardLargeView::Param GetCardLargeParam(const CardDesign& design, CardGrade grade, int level, int maxLevel,
                                       bool isAnimation);

}
