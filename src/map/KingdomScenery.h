// What moves on the kingdom map: armies on their way, smoke and fire over cities, and the shadows of clouds.
#pragma once
#include "core/Singleton.h"
#include "map/KingdomPictures.h"
#include "map/MapMarches.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"

class KingdomScenery : public Component {
    Q_OBJECT
    QML_ELEMENT

  public:
    QPoint origin;  // as the map's
    QRectF inSight; // the rest stands still

    void SetBurning(QPoint tile, bool fire, bool smoke);
    MarchManager::MarchRecord MarchAt(QPointF point) const;

  protected:
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override { timer_.Stop(); }
    QSGNode *updatePaintNode(QSGNode *old, UpdatePaintNodeData *) override;

  private:
    struct Moving {
        KingdomPictures::Picture picture;
        QRectF place;
        qreal opacity = 1;
    };
    struct Line {
        QPointF from, to;
        QColor colour;
    };
    void Step();
    void Add(const QString &picture, QPointF middle, qreal size, qreal opacity);
    QPointF PlaceOf(const MarchCacheResource &march) const;

    FrameLoop::Timer timer_;
    std::vector<Moving> moving_;
    std::vector<Line> lines_;
    std::vector<std::pair<QPoint, bool>> burning_; // or else smoking
};
