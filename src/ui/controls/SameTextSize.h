// Placed in a row of labels that shrink to fit: all of them take the size of the smallest, so that neighbours look
// alike.
#pragma once
#include <QPointer>
#include <QQuickItem>
#include <QtQml/qqmlregistration.h>

class Label;

class SameTextSize : public QQuickItem {
    Q_OBJECT
    QML_ELEMENT

  public:
    using QQuickItem::QQuickItem;

  protected:
    void itemChange(ItemChange change, const ItemChangeData &data) override;
    void updatePolish() override;

  private:
    void Find(const QQuickItem &place);

    struct Member {
        QPointer<Label> label;
        int pixelSize; // where there is room
    };
    std::vector<Member> members_;
};
