// The small sheet that explains what the player pressed. It stands beside it, where there is room, and goes with it,
// with the next touch anywhere else, or when a window opens.
#pragma once
#include "core/Singleton.h"
#include "platform/Later.h"
#include "ui/controls/FilledRows.h"
#include "ui/controls/Label.h"
#include "ui/notices/UIComponentNotification.h"

class UITooltipSheet : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, titleLabel)
    SCENE_REF(Label, descriptionLabel)
    Q_PROPERTY(QVariantList items MEMBER items NOTIFY itemsChanged) // pairs of "icon" and "text"
    // What was pressed lies below the sheet, and the sheet extends to the right of it.
    Q_PROPERTY(bool isAbove MEMBER isAbove NOTIFY placed)
    Q_PROPERTY(bool isRight MEMBER isRight NOTIFY placed)

  public:
    QVariantList items;
    bool isAbove = false, isRight = false;

  signals:
    void itemsChanged();
    void placed();
};

class UITooltip : public Component, public Singleton<UITooltip> {
    Q_OBJECT
    QML_ELEMENT

  public:
    // Where the pointer sits on the sheet: with BottomLeft the sheet extends to the right and above.
    enum TooltipOrientation { BottomLeft, TopLeft, BottomRight, TopRight };

    // The items are what a chest holds, for instance.
    static void Show(const QQuickItem &pressed, const QString &title, const QString &description,
                     const UIComponentNotification::Rewards &items = {});
    static void Hide();

    // For a sheet of that size beside what was pressed.
    static TooltipOrientation FindOrientation(QSizeF screen, QRectF pressed, QSizeF sheet);

  protected:
    void Awake() override;
    bool eventFilter(QObject *window, QEvent *event) override;

  private:
    void Place();
    Later<UITooltipSheet> _sheet{this, "Client/Ui/UITooltipSheet.qml"};
    QRectF pressed_;
    QMetaObject::Connection pressedHidden_;
    Subscription opened_;
    routine::Owner fade_;
};
