#include "store/window/UIStorePackSection.h"
#include "core/ChangeEvents.h"
#include "store/StoreOffers.h"
#include "store/window/UIComponentStorePack.h"

static std::vector<StoreSectionAsset> &Assets() {
    static std::vector<StoreSectionAsset> assets;
    return assets;
}

StoreSectionAsset::StoreSectionAsset(StoreTab t, int p, const char *n, const char *l, const char *f)
    : tab(t)
    , place(p)
    , name(n)
    , label(l)
    , qmlFile(f) {
    Assets().push_back(*this);
}

std::vector<StoreSectionAsset> StoreSectionAsset::Of(StoreTab tab) {
    std::vector<StoreSectionAsset> assets;
    std::ranges::copy_if(Assets(), std::back_inserter(assets), [tab](const auto &asset) { return asset.tab == tab; });
    std::ranges::sort(assets, {}, &StoreSectionAsset::place);
    return assets;
}

void UIStorePackSection::OnEnable() {
    KeepFresh([this] { RefreshPacks(); }, GameManager::UpdateStorePacks);
}

static constexpr char listFile[] = "Client/Store/UIPackListSection.qml";

static const StoreSectionAsset lists[] = {
    {StoreTab::Featured, 0, "Featured", "NewShopTabFeatured", listFile},
    {StoreTab::Promos, 0, "Promos", "NewShopTabPromos", listFile},
    {StoreTab::DailyDeals, 0, "Daily Deals", "NewShopTabDailyDeals", listFile},
    {StoreTab::ResourcesGoldPacks, 0, "Gold Packs", "NewShopTabGoldPacks", "Client/Store/UIGoldPacksStoreSection.qml"},
    {StoreTab::ResourcesGoldPacks, 1, "Resources", "NewShopTabResources", listFile},
    {StoreTab::MidweekMadness, 0, "Midweek Madness", "NewShopTabMidweekMadness", listFile},
    {StoreTab::VIP, 0, "VIP", "NewShopTabVIP", listFile},
    {StoreTab::BeginnerPacks, 0, "Beginner Packs", "NewShopTabBeginnerDeals", listFile},
    {StoreTab::WelcomeBackPacks, 0, "Welcome Back", "NewShopTabWelcomeBack", listFile}};

static std::vector<IAPStoreProductAssetBundle> PacksOf(const QString &name) {
    if (name == "Featured") {
        const auto featured = Game::FeaturedProduct();
        return featured ? std::vector{*featured} : std::vector<IAPStoreProductAssetBundle>();
    }
    constexpr std::pair<const char *, StoreSection> sections[] = {{"Promos", StoreSection::Promos},
                                                                  {"Daily Deals", StoreSection::DailyDeals},
                                                                  {"Gold Packs", StoreSection::GoldPacks},
                                                                  {"Resources", StoreSection::Resources},
                                                                  {"Midweek Madness", StoreSection::MidweekMadness},
                                                                  {"VIP", StoreSection::VIP},
                                                                  {"Beginner Packs", StoreSection::BeginnerPacks},
                                                                  {"Welcome Back", StoreSection::WelcomeBackPacks}};
    for (const auto &[section, packs] : sections)
        if (name == section) return Game::StorePackData(packs);
    return {};
}

void UIPackListSection::SetTab(const StoreSectionAsset &asset) {
    if (_name == asset.name) return;
    _name = asset.name;
    if (!IsActive()) return;
    RefreshPacks();
    ReturnToStart();
}

void UIPackListSection::ReturnToStart() {
    if (_packScroller) ::ReturnToStart(*_packScroller);
}

void UIPackListSection::RefreshPacks() {
    _packs = PacksOf(_name);
    if (_dailyRewards) _dailyRewards->setVisible(_name == "Daily Deals");
    // Where offers come and go, the first is the one to look at.
    const bool hasLarge = _packScroller && _name != "Daily Deals" && _name != "Resources";
    FilledRows &cards = _packScroller ? static_cast<FilledRows &>(*_packScroller) : *_packGrid;
    cards.Fill<UIComponentStorePack>(_packs.size(), [this, hasLarge](UIComponentStorePack &card, int i) {
        card.SetLarge(hasLarge && i == 0);
        card.SetProduct(_packs[static_cast<std::size_t>(i)]);
    });
}

void UIPackListSection::ScrollToPack(const QString &packId) {
    const auto pack = std::ranges::find(_packs, packId, &IAPStoreProduct::ProductBackEndId);
    if (pack == _packs.end()) return;
    const int place = static_cast<int>(pack - _packs.begin());
    if (_packScroller) return _packScroller->CenterOnItem(place, 0.3);
    _packGrid->positionViewAtIndex(place, QQuickItemView::Center);
}

#include "moc_UIStorePackSection.cpp"
