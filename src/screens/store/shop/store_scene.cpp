/*
 * Runs the store screen, from preloading its images to redrawing the selected tab when its
 * products change. Enter loads the purchase data, shows the first tab, runs the membership check
 * and only then sets the state to Main, before which OnUpdate does nothing. SetItems fills the
 * tabs: it connects a catalogue, a function that makes the parameters and a purchase handler to
 * the matching view. The selected tab is kept in StoreControl, so a press on a tab only changes it
 * there, and the subscription to TabChanged does the redrawing.
 */
#include "screens/store/shop/store_scene.h"

#include "basic/asset_path_control.h"
#include "basic/config_control.h"
#include "basic/tunables/tutorial_help.h"
#include "basic/version_control.h"
#include "masterdata/preload_control.h"
#include "native/sound/bgm_player.h"
#include "network/network_control.h"
#include "shared_ui/background_image.h"
#include "shared_ui/top_view.h"
#include "shared_ui/view_control.h"
#include "shell/overlay/fade.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/popup/popup_sound.h"
#include "shell/presenter/presenter_factory.h"
#include "shell/scene/scene_control.h"
#include "shell/services/sound_control.h"
#include "state/lobby/membership_control.h"
#include "state/platform/ad_control.h"
#include "state/store/catalogues.h"
#include "state/store/recommended.h"
#include "wire/response_code.h"

