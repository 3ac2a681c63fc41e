#include "store/purchase/UIDrawerUseGameTokens.h"
#include "items/ItemsHandler.h"
#include "localization/ScriptLocalization.h"
#include "store/purchase/Purchases.h"
#include "ui/framework/OpenScreens.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/Ask.h"

static constexpr char screenName[] = "Game Tokens";
static const ScreenAsset asset(screenName, "Client/Store/UIDrawerUseGameTokens.qml");

namespace Texts = ScriptLocalization;

void UIDrawerUseGameTokens::ShowDrawer(const IAPStoreProduct &storeProduct, std::function<void()> buyAction) {
    ScreenManager::Instance()->OpenScreen<UIDrawerUseGameTokens>(
        screenName, [=](UIDrawerUseGameTokens &drawer) { drawer.Set(storeProduct, buyAction); });
}

void UIDrawerUseGameTokens::Set(const IAPStoreProduct &storeProduct, std::function<void()> buyAction) {
    const Item token = Game::m_Items.GetItem(storeProduct.PackGameTokenId).value();
    _itemDisplay->SetData(token);
    _description->setText(Texts::GameTokenPaymentInfo().replace("{AMOUNT}", token.GetStoreTypeDisplay()));
    _useLaterButton->setText(PriceTag(&storeProduct));
    _useNowButton->SetButtonActions([this, storeProduct] {
        if (!GameManager::CanBuy(storeProduct)) return Close(); // the offer may have ended meanwhile
        Ask(this, _useNowButton, GameManager::PayWithToken(storeProduct.ProductBackEndId),
            [this, own = OpenScreens()](Node) { own.Close(*this); });
    });
    _useLaterButton->SetButtonActions([this, buyAction = std::move(buyAction)] {
        Close();
        buyAction();
    });
}

#include "moc_UIDrawerUseGameTokens.cpp"
