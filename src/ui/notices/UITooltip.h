// A small sheet that explains what the player pressed, and appears beside it. It disappears with the pressed item, at
// the next touch, or when a window opens. A touch on the sheet doesn't reach what lies below it.
#pragma once
#include "core/Singleton.h"
#include "platform/Lazy.h"
#include "ui/controls/FilledRows.h"
#include "ui/controls/Label.h"
#include "ui/notices/UIComponentNotification.h"

class UITooltipSheet : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, titleLabel)
    SCENE_REF(Label, descriptionLabel)
    Q_PROPERTY(QVariantList items MEMBER items NOTIFY itemsChanged) // pairs of "icon" and "text"
    // Whether the sheet is above the pressed item, and whether it extends to the right of it.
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
    // The sheet's corner that points to the pressed item: with BottomLeft the sheet extends to the right and above.
    enum TooltipOrientation { BottomLeft, TopLeft, BottomRight, TopRight };

    // The items are the contents of a chest, for instance.
    static void Show(const QQuickItem &pressed, const QString &title, const QString &description,
                     const UIComponentNotification::Rewards &items = {});
    static void Hide();

    // For a sheet of this size beside the pressed item.
    static TooltipOrientation FindOrientation(QSizeF screen, QRectF pressed, QSizeF sheet);

  protected:
    void Awake() override;
    bool eventFilter(QObject *window, QEvent *event) override;

  private:
    void Place();
    Lazy<UITooltipSheet> sheet_{this, "Client/Ui/UITooltipSheet.qml"};
    QRectF pressed_;
    bool isSheetTouched_ = false;
    QMetaObject::Connection pressedHidden_;
    Subscription opened_;
    routine::Owner fade_;
};
