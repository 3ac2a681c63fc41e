#include "store/window/UIWindowStore.h"
#include "events/EventChangeEvents.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "net/RequestManager.h"
#include "store/PlayerStore.h"
#include "store/StoreDoors.h"
#include "store/StoreEvents.h"
#include "store/StoreGameEvents.h"
#include "store/StoreOffers.h"
#include "store/purchase/Purchases.h"
#include "store/subscriptions/UIStorePackSubscription.h"
#include "store/window/StoreSeason.h"
#include "store/window/UIFullscreenFeaturedStorePack.h"
#include "ui/controls/Taps.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UINotification.h"

static const ScreenAsset asset("Window - Store", "Client/Store/UIWindowStore.qml");

namespace {

constexpr char screenName[] = "Window - Store";

QString LabelOf(const RegisteredSection &section) {
    const GameEvent *rush =
        section.tab == StoreTab::Event ? StoreGameEvents::FindUntilClaimOver(EventType::RechargeRewards) : nullptr;
    return rush && rush->GoldRushBuyPacksEventType ? ScriptLocalization::NewShopTabEventRechargeAnyPack()
                                                   : Localization::Text(section.label);
}

// false for growth funds that aren't active, and for gold or resources if only the other is sold.
bool IsFilled(const RegisteredSection &section) {
    const bool isFirst = section.place == 0;
    if (section.tab == StoreTab::PermanentEvents)
        return isFirst ? GameManager::IsGrowthEventActive() : GameManager::IsMonsterGrowthEventActive();
    if (section.tab != StoreTab::ResourcesGoldPacks) return GameManager::IsStoreTabFilled(section.tab);
    const bool hasResources = !Subscriptions::OwnedAndOffered(StoreSection::Resources).empty();
    return isFirst ? !hasResources || !Game::StorePackData(StoreSection::GoldPacks).empty() : hasResources;
}

bool IsOwnedFund(const RegisteredSection &section) {
    return section.tab == StoreTab::PermanentEvents
           && (section.place == 0 ? Game::Store.playerHasGrowthFundPack : Game::Store.playerHasMonsterGrowthFundPack);
}

void LogTab(const char *name) { RequestManager::LogMetric("store", {{"tab", name}}); }

// For links to something that is no longer sold.
void ShowOfferIsOver() { UINotification::ShowFailure(ScriptLocalization::Notice(), ScriptLocalization::OfferIsOver()); }

} // namespace

void StoreDoors::OpenStore() { ScreenManager::Instance()->OpenScreen(screenName); }

void StoreDoors::OpenSection(StoreSection section, const QString &packId) {
    ScreenManager::Instance()->OpenScreen<UIWindowStore>(
        screenName, [section, packId](UIWindowStore &store) { store.SetTab(section, packId); });
}

void StoreDoors::OpenPack(const QString &packId) {
    if (const StoreSubscription *owned = Game::Store.FindRunningSubscription(packId))
        return OpenSection(owned->StoreSection(), packId);
    const auto &packs = Game::m_InAppPurchaseStoreItems;
    const auto pack = std::ranges::find(packs, packId, &IAPStoreProduct::ProductBackEndId);
    if (pack == packs.end() || !Game::IsOffered(*pack)) {
        OpenStore();
        return ShowOfferIsOver();
    }
    if (!Game::IsInStoreWindow(*pack) && Game::IsOfferedInFront(*pack))
        return UIFullscreenFeaturedStorePack::ShowPack(*pack);
    OpenSection(pack->StoreSection, packId);
}

void StoreDoors::OpenTab(StoreTab tab) {
    ScreenManager::Instance()->OpenScreen<UIWindowStore>(screenName,
                                                         [tab](UIWindowStore &store) { store.SetTab(tab); });
}

