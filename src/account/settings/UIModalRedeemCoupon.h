// Codes that the game's makers give away, typed or pasted here for what they bring.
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
    static QString GetLocalizedCodeError(const QString &errorMessage); // what the servers say, in the player's language

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void UpdateCharsLeftLabel();
    void OnPasteCode();
    void OnValidateCoupon();
    void AfterValidation(const std::vector<ItemModel> &rewards, const QString &errorMessage);
};
