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
#include "store/window/StoreSeason.h"
#include "store/window/UIFullscreenFeaturedStorePack.h"
#include "ui/framework/ScreenManager.h"

static const ScreenAsset asset("Window - Store", "Client/Store/UIWindowStore.qml");

namespace {

constexpr char screenName[] = "Window - Store";

QString LabelOf(const RegisteredSection &section) {
    const GameEvent *rush =
        section.tab == StoreTab::Event ? StoreGameEvents::Find(EventType::RechargeRewards) : nullptr;
    return rush && rush->GoldRushBuyPacksEventType ? ScriptLocalization::NewShopTabEventRechargeAnyPack()
                                                   : Localization::Text(section.label);
}

// Leaves out growth funds that aren't active.
std::vector<RegisteredSection> SectionsOf(StoreTab tab) {
    std::vector<RegisteredSection> sections = RegisteredSection::Of(tab);
    if (tab == StoreTab::PermanentEvents)
        std::erase_if(sections, [](const RegisteredSection &fund) {
            return fund.place == 0 ? !GameManager::IsGrowthEventActive() : !GameManager::IsMonsterGrowthEventActive();
        });
    return sections;
}

void LogTab(const char *name) { RequestManager::LogMetric("store", {{"tab", name}}); }

} // namespace

void StoreDoors::OpenStore() { ScreenManager::Instance()->OpenScreen(screenName); }

void StoreDoors::OpenSection(StoreSection section, const QString &packId) {
    ScreenManager::Instance()->OpenScreen<UIWindowStore>(
        screenName, [section, packId](UIWindowStore &store) { store.SetTab(section, packId); });
}

void StoreDoors::OpenPack(const QString &packId) {
    const IAPStoreProduct *pack = Game::FindStorePack(packId);
    pack ? OpenSection(pack->StoreSection, packId) : OpenStore();
}

void StoreDoors::OpenEvent(StoreTab storeTab) {
    ScreenManager::Instance()->OpenScreen<UIWindowStore>(
        screenName, [storeTab](UIWindowStore &store) { store.ForceEventTab(storeTab); });
}

void UIWindowStore::Awake() {
    SimpleTweenScreen::Awake();
    connect(_storeTabs, &TabsControl::chosen, this, [this] { ShowSections(); });
    connect(_subTabs, &TabsControl::chosen, this, &UIWindowStore::ShowSection);
}

void UIWindowStore::OnShow() {
    Game::Store.IsStoreVisible = true;
    _storeBackground->setSprite(StoreSeason::Background());
    _storeTabs->SetCurrent(0);
    SetupTabs();
    ShowSections();
    if (const auto destination = std::exchange(_destination, {})) GoTo(*destination);
    for (Event<> *change :
         {&GameManager::UpdateStorePacks, &GameManager::UpdateEventPoints, &GameManager::OnRefreshConversionPath})
        _changes.push_back(change->Subscribe([this] { Refresh(); }));
    GameManager::ShowOneTimeOffer();
}

void UIWindowStore::OnHide() {
    _changes.clear();
    Game::Store.IsStoreVisible = false;
    GameManager::CurrentStoreTab.reset();
    GameManager::UpdateStorePacks(); // some packs are no longer new
}

void UIWindowStore::Refresh() {
    const std::optional<StoreTab> open = GameManager::CurrentStoreTab;
    SetupTabs();
    const auto kept = open ? std::ranges::find(_tabs, *open) : _tabs.end();
    if (kept == _tabs.end()) { // the open tab has become empty
        _storeTabs->SetCurrent(0);
        return ShowSections();
    }
    _storeTabs->SetCurrent(static_cast<int>(kept - _tabs.begin()));
    ShowBadges();
}

