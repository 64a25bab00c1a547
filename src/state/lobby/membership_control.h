#pragma once
#include "engine_ext/remote/download_path.h"
#include "masterdata/tables/product.h"
#include "masterdata/tables/table_view.h"
#include "records/asset/offers.h"
#include "records/entity/account.h"
#include "shell/answer.h"

namespace velmorine {

struct RecommendedProduct;

// The rewards for one day of a membership. Consecutive days have consecutive codes.
struct MembershipDay {
    explicit MembershipDay(const MembershipData& data)
        : data(data), PackageItems(PackageItem::Read(data.packageItem)) {}
    const MembershipData& data;
    const std::vector<PackageItem> PackageItems;
    WWWFile::DownloadPath IconPath() const;
    std::array<WWWFile::DownloadPath, 3> RewardIconPaths() const;  // icons of up to three rewards
};
class MembershipDataWrapper : public TableView<MembershipData, MembershipDay> {};

// A membership that the player has bought, with daily rewards for a limited time.
struct Membership {
    MembershipEntity raw;

    // Today's rewards; null if the table has no such row.
    const MembershipDay* Today() const { return MembershipDataWrapper::GetData(raw.code); }
    const MembershipDay* NextDay() const { return MembershipDataWrapper::GetData(int16_t(raw.code + 1)); }
    const RecommendedProduct* Product() const;  // the product in the store; null if there is none
    bool IsEqual(const RecommendStoreData& product) const;
    int TotalCount() const { return raw.totalCount; }
    int Days() const { return Today() ? Today()->data.days : 0; }
    int RemainingDays() const { return TotalCount() - Days(); }
    DateTime LastUpdateTime() const;
    std::string ProductName() const;
    WWWFile::DownloadPath IconPath() const { return Today() ? Today()->IconPath() : WWWFile::DownloadPath(); }
};

class MembershipControl {
public:
    static void Open();
    static void Close();
    static bool IsOpened() { return isOpened_; }

    static bool IsValid(DateTime now);  // true for the first call each day and after signing in
    // Prevents the membership notices from being shown twice a day.
    static inline bool IsReceipt = false;

    static Answer<int> GetMembership();  // loads the player's memberships; returns OK or an error code
    static inline std::vector<Membership> MembershipList;
    static const Membership* GetMembership(const RecommendStoreData& product);  // null if the player doesn't have it
    static std::vector<WWWFile::DownloadPath> GetMembershipIconPath();

private:
    static inline bool isOpened_ = false;
    static inline DateTime lastOpenTime_;
};

struct MembershipCheckParam {  // PresenterFactory::Type::MembershipCheck
    std::string productName;   // currently unused
};
struct MembershipRewardParam {  // for PresenterFactory::Type::MembershipReward, which shows tomorrow's rewards
    Membership membershipData;
};

}
