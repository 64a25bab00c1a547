#pragma once
#include "foundation/time/date_time.h"
#include "host/canvas/listeners.h"
#include "screens/cards/inventory/inven_card_view.h"

namespace velmorine {

// The units, a page each, and what the album's team adds to them.
class InvenMainView : public View {
public:
    enum class TouchEvent { List, Card, ListLongTap, CardLongTap, Recommend, Clear, OK };  // cards with their slot
    struct Param {
        WWWFile::DownloadPath albumPath;
        std::string albumName, gradeEmpty;
        CardGrade grade = CardGrade::N;  // N: none
        std::string themeLevel, themeName;
        int score = 0;
        std::string rave;
        int power = 0, health = 0;
        std::string clearText, okText, autoText, subTitle;
        bool canUpdate = false, canClear = false;
    };
    void Initialize(int unitCount, const std::string& listText);
    void Refresh(const Param& param);
    struct Page {
        int itemCount = 5;
        std::vector<std::string> summary;
        InvenCardView::Source cardRefreshListener;
    };
    void SetSlot(int maxCount, std::function<Page(int index)> listener);
    void RefreshScroller();
    void JumpToDataIndex(int dataIndex, bool isTween);  // round and round
    void SetToggleTarget(int index);
    host::Listeners<int> PageJumpListener;
};

}