void UIWindowStore::SetupTabs() {
    _tabs.clear();
    // Keeps the tab open after the daily reward was collected there, even if it has no deals.
    const auto isKept = [](StoreTab tab) { return tab == StoreTab::DailyDeals && tab == GameManager::CurrentStoreTab; };
    for (int tab = 0; tab <= static_cast<int>(StoreTab::WelcomeBackPacks); ++tab)
        if (const auto value = static_cast<StoreTab>(tab);
            !SectionsOf(value).empty() && (GameManager::IsStoreTabFilled(value) || isKept(value)))
            _tabs.push_back(value);
    std::ranges::stable_sort(_tabs, {}, [](StoreTab tab) {
        const int *place = Game::StoreTabsOrder.Find(tab);
        return place ? *place : static_cast<int>(tab);
    });
    QStringList names;
    for (const StoreTab tab : _tabs) names.append(LabelOf(SectionsOf(tab).front()));
    _storeTabs->SetTabs(names);
}

void UIWindowStore::ShowTab(StoreTab tab) {
    const auto found = std::ranges::find(_tabs, tab);
    if (found == _tabs.end()) return;
    _storeTabs->SetCurrent(static_cast<int>(found - _tabs.begin()));
    ShowSections();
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

void UIWindowStore::ForceEventTab(StoreTab storeTab) {
    const StoreTab other = storeTab == StoreTab::Event ? StoreTab::ChainPromo : StoreTab::Event;
    SetDestination({GameManager::IsStoreTabFilled(storeTab) ? storeTab : other});
}

void UIWindowStore::SetDestination(const Destination &destination) {
    if (Game::Store.IsStoreVisible) return GoTo(destination);
    _destination = destination;
}

void UIWindowStore::GoTo(const Destination &destination) {
    ShowTab(destination.tab);
    if (GameManager::CurrentStoreTab != destination.tab) return;
    if (destination.section && std::cmp_less(destination.section, _sections.size())) {
        _subTabs->SetCurrent(destination.section);
        ShowSection(destination.section);
    }
    if (destination.packId.isEmpty()) return;
    const char *file = _sections[static_cast<std::size_t>(std::max(_subTabs->Current(), 0))].qmlFile;
    if (auto *shown = dynamic_cast<UIStorePackSection *>(_panels.Get(*_storeSections, file)))
        shown->ScrollToPack(destination.packId);
}

void UIWindowStore::ShowSections() {
    if (_tabs.empty()) return;
    const StoreTab tab = _tabs[static_cast<std::size_t>(_storeTabs->Current())];
    GameManager::CurrentStoreTab = tab;
    _sections = SectionsOf(tab);
    QStringList names;
    for (const RegisteredSection &section : _sections) names.append(LabelOf(section));
    _subTabs->SetTabs(names);
    _subTabs->SetCurrent(0);
    _subTabs->setVisible(_sections.size() > 1);
    if (tab == StoreTab::PermanentEvents) LogTab("Permanent Events");
    if (tab == StoreTab::ResourcesGoldPacks) LogTab("Resources & Gold Packs");
    ShowSection(0);
}

void UIWindowStore::ShowSection(int place) {
    const RegisteredSection &section = _sections[static_cast<std::size_t>(place)];
    if (auto *panel = dynamic_cast<UIStorePackSection *>(_panels.Get(*_storeSections, section.qmlFile)))
        panel->SetSection(section);
    _panels.Show(*_storeSections, section.qmlFile);
    LogTab(section.name);
    ShowBadges(); // the player has seen what was new there
}

void UIWindowStore::ShowBadges() {
    const GameManager::StoreNotifications news = GameManager::CountStoreNotifications();
    for (std::size_t i = 0; i < _tabs.size(); ++i)
        _storeTabs->SetBadge(static_cast<int>(i),
                             _storeTabs->Current() == static_cast<int>(i) ? QString() : news.TextOf(_tabs[i]));
    for (std::size_t i = 0; i < _sections.size(); ++i)
        _subTabs->SetBadge(static_cast<int>(i), news.TextOf(QString(_sections[i].name)));
}

#include "moc_UIWindowStore.cpp"
