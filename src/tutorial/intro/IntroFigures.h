// The armies of the opening's battle as they are seen: all of a kind share one picture with their moments.
#pragma once
#include "platform/Component.h"
#include "tutorial/intro/XMarch.h"

namespace IntroGround {
// From the battle's ground to the land's picture, around the castle's middle. It is seen at an angle.
inline QPointF ToPicture(const QVector3D &place) { return {place.x() * 60, place.z() * -40.1}; }
} // namespace IntroGround

class IntroFigures : public Component {
    Q_OBJECT
    QML_ELEMENT

  public:
    void Show(const Qorn::Marches::XMarchManager &marches, PlayerSide side);

  protected:
    void Awake() override { setFlag(ItemHasContents); }
    QSGNode *updatePaintNode(QSGNode *old, UpdatePaintNodeData *) override;

  private:
    struct Picture {
        QString name;
        QPointF corner; // of a moment, from the foot of who stands there
        QSize size;     // of a moment, in pixels
    };
    struct Figure {
        int order; // from far to near
        std::size_t picture;
        QPointF foot;
        int column, row; // of the moment
    };
    void Load(PlayerSide side);

    std::vector<Picture> pictures_; // by type, from the infantry on
    std::vector<Figure> figures_;
};
