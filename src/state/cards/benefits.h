#pragma once
#include "basic/locale_control.h"
#include "engine_ext/remote/download_path.h"
#include "masterdata/tables/table_view.h"
#include "records/asset/card_book.h"

namespace velmorine {

// A voice line, photo or movie that belongs to a card in the card book.
struct Benefit {
    explicit Benefit(const BenefitData& data);
    const BenefitData& data;
    bool Unlock;         // whether the benefit is unlocked; loaded by CardBookControl::GetDetail()
    bool isNew = false;  // unlocked on this device, but not viewed yet

    int16_t Code() const { return data.code; }
    int16_t Id() const { return data.cardID; }
    bool isRelease() const { return data.unlockable == 1; }
    // Whether the benefit is unlocked for every player from the start.
    bool IsForAll() const { return isRelease() && !data.grade; }
    velmorine::ItemCategory ItemCategory() const;  // the currency of the benefit's price
    std::string DisableText() const;               // tells the player how to unlock the benefit
    const std::string& ButtonText() const { return LocaleControl::GetString(data.textID); }
    WWWFile::DownloadPath GetIconDownloadPath() const;  // empty if the icon doesn't exist
    WWWFile::DownloadPath TitleImageURL() const, PhotoImageURL() const;
    WWWFile::DownloadPath VoiceURL() const;  // the voice line for the player's language
    std::string MovieURL() const;            // the movie's label (see MovieLoader); empty for other benefits
};

class BenefitDataWrapper : public TableView<BenefitData, Benefit> {
public:
    static void Open();
    static void Close();
    static const std::vector<Benefit*>& GetDataFromCardDataCode(int16_t cardCode);  // in table order; may be empty

    // The "new" badges are stored on the device and shared by all accounts that use it.
    static void AddNewList(int16_t code) { SetNew(code, true); }
    static void RemoveNewList(int16_t code) { SetNew(code, false); }
    static void SaveSync(), LoadSync();
    static inline bool IsNewMark = false;  // whether any benefit is new

private:
    static void SetNew(int16_t code, bool isNew);
};

}
