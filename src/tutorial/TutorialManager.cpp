#include "tutorial/TutorialManager.h"
#include "core/GameSwitcher.h"
#include "core/scene/TripleClickAction.h"
#include "platform/Build.h"
#include "state/Game.h"
#include "state/User.h"
#include "tutorial/TutorialHandler.h"
#include "ui/controls/Taps.h"
#include "ui/framework/PanAndZoom.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopup.h"

void TutorialManager::Awake() {
    setAcceptedMouseButtons(Qt::LeftButton);
    setAcceptTouchEvents(true);
    if (!GameSwitcherSettings::IsOrlu()) return;
    const auto *taps = Component::Create<TripleClickAction>(this);
    connect(taps, &TripleClickAction::action, this, [this, taps] {
        const bool hasSide = Game::m_User && Game::m_User->PlayerSide != PlayerSide::None;
        // If this step has begun since the first of the three taps, they lead through the lessons.
        const bool wantsToSkip = FrameLoop::Now() - begun_ > 2 * taps->tapSpeed;
        if (hasSide && wantsToSkip) Skip();
    });
}

void TutorialView::Awake() {
    const auto &game = GameSwitcherSettings::Instance();
    _skipButton->setVisible(isDevelopmentBuild && game.ActiveServer == game.ActiveGameData().GameServerStagingURL);
    _skipButton->SetButtonActions([this] { Manager()->Skip(); });
}

void TutorialManager::Skip() {
    if (ActiveTutorial) ActiveTutorial->SkipTutorial();
}

void TutorialManager::Hide() {
    ActiveTutorial = nullptr;
    Begin({});
}

void TutorialManager::Begin(const TutorialStep &step) {
    wasTapped_ = false;
    const QString words = step.text ? step.text() : QString();
    hasWords_ = !words.isEmpty();
    speaks_ = hasWords_ && !step.target; // with a target, only once it is found, as the bubble keeps clear of it
    if (const TutorialView *view = view_.IfCreated()) view->_chatBubbleBody->setText(words);
    canContinue_ = speaks_ && !step.isDone;
    isDark_ = step.target;
    begun_ = FrameLoop::Now();
    hasTarget_ = false;
    target_ = {};
    emit changed();
}

// The target, unless a screen covers it. Screens that open on their own come first: the hand points at a question's
// answers, or else at the close button.
static TutorialTarget FindForemost(const TutorialTarget &target) {
    BaseScreen *current = ScreenManager::IfAny() ? ScreenManager::Instance()->Current : nullptr;
    if (!current || !target.item || current->isAncestorOf(target.item)) return target;
    if (current->IsTransitioning()) return {};
    const auto *question = qobject_cast<const UIWindowGeneralPopup *>(current);
    if (!question) return {current->cancelSelection};
    QRectF answers;
    for (const Button *answer : {question->okButton, question->cancelButton})
        if (answer->isVisible()) answers |= answer->mapRectToItem(question, answer->boundingRect());
    return {current, answers};
}

