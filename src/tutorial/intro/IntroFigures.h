// Draws the armies of the intro's battle. All figures of a type share one picture with their animation frames.
#pragma once
#include "platform/Component.h"
#include "tutorial/intro/XMarch.h"

namespace IntroGround {
// From the battleground to the land's picture, which shows it at an angle. The origin of both is the castle's middle.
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
        QPointF corner; // of a frame, relative to the figure's foot
        QSize size;     // of a frame, in pixels
    };
    struct Figure {
        int order; // from far to near
        std::size_t picture;
        QPointF foot;
        int column, row; // of the frame
    };
    void Load(PlayerSide side);

    std::vector<Picture> pictures_; // by troop type, starting with infantry
    std::vector<Figure> figures_;
};
