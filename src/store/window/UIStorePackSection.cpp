#include "store/window/UIStorePackSection.h"
#include "store/StoreEvents.h"
#include "store/StoreOffers.h"
#include "store/subscriptions/UIStorePackSubscription.h"
#include "store/window/UIComponentStorePack.h"

static std::vector<RegisteredSection> &Sections() {
    static std::vector<RegisteredSection> sections;
    return sections;
}

RegisteredSection::RegisteredSection(StoreTab t, int p, const char *n, const char *l, const char *f)
    : tab(t)
    , place(p)
    , name(n)
    , label(l)
    , qmlFile(f) {
    Sections().push_back(*this);
}

std::vector<RegisteredSection> RegisteredSection::Of(StoreTab tab) {
    std::vector<RegisteredSection> sections;
    std::ranges::copy_if(Sections(), std::back_inserter(sections),
                         [tab](const auto &section) { return section.tab == tab; });
    std::ranges::sort(sections, {}, &RegisteredSection::place);
    return sections;
}

void UIStorePackSection::OnEnable() {
    KeepFresh([this] { RefreshPacks(); }, GameManager::UpdateStorePacks);
}

void UIStoreCard::SetProduct(const IAPStoreProductAssetBundle &pack, bool isLarge) {
    const bool isSubscription = pack.PackType == PackTypeEnum::Subscription;
    if (std::exchange(isSubscription_, isSubscription) != isSubscription) isSubscriptionChanged();
    if (auto *subscription = dynamic_cast<UIStorePackSubscription *>(_card)) return subscription->SetProduct(pack);
    auto &card = dynamic_cast<UIComponentStorePack &>(*_card);
    card.SetLarge(isLarge);
    card.SetProduct(pack);
}

Button *UIStoreCard::BuyButton() const {
    const auto *subscription = dynamic_cast<UIStorePackSubscription *>(_card);
    return subscription ? subscription->_buyButton : dynamic_cast<UIComponentStorePack &>(*_card)._buyButton;
}

static constexpr char listFile[] = "Client/Store/UIPackListSection.qml",
                      gridFile[] = "Client/Store/UIGoldPacksStoreSection.qml";

struct UIPackListSection::List {
    RegisteredSection section;
    std::optional<StoreSection> packs; // if empty, the featured pack
    bool hasLarge = true;              // the first card is large, for sections whose offers change
    bool hasOwned = false;             // also shows the subscriptions that the player has
};

static const UIPackListSection::List lists[] = {
    {{StoreTab::Featured, 0, "Featured", "NewShopTabFeatured", listFile}, {}},
    {{StoreTab::Promos, 0, "Promos", "NewShopTabPromos", listFile}, StoreSection::Promos},
    {{StoreTab::DailyDeals, 0, "Daily Deals", "NewShopTabDailyDeals", listFile}, StoreSection::DailyDeals, false},
    {{StoreTab::Subscriptions, 0, "Subscriptions", "NewShopTabSubscriptions", listFile},
     StoreSection::Subscriptions,
     false,
     true},
    {{StoreTab::ResourcesGoldPacks, 0, "Gold Packs", "NewShopTabGoldPacks", gridFile}, StoreSection::GoldPacks, false},
    {{StoreTab::ResourcesGoldPacks, 1, "Resources", "NewShopTabResources", listFile},
     StoreSection::Resources,
     false,
     true},
    {{StoreTab::MidweekMadness, 0, "Midweek Madness", "NewShopTabMidweekMadness", listFile},
     StoreSection::MidweekMadness},
    {{StoreTab::VIP, 0, "VIP", "NewShopTabVIP", listFile}, StoreSection::VIP},
    {{StoreTab::BeginnerPacks, 0, "Beginner Packs", "NewShopTabBeginnerDeals", listFile}, StoreSection::BeginnerPacks},
    {{StoreTab::WelcomeBackPacks, 0, "Welcome Back Packs", "NewShopTabWelcomeBack", listFile},
     StoreSection::WelcomeBackPacks}};

void UIPackListSection::SetSection(const RegisteredSection &section) {
    _list = std::ranges::find_if(
        lists, [name = std::string_view(section.name)](const List &list) { return list.section.name == name; });
    keepsOffers_ = false;
    if (IsActive()) RefreshPacks();
    ReturnToStart();
}

// An offer that is no longer listed, but stays in its place: it has run out, or has moved between the best offer and
// the others. Null if it is gone for another reason.
static const IAPStoreProductAssetBundle *FindKept(const IAPStoreProductAssetBundle &pack) {
    if (pack.HasTimer && pack.TimeLeft() < 1) return &pack;
    const auto &packs = Game::m_InAppPurchaseStoreItems;
    const auto now = std::ranges::find(packs, pack.ProductBackEndId, &IAPStoreProduct::ProductBackEndId);
    const bool hasMoved = now != packs.end() && now->StoreSection == pack.StoreSection && Game::IsInStoreWindow(*now);
    return hasMoved ? &*now : nullptr;
}

bool UIPackListSection::KeepsOffer() const { return std::ranges::any_of(_packs, FindKept); }

void UIPackListSection::ReturnToStart() {
    if (_packScroller) ::ReturnToStart(*_packScroller);
    if (_packGrid) ::ReturnToStart(*_packGrid);
}

void UIPackListSection::RefreshPacks() {
    if (!_list) return;
    const auto before = std::exchange(_packs, {});
    const bool keepsOffers = std::exchange(keepsOffers_, true);
    if (const auto featured = Game::FeaturedProduct(); _list->packs)
        _packs = _list->hasOwned ? Subscriptions::OwnedAndOffered(*_list->packs) : Game::StorePackData(*_list->packs);
    else if (featured)
        _packs = {*featured};
    for (std::size_t i = 0; keepsOffers && i < before.size(); ++i) {
        if (std::ranges::count(_packs, before[i].ProductBackEndId, &IAPStoreProduct::ProductBackEndId)) continue;
        if (const IAPStoreProductAssetBundle *kept = FindKept(before[i]))
            _packs.insert(_packs.begin() + static_cast<std::ptrdiff_t>(std::min(i, _packs.size())), *kept);
    }
    if (_dailyRewards) _dailyRewards->setVisible(_list->packs == StoreSection::DailyDeals);
    const auto keys = KeysOf(_packs, &IAPStoreProduct::ProductBackEndId);
    if (_packGrid)
        return _packGrid->Fill<UIComponentStorePack>(
            keys, [this](UIComponentStorePack &card, int i) { card.SetProduct(_packs[static_cast<std::size_t>(i)]); });
    _packScroller->Fill<UIStoreCard>(keys, [this](UIStoreCard &card, int i) {
        card.SetProduct(_packs[static_cast<std::size_t>(i)], _list->hasLarge && i == 0);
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
