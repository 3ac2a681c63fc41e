#include "items/Payment.h"
#include "bonuses/BonusEvents.h"
#include "core/ChangeEvents.h"
#include "localization/ScriptLocalization.h"
#include "state/Resource.h"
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

void PayGold(std::int64_t cost, std::function<void()> buy, const Premise &premise, Sums usual) {
    if (cost < 1) return buy();
    if (!CheckIfEnoughGoldAvailable(cost)) return;
    const std::int64_t almostAll = std::int64_t{Game::Wallet.m_GoldAmount} * 90 / 100;
    const bool isMuch = usual == Sums::Any ? cost > almostAll : cost > 4999 || cost >= almostAll;
    isMuch ? AskToSpendGold(std::move(buy), premise) : buy();
}

void PayGold(const ChangingPrice &price, std::function<void(std::int64_t cost)> buy, const Premise &premise) {
    PayGold(price(), [price, buy = std::move(buy)] { buy(price()); }, premise && CostsNoMore(price));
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
