#include "store/catalog/PromoPacks.h"
#include "account/AccountEvents.h"
#include "city/City.h"
#include "core/ChangeEvents.h"
#include "core/ServerClock.h"
#include "marches/IncomingMarch.h"
#include "platform/Preferences.h"
#include "state/Game.h"
#include "state/GameTutorial.h"
#include "state/User.h"
#include "store/PlayerStore.h"
#include "store/StoreEvents.h"
#include "store/StoreOffers.h"
#include "store/window/UIFullscreenFeaturedStorePack.h"
#include "ui/celebration/UITriumph.h"
#include "ui/framework/GameViews.h"
#include "ui/framework/ScreenManager.h"

namespace {

using Pack = IAPStoreProductAssetBundle;

std::set<QString> shownPacks; // in this session
routine::Owner successPause;  // while it runs, no offer covers a success or the question for a rating

// The first matching pack by tier and position; null if there is none.
const Pack *FindFirst(const std::function<bool(const Pack &)> &fits) {
    const Pack *first = nullptr;
    for (const Pack &pack : Game::m_InAppPurchaseStoreItems) // sorted by position
        if (Game::CanFillScreen(pack) && fits(pack) && (!first || pack.TierType < first->TierType)) first = &pack;
    return first;
}

// ---- One welcome pack a day

QString DayKey() { return QString::number(Game::m_User->Id) + "_welcomeScreenPromoTime"; }

int Today() { return static_cast<int>(Game::Today().time_since_epoch().count()); }

void RememberToday() {
    Preferences::Plain().Set(DayKey(), Today());
    Preferences::Plain().Save();
}

bool IsWelcomeScreenNewDay() { return Preferences::Plain().GetInt(DayKey()) < Today(); }

bool IsUnderAttack() {
    return std::ranges::any_of(GameManager::m_PlayerIncomingMarches, [](const IncomingMarch &march) {
        return march.Type == March::Type::Attack || march.Type == March::Type::Rally;
    });
}

bool CanShowWelcomeScreen() { return IsWelcomeScreenNewDay() && !IsUnderAttack(); }

void ShowWelcomePack(const Pack &pack) {
    RememberToday();
    shownPacks.insert(pack.ProductBackEndId);
    UIFullscreenFeaturedStorePack::ShowPack(pack);
}

// ---- After every change of the packs

bool IsReady() {
    return Game::GameLoaded && Game::Store.isStoreLoaded && !Game::Store.IsStoreVisible
           && !GameTutorial::IsGameTutorialActive() && Game::m_User->PlayerSide != PlayerSide::None
           && !UIFullscreenFeaturedStorePack::IsOpen(); // one at a time
}

void CheckForFullScreenPromo() {
    if (!IsReady()) return;
    const auto isNew = [](const Pack &pack) { return !shownPacks.contains(pack.ProductBackEndId); };
    if (const Pack *popup = FindFirst([&](const Pack &pack) { return pack.IsShowPopup && isNew(pack); })) {
        if (IsWelcomeScreenNewDay()) RememberToday();
        shownPacks.insert(popup->ProductBackEndId);
        return UIFullscreenFeaturedStorePack::ShowPack(*popup);
    }
    const Pack *welcome = FindFirst(&Pack::IsWelcomeScreen);
    if (!welcome || Game::GetBuildingLevel(BuildingsTypes::CASTLE) < welcome->WelcomeScreenCastleLevel) return;
    if (isNew(*welcome) && CanShowWelcomeScreen()) ShowWelcomePack(*welcome);
}

Routine<> IOfferLater() {
    co_await GameManager::UntilIdle();
    CheckForFullScreenPromo();
}

void ScheduleCheck() {
    static FrameLoop::Pending check;
    constexpr double opening = 0.2; // seconds; the last screen may still be opening
    check = FrameLoop::After(opening, [] {
        if (!successPause.IsIdle() || !IsReady()) return;
        const bool isAsked = ScreenManager::Instance()->IsScreenShown("Rate App Modal");
        isAsked || UITriumph::IsAny() ? successPause.Start(IOfferLater()) : CheckForFullScreenPromo();
    });
}

const Subscription checks[] = {
    GameManager::GameLoadingHasFinished.Subscribe([] {
        shownPacks.clear();
        successPause.StopAll();
        static const Subscription endOfTutorial = GameTutorial::IsActive.Subscribe([](bool) { ScheduleCheck(); });
        ScheduleCheck();
    }),
    GameManager::UpdateStorePacks.Subscribe(ScheduleCheck), GameManager::OnRefreshPlayerSide.Subscribe(ScheduleCheck),
    UIFullscreenFeaturedStorePack::Closed.Subscribe(ScheduleCheck)};

Routine<> IGreetLargerCastle(int level) {
    co_await GameManager::UntilIdle();
    const Pack *pack = FindFirst(
        [level](const Pack &other) { return other.IsWelcomeScreen && other.WelcomeScreenCastleLevel == level; });
    if (pack && IsReady() && CanShowWelcomeScreen()) co_return ShowWelcomePack(*pack);
    CheckForFullScreenPromo(); // for the offers that have waited
}

} // namespace

void PromoPacks::CheckForCastleWelcomePack(int castleLevel) {
    successPause.StopAll();
    successPause.Start(IGreetLargerCastle(castleLevel));
}
