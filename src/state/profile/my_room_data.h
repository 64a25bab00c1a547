#pragma once
#include "basic/locale_control.h"
#include "masterdata/tables/table_view.h"
#include "records/asset/artists.h"

namespace velmorine {

// An artist's line of text for the "My Room" screen.
struct MyRoomLine {
    explicit MyRoomLine(const MyRoomData& data) : data(data) {}
    const MyRoomData& data;

    int64_t Code() const { return data.code64; }
    int16_t ArtistCode() const { return data.artist; }
    int16_t Category() const { return data.setCode; }  // code of the set that this line belongs to
    int Index() const { return data.index; }           // position of the line in its set
    const std::string& Description() const { return LocaleControl::GetString(data.description); }
};

// The artists' lines for the "My Room" screen, grouped into sets. Currently unused.
class MyRoomDataWrapper : private TableView<MyRoomData, MyRoomLine> {
public:
    using Data = MyRoomLine;
    using DataList = std::vector<Data*>;

    class Category {  // one artist's lines
    public:
        std::map<int16_t, DataList> Map;  // sets by `setCode`, each with its lines in order
        std::vector<int16_t> CodeList;    // the `setCode` of each set, in table order
        void AddData(Data* dialogueLine);
        const DataList* GetDataList(int16_t setCode) const;  // null if there is no such set
        bool IsContains(int16_t setCode) const { return Map.contains(setCode); }
    };

    static void Open();
    static void Close();
    using TableView::IsOpened;
    static inline std::map<int16_t, Category> Map;           // keyed by artist code
    static const Category* GetCategory(int16_t artistCode);  // null if the artist has no lines
    // Returns a random set of the artist's lines; null if there is none.
    static const DataList* GetDataList(int16_t artistCode);
};

}
