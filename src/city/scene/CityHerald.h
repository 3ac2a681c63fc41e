// Tells players who return what has happened in their city: signs rise above the buildings in sight, and the city
// scrolls to the others. Whoever touches it looks around as they like, and finds the other signs where they come.
#pragma once
#include "city/scene/CityNews.h"
#include "platform/Component.h"
#include "ui/controls/Frame.h"

class CityView;
class UICityTileComponent;

// Takes no touches itself, so that players can drag the city there, too.
class CitySign : public Frame {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString sprite READ Sprite NOTIFY newsChanged)
    Q_PROPERTY(QString words READ Words NOTIFY newsChanged)
    Q_PROPERTY(QVariantList losses READ Losses NOTIFY newsChanged) // pairs of "icon" and "text"
    Q_PROPERTY(qreal lean MEMBER lean NOTIFY newsChanged)          // how far the building is beside its middle

  public:
    using Frame::Frame;
    void Set(const CityNews &news);
    void PutAbove(const UICityTileComponent &place, const CityView &city);
    bool IsMeant(QPointF point) const; // by a tap there
    void Open();                       // what it tells of

    const CityNews &News() const { return news_; }
    const QString &Sprite() const { return news_.sprite; }
    const QString &Words() const { return news_.text; }
    QVariantList Losses() const { return UIComponentNotification::RowsOf(news_.losses); }

    qreal lean = 0;
    bool isOpened = false;

  signals:
    void newsChanged();

  private:
    CityNews news_;
    double since_ = FrameLoop::Now(); // when it has appeared
};

class CityHerald : public Component {
    Q_OBJECT
    QML_ELEMENT

  public:
    bool OnTap(QPointF point); // on the city's picture. False if no sign takes it

  protected:
    void Awake() override;

  private:
    using Signs = std::vector<std::unique_ptr<CitySign>>;

    Routine<> IAskForAttack(JsonPtr known);
    Routine<> ITell(JsonPtr known);
    Routine<> IShow(double begin); // the first news, and all others in sight
    bool PutUp(const CityNews &news, Signs &signs);

    std::vector<CityNews> news_;      // still to be told, the most important ones first
    routine::Owner asking_, telling_; // continue while the player is on the map
};
