#pragma once
#include "foundation/log.h"
#include "records/storage/storage.h"
#include "shell/time_control.h"

#include <algorithm>
#include <deque>
#include <map>

namespace velmorine {

// A view of a master data table. For each row, it creates a Data object, which refers to the row as `data` and provides
// derived values, such as texts and file paths. A complete example:
//
//     struct Nation {
//         explicit Nation(const NationData& data) : data(data) {}  // may register downloads; other views may not
//         const NationData& data;                                  // be open yet
//     };
//     class NationDataWrapper : public TableView<NationData, Nation> {};
//
// To open it with the master data, add it to the ContentsRegistry. Data can also have:
//     bool IsDisplayed(DateTime now) const;  // default: always displayed
//     int Order() const;                     // in the display list; default: the row's `index`, or table order
//     static constexpr bool isAlwaysListed = true;  // in the display list even when IsDisplayed() is false
// Pointers to Data become invalid when the table is closed or opened again. To remember a row for longer, store its
// code.
template <class Row, class DataOfRow> class TableView {
public:
    using Data = DataOfRow;
    using Key = decltype(KeyOf(std::declval<const Row&>()));

    static void Open() {
        using Table = network::Storage<Key, Row>;
        Close();
        isOpened_ = true;
        dataByKey_.reserve(Table::Count());
        for (Row& row : Table::Values()) try {
                dataByKey_.emplace(KeyOf(row), &allData_.emplace_back(row));
            } catch (const std::exception& error) {  // skip only this row
                Log("{} {}: {}", Table::CLASSNAME(), KeyOf(row), error.what());
            }
        UpdateDisplayList();
    }
    static void Close() {
        isOpened_ = false;
        displayList_.clear(), dataByKey_.clear(), allData_.clear();
    }
    static bool IsOpened() { return isOpened_; }

    static Data* GetData(Key code) {  // null if there is no such row, or if the table is closed
        const auto found = dataByKey_.find(code);
        return found == dataByKey_.end() ? nullptr : found->second;
    }
    static std::deque<Data>& Map() { return allData_; }  // all rows, in table order

    static const std::vector<Data*>& DisplayList() { return displayList_; }  // the rows to display, sorted
    static Data* GetDisplayData(size_t position) {
        return position < displayList_.size() ? displayList_[position] : nullptr;
    }
    static void UpdateDisplayList() {  // selects the rows to display at the current time
        std::multimap<int, Data*> sortedData;
        lastUpdateTime_ = TimeControl::CurrentTime();
        for (Data& data : allData_)
            if (IsDisplayed(data, lastUpdateTime_)) sortedData.emplace(Order(data), &data);
        displayList_.clear();
        for (auto& [order, data] : sortedData) displayList_.push_back(data);
    }
    // Whether the display list is outdated, because a row should now appear or disappear.
    static bool IsUpdateDisplayList() {
        const DateTime now = TimeControl::CurrentTime();
        return TimeControl::IsSynced() && std::ranges::any_of(allData_, [now](const Data& data) {
                   return IsDisplayed(data, now) != (std::ranges::find(displayList_, &data) != displayList_.end());
               });
    }

protected:
    static DateTime LastUpdateTime() { return lastUpdateTime_; }  // when the display list was last updated

private:
    static bool IsDisplayed(const Data& data, DateTime now) {
        if constexpr (requires { Data::isAlwaysListed; }) return true;
        else if constexpr (requires { data.IsDisplayed(now); }) return data.IsDisplayed(now);
        else return true;
    }
    static int Order(const Data& data) {
        if constexpr (requires { data.Order(); }) return data.Order();
        else if constexpr (requires { data.data.index; }) return data.data.index;
        else return 0;
    }

    static inline bool isOpened_ = false;
    static inline std::deque<Data> allData_;
    static inline std::unordered_map<Key, Data*> dataByKey_;
    static inline std::vector<Data*> displayList_;
    static inline DateTime lastUpdateTime_;
};

}
