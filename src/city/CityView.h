// The player's city.
#pragma once
#include "core/Singleton.h"

class CityView : public Component, public Qorn::Singleton<CityView> {
    Q_OBJECT
    QML_ELEMENT

  protected:
    void Awake() override;
};
