#include "city/scene/CityHerald.h"
#include "city/scene/CityView.h"
#include "core/ChangeEvents.h"
#include "core/device/SoundManager.h"
#include "messaging/MessagingDoors.h"
#include "messaging/mail/MailThread.h"
#include "messaging/mail/Mailbox.h"
#include "platform/SceneItems.h"
#include "platform/Tween.h"
#include "state/Absence.h"
#include "state/Game.h"
#include "state/GameTutorial.h"
#include "ui/celebration/UITriumph.h"
#include "ui/controls/Taps.h"
#include "ui/framework/GameViews.h"
#include "ui/framework/OverlayActions.h"
#include <ranges>

// Whether the player sees it, and isn't led by the tutorial.
static bool IsCityInFront() {
    return Game::GameLoaded && GameManager::IsCityViewActive() && !GameManager::IsViewCovered()
           && !GameTutorial::IsActive;
}

void CitySign::Set(std::shared_ptr<const CityNews> news) {
    news_ = std::move(news);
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

bool CitySign::IsRead(double seconds) const { return isOpened_ || seconds >= (news_->losses.empty() ? 2.2 : 4.2); }

void CitySign::Open() {
    isOpened_ = true;
    setVisible(false);
    if (news_->report)
        MessagingDoors::OpenMail(MailCategory::Reports, news_->report);
    else
        CityView::Instance()->GetCityTileScript(news_->tile)->OnTileClick();
}

void CityHerald::Awake() {
    WhileAlive(Absence::Ended.Subscribe([this] { GoHome(); }));
    WhileAlive(GameManager::OnResetData.Subscribe([this] { // the next session tells the rest
        untouchedSince_ = FrameLoop::Now();
        telling_.StopAll();
        news_.clear();
    }));
}

bool CityHerald::Leads() const { return IsCityInFront() && !CityView::Instance()->IsTouchedSince(untouchedSince_); }

// The castle stands in the middle before the first news and after the last.
void CityHerald::GoHome() {
    if (Leads()) CityView::Instance()->CenterOnTile(CityPlots::castle, 0.6);
}

void CityHerald::Tell(CityNews news) {
    CityHerald &self = *CityView::Instance()->_herald;
    const auto place = news.report ? self.news_.begin() : self.news_.end();
    self.news_.insert(place, std::make_shared<CityNews>(std::move(news)));
    if (self.telling_.IsIdle()) self.telling_.Start(self.IShowAll());
}

Routine<> CityHerald::IShowAll() {
    constexpr double fading = 0.8;                // of the loading screen
    constexpr double pause = 0.3, patience = 120; // seconds in the city; by then the player has seen it
    co_await Seconds(fading);
    for (double inCity = 0; inCity < patience && !news_.empty(); co_await Seconds(pause)) {
        // The player has found the report. The mail only remembers it until they choose another tab there.
        std::erase_if(news_, [](const auto &one) {
            const auto thread = Game::Mail.MailThreads.Get(one->report);
            return thread && thread->IsRead;
        });
        if (!IsCityInFront() || CityView::Instance()->IsGliding()) continue;
        inCity += pause;
        if (news_.empty() || GameManager::Moment::IsAny() || UITriumph::IsAny()) continue;
        co_await IShow();
        if (news_.empty()) GoHome();
    }
    news_.clear();
}

bool CityHerald::PutUp(const std::shared_ptr<const CityNews> &news, Signs &signs) {
    const auto add = [&](QQuickItem &item) { static_cast<CitySign &>(item).Set(news); };
    std::unique_ptr<CitySign> sign(static_cast<CitySign *>(SceneItems::Make("Client/City/CitySign.qml", *this, add)));
    sign->PutAbove(*CityView::Instance()->GetCityTileScript(news->tile), *CityView::Instance());
    const auto area = [this](const auto &one) { return one->mapRectToItem(this, one->boundingRect()); };
    if (std::ranges::any_of(signs, [&](const auto &other) { return area(other).intersects(area(sign)); })) return false;
    signs.push_back(std::move(sign));
    return true;
}

Routine<> CityHerald::IShow() {
    constexpr double opening = 0.25, closing = 0.2, step = 0.1;
    const GameManager::Moment moment;
    CityView &city = *CityView::Instance();
    const AllNews all = news_; // an attack that is found meanwhile follows
    int goal = -1;             // where the city scrolls, if nothing is in sight
    if (Leads() && std::ranges::none_of(all, [&](const auto &one) { return city.IsSeen(one->tile); })) {
        goal = all.front()->tile;
        city.CenterOnTile(goal, 0.6);
        while (city.IsGliding()) co_await NextFrame();
        if (!Leads()) co_return;
    }
    Signs signs;
    const Subscription layout = Overlay::onLayout.Subscribe([&] { // such as the list of jobs, which unfolds
        for (const auto &sign : signs) sign->PutAbove(*city.GetCityTileScript(sign->News()->tile), city);
    });
    for (const auto &one : all) {
        // At the city's edge, the overlay covers a part of the building, but not the sign.
        const QPointF plot = city.Corner() + city.GetCityTileScript(one->tile)->position() * city.Zoom();
        const bool isThere = one->tile == goal || (Leads() ? city.IsSeen(one->tile) : city.contains(plot));
        if (!isThere || !IsCityInFront() || !PutUp(one, signs)) continue;
        if (one->isBuilt) city.GetCityTileScript(one->tile)->_buildingAnimator->Finish();
        SoundManager::PlayNotificationSound();
        co_await Tween(opening, QEasingCurve::OutBack,
                       [sign = signs.back().get(), scale = signs.back()->scale()](double t) {
                           sign->setScale(scale * std::max(t, 0.01));
                       });
    }
    if (signs.empty()) co_return;
    double seen = 0; // by the player; the clock also runs while the phone has stopped the game
    const auto isRead = [&seen](const auto &sign) { return sign->IsRead(seen); };
    const auto isGone = [&](const auto &sign) { // the player has dragged it out of sight, and finds it there later
        return !isRead(sign) && !city.contains(sign->mapToItem(&city, sign->boundingRect().center()));
    };
    for (; IsCityInFront() && !std::ranges::all_of(signs, isRead); seen += step) {
        co_await Seconds(step);
        std::erase_if(signs, isGone);
    }
    for (const auto &sign : signs | std::views::filter(isRead)) std::erase(news_, sign->News());
    if (!IsCityInFront()) co_return;
    co_await Tween(closing, QEasingCurve::Linear, [&signs](double t) {
        for (const auto &sign : signs) sign->setOpacity(1 - t);
    });
}

bool CityHerald::OnTap(QPointF point) {
    for (QQuickItem *item : childItems())
        if (auto *sign = static_cast<CitySign *>(item); sign->IsMeant(point)) {
            SoundManager::PlayTapSound();
            untouchedSince_ = FrameLoop::Now();
            sign->Open();
            return true;
        }
    return false;
}

#include "moc_CityHerald.cpp"
