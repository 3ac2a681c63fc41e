// Which push messages the player receives while the game is closed. Changes are saved automatically.
#pragma once
#include "account/PushSettings.h"
#include "platform/Component.h"
#include "ui/controls/Label.h"
#include "ui/controls/ScrollList.h"
#include "ui/widgets/TabsControl.h"

class UIModalPushSettings : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QQuickFlickable, _scroller)
    SCENE_REF(RowRepeater, _categories)

  protected:
    void OnEnable() override;
};

// One kind of message: off, silent, or with sound.
class UIPushSettingsItem : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _title)
    SCENE_REF(TabsControl, _choice) // by PushSettingsItem::Sound

  public:
    void Set(std::uint32_t itemId);

  protected:
    void Awake() override;

  private:
    std::uint32_t itemId_ = 0;
};

class UIExpandablePushCategory : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(RowRepeater, _group)
    Q_PROPERTY(QString title MEMBER title NOTIFY titleChanged)

  public:
    QString title;
    void Set(std::uint32_t categoryId);

  signals:
    void titleChanged();
};
