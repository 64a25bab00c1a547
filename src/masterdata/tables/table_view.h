#pragma once
#include "foundation/log.h"
#include "records/storage/storage.h"
#include "shell/time_control.h"

#include <algorithm>
#include <deque>
#include <map>

namespace velmorine {

// A table of the master data as features read it: for each row a Data, which has the row as `data` and adds what is
// made of it, such as texts and files. A whole table is
//
//     struct Nation {
//         explicit Nation(const NationData& data) : data(data) {}  // may register downloads; other tables may not
//         const NationData& data;                                  // be open yet
//     };
//     class NationDataWrapper : public TableView<NationData, Nation> {};
//
// and is opened with all others when the master data is (masterdata/contents_registry.h). A Data may have
//     bool IsDisplayed(DateTime now) const;  // else it always is
//     int Order() const;                     // of the display list; else the row's `index`, or the order of the table
//     static constexpr bool isAlwaysListed = true;  // also while it is not displayed
// What is handed out stays until the table is closed or opened again. Who keeps something longer keeps its code.
template <class Row, class DataOfRow> class TableView {
public:
    using Data = DataOfRow;
    using Key = decltype(KeyOf(std::declval<const Row&>()));

    static void Open() {
        using Table = network::Storage<Key, Row>;
        Close();
        isOpened_ = true;
        index_.reserve(Table::Count());
        for (Row& row : Table::Values()) try {
                index_.emplace(KeyOf(row), &map_.emplace_back(row));
            } catch (const std::exception& error) {  // costs this row, not the table
                Log("{} {}: {}", Table::CLASSNAME(), KeyOf(row), error.what());
            }
        UpdateDisplayList();
    }
    static void Close() {
        isOpened_ = false;
        displayList_.clear(), index_.clear(), map_.clear();
    }
    static bool IsOpened() { return isOpened_; }

    static Data* GetData(Key code) {  // none, too, while closed
        const auto found = index_.find(code);
        return found == index_.end() ? nullptr : found->second;
    }
    static std::deque<Data>& Map() { return map_; }  // all, in the order of the table

    static const std::vector<Data*>& DisplayList() { return displayList_; }  // those on show, in their order
    static Data* GetDisplayData(size_t position) {
        return position < displayList_.size() ? displayList_[position] : nullptr;
    }
    static void UpdateDisplayList() {  // which also changes with time
        std::multimap<int, Data*> inOrder;
        listedAt_ = TimeControl::CurrentTime();
        for (Data& data : map_)
            if (IsDisplayed(data, listedAt_)) inOrder.emplace(Order(data), &data);
        displayList_.clear();
        for (auto& [order, data] : inOrder) displayList_.push_back(data);
    }
    // Whether that is due: something has come on show since, or is over. Who keeps the list on view asks each frame.
    static bool IsUpdateDisplayList() {
        const DateTime now = TimeControl::CurrentTime();
        return TimeControl::IsSynced() && std::ranges::any_of(map_, [now](const Data& data) {
                   return IsDisplayed(data, now) != (std::ranges::find(displayList_, &data) != displayList_.end());
               });
    }

protected:
    static DateTime ListedAt() { return listedAt_; }  // the moment that the display list is of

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
    static inline std::deque<Data> map_;
    static inline std::unordered_map<Key, Data*> index_;
    static inline std::vector<Data*> displayList_;
    static inline DateTime listedAt_;
};

}
