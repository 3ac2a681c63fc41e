// A type of loot that all players of an event share: the total amount, and how much is taken.
#pragma once
#include "platform/Component.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/controls/ProgressBar.h"

class Item;

class UIBattleRoyaleItem : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Image, _icon)
    SCENE_REF(Label, _title)
    SCENE_REF(Label, _lootCapacity)
    SCENE_REF(QQuickItem, _lootCapacityTitle)
    SCENE_REF(ProgressBar, _progressBar)

  public:
    // The super wonder's loot is unlimited, so its amounts are hidden.
    void SetInfo(const Item &item, bool showProgress, int lootProgress, bool isSuperWonder);
    void SetInfo(const QString &text, const QString &spriteName);
};
