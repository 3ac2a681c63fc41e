// The small sheet that explains what the player pressed. It stands beside it, where there is room, and goes with it or
// with the next touch anywhere else.
#pragma once
#include "core/Singleton.h"
#include "ui/controls/FilledRows.h"
#include "ui/controls/Label.h"
#include "ui/notices/UIComponentNotification.h"

class UITooltip : public Component, public Singleton<UITooltip> {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QQuickItem, _sheet)
    SCENE_REF(Label, titleLabel)
    SCENE_REF(Label, descriptionLabel)
    Q_PROPERTY(QVariantList items MEMBER items_ NOTIFY itemsChanged) // pairs of "icon" and "text"
    Q_PROPERTY(TooltipOrientation orientation MEMBER orientation_ NOTIFY orientationChanged)

  public:
    // Where the pointer sits on the sheet: with BottomLeft the sheet extends to the right and above.
    enum TooltipOrientation { None, BottomLeft, TopLeft, BottomRight, TopRight };
    Q_ENUM(TooltipOrientation)

    // The items are what a chest holds, for instance.
    static void Show(const QQuickItem &pressed, const QString &title, const QString &description,
                     const UIComponentNotification::Rewards &items = {});
    static void Hide();

    // For a sheet of that size beside what was pressed.
    static TooltipOrientation FindOrientation(QSizeF screen, QRectF pressed, QSizeF sheet);

  signals:
    void itemsChanged();
    void orientationChanged();

  protected:
    void Awake() override;
    bool eventFilter(QObject *window, QEvent *event) override;

  private:
    void Place();
    QVariantList items_;
    TooltipOrientation orientation_ = None;
    QRectF pressed_;
    QMetaObject::Connection pressedHidden_;
    routine::Owner fade_;
};
