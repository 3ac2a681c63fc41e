#include "city/scene/CityHerald.h"
#include "city/scene/CityView.h"
#include "core/ChangeEvents.h"
#include "core/device/SoundManager.h"
#include "messaging/reports/fights/CityAttacks.h"
#include "platform/SceneItems.h"
#include "platform/Tween.h"
#include "state/Absence.h"
#include "state/GameTutorial.h"
#include "ui/controls/Taps.h"
#include "ui/framework/GameViews.h"
#include <ranges>

static bool IsCityInFront() { return GameManager::IsCityViewActive() && !GameManager::IsViewCovered(); }

void CitySign::Set(const CityNews &news) {
    news_ = news;
    emit newsChanged();
}

void CitySign::PutAbove(const UICityTileComponent &place, const CityView &city) {
    constexpr qreal left = 8, right = 68;      // the overlay's buttons are on the right
    constexpr qreal pointer = 10, corner = 20; // the corners take no pointer
    constexpr qreal gap = 4;                   // to the overlay
    const qreal half = width() / 2;
    const QPointF plot = city.Corner() + place.position() * city.Zoom(); // in the view
    const qreal middle = std::max(std::min(plot.x(), city.width() - right - half), left + half);
    qreal bottom = plot.y() + 0.8 * place._buildingImage->y() * city.Zoom() - pointer;
    for (const QRectF &area : city.Covered()) { // above the castle, the overlay may leave too little room
        if (area.left() > middle + half || area.right() < middle - half) continue;
        const bool isAbove = area.center().y() < city.height() / 2;
        bottom = isAbove ? std::max(bottom, area.bottom() + gap + height()) : std::min(bottom, area.top() - gap);
    }
    lean = std::clamp(plot.x() - middle, corner - half, half - corner);
    emit newsChanged();
    setScale(1 / city.Zoom());
    setPosition(city.ToWorld({middle, bottom}) - QPointF(half, height()));
}

bool CitySign::IsMeant(QPointF point) const {
    return isVisible() && contains(mapFromItem(parentItem(), point))
           && Taps::IsMeant(*this, {.changed = since_, .isFree = true});
}

void CitySign::Open() {
    isOpened = true;
    setVisible(false);
    news_.open ? news_.open() : CityView::Instance()->GetCityTileScript(news_.tile)->OnTileClick();
}

void CityHerald::Awake() {
    WhileAlive(Absence::Ended.Subscribe([this](const JsonPtr &known) {
        news_.clear();
        asking_.Start(IAskForAttack(known));
        telling_.Start(ITell(known));
    }));
    WhileAlive(GameManager::OnResetData.Subscribe([this] {
        asking_.StopAll();
        telling_.StopAll();
    }));
}

// Meanwhile, the rest is told: on a slow line, the reply may take long.
Routine<> CityHerald::IAskForAttack(JsonPtr known) {
    const DateTime since = Utils::FromUnixTime(ConvertJson::ToInt64(Node(known)["time"]));
    if (auto attack = co_await Reports::FindAttackOnCity(since)) news_.insert(news_.begin(), std::move(*attack));
}

Routine<> CityHerald::ITell(JsonPtr known) {
    constexpr double fading = 0.8;   // of the loading screen
    constexpr double patience = 120; // seconds; by then the player has seen the city
    const double begin = FrameLoop::Now();
    co_await Seconds(fading); // meanwhile, pushes complete the player's state
    std::ranges::move(CityNews::OfJobs(known), std::back_inserter(news_));
    while (!(news_.empty() && asking_.IsIdle()) && FrameLoop::Now() < begin + patience) {
        if (!news_.empty() && IsCityInFront() && !GameManager::Moment::IsAny() && !GameTutorial::IsActive)
            co_await IShow(begin);
        co_await Seconds(0.3);
    }
}

bool CityHerald::PutUp(const CityNews &news, Signs &signs) {
    const auto add = [&](QQuickItem &item) { static_cast<CitySign &>(item).Set(news); };
    std::unique_ptr<CitySign> sign(static_cast<CitySign *>(SceneItems::Make("Client/City/CitySign.qml", *this, add)));
    sign->PutAbove(*CityView::Instance()->GetCityTileScript(news.tile), *CityView::Instance());
    const auto area = [this](const auto &one) { return one->mapRectToItem(this, one->boundingRect()); };
    if (std::ranges::any_of(signs, [&](const auto &other) { return area(other).intersects(area(sign)); })) return false;
    signs.push_back(std::move(sign));
    return true;
}

Routine<> CityHerald::IShow(double begin) {
    constexpr double opening = 0.25, closing = 0.2, reading = 2.2, readingLosses = 2;
    const GameManager::Moment moment;
    CityView &city = *CityView::Instance();
    const int next = news_.front().tile;
    if (!city.IsTouchedSince(begin) && !city.IsSeen(next)) {
        city.CenterOnTile(next, 0.6);
        co_await Seconds(0.7);
    }
    const bool isLed = !city.IsTouchedSince(begin);
    Signs signs;
    for (const CityNews &one : std::exchange(news_, {})) {
        // At the city's edge, the overlay covers a part of the building, but not the sign.
        const bool isThere = city.IsSeen(one.tile) || (isLed && one.tile == next);
        if (!isThere || !IsCityInFront() || !PutUp(one, signs)) {
            news_.push_back(one);
            continue;
        }
        if (one.isBuilt) city.GetCityTileScript(one.tile)->_buildingAnimator->Finish();
        SoundManager::PlayNotificationSound();
        co_await Tween(opening, QEasingCurve::OutBack,
                       [sign = signs.back().get(), scale = signs.back()->scale()](double t) {
                           sign->setScale(scale * std::max(t, 0.01));
                       });
    }
    if (signs.empty()) co_return;
    const double end = FrameLoop::Now() + reading + (signs.front()->Losses().empty() ? 0 : readingLosses);
    while (FrameLoop::Now() < end && IsCityInFront()) co_await Seconds(0.1);
    if (!IsCityInFront()) { // the player has gone on, and finds them later
        for (const auto &sign : std::views::reverse(signs))
            if (!sign->isOpened) news_.insert(news_.begin(), sign->News());
        co_return;
    }
    co_await Tween(closing, QEasingCurve::Linear, [&signs](double t) {
        for (const auto &sign : signs) sign->setOpacity(1 - t);
    });
}

bool CityHerald::OnTap(QPointF point) {
    for (QQuickItem *item : childItems())
        if (auto *sign = static_cast<CitySign *>(item); sign->IsMeant(point)) {
            SoundManager::PlayTapSound();
            sign->Open();
            return true;
        }
    return false;
}

#include "moc_CityHerald.cpp"
