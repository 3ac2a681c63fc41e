#include "items/Payment.h"
#include "alliances/AllianceState.h"
#include "bonuses/BonusEvents.h"
#include "core/ChangeEvents.h"
#include "items/ItemsHandler.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "state/Game.h"
#include "state/Resource.h"
#include "state/User.h"
#include "store/Spending.h"
#include "store/StoreEvents.h"
#include "ui/notices/UIWindowGeneralPopup.h"
#include "ui/widgets/ResourcesWindow.h"

namespace GameManager {

std::int64_t AmountOf(Currency currency) {
    return currency == Currency::Gold ? Game::Wallet.m_GoldAmount
                                      : static_cast<std::int64_t>(Game::ResourceAmount(static_cast<int>(currency)));
}

QString IconOf(Currency currency) {
    const auto type = static_cast<std::size_t>(currency);
    return currency == Currency::Gold ? "gold_l"
           : currency == Currency::None || type >= ResourcesTypes::stringId.size()
               ? QString()
               : QString(ResourcesTypes::stringId[type]) + "_l";
}

QString BetterOffer(const Item &item) {
    using namespace ScriptLocalization;
    const int points = Game::m_Items.allianceStoreItemsDict.Get(item.IntegerId());
    if (points > 0 && Game::m_User->IsInAlliance() && Game::OwnAlliance.m_AlliancePoints >= points)
        return AllianceStore() + ": " + AlliancePointsAmount().replace("{AMOUNT}", Utils::FormatNumber(points));
    for (const Item &other : Game::m_Items.GetVipShopItems()) {
        const VipShopDetails &offer = *other.VipShopDetails;
        const bool isForGold = offer.Currency == Currency::Gold;
        if (other.IntegerId() != item.IntegerId() || !offer.IsOpen() || AmountOf(offer.Currency) < offer.Price
            || (isForGold && std::cmp_greater_equal(offer.Price, item.GoldCost)))
            continue;
        QString price =
            isForGold
                ? GoldAmount()
                : ItemsResourceTitle().replace("{RESOURCE}", ResourcesTypes::names(static_cast<int>(offer.Currency)));
        return BoostersVipShopRedirectButton() + ": " + price.replace("{AMOUNT}", Utils::FormatNumber(offer.Price));
    }
    return {};
}

void PayGold(std::int64_t cost, std::function<void()> buy, const Premise &premise, Sums usual) {
    if (cost < 1) return buy();
    if (!CheckIfEnoughGoldAvailable(cost)) return;
    const std::int64_t almostAll = std::int64_t{Game::Wallet.m_GoldAmount} * 90 / 100;
    const bool isMuch = usual == Sums::Any ? cost > almostAll : cost > 4999 || cost >= almostAll;
    isMuch ? AskToSpendGold(std::move(buy), premise) : buy();
}

void PayGold(const ChangingPrice &price, std::function<void(std::int64_t cost)> buy, const Premise &premise) {
    PayGold(
        price(), [price, buy = std::move(buy)] { buy(price()); }, premise && CostsNoMore(price));
}

Premise CostsNoMore(ChangingPrice price) {
    return Premise([most = price(), price = std::move(price)] { return price() <= most; }, UpdateBonuses,
                   UpdateVipData);
}

void Pay(Currency currency, std::int64_t cost, std::function<void()> buy, const Premise &premise) {
    if (currency == Currency::Gold) return PayGold(cost, std::move(buy), premise);
    const auto missing = [=] { return cost - AmountOf(currency); };
    if (missing() <= 0) return buy();
    const int type = static_cast<int>(currency);
    UIWindowGeneralPopup::Confirm(
        ScriptLocalization::NotEnoughResources(),
        ScriptLocalization::NotEnoughResourcesGoToPurchase().replace("{RESOURCE_TYPE}",
                                                                     ResourcesTypes::GetLocalizedResourceName(type)),
        [=] { ResourcesWindow::Open(type, missing()); },
        premise && Premise([=] { return missing() > 0; }, UpdateResources));
}

} // namespace GameManager
