// Makes neighbouring labels look alike: all labels in its parent whose text shrinks to fit get the same text size, that
// of the smallest.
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
        int pixelSize; // without shrinking
    };
    std::vector<Member> members_;
};
