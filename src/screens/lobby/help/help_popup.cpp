/*
 * Builds the help menu from the help data and shows the pages of the selected entry. HelpPopup
 * creates one accordion section per group and keeps the current choice in selectedCode_. Opening a
 * section or choosing an entry changes that code and calls Refresh(), after which OnRefresh()
 * hands the entry's pages to HelpListView. The list view is the data source of its own list, which
 * asks it for the number, height and content of the cells.
 */
#include "screens/lobby/help/help_popup.h"

#include "basic/urls_control.h"
#include "host/layout/layout.h"

namespace velmorine {

void HelpListItemView::Refresh(const HelpEntry::Page& page) {
    URLsControl::SetCdnTexture(image, page.image);
    description->text = LocaleControl::GetString(page.description);
}

void HelpListView::SetSlot(const std::vector<HelpEntry::Page>& pages) {
    // Keeps a copy, because the list reads the pages through this object's callbacks, which can
    // run after this method has returned.
    pages_ = pages;
    list->SetSource(this);
    list->Reload();
}

// Measures the description in the current language with a separate text object. A text 90 high
// gives a cell of 90 + 310 = 400.
float HelpListView::GetCellViewSize(host::List&, int dataIndex) {
    constexpr float imageHeight = 310;
    measuringText->text = LocaleControl::GetString(pages_[dataIndex].description);
    return measuringText->PreferredHeight() + imageHeight;
}

host::SceneObject* HelpListView::GetCellView(host::List& list, int dataIndex, int) {
    host::SceneObject& cell = list.TakeCell("lobby/help_page");
    cell.box.size.y = GetCellViewSize(list, dataIndex);
    cell.Get<HelpListItemView>()->Refresh(pages_[dataIndex]);
    return &cell;
}

void HelpPopup::OnPopupDidStart() {
    Popup::OnPopupDidStart();
    selectedCode_ = GetParam<Param>().selectCode;
    // Removes sections left from an earlier start, so that no group is listed twice.
    for (const Group& group : groups_) group.section->object().Destroy();
    groups_.clear();
    const HelpEntry* selectedEntry = HelpDataWrapper::GetData(selectedCode_);
    // MakeGroup() reads selectedCode_ to choose the marked entry, so the code must be set before
    // this loop.
    for (const int16_t groupNumber : HelpDataWrapper::Groups()) groups_.push_back(MakeGroup(groupNumber));
    for (size_t i = 0; i < groups_.size(); ++i) {
        const Group& group = groups_[i];
        // Opens the section before its handler is added. Otherwise OnParentMenu() would run and
        // replace the requested entry with the group's first one.
        if (selectedEntry ? group.number == selectedEntry->Group() : i == 0) group.section->Set(true);
        group.RefreshArrow();
        group.section->onChanged.Add(
            [this, i](bool isOpen) {
                groups_[i].RefreshArrow();
                if (isOpen) OnParentMenu(groups_[i]);
            },
            this);
        for (auto& [entryCode, toggle] : group.entries)
            toggle->onChanged.Add(
                [this, entryCode](bool isOn) {
                    if (isOn) OnClickItem(entryCode);
                },
                this);
    }
    // If the requested code is unknown, falls back to the first entry of the section opened above.
    if (!selectedEntry && !groups_.empty()) selectedCode_ = groups_[0].entries[0].code;
}

HelpPopup::Group HelpPopup::MakeGroup(int16_t groupNumber) {
    host::SceneObject& groupObject = menu->AddChild(host::LoadLayout("lobby/help_group"));
    groupObject.name = "group" + std::to_string(groupNumber);
    Group group{groupNumber, groupObject.Get<AccordionElement>(), groupObject.Find("arrow"), {}};
    const auto entries = HelpDataWrapper::GetGroupEntries(groupNumber);
    // Each group needs at least one entry, since the title is read from the first.
    groupObject.Find("title")->Get<host::Text>()->text = entries[0]->GroupName();
    for (const HelpEntry* entry : entries) {
        host::SceneObject& entryObject = group.section->childrenObject->AddChild(host::LoadLayout("lobby/help_entry"));
        entryObject.name = "entry" + std::to_string(entry->Code());
        entryObject.Find("label")->Get<host::Text>()->text = entry->TabTitle();
        group.entries.push_back({entry->Code(), entryObject.Get<host::Toggle>()});
    }
    // Marks the selected entry if it is in this group, otherwise the first one.
    const auto it = std::ranges::find(group.entries, selectedCode_, &MenuEntry::code);
    (it == group.entries.end() ? group.entries[0] : *it).toggle->SetWithoutNotifying(true);
    return group;
}

void HelpPopup::ResetToggle() {
    for (const Group& group : groups_)
        for (auto& [entryCode, toggle] : group.entries) toggle->SetWithoutNotifying(entryCode == group.entries[0].code);
}

void HelpPopup::SetSelectedCode(int16_t code) {
    const HelpEntry* selectedEntry = HelpDataWrapper::GetData(code);
    if (!selectedEntry) return;
    selectedCode_ = code;
    for (const Group& group : groups_) {
        const bool isSelected = group.number == selectedEntry->Group();
        for (auto& [entryCode, toggle] : group.entries)
            if (isSelected) toggle->SetWithoutNotifying(entryCode == code);
        if (group.section->isOn() == isSelected) continue;
        // Set silently, because the onChanged handler would call OnParentMenu() and reset the
        // choice to the group's first entry. The arrow, which that handler normally turns, is
        // refreshed here instead.
        group.section->SetWithoutNotifying(isSelected), group.section->OnValueChanged(isSelected);
        group.RefreshArrow();
    }
}

void HelpPopup::OnParentMenu(const Group& group) {
    PlaySound(PopupSoundType::Select);
    ResetToggle();
    selectedCode_ = group.entries[0].code;
    Refresh();
}

void HelpPopup::OnClickItem(int16_t code) {
    PlaySound(PopupSoundType::Small);
    selectedCode_ = code;
    Refresh();
}

void HelpPopup::OnBack() {
    PlaySound(PopupSoundType::Close);  // the same sound as the close button
    Popup::OnBack();
}

void HelpPopup::OnRefresh() {
    const HelpEntry* entry = HelpDataWrapper::GetData(selectedCode_);
    // Without a matching entry, the previous title and pages stay.
    if (!entry) return;
    contentsTitle->text = entry->ContentTitle();
    pages->SetSlot(entry->Pages());
}

}
