// "Commander Description": who a commander is. Showing it marks all recruited commanders as seen.
#pragma once
#include "commanders/Commander.h"
#include "ui/celebration/Glory.h"
#include "ui/controls/Image.h"
#include "ui/framework/BaseScreen.h"

class UIWindowCommanderDescription : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Image, commanderFullmage)
    SCENE_REF(Glory, _glory)
    SCENE_REF(Label, commanderName)
    SCENE_REF(Label, commanderRarity)
    SCENE_REF(Image, countryFlag)
    SCENE_REF(Label, countryName)
    SCENE_REF(Image, specializationIcon)
    SCENE_REF(Label, specializationName)
    SCENE_REF(Label, commanderDescription)
    SCENE_REF(Label, _hints) // what a tap does, once the commander is recruited
    Q_PROPERTY(int rarity MEMBER rarity_ NOTIFY rarityChanged)

  public:
    static void Open(std::uint32_t commanderId);
    void Setup(std::uint32_t commanderId);

  signals:
    void rarityChanged();

  protected:
    void OnShow() override;

  private:
    void Show();
    Routine<> IStepIntoLight();

    std::uint32_t commanderId_ = 0;
    int rarity_ = 0;
};
