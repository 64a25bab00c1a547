/*
 * Gives TitleScene simple calls for showing and hiding the parts of the title screen, and turns
 * button presses into events. VisitFields() links names to the parts and to the button handlers; a
 * handler is an instance of Send(), which passes its EventType to DoEvent() for the scene's
 * bindings. The queries read the active flags and animations of the parts themselves, so the view
 * has little state of its own besides the progress last drawn.
 */
#pragma once
#include "host/canvas/image.h"
#include "host/clips/clips.h"
#include "host/video/video.h"
#include "shell/overlay/tip_view.h"
#include "shell/scene/scene_view.h"

namespace velmorine {

// The title screen. Shows an opening animation, then a progress bar while the game's data is loading, and finally the
// buttons for continuing.
class TitleView : public SceneView {
public:
    // A new value needs a handler entry in VisitFields() and a binding in TitleScene::OnOpen()
    // before a press has any effect.
    enum class EventType { NewGame, LoadGame, RetryResourcesDownload, Mailer, Transfer, Setting };

    // Set the texture of titleBackGround first: its size is read here, and without a texture the
    // background stays hidden.
    void ShowIntro();
    // This also makes IsShowTitleIntro() false, so the next start screen shows the intro again.
    void HideIntro() { introBase->SetActive(false), titleAniBase->SetActive(false); }
    bool IsShowTitleIntro() const { return introBase->isSelfActive(); }
    void ShowTitleAni() { titleAniBase->SetActive(true); }
    bool IsOpenAnimCompleted() const;  // true once 90% of the opening animation has played
    // An animation that isn't running counts as completed, so call ShowTitleAni() before waiting
    // for this.
    bool IsTitleAnimCompleted() const { return !titleAnim->isPlaying(); }

    void ShowLoading() { loadingBase->SetActive(true); }
    // The tip is stopped along with the panel. ShowLoading() doesn't start it again; the scene
    // does that with tip->Setup().
    void HideLoading() { loadingBase->SetActive(false), tip->Stop(); }
    void StartLoadingGauge();                 // resets and hides the progress bar
    void UpdateLoadingGauge(float progress);  // from 0 to 1; never moves backwards
    // The preparing display and the progress bar take turns: showing one hides the other.
    void ShowPrepare() { prepareDownloadObj->SetActive(true), guageObj->SetActive(false); }
    void ShowGuage() { prepareDownloadObj->SetActive(false), guageObj->SetActive(true); }

    // What the button does: Main signs in, Load enters the game, and RetryDownload offers the download again.
    enum class StartButton { None, Main, Load, RetryDownload };
    void ShowStartButton(StartButton button);

    void ShowVersion(const std::string& text) { version->text = "Ver : " + text, version->object().SetActive(true); }
    void HideVersion() { version->object().SetActive(false); }
    bool IsShowVersion() const { return version->object().isSelfActive(); }
    void ShowUserID(const std::string& text) {
        // An empty ID hides the whole label, so the bare prefix is never seen. OnCreated() relies
        // on this.
        userId->text = "ID : " + text, userId->object().SetActive(!text.empty());
    }
    bool IsShowUserID() const { return userId->object().isSelfActive(); }
    void ShowButtons(bool hasAccount);  // shows the support button and, with an account, the transfer button
    void HideButton() { supportButton->SetActive(false), transferButton->SetActive(false); }
    void ShowSetting() { settingButton->SetActive(true); }

    // These parts are public because TitleScene sets their texts, textures and movie directly.
    Ref<TipView> tip;
    Ref<host::Text> loadingText, prepareText;
    Ref<host::Video> videoPlayer;
    Ref<host::SceneObject> videoBackgroundGroup;
    Ref<host::RawImage> movieImage, titleBackGround;

    void OnCreated() override;
    // The strings are separate from the field names and can differ from them, as "loadingGauge"
    // and gauge do. Renaming a field therefore doesn't call for a new string, while changing a
    // string changes the name the visitor gets.
    static void VisitFields(auto& visit) {
        using Self = TitleView;
        SceneView::VisitFields(visit), visit("introBase", &Self::introBase),
            visit("titleOpenBase", &Self::titleOpenBase);
        visit("openAnimator", &Self::openAnimator), visit("titleAniBase", &Self::titleAniBase);
        visit("titleAnim", &Self::titleAnim), visit("loadingBase", &Self::loadingBase), visit("tip", &Self::tip);
        visit("loadingGauge", &Self::gauge), visit("guageObj", &Self::guageObj);
        visit("loadingText", &Self::loadingText), visit("prepareDownloadObj", &Self::prepareDownloadObj);
        visit("prepareText", &Self::prepareText), visit("gaugeValue", &Self::gaugeValue);
        visit("widthValue", &Self::widthValue), visit("downloadPercentText", &Self::downloadPercentText);
        visit("mainBase", &Self::mainBase), visit("loadBase", &Self::loadBase);
        visit("retryMainBase", &Self::retryMainBase), visit("version", &Self::version), visit("userId", &Self::userId);
        visit("settingButton", &Self::settingButton), visit("supportButton", &Self::supportButton);
        visit("transferButton", &Self::transferButton), visit("videoBackgroundGroup", &Self::videoBackgroundGroup);
        visit("videoPlayer", &Self::videoPlayer), visit("movieImage", &Self::movieImage);
        // From here on, some entries are handlers instead of fields: the visitor gets a pointer to
        // a member function.
        visit("titleBackGround", &Self::titleBackGround), visit("OnNewGame", &Self::Send<EventType::NewGame>);
        visit("OnLoadGame", &Self::Send<EventType::LoadGame>);
        visit("OnRetryResourcesDownload", &Self::Send<EventType::RetryResourcesDownload>);
        visit("OnOpenMailer", &Self::Send<EventType::Mailer>);
        visit("OnOpenTransfer", &Self::Send<EventType::Transfer>), visit("OnSetting", &Self::Send<EventType::Setting>);
    }

private:
    // With the event as a template argument, each handler is a member function without parameters,
    // which VisitFields() can list by its address.
    template <EventType event> void Send() { DoEvent(event); }

    Ref<host::SceneObject> introBase, titleOpenBase, titleAniBase, loadingBase, guageObj, prepareDownloadObj;
    Ref<host::SceneObject> gaugeValue, mainBase, loadBase, retryMainBase;
    Ref<host::SceneObject> settingButton, supportButton, transferButton;
    Ref<host::Clips> openAnimator, titleAnim;
    Ref<host::Image> gauge;
    Ref<host::Text> downloadPercentText, version, userId;
    // widthValue is how far the marker moves between 0 and 1. It is visited, so 352 is only a
    // default, while curProgress_ exists only at run time, with -1 meaning that nothing has been
    // drawn yet.
    float widthValue = 352, curProgress_ = -1;
};

}
