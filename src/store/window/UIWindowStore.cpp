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
#include "store/subscriptions/UIStorePackSubscription.h"
#include "store/window/StoreSeason.h"
#include "store/window/UIFullscreenFeaturedStorePack.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UINotification.h"

static const ScreenAsset asset("Window - Store", "Client/Store/UIWindowStore.qml");

namespace {

constexpr char screenName[] = "Window - Store";

QString LabelOf(const RegisteredSection &section) {
    const GameEvent *rush =
        section.tab == StoreTab::Event ? StoreGameEvents::Find(EventType::RechargeRewards) : nullptr;
    return rush && rush->GoldRushBuyPacksEventType ? ScriptLocalization::NewShopTabEventRechargeAnyPack()
                                                   : Localization::Text(section.label);
}

// Leaves out growth funds that aren't active, and gold or resources if only the other is sold.
std::vector<RegisteredSection> SectionsOf(StoreTab tab) {
    std::vector<RegisteredSection> sections = RegisteredSection::Of(tab);
    if (tab == StoreTab::PermanentEvents) {
        std::erase_if(sections, [](const RegisteredSection &fund) {
            return fund.place == 0 ? !GameManager::IsGrowthEventActive() : !GameManager::IsMonsterGrowthEventActive();
        });
    } else if (tab == StoreTab::ResourcesGoldPacks) {
        const bool hasResources = !Subscriptions::OwnedAndOffered(StoreSection::Resources).empty(),
                   hasGold = !Game::StorePackData(StoreSection::GoldPacks).empty() || !hasResources;
        std::erase_if(sections,
                      [=](const RegisteredSection &section) { return section.place == 0 ? !hasGold : !hasResources; });
    }
    return sections;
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
    const IAPStoreProduct *pack = Game::FindStorePack(packId);
    if (pack && pack->IsOnSale()) return OpenSection(pack->StoreSection, packId);
    OpenStore();
    ShowOfferIsOver();
}

void StoreDoors::OpenEvent(StoreTab storeTab) {
    ScreenManager::Instance()->OpenScreen<UIWindowStore>(screenName,
                                                         [storeTab](UIWindowStore &store) { store.SetTab(storeTab); });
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
    if (const auto destination = std::exchange(destination_, {})) GoTo(*destination);
    for (Event<> *change :
         {&GameManager::UpdateStorePacks, &GameManager::UpdateEventPoints, &GameManager::OnRefreshConversionPath})
        changes_.push_back(change->Subscribe([this] { Refresh(); }));
    GameManager::ShowOneTimeOffer();
}

void UIWindowStore::OnHide() {
    changes_.clear();
    Game::Store.IsStoreVisible = false;
    GameManager::CurrentStoreTab.reset();
    GameManager::UpdateStorePacks(); // some packs are no longer new
}

void UIWindowStore::Refresh() {
    const std::optional<StoreTab> open = GameManager::CurrentStoreTab;
    SetupTabs();
    const auto kept = open ? std::ranges::find(tabs_, *open) : tabs_.end();
    if (kept == tabs_.end()) { // the open tab has become empty
        _storeTabs->SetCurrent(0);
        return ShowSections();
    }
    _storeTabs->SetCurrent(static_cast<int>(kept - tabs_.begin()));
    const bool hasSameSections =
        std::ranges::equal(sections_, SectionsOf(*open), {}, &RegisteredSection::place, &RegisteredSection::place);
    hasSameSections ? ShowBadges() : ShowSections();
}

void UIWindowStore::SetupTabs() {
    tabs_.clear();
    // Keeps the tab open after the daily reward was collected there, even if it has no deals.
    const auto isKept = [](StoreTab tab) { return tab == StoreTab::DailyDeals && tab == GameManager::CurrentStoreTab; };
    for (int tab = 0; tab <= static_cast<int>(StoreTab::WelcomeBackPacks); ++tab)
        if (const auto value = static_cast<StoreTab>(tab);
            !SectionsOf(value).empty() && (GameManager::IsStoreTabFilled(value) || isKept(value)))
            tabs_.push_back(value);
    std::ranges::stable_sort(tabs_, {}, [](StoreTab tab) {
        const int *place = Game::StoreTabsOrder.Find(tab);
        return place ? *place : static_cast<int>(tab);
    });
    QStringList names;
    for (const StoreTab tab : tabs_) names.append(LabelOf(SectionsOf(tab).front()));
    _storeTabs->SetTabs(names);
}

void UIWindowStore::ShowTab(StoreTab tab) {
    const auto found = std::ranges::find(tabs_, tab);
    if (found == tabs_.end()) return;
    _storeTabs->SetCurrent(static_cast<int>(found - tabs_.begin()));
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

void UIWindowStore::SetDestination(const Destination &destination) {
    if (Game::Store.IsStoreVisible) return GoTo(destination);
    destination_ = destination;
}

void UIWindowStore::GoTo(const Destination &destination) {
    ShowTab(destination.tab);
    if (GameManager::CurrentStoreTab != destination.tab) return ShowOfferIsOver();
    if (destination.section && std::cmp_less(destination.section, sections_.size())) {
        _subTabs->SetCurrent(destination.section);
        ShowSection(destination.section);
    }
    if (destination.packId.isEmpty()) return;
    const char *file = sections_[static_cast<std::size_t>(std::max(_subTabs->Current(), 0))].qmlFile;
    if (auto *shown = dynamic_cast<UIStorePackSection *>(panels_.Get(*_storeSections, file)))
        shown->ScrollToPack(destination.packId);
}

void UIWindowStore::ShowSections() {
    if (tabs_.empty()) return;
    const StoreTab tab = tabs_[static_cast<std::size_t>(_storeTabs->Current())];
    GameManager::CurrentStoreTab = tab;
    sections_ = SectionsOf(tab);
    QStringList names;
    for (const RegisteredSection &section : sections_) names.append(LabelOf(section));
    _subTabs->SetTabs(names);
    _subTabs->SetCurrent(0);
    _subTabs->setVisible(sections_.size() > 1);
    if (tab == StoreTab::PermanentEvents) LogTab("Permanent Events");
    if (tab == StoreTab::ResourcesGoldPacks) LogTab("Resources & Gold Packs");
    ShowSection(0);
}

void UIWindowStore::ShowSection(int place) {
    const RegisteredSection &section = sections_[static_cast<std::size_t>(place)];
    if (auto *panel = dynamic_cast<UIStorePackSection *>(panels_.Get(*_storeSections, section.qmlFile)))
        panel->SetSection(section);
    panels_.Show(*_storeSections, section.qmlFile);
    LogTab(section.name);
    ShowBadges(); // the player has seen what was new there
}

void UIWindowStore::ShowBadges() {
    const GameManager::StoreNotifications news = GameManager::CountStoreNotifications();
    for (std::size_t i = 0; i < tabs_.size(); ++i)
        _storeTabs->SetBadge(static_cast<int>(i),
                             _storeTabs->Current() == static_cast<int>(i) ? QString() : news.TextOf(tabs_[i]));
    for (std::size_t i = 0; i < sections_.size(); ++i)
        _subTabs->SetBadge(static_cast<int>(i), news.TextOf(QString(sections_[i].name)));
}

#include "moc_UIWindowStore.cpp"
