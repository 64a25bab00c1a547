#pragma once
#include "engine_ext/remote/download_path.h"
#include "masterdata/tables/table_view.h"
#include "records/asset/card_book.h"

namespace velmorine {

// An artist's entry in the card book, with her photo and an image of her name.
struct BookChart {
    explicit BookChart(const CardBookChartData& data);
    const CardBookChartData& data;
    int16_t Code() const { return data.code; }
    int16_t ArtistCode() const { return data.artistID; }
    WWWFile::DownloadPath CardBookPhotoPath() const, CardBookNamePath() const;
};

class CardBookChartDataWrapper : public TableView<CardBookChartData, BookChart> {};

}
