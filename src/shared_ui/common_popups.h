#pragma once
#include "shell/popup/common_popup.h"

#include <system_error>

namespace velmorine {

enum class AndroidPermission { READ_PHONE_STATE = 1, WRITE_EXTERNAL_STORAGE };

// Popups that any feature can open. Each constant defines a popup by its layout and the code of its texts, and
// optionally by flags and a currency.
class CommonPopups {
    using P = CommonPopup;
    static constexpr auto oneButton = "Popup_Exception_1Btn", twoButtons = "Popup_Exception_2Btn";
    static constexpr auto notice = "Popup_Notice_1Btn";
    static constexpr int urgent = P::Urgent;

public:
    // Popups about connection problems and other errors. If there are two buttons, OK means "try again".
    static constexpr P OpenDuplicateLoginPopup{oneButton, 6021, urgent};
    static constexpr P OpenServerMaintenancePopup{oneButton, 6064, P::EndsLoading};
    static Answer<bool> OpenBanAccountPopup(const std::string& message = "");  // replaces the default message
    static Answer<bool> OpenHttpErrorPopup(const std::string& status);
    static Answer<bool> OpenHttpIrreducibleErrorPopup(const std::string& status);
    static Answer<bool> OpenNetworkFailedPopup(int code, const std::string& comment = "");
    // Also reports the error to the crash reporter.
    static Answer<bool> OpenNetworkIrreducibleFailedPopup(int code, const std::string& comment = "");
    static Answer<bool> OpenNetworkNotConnectedPopup(bool forceCancelOnly = false);
    static Answer<bool> OpenWrongServerPopup();  // works even before any texts are loaded
    static Answer<bool> OpenDebugPopup(const std::string& header, const std::string& message,
                                       const std::string& stackTrace = "");

    // Popups about downloads, updates and storage. Sizes are in megabytes.
    static constexpr P OpenAssetUpdatePopup{oneButton, 18, urgent};
    static constexpr P OpenDownloadByDataWarningPopup_WithSetupWifi{twoButtons, 0};
    static Answer<bool> OpenDownloadFailedPopup();
    static Answer<bool> NoticeResourceSize(float fileSize);
    static Answer<bool> OpenNotEnoughDiskSize(float fileSize);
    static Answer<bool> OpenFolderNotWritablePopup(const std::error_code& error);  // if saving to the data folder fails
    static Answer<bool> OpenClientUpdatedPopup();  // when closed, opens the store page and quits the game

    // Popups for players who lack a currency, or have no room for more cards.
    static constexpr P OpenShortageHeadphonePopup{"Popup_Money_2Btn", 1000, 0, MoneyPopup::TYPE::Headphone};
    static constexpr P OpenShortageDiamondPopup{"Popup_Money_2Btn", 1001, 0, MoneyPopup::TYPE::Diamond};
    static constexpr P OpenShortageRhythmPointPopup{"Popup_Money_1Btn", 1003, 0, MoneyPopup::TYPE::RhythmPoint};
    static constexpr P OpenShortageRubyPopup{"Popup_Money_1Btn", 7102, P::AlwaysOk, MoneyPopup::TYPE::Ruby};
    static constexpr P OpenShortageQX47RubyPopup{"Popup_Money_1Btn", 7106, P::AlwaysOk, MoneyPopup::TYPE::QX47_Ruby};
    static constexpr P OpenShortageSapphirePopup{"Popup_Money_1Btn", 7103, P::AlwaysOk,
                                                 MoneyPopup::TYPE::QX47_Sapphire};
    static constexpr P OpenShortageEmeraldPopup{"Popup_Money_1Btn", 7104, P::AlwaysOk, MoneyPopup::TYPE::QX47_Emerald};
    static constexpr P OpenInventoryShortagePopup{"Popup_Inventory_Shortage", 5006};

    // Popups about accounts, refunds and permissions.
    static constexpr P OpenWrongAccountPopup{notice, 6057};
    static constexpr P OpenNotExistAccountPopup{notice, 6068};
    static constexpr P OpenTryLoginTooMuch{notice, 6119, P::Quits};
    static constexpr P OpenTransferLoginTooMuch{"Popup_Notice_2Btn", 7202};
    static Answer<bool> PermissionUpdatePopup(AndroidPermission type);
    static Answer<bool> OpenRefundPopup();  // disables OK if there are no diamonds to refund

    // Popups for individual features.
    static constexpr P OpenAdErrorPopup{notice, 6076};
    static constexpr P OpenRaffleEventCompletePopup{notice, 7502};
    static constexpr P OpenRankingEventNoOpenPopup{notice, 7066, P::OnlyOnce};
    static constexpr P OpenMarathonEventDetailPopup{"Popup_Marathon_Detail", 7600};
    static constexpr P OpenMarathonEventExchangeItemCompletePopup{notice, 7601};
    static constexpr P OpenMarathonEventOutOfTermPopup{notice, 7602};
    static Answer<bool> OpenStoreDetailPopup(const std::string& text);

    // Shows popup text `code`, with `values` inserted into its message.
    static Answer<bool> OpenNotice1BtnPopup(int code, const std::vector<FormatValue>& values = {}) {
        return P{notice, code}.With(values);
    }
};

}
