#include "store/window/UIComponentStorePack.h"
#include "core/utils/Text.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "state/Game.h"
#include "state/User.h"
#include "store/catalog/PromoPackConfig.h"
#include "store/catalog/StoreProductDisplay.h"
#include "store/purchase/Purchases.h"
#include "store/window/StoreSeason.h"
#include "store/window/UIComponentStoreProductListing.h"

namespace Texts = ScriptLocalization;

static QString FrameFor(ItemRarity rarity) {
    switch (rarity) {
    case ItemRarity::Common:
        return "tile-green";
    case ItemRarity::Rare:
        return "tile-blue";
    case ItemRarity::Epic:
        return "tile-purple";
    case ItemRarity::Legendary:
        return "tile-gold";
    default:
        return "tile-plain";
    }
}

static QString TextOfLimit(const IAPStoreProduct &product, const PromoPackConfig *config) {
    using enum PromoPackConfig::LimitType;
    if (config && config->showLimit && config->limitType != None)
        return config->limitType == Daily ? Texts::IncrementalPacksDailyLimit()
                                          : Texts::IncrementalPacksLifetimeLimit();
    if (product.Limit <= 1 || product.PacksLeft() > product.ShowThreshold) return {};
    return Texts::PromoPacksLeft().replace("{LIMIT}", Utils::FormatNumber(product.PacksLeft()));
}

void UIComponentStorePack::SetLarge(bool isLarge) {
    if (std::exchange(_isLarge, isLarge) != isLarge) isLargeChanged();
}

void UIComponentStorePack::SetProduct(const IAPStoreProductAssetBundle &product) {
    const PromoPackConfig *config = PromoPackConfig::Find(product.BundleName);
    _currentProduct = product;
    const QString title = PromoPackConfig::TitleOf(product);
    const bool isNamedByGold = title == product.PackName(); // which then needn't be said again
    _title->setText(title);
    _packImage->setSprite(product.Picture());
    if (_headerBackground) _headerBackground->setFrame(FrameFor(product.Rarity));
    if (_themeDecoration) _themeDecoration->setSprite(StoreSeason::Decoration());
    _description->setText(config ? config->Description() : QString());
    QStringList value;
    if (product.GoldAmount > 0 && !isNamedByGold)
        value += Texts::PacksReceiveGold() + " " + Utils::FormatGold(product.GoldAmount);
    if (product.GoldWorth > 0)
        value += Texts::PacksDescription().replace("{GOLD_VALUE}", Utils::FormatNumber(product.GoldWorth));
    _extraText->setText(value.join(" · "));
    _playerExclusiveText->setText(
        product.ShowPlayerName ? Texts::ExclusiveFor() + " " + Utils::Isolated(Game::m_User->Name) : QString());

    const bool isLimited = product.Limit > 1, isSingle = product.Limit == 1 || (config && config->showOneTimeOnly);
    _redRibbon->setText(isLimited  ? Texts::LimitedOfferPromoText()
                        : isSingle ? Texts::OneTimeOnlyPromoText()
                                   : QString());
    _remainingPacks->setText(TextOfLimit(product, config));
    _roundBubble->setText(product.Advantage());

    IAPStoreProductFormatter::Rows contents = IAPStoreProductFormatter::ProductOffering(product);
    if (isNamedByGold && product.OneTimeGoldAmount > 0) contents.erase(contents.begin());
    UIComponentStoreProductListing::Show(*_productOffering, contents);
    _buyButton->setText(PriceTag(&product));
    _buyButton->setEnabled(true);
    GameManager::SetBuyButton(_buyButton, product.ProductBackEndId);
    ShowTimeLeft();
}

void UIComponentStorePack::ShowTimeLeft() {
    const PromoPackConfig *config = PromoPackConfig::Find(_currentProduct.BundleName);
    const bool isForLife = config && config->showLimit && config->limitType == PromoPackConfig::LimitType::Lifetime;
    const auto end = [this] {
        _timeLeft->Stop(Texts::ExpiredGoldGift());
        _buyButton->setEnabled(false);
    };
    if (_currentProduct.HasTimer && _currentProduct.TimeLeft() < 1) return end();
    if (isForLife || !_currentProduct.HasTimer) return _timeLeft->Stop();
    _timeLeft->CountTo(_currentProduct.EndDate, end, NameTimeLeft);
}

#include "moc_UIComponentStorePack.cpp"
