// "Modal - Set Country": choice of the flag beside the player's name or, for leaders, beside the alliance's.
#pragma once
#include "core/device/CountryDetectionHelper.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/BaseScreen.h"

class Button;

class UIModalSetCountry : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(ScrollGrid, _scroller)

  public:
    void Set(bool isAllianceFlag) { IsAllianceFlagSelector = isAllianceFlag; }

  protected:
    void OnShow() override;

  private:
    QString Current() const; // country code of the current flag
    void Choose(Button &tile, const QString &code);

    bool IsAllianceFlagSelector = false;
    std::vector<CountryDetectionHelper::CountryInfo> _data;
};
