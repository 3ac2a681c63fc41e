// The skins of the castle: shows the bonuses of each and lets the player apply one.
#pragma once
#include "items/ItemsHandler.h"
#include "platform/Component.h"
#include "ui/celebration/Glory.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/controls/ScrollList.h"
#include "ui/widgets/Countdown.h"

class UIViewCastleSkins : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Image, _castleImage)
    SCENE_REF(Glory, _glory) // around it
    SCENE_REF(Label, _title)
    SCENE_REF(Countdown, _duration)
    SCENE_REF(RowRepeater, _bonusesGroup)
    SCENE_REF(ScrollList, _skinsGroup)
    SCENE_REF(Button, _applyButton)
    SCENE_REF(Button, _previousButton)
    SCENE_REF(Button, _nextButton)

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    const Item &Selected() const { return _skins[_selected]; }
    void Refresh();
    void ShowWorn(); // selects the skin that the castle wears
    void Show(std::vector<Item> skins, const std::function<bool(const Item &)> &isSelected);
    void OnSelectSkin(std::size_t index);
    void SetCastleSkinInfo();
    void PopulateBonuses();
    void SetDuration();
    Routine<> AnimateImage();
    void OnApplySkinButton();
    Routine<> IUseCastleSkin(QString itemId);

    std::vector<Item> _skins; // the first is the default look
    std::size_t _selected = 0;
    QString worn_; // id of the skin that is marked as worn; empty for the default look
    routine::Owner _sequence;
};
