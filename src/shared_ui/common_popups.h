#pragma once
#include "shell/popup/common_popup.h"

#include <system_error>

namespace velmorine {

enum class AndroidPermission { READ_PHONE_STATE = 1, WRITE_EXTERNAL_STORAGE };

// Popups that any feature can open. Each constant defines a popup by its layout and the code of its texts, and
// optionally by flags and a currency.
class CommonPopups {
    static constexpr auto oneButtonLayout = "Popup_Exception_1Btn", twoButtonLayout = "Popup_Exception_2Btn";
    static constexpr auto noticeLayout = "Popup_Notice_1Btn";
    static constexpr int urgent = CommonPopup::Urgent;

public:
    // Popups about connection problems and other errors. If there are two buttons, OK means "try again".
    static constexpr CommonPopup OpenDuplicateLoginPopup{oneButtonLayout, 6021, urgent};
    static constexpr CommonPopup OpenServerMaintenancePopup{oneButtonLayout, 6064, CommonPopup::EndsLoading};
    static Answer<bool> OpenBanAccountPopup(const std::string& message = "");  // `message` replaces the default one
    static Answer<bool> OpenHttpErrorPopup(const std::string& status);
    static Answer<bool> OpenHttpIrreducibleErrorPopup(const std::string& status);
    static Answer<bool> OpenNetworkFailedPopup(int errorCode, const std::string& comment = "");
    // Also reports the error to the crash reporter.
    static Answer<bool> OpenNetworkIrreducibleFailedPopup(int errorCode, const std::string& comment = "");
    static Answer<bool> OpenNetworkNotConnectedPopup(bool forceCancelOnly = false);
    static Answer<bool> OpenWrongServerPopup();  // works even before any texts are loaded
    static Answer<bool> OpenDebugPopup(const std::string& header, const std::string& message,
                                       const std::string& stackTrace = "");

    // Popups about downloads, updates and storage. Sizes are in megabytes.
    static constexpr CommonPopup OpenAssetUpdatePopup{oneButtonLayout, 18, urgent};
    static constexpr CommonPopup OpenDownloadByDataWarningPopup_WithSetupWifi{twoButtonLayout, 0};
    static Answer<bool> OpenDownloadFailedPopup();
    static Answer<bool> NoticeResourceSize(float fileSize);
    static Answer<bool> OpenNotEnoughDiskSize(float fileSize);
    static Answer<bool> OpenFolderNotWritablePopup(const std::error_code& error);  // if saving to the data folder fails
    static Answer<bool> OpenClientUpdatedPopup();                                  // closing this popup quits the game

    // Popups for players who lack a currency or have no room for more cards.
    static constexpr CommonPopup OpenShortageHeadphonePopup{"Popup_Money_2Btn", 1000, 0, MoneyPopup::TYPE::Headphone};
    static constexpr CommonPopup OpenShortageDiamondPopup{"Popup_Money_2Btn", 1001, 0, MoneyPopup::TYPE::Diamond};
    static constexpr CommonPopup OpenShortageRhythmPointPopup{"Popup_Money_1Btn", 1003, 0,
                                                              MoneyPopup::TYPE::RhythmPoint};
    static constexpr CommonPopup OpenShortageRubyPopup{"Popup_Money_1Btn", 7102, CommonPopup::AlwaysOk,
                                                       MoneyPopup::TYPE::Ruby};
    static constexpr CommonPopup OpenShortageQX47RubyPopup{"Popup_Money_1Btn", 7106, CommonPopup::AlwaysOk,
                                                           MoneyPopup::TYPE::QX47_Ruby};
    static constexpr CommonPopup OpenShortageSapphirePopup{"Popup_Money_1Btn", 7103, CommonPopup::AlwaysOk,
                                                           MoneyPopup::TYPE::QX47_Sapphire};
    static constexpr CommonPopup OpenShortageEmeraldPopup{"Popup_Money_1Btn", 7104, CommonPopup::AlwaysOk,
                                                          MoneyPopup::TYPE::QX47_Emerald};
    static constexpr CommonPopup OpenInventoryShortagePopup{"Popup_Inventory_Shortage", 5006};

    // Popups about accounts, refunds and permissions.
    static constexpr CommonPopup OpenWrongAccountPopup{noticeLayout, 6057};
    static constexpr CommonPopup OpenNotExistAccountPopup{noticeLayout, 6068};
    static constexpr CommonPopup OpenTryLoginTooMuch{noticeLayout, 6119, CommonPopup::Quits};
    static constexpr CommonPopup OpenTransferLoginTooMuch{"Popup_Notice_2Btn", 7202};
    static Answer<bool> PermissionUpdatePopup(AndroidPermission type);
    static Answer<bool> OpenRefundPopup();  // disables OK if there are no diamonds to refund

    // Popups for individual features.
    static constexpr CommonPopup OpenAdErrorPopup{noticeLayout, 6076};
    static constexpr CommonPopup OpenRaffleEventCompletePopup{noticeLayout, 7502};
    static constexpr CommonPopup OpenRankingEventNoOpenPopup{noticeLayout, 7066, CommonPopup::OnlyOnce};
    static constexpr CommonPopup OpenMarathonEventDetailPopup{"Popup_Marathon_Detail", 7600};
    static constexpr CommonPopup OpenMarathonEventExchangeItemCompletePopup{noticeLayout, 7601};
    static constexpr CommonPopup OpenMarathonEventOutOfTermPopup{noticeLayout, 7602};
    static Answer<bool> OpenStoreDetailPopup(const std::string& text);

    // Shows a notice with one button. `textId` selects its texts, and `values` fill the placeholders in its message.
    static Answer<bool> OpenNotice1BtnPopup(int textId, const std::vector<FormatValue>& values = {}) {
        return CommonPopup{noticeLayout, textId}.OpenWithValues(values);
    }
};

}
