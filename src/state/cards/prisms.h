#pragma once
#include "engine_ext/remote/download_path.h"
#include "masterdata/tables/table_view.h"
#include "records/asset/cards.h"

namespace velmorine {

// An image for marking prism cards. Currently not displayed.
struct Prism {
    explicit Prism(const PrismData& data);
    const PrismData& data;
    WWWFile::DownloadPath PrismImageSmallPath() const, PrismImageLargePath() const;
};

class PrismDataWrapper : public TableView<PrismData, Prism> {};

}
