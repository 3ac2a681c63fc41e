// Opens the battlefield's hospital. Visible while the player has wounded troops there.
#pragma once
#include "ui/widgets/SideButton.h"

class UIAvAHospitalButton : public SideButton {
    Q_OBJECT
    QML_ELEMENT

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void CheckTroops();
};
