#include "store/window/UIWindowStore.h"
#include "core/ChangeEvents.h"
#include "localization/Localization.h"
#include "net/RequestManager.h"
#include "platform/Preferences.h"
#include "store/PlayerStore.h"
#include "store/StoreOffers.h"
#include "ui/framework/ScreenManager.h"

static const ScreenAsset asset("Window - Store", "Client/Store/UIWindowStore.qml");

void UIWindowStore::Open(StoreSection section, const QString &packId) {
    ScreenManager::Instance()->OpenScreen<UIWindowStore>(
        "Window - Store", [section, packId](UIWindowStore &store) { store.SetTab(section, packId); }, false);
}

void UIWindowStore::OpenPack(const QString &packId) {
    const IAPStoreProduct *pack = Game::FindStorePack(packId);
    if (pack) return Open(pack->StoreSection, packId);
    ScreenManager::Instance()->OpenScreen("Window - Store", false);
}

void UIWindowStore::Awake() {
    SimpleTweenScreen::Awake();
    connect(_storeTabs, &TabsControl::chosen, this, [this] { ShowSections(); });
    connect(_subTabs, &TabsControl::chosen, this, &UIWindowStore::ShowSection);
}

void UIWindowStore::OnShow() {
    Game::Store.IsStoreVisible = true;
    _storeTabs->SetCurrent(0);
    SetupTabs();
    ShowSections();
    if (const auto wish = std::exchange(_wish, {})) GoTo(*wish);
    _refresh = GameManager::UpdateStorePacks.Subscribe([this] {
        const std::optional<StoreTab> open = GameManager::CurrentStoreTab;
        SetupTabs();
        const auto kept = open ? std::ranges::find(_tabs, *open) : _tabs.end();
        if (kept == _tabs.end()) { // its last pack is sold
            _storeTabs->SetCurrent(0);
            return ShowSections();
        }
        _storeTabs->SetCurrent(static_cast<int>(kept - _tabs.begin()));
        ShowBadges();
    });
}

void UIWindowStore::OnHide() {
    _refresh.End();
    _panels.Hide();
    Game::Store.IsStoreVisible = false;
    GameManager::CurrentStoreTab.reset();
}

void UIWindowStore::SetupTabs() {
    _tabs.clear();
    for (int tab = 0; tab <= static_cast<int>(StoreTab::WelcomeBackPacks); ++tab)
        if (const auto value = static_cast<StoreTab>(tab);
            !StoreSectionAsset::Of(value).empty() && GameManager::IsStoreTabFilled(value))
            _tabs.push_back(value);
    std::ranges::stable_sort(_tabs, {}, [](StoreTab tab) {
        const int *place = Game::StoreTabsOrder.Find(tab);
        return place ? *place : static_cast<int>(tab);
    });
    QStringList names;
    for (const StoreTab tab : _tabs) names.append(Localization::Text(StoreSectionAsset::Of(tab).front().label));
    _storeTabs->SetTabs(names);
}

void UIWindowStore::ShowTab(StoreTab tab) {
    const auto found = std::ranges::find(_tabs, tab);
    if (found == _tabs.end()) return;
    _storeTabs->SetCurrent(static_cast<int>(found - _tabs.begin()));
    ShowSections();
}

void UIWindowStore::SetTab(StoreSection section, const QString &packId) {
    if (Game::Store.IsStoreVisible) return GoTo({section, packId});
    _wish = {section, packId};
}

void UIWindowStore::GoTo(const Wish &wish) {
    const auto &[section, packId] = wish;
    constexpr StoreTab tabs[] = {
        StoreTab::Promos,          StoreTab::ResourcesGoldPacks, StoreTab::Subscriptions, StoreTab::ResourcesGoldPacks,
        StoreTab::DailyDeals,      StoreTab::MidweekMadness,     StoreTab::VIP,           StoreTab::BeginnerPacks,
        StoreTab::WelcomeBackPacks};
    const auto featured = Game::FeaturedProduct();
    const bool isFeatured = featured && !packId.isEmpty() && featured->ProductBackEndId == packId;
    ShowTab(isFeatured ? StoreTab::Featured : tabs[static_cast<std::size_t>(section)]);
    if (section == StoreSection::Resources && _sections.size() > 1) {
        _subTabs->SetCurrent(1);
        ShowSection(1);
    }
    const int place = std::max(_subTabs->Current(), 0);
    if (packId.isEmpty() || std::cmp_greater_equal(place, _sections.size())) return;
    const char *file = _sections[static_cast<std::size_t>(place)].qmlFile;
    if (auto *shown = dynamic_cast<UIStorePackSection *>(_panels.Get(*_storeSections, file)))
        shown->ScrollToPack(packId);
}

void UIWindowStore::ShowSections() {
    if (_tabs.empty()) return;
    const StoreTab tab = _tabs[static_cast<std::size_t>(_storeTabs->Current())];
    GameManager::CurrentStoreTab = tab;
    _sections = StoreSectionAsset::Of(tab);
    QStringList names;
    for (const StoreSectionAsset &section : _sections) names.append(Localization::Text(section.label));
    _subTabs->SetTabs(names);
    _subTabs->SetCurrent(0);
    _subTabs->setVisible(_sections.size() > 1);
    ShowSection(0);
    ShowBadges();
}

void UIWindowStore::ShowSection(int place) {
    const StoreSectionAsset &section = _sections[static_cast<std::size_t>(place)];
    if (auto *panel = dynamic_cast<UIStorePackSection *>(_panels.Get(*_storeSections, section.qmlFile)))
        panel->SetTab(section);
    _panels.Show(*_storeSections, section.qmlFile);
    RequestManager::LogMetric("store", {{"tab", section.name}});
}

void UIWindowStore::ShowBadges() {
    const GameManager::StoreNotifications news = GameManager::CountStoreNotifications();
    for (std::size_t i = 0; i < _tabs.size(); ++i)
        _storeTabs->SetBadge(static_cast<int>(i),
                             _storeTabs->Current() == static_cast<int>(i) ? QString() : news.TextOf(_tabs[i]));
}

#include "moc_UIWindowStore.cpp"
