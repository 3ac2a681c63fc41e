#include "store/window/UIComponentStorePack.h"
#include "items/UIDisplayAmountItem.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "state/Game.h"
#include "state/User.h"
#include "store/catalog/StoreProductDisplay.h"
#include "store/purchase/Purchases.h"

namespace Texts = ScriptLocalization;

void UIComponentStorePack::Awake() {
    _buyButton->SetButtonActions([this] { GameManager::BuyPackage(_currentProduct, _buyButton); });
}

void UIComponentStorePack::SetProduct(const IAPStoreProductAssetBundle &product) {
    _currentProduct = product;
    _title->setText(product.Title());
    _packImage->setSprite("pack_" + (product.SpecialTitle.isEmpty() ? "gold" : product.SpecialTitle));
    _description->setText(product.GoldWorth > 0 ? Texts::PacksDescription().replace(
                              "{GOLD_VALUE}", Utils::FormatNumber(product.GoldWorth))
                                                : QString());
    _playerExclusiveText->setText(product.ShowPlayerName ? Texts::ExclusiveFor() + " " + Game::m_User->Name
                                                         : QString());

    const bool isLimited = product.Limit > 1;
    _redRibbon->setText(isLimited            ? Texts::LimitedOfferPromoText()
                        : product.Limit == 1 ? Texts::OneTimeOnlyPromoText()
                                             : QString());
    _remainingPacks->setText(isLimited && product.PacksLeft() <= product.ShowThreshold
                                 ? Texts::PromoPacksLeft().replace("{LIMIT}", Utils::FormatNumber(product.PacksLeft()))
                                 : QString());
    _roundBubble->setText(product.ShowBonus && !product.BonusAmount.isEmpty()
                              ? "+" + product.BonusAmount + "%\n" + Texts::BonusItemsStore()
                          : product.ShowDiscount ? "-" + product.DiscountAmount + "%\n" + Texts::DiscountStore()
                                                 : QString());

    const auto rows = IAPStoreProductFormatter::ProductOffering(product);
    _productOffering->Fill<UIDisplayAmountItem>(
        rows.size(), [rows](UIDisplayAmountItem &tile, int i) { rows[static_cast<std::size_t>(i)].ShowOn(tile); });
    _buyButton->setText(product.price);
    _buyButton->setEnabled(!product.price.isEmpty());
    ShowTimeLeft();
}

void UIComponentStorePack::ShowTimeLeft() {
    if (_currentProduct.TimeLeft() <= 0) return _timeLeft->Stop();
    _timeLeft->CountTo(
        _currentProduct.EndDate,
        [this] {
            _timeLeft->Stop(Texts::ExpiredGoldGift());
            _buyButton->setEnabled(false);
        },
        [](int seconds) { return Texts::TimeLeft() + ": " + Utils::FormatTime(seconds); });
}

#include "moc_UIComponentStorePack.cpp"
