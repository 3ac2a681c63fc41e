#include "marches/selection/TroopTypeWithSliderComponent.h"
#include "localization/Format.h"

void TroopTypeWithSliderComponent::Awake() {
    connect(troopSlider, &AmountControl::valueChanged, this, [this](int count) {
        if (!isShowing_ && OnUserChangedTroopCount) OnUserChangedTroopCount(count);
    });
    connect(troopSlider, &AmountControl::moreWanted, this, [this] {
        if (OnMoreWanted) OnMoreWanted();
    });
}

void TroopTypeWithSliderComponent::Show(const TroopSelection::Row &row, int maximum) {
    isShowing_ = true;
    const QString name = row.troop.Name();
    if (troopNameLabel->text() != name) troopSlider->Release(); // others have come home, and their row moved this one
    troopIcon->setSprite(row.troop.Sprite());
    troopNameLabel->setText(name);
    troopTypeLabel->setText(TroopTypes::names(static_cast<int>(row.troop.Type)));
    troopsIdleLabel->setText(Utils::FormatNumber(row.idle()));
    troopSlider->SetRange(0, maximum);
    troopSlider->SetValue(row.count);
    isShowing_ = false;
}

#include "moc_TroopTypeWithSliderComponent.cpp"