namespace velmorine {

using Presenter = PresenterFactory::Type;
using RecommendStore = RecommendStoreDataWrapper;

static const std::string& GetText(int code) { return LocaleControl::GetString(code); }

void StoreScene::OnPreload(std::function<void()> callback) {
    const auto addImage = [](const StoreItem::Param& item) { PreloadControl::AddDownloadPath("Store", item.itemPath); };
    const auto addImages = [&](size_t count, auto getParam) {
        for (size_t i = 0; i < count; ++i) addImage(getParam(int(i)));
    };
    for (const RecommendedProduct* product : RecommendStore::DisplayList()) addImage(GetRecommendParams(*product));
    addImages(DiamondStoreDataWrapper::DisplayList().size(), &GetDiamondParams);
    addImages(RubyStoreDataWrapper::DisplayList().size(), &GetRubyParams);
    addImages(RhythmPointStoreDataWrapper::DisplayList().size(), &GetRhythmPointParams);
    addImages(HeadphoneStoreDataWrapper::DisplayList().size(), &GetHeadphoneParams);
    // Adds the image of each pack, although GetCardPackParams uses only the one of a group's first
    // pack.
    for (const CardPackProduct* pack : CardStoreDataWrapper::DisplayList()) addImage(GetCardPackItemParam(*pack));
    // The callback is passed as an argument so that it is kept in the coroutine. A capture would
    // be destroyed with the lambda while the textures are still loading.
    Start([](auto callback) -> host::Routine {
        co_await PreloadControl::PreloadTexture("Store");
        callback();
    }(std::move(callback)));
}

void StoreScene::OnOpen() {
    capabilities.insert("topView");
    BgmPlayer::PlaySingle(AssetPathControl::BGM_INVENTORY, /*loop=*/true, SoundControl::BGM_VOLUME,
                          /*isStreaming=*/true);
    BindViews();
    // Enter shows the view once the first tab has been filled.
    view().Hide();
}

void StoreScene::BindViews() {
    using EVENT = StoreView::EVENT;
    // Doesn't redraw anything itself. Until Enter subscribes to TabChanged, a new selection takes
    // effect through the second SetItems call there.
    view().BindEvent(EVENT::Tab, [](int tab) {
        PlaySound(PopupSoundType::Select);
        StoreControl::SetStoreTabType(StoreTab(tab));
    });
    // The two buttons differ only in the page they open. The text ID is captured by value, because
    // the loop variable is gone by the time a button is pressed.
    for (auto [event, pageTextId] :
         {std::pair(EVENT::CardDetails, cardDetailsPageTextId), {EVENT::Percentage, dropRatesPageTextId}})
        view().BindEvent(event, [pageTextId] {
            PlaySound(PopupSoundType::Select);
            ViewControl::OpenWebBrowser(GetText(pageTextId));
        });
    view().BindEvent(EVENT::OpenOfferwall, [] {
        PlaySound(PopupSoundType::Select);
        ADControl::ShowOfferwall();
    });
    view().BindEvent(EVENT::Probability, [this] { ShowProbability(); });
    subscriptions_.push_back(UpdateTunnel::Add(NewMark::Update, [this](auto&) {
        // view() dereferences SceneViewComponent, so an update that arrives without a view has to
        // be ignored.
        if (SceneViewComponent) view().SetMark(StoreControl::IsNewMark());
    }));
}

static ServerType GetContentServer() {
    // A server forced by the manifest takes precedence, and Unknown means that none is forced.
    const ServerType forcedServer = VersionControl::GetServerType(NetworkControl::manifest.ForcedServerCode);
    return forcedServer == ServerType::Unknown ? VersionControl::ServerType() : forcedServer;
}

void StoreScene::ShowProbability() {
    PlaySound(PopupSoundType::Select);
    // Each server type has its own key, at an offset equal to its enum value: a type with the
    // value 2 reads the base key plus 2. Renumbering ServerType would therefore select other URLs.
    const int64_t urlConfigKey = int64_t(GameConfig::PROBABILITY_WEB_VIEW_URL) + int(GetContentServer());
    ViewControl::OpenWebBrowser(ConfigControl::GetSafe("", urlConfigKey), WebViewType::Basic, 0.5f);
}

void StoreScene::OnLayout() { Start(Enter()); }

host::Routine StoreScene::Enter() {
    if (!StoreControl::HasPurchaseEvents) co_await StoreControl::GetPurchaseEvent();
    LoadingIndicator::Complete();
    Fade::Close();
    if (velmorine::TopView* topView = velmorine::TopView::Instance()) topView->Active();
    BackgroundImage::CoverLayout();
    constexpr int headlineTextId = 20102033, recommendedTextId = 20404036, diamondsTextId = 20404037,
                  rubiesTextId = 20404038, rhythmPointsTextId = 20404039, cardPacksTextId = 20404040,
                  headphonesTextId = 20404041;
    // The labels must be in the order of StoreTab, because StoreView uses the same number for a
    // menu and its tab.
    view().Initialize(GetText(headlineTextId),
                      {GetText(recommendedTextId), GetText(diamondsTextId), GetText(rubiesTextId),
                       GetText(rhythmPointsTextId), GetText(cardPacksTextId), GetText(headphonesTextId)});
    view().SetMark(StoreControl::IsNewMark());

    SetState(StateType::RequestLimited);
    // The stock has to be known before SetItems runs, because GetRecommendParams reads it for the
    // count text and the sold-out state. The indicator stays visible until the end of this block.
    if (StoreControl::IsExistLimitedItem()) {
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        co_await StoreControl::GetLimitedBuyCount();
    }
    SetItems(StoreControl::TabType);
    view().Show();

    SetState(StateType::Membership);
    co_await PresenterFactory::Run(Presenter::MembershipCheck, MembershipCheckParam{});
    SetState(StateType::Main);
    SetItems(StoreControl::TabType);  // update the products, in case the selected tab or the memberships have changed
    // Subscribes only after the products have been updated above, so that a tab change during the
    // membership check doesn't cause a redraw in the middle of it.
    subscriptions_.push_back(
        UpdateTunnel::Add(StoreControl::TabChanged, [this](auto&) { SetItems(StoreControl::TabType); }));
    PresenterFactory::Open(Presenter::TutorialHelp, TutorialHelpParam{TutorialHelpTunables::STATE::Shop});
}

void StoreScene::SetItems(StoreTab tab) {
    // Fills a tab that consists of a plain list of items. The list is updated before its size is
    // read, so that the count and the indexes passed to getParam and `buy` refer to the same list.
    const auto showItems = [&](auto catalogue, auto getParam, void (StoreScene::*buy)(int)) {
        catalogue.UpdateDisplayList();
        view().ItemsView(tab).SetSlot(int(catalogue.DisplayList().size()), getParam,
                                      [this, buy](int index) { (this->*buy)(index); });
    };
    view().SetTabVisible(StoreTab::Recommend, !RecommendStore::DisplayList().empty());
    view().SetState(tab);
    switch (tab) {
        case StoreTab::Recommend:
            // Opening this tab counts as seeing its products. Unlike the other tabs, it doesn't
            // update its list here, because UpdateRecommendedProducts does so together with the
            // stock.
            RecommendStore::HideNewMark(), RecommendStore::SaveSeenPrices();
            view().RecommendView().SetSlot(
                int(RecommendStore::DisplayList().size()),
                [](int index) {
                    const RecommendedProduct* product = RecommendStore::GetDisplayData(index);
                    return product ? GetRecommendParams(*product) : RecommendStoreItem::Param();
                },
                [this](int index) { OnBuyRecommend(index); },
                [](int index) {
                    // The product is looked up when the button is pressed, so an index that no
                    // longer has a product is ignored.
                    const RecommendedProduct* product = RecommendStore::GetDisplayData(index);
                    if (!product || product->Description().empty()) return;
                    PlaySound(PopupSoundType::Select);
                    ViewControl::OpenStoreDetailPopup(product->Description());
                });
            break;
        case StoreTab::Diamond:
            showItems(DiamondStoreDataWrapper(), &GetDiamondParams, &StoreScene::OnBuyDiamond);
            break;
        case StoreTab::Ruby: showItems(RubyStoreDataWrapper(), &GetRubyParams, &StoreScene::OnBuyRuby); break;
        case StoreTab::RhythmPoint:
            showItems(RhythmPointStoreDataWrapper(), &GetRhythmPointParams, &StoreScene::OnBuyRhythmPoint);
            break;
        case StoreTab::Headphone:
            showItems(HeadphoneStoreDataWrapper(), &GetHeadphoneParams, &StoreScene::OnBuyHeadphone);
            break;
        case StoreTab::CardPack:
            CardStoreDataWrapper::UpdateDisplayList();
            // The count and the indexes refer to groups of packs, not to single packs.
            view().CardPackView().SetSlot(
                int(CardStoreDataWrapper::GroupItemList().size()), &GetCardPackParams,
                [this](CardPackCellView::IndexParam index) { OnBuyCardPack(index); },
                [](int group) {
                    const auto packs = CardStoreDataWrapper::GetGroupIndexForList(group);
                    if (packs.empty() || packs[0]->Description().empty()) return;
                    PlaySound(PopupSoundType::Select);
                    ViewControl::OpenStoreDetailPopup(packs[0]->Description());
                });
    }
    constexpr int firstSubtitleTextId = 20102034, noRealMoneyTextId = 30410096;
    // The note about real money is needed only in the tabs that can contain cash prices. The
    // others pass an empty text.
    const bool hasRealMoneyPrices = tab == StoreTab::Recommend || tab == StoreTab::Diamond;
    // Subtitle texts are numbered in the order of StoreTab: rubies have the value 2 and use text
    // 20102036.
    view().SetSceneTitle(
        {GetText(firstSubtitleTextId + int(tab)), hasRealMoneyPrices ? GetText(noRealMoneyTextId) : ""});
}

// Updates the current tab if its products are outdated. `needsUpdate` is indexed by StoreTab.
void StoreScene::OnUpdate() {
    // The order has to match StoreTab, with card packs before headphones. A new tab needs an entry
    // at its own position.
    static constexpr bool (*needsUpdate[])() = {
        &RecommendStore::IsUpdateDisplayList,       &DiamondStoreDataWrapper::IsUpdateDisplayList,
        &RubyStoreDataWrapper::IsUpdateDisplayList, &RhythmPointStoreDataWrapper::IsUpdateDisplayList,
        &CardStoreDataWrapper::IsUpdateDisplayList, &HeadphoneStoreDataWrapper::IsUpdateDisplayList,
    };
    // Until the state is Main, Enter fills the tab itself.
    if (State() != int(StateType::Main) || !needsUpdate[int(view().type())]()) return;
    if (view().type() == StoreTab::Recommend) UpdateRecommendedProducts();
    else SetItems(view().type());
}

void StoreScene::UpdateRecommendedProducts() {
    // A stock request can last for several updates, so a second one must not start while the first
    // is running.
    if (updateRoutine_) return;
    RecommendStore::UpdateDisplayList();
    updateRoutine_ = Start([](StoreScene* scene) -> host::Routine {
        if (StoreControl::IsExistLimitedItem()) {
            const auto loadingIndicator = LoadingIndicator::KeepVisible();
            co_await StoreControl::GetLimitedBuyCount();
        }
        // Reads the tab after the wait, because the player may have selected another one in the
        // meantime.
        scene->SetItems(scene->view().type());
    }(this));
}

void StoreScene::OnBack() {
    PlaySound(PopupSoundType::Cancel);
    LoadingIndicator::Active();
    SetStateOpenScene(SceneControl::PrevSceneId(), /*isBackButton=*/true);
}

void StoreScene::OnClose() {
    // The callbacks use this scene, so they must not stay subscribed after it closes.
    subscriptions_.clear();
    // Leaving the store clears the mark even if the recommended tab was never opened.
    RecommendStore::HideNewMark();
}

}
