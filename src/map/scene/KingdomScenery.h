// What moves on the kingdom map: armies on their way, smoke and fire over cities, and the shadows of clouds.
#pragma once
#include "map/MapMarches.h"
#include "map/scene/KingdomPictures.h"
#include "platform/Component.h"

class KingdomScenery : public Component {
    Q_OBJECT
    QML_ELEMENT

  public:
    // As the city's: slow enough to leave a resting map nearly at rest. Whatever else moves by itself moves with a
    // step, so that the screen is drawn once for all.
    static constexpr double period = 1. / 12;
    Event<int> stepped; // counted; only those that somebody sees

    QPoint origin;  // as the map's
    QRectF inSight; // the rest stands still

    // What a city looks like; none of it for a tile without one.
    struct City {
        ::PlayerSide side = ::PlayerSide::None;
        bool fire = false, smoke = false, fireworks = false;
        bool isOwn = false; // of the player: flies a banner that is seen from afar
    };
    void SetCity(QPoint tile, const City &city);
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
        int colour;
    };
    void Step();
    void Add(const KingdomPictures::Picture *picture, QPointF middle, qreal size = 1, qreal opacity = 1);
    void Add(const QString &picture, QPointF middle, qreal size, qreal opacity) {
        Add(KingdomPictures::Find(picture), middle, size, opacity);
    }
    QPointF PlaceOf(const MarchCacheResource &march) const;

    FrameLoop::Ticker timer_;
    std::vector<Moving> moving_;
    std::vector<Line> lines_;
    std::vector<std::pair<QPoint, City>> cities_;
};
