// Redeems the game makers' coupon codes, which the player types or pastes.
#pragma once
#include "items/ItemModel.h"
#include "platform/Component.h"
#include "ui/controls/Button.h"
#include "ui/controls/InputField.h"
#include "ui/controls/Label.h"

class UIModalRedeemCoupon : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(InputField, _codeInputField)
    SCENE_REF(Label, _remainingChars)
    SCENE_REF(Button, _pasteButton)
    SCENE_REF(Button, _validateButton)

  public:
    static bool IsCouponFormatOk(const QString &code);
    static QString GetLocalizedCodeError(const QString &errorMessage); // translates the servers' error message

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void UpdateCharsLeftLabel();
    void Refuse(const QString &reason); // empty if the code can be sent
    void OnPasteCode();
    void OnValidateCoupon();
    void AfterValidation(const QString &code, const std::vector<ItemModel> &rewards, const QString &errorMessage);

    QString refusal_;
};