void UIWindowStore::Awake() {
    connect(_storeTabs, &TabsControl::chosen, this, [this] { ShowSections(); });
    connect(_subTabs, &TabsControl::chosen, this, &UIWindowStore::ShowSection);
    // The tab that the player leaves may only have been kept for that visit. Waits for the end of the tap, as the
    // tapped tab is created anew if another one disappears.
    for (const TabsControl *tabs : {_storeTabs, _subTabs})
        connect(tabs, &TabsControl::chosen, this,
                [this] { cleanUp_ = FrameLoop::AtEndOfFrame([this] { Refresh(); }); });
}

void UIWindowStore::OnShow() {
    Game::Store.IsStoreVisible = true;
    _storeBackground->setSprite(StoreSeason::Background());
    visited_.clear();
    SetupTabs();
    if (const auto destination = std::exchange(destination_, {}))
        GoTo(*destination);
    else
        ShowTab(tabs_.front().id);
    for (Event<> *change :
         {&GameManager::UpdateStorePacks, &GameManager::UpdateEventPoints, &GameManager::OnRefreshConversionPath})
        changes_.push_back(change->Subscribe([this] { Refresh(); }));
    changes_.push_back(GameManager::PurchaseFinished.Subscribe([this](const QString &, bool) { Refresh(); }));
    GameManager::ShowOneTimeOffer();
}

void UIWindowStore::OnHide() {
    changes_.clear();
    cleanUp_.Cancel();
    Game::Store.IsStoreVisible = false;
    GameManager::CurrentStoreTab.reset();
    GameManager::UpdateStorePacks(); // some packs are no longer new
}

void UIWindowStore::Refresh() {
    SetupTabs();
    const auto tab = std::ranges::find(tabs_, *GameManager::CurrentStoreTab, &Tab::id);
    if (tab == tabs_.end()) { // the open tab has become empty
        Taps::OnScreen();
        return ShowTab(tabs_.front().id);
    }
    _storeTabs->SetCurrent(static_cast<int>(tab - tabs_.begin()));
    SetupSections();
    const auto section = std::ranges::find(tab->sections, visited_.back(), &RegisteredSection::name);
    if (section == tab->sections.end()) {
        Taps::OnScreen();
        return ShowSection(0);
    }
    _subTabs->SetCurrent(static_cast<int>(section - tab->sections.begin()));
    ShowBadges();
}

// Some sections stay after the player has opened them: all during a payment, which may hide the only offer there, and
// those of daily deals, events and growth funds after the collection of the last prize. One whose last offer has run
// out or moved stays while it is open.
bool UIWindowStore::IsKept(const RegisteredSection &section) const {
    if (!std::ranges::count(visited_, section.name)) return false;
    const auto isEventOn = [&](StoreTab tab, EventType type) {
        return section.tab == tab && StoreGameEvents::FindUntilClaimOver(type);
    };
    return GameManager::IsBuying() || section.tab == StoreTab::DailyDeals || IsOwnedFund(section)
           || isEventOn(StoreTab::ChainPromo, EventType::ChainPromo)
           || isEventOn(StoreTab::Event, EventType::RechargeRewards)
           || (section.name == visited_.back() && openSection_ && openSection_->KeepsOffer());
}

void UIWindowStore::SetupTabs() {
    tabs_.clear();
    for (int i = 0; i <= static_cast<int>(StoreTab::WelcomeBackPacks); ++i) {
        Tab tab{static_cast<StoreTab>(i), RegisteredSection::Of(static_cast<StoreTab>(i))};
        std::erase_if(tab.sections, [this](const auto &section) { return !IsFilled(section) && !IsKept(section); });
        if (!tab.sections.empty()) tabs_.push_back(std::move(tab));
    }
    std::ranges::stable_sort(tabs_, {}, [](const Tab &tab) {
        const int *place = Game::StoreTabsOrder.Find(tab.id);
        return place ? *place : static_cast<int>(tab.id);
    });
    QStringList names;
    for (const Tab &tab : tabs_) names.append(LabelOf(tab.sections.front()));
    _storeTabs->SetTabs(names);
}

