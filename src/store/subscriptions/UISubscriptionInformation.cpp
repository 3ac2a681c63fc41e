#include "store/subscriptions/UISubscriptionInformation.h"
#include "account/Links.h"
#include "core/GameSwitcher.h"
#include "core/ServerClock.h"
#include "localization/ScriptLocalization.h"
#include "net/RequestManager.h"
#include "platform/Device.h"
#include "store/PlayerStore.h"
#include "store/StoreEvents.h"
#include "store/purchase/Purchases.h"
#include "store/subscriptions/UIStorePackSubscription.h"
#include "ui/framework/ScreenManager.h"

static constexpr char screenName[] = "Subscription Information";
static const ScreenAsset asset(screenName, "Client/Store/UISubscriptionInformation.qml");

namespace Texts = ScriptLocalization;

namespace {

using Line = std::pair<QString, QString>; // icon and text

void Show(RowRepeater &rows, const std::vector<Line> &lines) {
    rows.Fill<UIComponentSubscriptionInformationListEntry>(
        lines.size(), [lines](UIComponentSubscriptionInformationListEntry &row, int i) {
            const auto &[icon, text] = lines[static_cast<std::size_t>(i)];
            row._icon->setSprite(icon);
            row._label->setText(text);
        });
}

QString Legal() {
    const auto &game = GameSwitcherSettings::Instance().ActiveGameData();
    const auto link = [](const QString &address, const QString &text) {
        return "<link=" + address + "><u>" + text + "</u></link>";
    };
    return "\n\n" + link(game.TermsOfServiceURL, Texts::TermsOfService()) + " · "
           + link(game.PrivacyPolicyURL, Texts::PrivacyPolicy());
}

// The page of the platform's store that cancels this subscription.
QString PageOf(const IAPStoreProduct &subscription) {
    const QString &package = GameSwitcherSettings::Instance().ActiveGameData().BundleId;
    return QString(Utils::subscriptionsPage) + "?sku=" + Utils::EscapeURL(subscription.ProductId)
           + "&package=" + Utils::EscapeURL(package);
}

} // namespace

void UISubscriptionInformation::Open(const IAPStoreProductAssetBundle &product) {
    RequestManager::LogMetric("store", {{"externalId", product.ProductBackEndId.toStdString()}});
    ScreenManager::Instance()->OpenScreen<UISubscriptionInformation>(screenName,
                                                                     [product](UISubscriptionInformation &screen) {
                                                                         screen._storeProduct = product;
                                                                         screen.Refresh();
                                                                     });
}

void UISubscriptionInformation::Awake() {
    _collectButton->SetButtonActions([this] { Subscriptions::Collect(_storeProduct, _collectButton); });
    _resubscribeButton->SetButtonActions([] { Utils::OpenURL(Utils::subscriptionsPage); });
    _unsubscribeButton->SetButtonActions([this] {
        NativeDialog::Show({Texts::autoRenewableSubscriptionUnsubscribe(),
                            Texts::autoRenewableSubscriptionUnsubscribeInfoAndroid(),
                            Texts::autoRenewableSubscriptionUnsubscribe(),
                            [page = PageOf(_storeProduct)] { Utils::OpenURL(page); }, Texts::Cancel()});
    });
}

void UISubscriptionInformation::OnEnable() {
    KeepFresh([this] { Refresh(); }, GameManager::UpdateStorePacks);
}

void UISubscriptionInformation::Refresh() {
    const StoreSubscription *owned = Subscriptions::FindRunning(_storeProduct);
    const auto &packs = Game::m_InAppPurchaseStoreItems;
    const auto current = std::ranges::find(packs, _storeProduct.ProductBackEndId, &IAPStoreProduct::ProductBackEndId);
    if (owned)
        _storeProduct = owned->AsPack();
    else if (current != packs.end())
        _storeProduct = *current; // its price may have arrived

    const Subscriptions::Status status = Subscriptions::StatusOf(_storeProduct);
    const int month = Subscriptions::MonthOf(_storeProduct);
    _title->setText(Texts::autoRenewableSubscriptionMoreTitle().replace("{MONTH}", QString::number(month + 1)));

    std::vector<Line> always, daily, growing;
    for (const StoreProductDisplay &row : Subscriptions::BaseBonuses(_storeProduct)) {
        const bool isBonus = row.typeException == StoreProductDisplay::TypeException::Bonus;
        always.emplace_back(row.displayIcon,
                            (isBonus ? "+" + row.GetDisplayAmountForMonth(month) + "% " : "") + row.displayText);
    }
    for (const StoreProductDisplay &row : Subscriptions::DailyLoot(_storeProduct))
        daily.emplace_back(row.displayIcon, row.GetCountedName());
    for (const StoreProductDisplay &row : IAPStoreProductFormatter::MonthlyDynamic(_storeProduct))
        growing.emplace_back(row.displayIcon, row.monthlyIncreaseText);
    Show(*_perksAndPermanentBuffs, always);
    Show(*_dailyItems, daily);
    Show(*_monthlyIncrease, growing);

    const bool isCancelled = status == Subscriptions::Status::Cancelled;
    QString text = Texts::autoRenewableSubscriptionInfoTextAndroid() + Legal();
    if (isCancelled) {
        const auto left = std::chrono::ceil<std::chrono::days>(owned->ExpireDate - Game::ServerNow());
        text = Texts::autoRenewableSubscriptionCollectCancellationNotice_1().replace("{DAYS}",
                                                                                     QString::number(left.count()))
               + "\n\n" + Texts::autoRenewableSubscriptionCollectCancellationNotice_2();
    }
    _subscribeInformationText->setText(Label::Marked(text));

    _purchaseButton->setVisible(!owned);
    GameManager::SetBuyButton(_purchaseButton, _storeProduct.ProductBackEndId);
    _purchaseButton->setText(Subscriptions::HasFreeTrial(_storeProduct) ? Texts::autoRenewableSubscriptionOneWeekFree()
                                                                        : Texts::autoRenewableSubscriptionSubscribe());
    _purchaseButtonPriceLabel->setText(Subscriptions::PriceOf(_storeProduct));
    _collectButton->setVisible(owned);
    _collectButton->setEnabled(owned && !owned->IsCollected);
    _collectButton->setText(owned && owned->IsCollected ? Texts::MessageRewardCollectedButton() : Texts::Collect());
    _unsubscribeButton->setVisible(owned && !isCancelled);
    _resubscribeButton->setVisible(isCancelled);
}

#include "moc_UISubscriptionInformation.cpp"
