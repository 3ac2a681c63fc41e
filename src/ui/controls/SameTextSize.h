// Gives all labels in its parent that shrink to fit the size of the smallest one, so that neighbours look alike.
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
