// What moves in the city: wagons on the roads and light on the water below the buildings, smoke and flags above them.
#pragma once
#include "platform/Component.h"

class CityScenery : public Component {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool above MEMBER above)

  public:
    bool above = false;
    QRectF inSight; // the rest stands still

    // Smoke and flags by the tile that they belong to.
    void SetBuilding(int tile, const QString &sprite);
    void SetFlag(const char *flag) { flag_ = flag; }

  protected:
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override { timer_.Stop(); }
    QSGNode *updatePaintNode(QSGNode *old, UpdatePaintNodeData *) override;

  private:
    struct Moving {
        QString sprite;
        QRectF place;
        qreal opacity = 1;
        bool operator==(const Moving &) const = default;
    };
    void Step();
    void Add(const QString &sprite, QPointF middle, qreal size, qreal opacity);
    void AddAbove(double time);
    void AddBelow(double time);

    FrameLoop::Timer timer_;
    std::vector<Moving> moving_;
    std::vector<std::pair<int, QString>> buildings_;
    QString flag_ = "flag_south";
};
