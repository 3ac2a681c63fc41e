// The moving parts of the kingdom map: armies, their fights, smoke and fire over cities, and the shadows of clouds.
#pragma once
#include "map/scene/KingdomClashes.h"
#include "platform/Component.h"

class KingdomScenery : public Component {
    Q_OBJECT
    QML_ELEMENT

  public:
    // Seconds per animation step, as in the city: long enough that an idle map costs little. All other animations use
    // these steps, too, so that the screen is drawn once for all.
    static constexpr double period = 1. / 12;
    Event<int> stepped; // with its number; only if worth drawing

    GridPosition origin; // same as KingdomGridHandler::origin_
    QRectF inSight;      // only this part is animated

    struct Flag {
        PlayerSide side = PlayerSide::None; // blue for the North, red for the South
        QPointF foot;                       // from the middle of the tile
        qreal size = 0.55;
    };
    // The moving parts of a city or of a battlefield building. Default values for any other tile.
    struct City {
        Flag flag;
        bool fire = false, smoke = false, fireworks = false;
    };
    void SetCity(GridPosition tile, const City &city);
    KingdomClashes clashes;
    MarchManager::MarchRecord MarchAt(QPointF point) const; // the nearest to a finger there, or null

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
    FrameLoop::Pending between_; // two steps: clashes are drawn twice as often
    std::vector<Moving> moving_;
    std::vector<Line> lines_;
    std::vector<std::pair<GridPosition, City>> cities_;
};
