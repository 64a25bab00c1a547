#pragma once
#include "basic/locale_control.h"
#include "engine_ext/remote/download_path.h"
#include "masterdata/tables/table_view.h"
#include "records/asset/card_book.h"

namespace velmorine {

// A voice, photo or movie that a card of the book can reveal.
struct Benefit {
    explicit Benefit(const BenefitData& data);
    const BenefitData& data;
    bool Unlock;         // the player has it
    bool isNew = false;  // and has not looked at it yet

    int16_t Code() const { return data.code; }
    int16_t Id() const { return data.cardID; }
    bool isRelease() const { return data.unlockable == 1; }
    bool IsForAll() const { return isRelease() && !data.grade; }  // every player has it from the start
    velmorine::ItemCategory ItemCategory() const;                 // that pays for it
    std::string DisableText() const;                              // what is still missing
    const std::string& ButtonText() const { return LocaleControl::GetString(data.textID); }
    WWWFile::DownloadPath GetIconDownloadPath() const;  // none without a row
    WWWFile::DownloadPath TitleImageURL() const, PhotoImageURL() const;
    WWWFile::DownloadPath VoiceURL() const;  // in the player's language
    std::string MovieURL() const;            // empty unless it is a movie
};

class BenefitDataWrapper : public TableView<BenefitData, Benefit> {
public:
    static void Open();
    static void Close();
    static const std::vector<Benefit*>& GetDataFromCardDataCode(int16_t card);  // in the order of the table

    // The marks of new ones outlast the game. All accounts on the device share them.
    static void AddNewList(int16_t code) { SetNew(code, true); }
    static void RemoveNewList(int16_t code) { SetNew(code, false); }
    static void SaveSync(), LoadSync();
    static inline bool IsNewMark = false;  // at least one is new

private:
    static void SetNew(int16_t code, bool isNew);
};

}
