#pragma once
#include "masterdata/tables/extra_resources.h"
#include "masterdata/tables/product.h"
#include "records/asset/card_book.h"

namespace velmorine {

// The reward for reaching a level in the card book. The game doesn't use these rewards yet.
struct CardBookReward : Product {
    explicit CardBookReward(const CardBookRewardData& data) : Product(data), data(data) {}
    const CardBookRewardData& data;
    WWWFile::DownloadPath RewardIconPath() const { return ExtraResourceDataWrapper::GetPath(data.rewardIcon); }
};

class CardBookRewardDataWrapper : public TableView<CardBookRewardData, CardBookReward> {};

}
