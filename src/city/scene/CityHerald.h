// Tells players who return what has happened in their city: signs rise above the buildings in sight, and the city
// scrolls to the others. Whoever touches it looks around as they like, and finds the other signs where they come. After
// a tap on a sign, the city leads on once the player is back.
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
    void Set(std::shared_ptr<const CityNews> news);
    void PutAbove(const UICityTileComponent &place, const CityView &city);
    bool IsMeant(QPointF point) const; // by a tap there
    void Open();                       // what it tells of
    bool IsRead(double seconds) const; // by players who have seen it for so long

    const std::shared_ptr<const CityNews> &News() const { return news_; }
    const QString &Sprite() const { return news_->sprite; }
    const QString &Words() const { return news_->text; }
    QVariantList Losses() const { return UIComponentNotification::RowsOf(news_->losses); }

    qreal lean = 0;

  signals:
    void newsChanged();

  private:
    std::shared_ptr<const CityNews> news_ = std::make_shared<CityNews>();
    double since_ = FrameLoop::Now(); // when it has appeared
    bool isOpened_ = false;
};

class CityHerald : public Component {
    Q_OBJECT
    QML_ELEMENT

  public:
    static void Tell(CityNews news); // an attack comes first
    bool OnTap(QPointF point);       // on the city's picture. False if no sign takes it

  protected:
    void Awake() override;

  private:
    using AllNews = std::vector<std::shared_ptr<const CityNews>>;
    using Signs = std::vector<std::unique_ptr<CitySign>>;

    bool Leads() const; // the city may scroll: the player sees it and doesn't look around
    void GoHome();
    Routine<> IShowAll();
    Routine<> IShow(); // all news in sight; if there is none, the first one
    bool PutUp(const std::shared_ptr<const CityNews> &news, Signs &signs); // if there is room

    AllNews news_;              // that the player hasn't read yet, the most important ones first
    double untouchedSince_ = 0; // touches before, and taps on signs, don't count as looking around
    routine::Owner telling_;    // continues while the player is on the map
};
