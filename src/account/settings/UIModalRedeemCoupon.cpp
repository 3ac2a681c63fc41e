#include "account/settings/UIModalRedeemCoupon.h"
#include "account/profile/ProfileContent.h"
#include "items/ItemDoors.h"
#include "items/ItemRewards.h"
#include "localization/ScriptLocalization.h"
#include "store/purchase/Coupons.h"
#include "ui/framework/OpenScreens.h"
#include "ui/notices/UINotification.h"
#include <QClipboard>
#include <QGuiApplication>

namespace Texts = ScriptLocalization;

static const ProfileContent content(PlayerProfileModal::RedeemCoupon, "Client/Account/UIModalRedeemCoupon.qml");

static constexpr int shortest = 3, longest = 10;

bool UIModalRedeemCoupon::IsCouponFormatOk(const QString &code) {
    return code.size() >= shortest && code.size() <= longest && code == code.trimmed();
}

QString UIModalRedeemCoupon::GetLocalizedCodeError(const QString &errorMessage) {
    static const std::map<QString, QString (*)()> errors = {
        {"Invalid platform", Texts::RedeemCodeErrorPlatform},
        {"No coupons left", Texts::RedeemCodeErrorLimit},
        {"No redeem codes left", Texts::RedeemCodeErrorLimit},
        {"Invalid redeem code", Texts::RedeemCodeErrorInvalidCode},
        {"Invalid coupon code", Texts::RedeemCodeErrorInvalidCode},
        {"Campaign not started", Texts::RedeemCodeErrorCampaignStart},
        {"Invalid user age", Texts::RedeemCodeErrorInvalidCreatedAt},
        {"Invalid created at", Texts::RedeemCodeErrorInvalidCreatedAt},
        {"Campaign expired", Texts::RedeemCodeErrorCampaignExpired},
        {"Already redeemed", Texts::RedeemCodeErrorAlreadyRedeemed}};
    const auto error = errors.find(errorMessage);
    return error == errors.end() ? errorMessage : error->second();
}

void UIModalRedeemCoupon::Awake() {
    _codeInputField->setMaximumLength(longest);
    connect(_codeInputField, &InputField::textChanged, this, &UIModalRedeemCoupon::UpdateCharsLeftLabel);
    _pasteButton->SetButtonActions([this] { OnPasteCode(); });
    _validateButton->SetButtonActions([this] { OnValidateCoupon(); },
                                      [this] { UINotification::ShowFailure(Texts::Error(), refusal_); });
}

void UIModalRedeemCoupon::OnEnable() {
    _codeInputField->setText({});
    UpdateCharsLeftLabel();
}

void UIModalRedeemCoupon::UpdateCharsLeftLabel() {
    const QString &code = _codeInputField->text();
    _remainingChars->setText(QString("%1 / %2").arg(code.size()).arg(longest));
    Refuse(IsCouponFormatOk(code.trimmed()) ? QString() : Texts::TextTooShort()); // keyboards add a space
}

void UIModalRedeemCoupon::Refuse(const QString &reason) {
    refusal_ = reason;
    _validateButton->setDimmed(!reason.isEmpty());
}

void UIModalRedeemCoupon::OnPasteCode() {
    const QString code = QGuiApplication::clipboard()->text().trimmed();
    _codeInputField->setText(code.left(longest));
    if (code.size() > longest)
        UINotification::ShowFailure(Texts::RedeemCode(), Texts::RedeemCodeErrorInvalidCode());
    else
        UINotification::Show(Texts::RedeemCode(), Texts::RedeemCodeCopy(), "_empty");
}

void UIModalRedeemCoupon::OnValidateCoupon() {
    const QString code = _codeInputField->text().trimmed();
    GameManager::ValidateCoupon(code, _validateButton,
                                [panel = QPointer(this), code](const auto &rewards, const QString &errorMessage) {
                                    if (panel) panel->AfterValidation(code, rewards, errorMessage);
                                });
}

void UIModalRedeemCoupon::AfterValidation(const QString &code, const std::vector<ItemModel> &rewards,
                                          const QString &errorMessage) {
    const bool isStillThere = _codeInputField->text().trimmed() == code; // or the player has typed another one
    if (!errorMessage.isEmpty()) {
        const QString reason = GetLocalizedCodeError(errorMessage);
        if (isStillThere) Refuse(reason); // until the code changes
        return UINotification::ShowFailure(Texts::Error(), reason);
    }
    if (isStillThere) _codeInputField->setText({});
    IsInFront(*this) ? ItemDoors::ShowRewards(rewards, ItemDoors::RewardSource::Game)
                     : ItemRewards::ShowNotice(rewards);
}

#include "moc_UIModalRedeemCoupon.cpp"
