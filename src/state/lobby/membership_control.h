#pragma once
#include "engine_ext/remote/download_path.h"
#include "masterdata/tables/product.h"
#include "masterdata/tables/table_view.h"
#include "records/asset/offers.h"
#include "records/entity/account.h"
#include "shell/answer.h"

namespace velmorine {

struct Recommended;

// What a membership brings on one of its days. The days of one follow each other by their codes.
struct MembershipDay {
    explicit MembershipDay(const MembershipData& data)
        : data(data), PackageItems(PackageItem::Read(data.packageItem)) {}
    const MembershipData& data;
    const std::vector<PackageItem> PackageItems;
    WWWFile::DownloadPath IconPath() const;
    std::array<WWWFile::DownloadPath, 3> RewardIconPaths() const;  // of the first items
};
class MembershipDataWrapper : public TableView<MembershipData, MembershipDay> {};

// What the player gets each day for a while, because he has bought it.
struct Membership {
    MembershipEntity raw;

    const MembershipDay* Today() const { return MembershipDataWrapper::GetData(raw.code); }  // null without a row
    const MembershipDay* NextDay() const { return MembershipDataWrapper::GetData(int16_t(raw.code + 1)); }
    const Recommended* Product() const;  // in the store; null if it has none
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

    static bool IsValid(DateTime now);     // another day than at the last call
    static inline bool IsReceipt = false;  // today's notices have been shown

    static Answer<int> GetMembership();  // from the server; 1000, or why not
    static inline std::vector<Membership> MembershipList;
    static const Membership* GetMembership(const RecommendStoreData& product);  // null: he does not have it
    static std::vector<WWWFile::DownloadPath> GetMembershipIconPath();

private:
    static inline bool isOpened_ = false;
    static inline DateTime lastOpenTime_;
};

struct MembershipCheckParam {  // PresenterFactory::Type::MembershipCheck
    std::string productName;   // that was just bought; empty: none
};
struct MembershipRewardParam {  // PresenterFactory::Type::MembershipReward: what it brings tomorrow
    Membership membershipData;
};

}
