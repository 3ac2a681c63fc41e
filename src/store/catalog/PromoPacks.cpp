#include "store/catalog/PromoPacks.h"
#include "city/City.h"
#include "core/ChangeEvents.h"
#include "core/ServerClock.h"
#include "marches/IncomingMarch.h"
#include "platform/Preferences.h"
#include "state/Absence.h"
#include "state/Game.h"
#include "state/User.h"
#include "store/StoreEvents.h"
#include "store/StoreOffers.h"
#include "store/window/UIFullscreenFeaturedStorePack.h"
#include "ui/framework/GameViews.h"

namespace {

using Pack = IAPStoreProductAssetBundle;

routine::Owner offering;

// The pop-ups that were shown since the player has come: not again after each look into another app. They are saved, as
// the device may end the game meanwhile.
QString ShownKey() { return QString::number(Game::m_User->Id) + "_shownPopups"; }
QStringList ShownPopups() { return Preferences::Plain().GetText(ShownKey()).split(' ', Qt::SkipEmptyParts); }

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

// ---- The next offer

// Null if there is none. The pack for a castle level that the player has just reached comes first.
const Pack *FindNext(int newCastleLevel) {
    const bool canWelcome = IsWelcomeScreenNewDay() && !IsUnderAttack();
    const auto isForLevel = [newCastleLevel](const Pack &pack) {
        return pack.IsWelcomeScreen && pack.WelcomeScreenCastleLevel == newCastleLevel;
    };
    if (const Pack *pack = canWelcome ? FindFirst(isForLevel) : nullptr) return pack;
    const auto isNew = [known = ShownPopups()](const Pack &pack) { return !known.contains(pack.ProductBackEndId); };
    if (const Pack *pack = FindFirst([&](const Pack &other) { return other.IsShowPopup && isNew(other); })) return pack;
    const Pack *pack = canWelcome ? FindFirst(&Pack::IsWelcomeScreen) : nullptr;
    const int castleLevel = Game::GetBuildingLevel(BuildingsTypes::CASTLE);
    return pack && castleLevel >= pack->WelcomeScreenCastleLevel ? pack : nullptr;
}

Routine<> IOffer(int newCastleLevel) {
    while (FindNext(newCastleLevel)) {
        co_await GameManager::UntilIdle();
        if (const Pack *pack = FindNext(newCastleLevel)) // the store may have changed
            UIFullscreenFeaturedStorePack::ShowPack(*pack);
    }
}

void Offer(int newCastleLevel = -1) {
    offering.StopAll();
    offering.Start(IOffer(newCastleLevel));
}

// Those who have opened an offer themselves needn't see it again.
const Subscription shown = UIFullscreenFeaturedStorePack::Shown.Subscribe([](const Pack &pack) {
    Preferences::Plain().Set(ShownKey(), (ShownPopups() << pack.ProductBackEndId).join(' '));
    if (pack.IsShowPopup || pack.IsWelcomeScreen) RememberToday();
});
const Subscription newSession = GameManager::GameLoadingHasFinished.Subscribe([] { Offer(); });
const Subscription returned = Absence::Ended.Subscribe([] {
    Preferences::Plain().Delete(ShownKey());
    Offer();
});
const Subscription newPacks = GameManager::UpdateStorePacks.Subscribe([] {
    if (Game::GameLoaded && offering.IsIdle()) Offer();
});

} // namespace

void PromoPacks::CheckForCastleWelcomePack(int castleLevel) { Offer(castleLevel); }