const UIWindowStore::Tab &UIWindowStore::OpenTab() const {
    return tabs_[static_cast<std::size_t>(_storeTabs->Current())];
}

void UIWindowStore::ShowTab(StoreTab id, int section) {
    const auto tab = std::ranges::find(tabs_, id, &Tab::id);
    if (tab == tabs_.end()) return;
    _storeTabs->SetCurrent(static_cast<int>(tab - tabs_.begin()));
    ShowSections(section);
}

void UIWindowStore::SetTab(StoreSection section, const QString &packId) {
    constexpr StoreTab tabs[] = {
        StoreTab::Promos,          StoreTab::ResourcesGoldPacks, StoreTab::Subscriptions, StoreTab::ResourcesGoldPacks,
        StoreTab::DailyDeals,      StoreTab::MidweekMadness,     StoreTab::VIP,           StoreTab::BeginnerPacks,
        StoreTab::WelcomeBackPacks};
    const auto featured = Game::FeaturedProduct();
    const bool isFeatured = featured && !packId.isEmpty() && featured->ProductBackEndId == packId;
    SetDestination({isFeatured ? StoreTab::Featured : tabs[static_cast<std::size_t>(section)],
                    section == StoreSection::Resources, packId});
}

void UIWindowStore::SetDestination(const Destination &destination) {
    if (Game::Store.IsStoreVisible) return GoTo(destination);
    destination_ = destination;
}

void UIWindowStore::GoTo(const Destination &destination) {
    ShowTab(destination.tab, destination.section);
    if (!GameManager::CurrentStoreTab) ShowTab(tabs_.front().id);
    Refresh();
    if (GameManager::CurrentStoreTab != destination.tab) return ShowOfferIsOver();
    if (destination.packId.isEmpty()) return;
    if (openSection_) openSection_->ScrollToPack(destination.packId);
}

void UIWindowStore::SetupSections() {
    QStringList names;
    for (const RegisteredSection &section : OpenTab().sections) names.append(LabelOf(section));
    _subTabs->SetTabs(names);
    _subTabs->setVisible(names.size() > 1);
}

void UIWindowStore::ShowSections(int place) {
    const Tab &tab = OpenTab();
    GameManager::CurrentStoreTab = tab.id;
    SetupSections();
    if (tab.id == StoreTab::PermanentEvents) LogTab("Permanent Events");
    if (tab.id == StoreTab::ResourcesGoldPacks) LogTab("Resources & Gold Packs");
    ShowSection(std::min(place, static_cast<int>(tab.sections.size()) - 1));
}

void UIWindowStore::ShowSection(int place) {
    const RegisteredSection section = OpenTab().sections[static_cast<std::size_t>(place)];
    _subTabs->SetCurrent(place);
    std::erase(visited_, section.name);
    visited_.push_back(section.name);
    openSection_ = dynamic_cast<UIStorePackSection *>(panels_.Get(*_storeSections, section.qmlFile));
    if (openSection_) openSection_->SetSection(section);
    panels_.Show(*_storeSections, section.qmlFile);
    LogTab(section.name);
    ShowBadges(); // the player has seen what was new there
}

void UIWindowStore::ShowBadges() {
    const GameManager::StoreNotifications news = GameManager::CountStoreNotifications();
    for (std::size_t i = 0; i < tabs_.size(); ++i)
        _storeTabs->SetBadge(static_cast<int>(i), &tabs_[i] == &OpenTab() ? QString() : news.TextOf(tabs_[i].id));
    const auto &sections = OpenTab().sections;
    for (std::size_t i = 0; i < sections.size(); ++i)
        _subTabs->SetBadge(static_cast<int>(i), _subTabs->Current() == static_cast<int>(i)
                                                    ? QString()
                                                    : news.TextOf(QString(sections[i].name)));
    GameManager::StoreNewsSeen();
}

#include "moc_UIWindowStore.cpp"
