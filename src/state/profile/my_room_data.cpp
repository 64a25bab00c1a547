/*
 * Groups the table's lines by artist and then by set, so that a random set can be picked for an
 * artist. The groups only point to lines owned by the table view, so Open builds them after the
 * table and Close drops them before it.
 */
#include "state/profile/my_room_data.h"

#include "foundation/math/random.h"

#include <algorithm>

namespace velmorine {

void MyRoomDataWrapper::Category::AddData(Data* dialogueLine) {
    const auto [setEntry, isNewSet] = Map.try_emplace(dialogueLine->Category());
    DataList& dialogueLines = setEntry->second;
    // Inserting at the upper bound keeps the set sorted and leaves lines with equal indexes in
    // table order: 2 goes between 1 and 3.
    dialogueLines.insert(std::ranges::upper_bound(dialogueLines, dialogueLine->Index(), {}, &Data::Index),
                         dialogueLine);
    if (isNewSet) CodeList.push_back(dialogueLine->Category());
}

const MyRoomDataWrapper::DataList* MyRoomDataWrapper::Category::GetDataList(int16_t setCode) const {
    const auto found = Map.find(setCode);
    return found == Map.end() ? nullptr : &found->second;
}

void MyRoomDataWrapper::Open() {
    Close();
    TableView::Open();
    for (Data& dialogueLine : TableView::Map()) Map[dialogueLine.ArtistCode()].AddData(&dialogueLine);
}

void MyRoomDataWrapper::Close() {
    Map.clear();
    TableView::Close();
}

const MyRoomDataWrapper::Category* MyRoomDataWrapper::GetCategory(int16_t artistCode) {
    const auto found = Map.find(artistCode);
    return found == Map.end() ? nullptr : &found->second;
}

const MyRoomDataWrapper::DataList* MyRoomDataWrapper::GetDataList(int16_t artistCode) {
    const Category* category = GetCategory(artistCode);
    if (!category) return nullptr;
    // CodeList has at least one entry here, since Open creates an artist's category only to add a
    // line to it.
    const int setIndex = SystemExtension::RandomRange(0, int(category->CodeList.size()));
    return category->GetDataList(category->CodeList[size_t(setIndex)]);
}

}