Routine<bool> TutorialManager::IShow(TutorialHandler &tutorial, const TutorialStep &step) {
    if (step.begin) step.begin();
    constexpr double interval = 0.1, patience = 4, patienceWithMap = 10; // seconds, for each try
    const QPointer self = Instance();
    if (!self) co_await Seconds(interval); // the scene is about to change
    if (self) {
        self->ActiveTutorial = &tutorial;
        self->view_->_advisor->setSprite(tutorial.Side() == PlayerSide::South ? "adviser_south" : "adviser_north");
        self->Begin(step);
    }
    if (self && !self->speaks_ && !step.target && !step.isDone) co_return true; // nothing to show
    bool isRefused = false;
    const Subscription refusal = UINotification::FailureShown.Subscribe([&] {
        isRefused |= self && self->wasTapped_; // other failures don't concern the tutorial
    });
    TutorialTarget target;
    if (step.begin) {
        if (step.target) target = step.target(); // what is still coming may be there before the first check
        co_await Seconds(2 * interval);          // until the city begins to move there
    }
    // Polls, because the conditions are spread all over the game, and targets move with their windows.
    for (double missed = 0; self && !isRefused && missed < (target.isComing ? patienceWithMap : patience);
         missed += interval) {
        if (step.isDone ? step.isDone() : self->wasTapped_) {
            if (step.resultSeconds > 0) {
                if (step.target) self->Begin({}); // hides shade and hand
                co_await Seconds(step.resultSeconds);
            }
            co_return true;
        }
        const bool wasComing = target.isComing;
        target = step.target ? step.target() : TutorialTarget();
        if (wasComing && target.item) self->Begin(step);                // its text may have changed
        if ((wasComing || target.isComing) && step.begin) step.begin(); // the place may not have been known before
        if (target.item || !step.target) missed = 0;
        const TutorialTarget foremost = FindForemost(target);
        self->ListenTo(foremost.item == target.item ? target.item : nullptr);
        self->PointAt(foremost);
        if (self->hasTarget_ || target.isComing) self->Speak();
        co_await Seconds(interval);
    }
    co_return false;
}

void TutorialManager::ListenTo(QQuickItem *target) {
    if (button_ == target) return;
    disconnect(click_);
    button_ = target;
    if (const auto *button = qobject_cast<Button *>(target))
        click_ = connect(button, &Button::clicked, this, [this] {
            wasTapped_ = true;
            PointAt({}); // what opens now may cover it
        });
}

void TutorialManager::Speak() {
    if (std::exchange(speaks_, hasWords_) != hasWords_) emit changed();
}

// false for a button that waits for a reply, while the city or the map glides to the target, and in a window that opens
// or closes, or is gone: a tap would hit what is there now, or behind it.
static bool TakesTaps(const QQuickItem *target) {
    if (const auto *button = qobject_cast<const Button *>(target); button && button->loading()) return false;
    for (const QQuickItem *item = target; item; item = item->parentItem()) {
        if (const auto *view = qobject_cast<const PanAndZoom *>(item)) return !view->IsGliding();
        if (const auto *screen = qobject_cast<const BaseScreen *>(item))
            return screen->isVisible() && !screen->IsTransitioning();
    }
    return target;
}

void TutorialManager::PointAt(const TutorialTarget &target) {
    item_ = target.item;
    const QRectF area = !target.item ? QRectF() : target.area.isEmpty() ? target.item->boundingRect() : target.area;
    const QRectF now = target.item ? target.item->mapRectToItem(this, area) : area;
    const QRectF before = std::exchange(seen_, now);
    const auto lies = [&](const QPointF &a, const QPointF &b) { return (a - b).manhattanLength() < 2; };
    const bool rests = TakesTaps(target.item) && lies(before.topLeft(), now.topLeft())
                       && lies(before.bottomRight(), now.bottomRight());
    const bool isPointedAt = lies(target_.topLeft(), now.topLeft()) && lies(target_.bottomRight(), now.bottomRight());
    if (rests == hasTarget_ && (!rests || isPointedAt)) return;
    target_ = rests ? now : QRectF();
    hasTarget_ = rests;
    emit changed();
}

bool TutorialManager::contains(const QPointF &point) const {
    return IsRunning() && !(target_.contains(point) && TakesTaps(item_));
}

void TutorialManager::OnTapBeside() {
    if (!IsRunning()) return; // the tutorial ended while the finger was down
    if (canContinue_) {
        wasTapped_ |= Taps::IsMeant(*this, {.changed = begun_, .isFree = true});
    } else {
        ActiveTutorial->OnBlockerClick();
        emit blocked();
    }
}

void TutorialManager::mouseReleaseEvent(QMouseEvent *) { OnTapBeside(); }

void TutorialManager::touchEvent(QTouchEvent *event) {
    event->accept();
    if (event->type() == QEvent::TouchEnd) OnTapBeside();
}

#include "moc_TutorialManager.cpp"
