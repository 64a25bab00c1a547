/*
 * Turns a day's attendance products into item params and shows them in a message popup. Open
 * builds the params and awaits the popup. When it starts, OnPopupDidStart sizes the reward area,
 * arranges the item views and plus signs, and then fills in each visible item.
 */
#include "screens/lobby/attendance/attendance_reward_popup.h"

#include "basic/urls_control.h"
#include "screens/lobby/attendance/reward_quantity.h"

namespace velmorine {
namespace {

// Shows the first `visibleCount` items, either at `positions` or, if that is null, in a centred row. Hides the others.
void ArrangeItems(auto& items, int visibleCount, float spacing, const std::vector<host::Vec2>* positions) {
    for (int i = 0; i < std::ssize(items); ++i) {
        host::SceneObject& item = items[size_t(i)]->object();
        item.SetActive(i < visibleCount);
        if (i >= visibleCount) continue;
        // The row is centred on x = 0: three items with a spacing of 100 land at -100, 0 and 100.
        // Fixed positions must cover each visible item, since at() throws past the end.
        if (positions) item.box.pos = positions->at(size_t(i));
        else item.box.pos.x = spacing * (float(i) - float(visibleCount - 1) / 2);
    }
}

}

void CalendarRewardItemView::RefreshReward(const Param& param) {
    URLsControl::SetCdnTexture(rewardImage, param.iconDownloadPath);
    rewardText->text = FormatRewardQuantity(param.iconType, param.iconQuantity);
    productText->text = param.productText;
}

void AttendanceRewardPopup::OnPopupDidStart() {
    MessagePopup::OnPopupDidStart();
    const auto& rewardParams = GetParam<Param>().rewards;
    // Rewards beyond the number of item views are not shown.
    const int rewardCount = int(std::min(rewardParams.size(), items.size()));
    const bool hasTwoRows = rewardCount == 5;
    rewards->box.size.y = hasTwoRows ? 2 * rowHeight_ : rowHeight_;
    ArrangeItems(items, rewardCount, interval, hasTwoRows ? &maxCountItemPos : nullptr);
    // A row has one plus sign fewer than items, so five items over two rows need 5 - 2 = 3. With
    // no rewards the count is -1, which hides them all.
    ArrangeItems(plus, hasTwoRows ? 3 : rewardCount - 1, interval, hasTwoRows ? &maxCountPlusPos : nullptr);
    for (int i = 0; i < rewardCount; ++i) items[size_t(i)]->RefreshReward(rewardParams[size_t(i)]);
}

host::Routine AttendanceRewardPopup::Open(std::vector<AttendanceProduct> products, std::string message, int textId) {
    Param param;
    param.message = std::move(message);
    for (const AttendanceProduct& product : products)
        param.rewards.push_back({product.IconType, product.BigIconPath(), product.Quantity, product.Name()});
    co_await velmorine::Show<AttendanceRewardPopup>(param, textId);
}

}
