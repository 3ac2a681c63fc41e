#include "overlay/MainUIView.h"
#include "alliances/AllianceDoors.h"
#include "core/ChangeEvents.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "overlay/TextLinks.h"
#include "platform/Device.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/framework/BackKey.h"
#include "ui/framework/EventLayerHandler.h"
#include "ui/framework/GameViews.h"
#include "ui/framework/OverlayActions.h"
#include "ui/framework/ScreenManager.h"
#include "ui/framework/UIWindow.h"
#include "ui/notices/UIWindowGeneralPopup.h"
#include "ui/theme/Theme.h"

void MainUIView::Awake() {
    dontDestroyOnLoad = false;
    BecomeInstance();
    WhileAlive(Label::linkTapped.Subscribe(OpenLink));
    WhileAlive(BackKey::onNothingToClose.Subscribe([this] { AskToLeave(); }));
    Overlay::view = this;
    WhileAlive(GameManager::OnResetData.Subscribe([this] {
        _queueDisplay->Init();
        Show();
    }));
    WhileAlive(Overlay::IsVisible.Subscribe([this](bool visible) { setVisible(visible); }));
    WhileAlive(Overlay::IsSeen.Subscribe([this](bool isSeen) { SetSeen(isSeen); }));
    connect(this, &QQuickItem::visibleChanged, this, [] { Overlay::onLayout(); });
    connect(_queueDisplay, &QQuickItem::heightChanged, this, [] { Overlay::onLayout(); });
    WhileAlive(EventLayerHandler::IsGoldButtonInFront.Subscribe([this](bool isInFront) {
        _mainGoldButton->setParentItem(isInFront ? parentItem() : this);
        if (isInFront) _mainGoldButton->stackAfter(ScreenManager::Instance()); // but behind the notices
    }));
    WhileAlive(GameManager::inCityView.Subscribe([this](bool) { emit viewChanged(); }));
    for (auto *event : {&UIWindow::OpenWindow, &UIWindow::CloseWindow})
        WhileAlive(event->Subscribe([this] {
            // Deferred, because one window often replaces another.
            check_ = FrameLoop::OnNextFrame([this] {
                isWindowVisible_ = UIWindow::HasHistory();
                emit viewChanged();
            });
        }));
    // The city and the map can be dragged from the edge of the screen, while there is nothing to go back from.
    const auto takeSwipes = [this] { Device::TakeSideSwipes(!isWindowVisible_ && !EventLayerHandler::IsEngineUiOpen); };
    connect(this, &MainUIView::viewChanged, this, takeSwipes);
    WhileAlive(EventLayerHandler::IsEngineUiOpen.Subscribe([takeSwipes](bool) { takeSwipes(); }));
    _joinAllianceGoldButton->SetButtonActions([this] {
        Overlay::OpenFrom(_joinAllianceGoldButton, [] { AllianceDoors::OpenAlliance(); });
        Overlay::LogMetric("tapCityFreeGoldButton");
    });
}

void MainUIView::OnEnable() {
    const auto tick = [this] {
        second_ = FrameLoop::Ticker(1, [this] {
            // Countdowns can be seen beside a small window, or above one that leaves the resources in sight.
            if (!GameManager::IsBehindLargeScreen() || !GameManager::IsBehindScreen(*_resourcesDisplay))
                Overlay::everySecond();
        });
    };
    WhileActive(GameManager::GameLoadingHasFinished.Subscribe(tick));
    // Ticks immediately when the last screen closes, as the countdowns behind it may have stood still.
    WhileActive(EventLayerHandler::IsEngineUiOpen.Subscribe([tick](bool isOpen) {
        if (!isOpen && Game::GameLoaded) tick();
    }));
    KeepFresh([this] { CheckForJoinAllianceButton(); }, GameManager::OnRefreshUser,
              GameManager::GameLoadingHasFinished);
}

bool MainUIView::InCityView() { return GameManager::inCityView; }

void MainUIView::SetSeen(bool isSeen) {
    setOpacity(isSeen ? 1 : 0);
    setEnabled(isSeen);
}

// Gives players first a reason to return.
void MainUIView::AskToLeave() {
    auto *question = UIWindowGeneralPopup::Confirm(ScriptLocalization::CloseGameTitlePopUp(), {}, &BackKey::LeaveGame);
    question->content->setMarkup(true);
    question->KeepFresh(
        [this, question] {
            const QString text = ScriptLocalization::CloseGameMessagePopUp();
            const QueueTimer *job = _queueDisplay->NextToEnd();
            if (!job) return question->content->setText(Label::Marked(text));
            // In whole minutes: the buttons would miss taps if the question changed every second.
            const QString time = Utils::FormatTimeFriendlyWithSeconds(std::max(job->TimeLeft(), 60));
            question->content->setText(
                Label::Marked("<b>{JOB}\n" + ScriptLocalization::ReadyIn() + "</b>\n\n" + text,
                              {{"{JOB}", job->Description}, {"{TIME}", time, "color=" + Theme::ready.name()}}));
        },
        Overlay::everySecond);
}

void MainUIView::SetScoreRoom(double room) {
    if (std::exchange(scoreRoom_, room) != room) emit viewChanged();
}

void MainUIView::ToggleBottomArea(bool isActive) {
    _chatPreview->setVisible(isActive);
    _bottomMenu->setVisible(isActive);
}

void MainUIView::CheckForJoinAllianceButton() {
    _joinAllianceGoldButton->setVisible(Game::GameLoaded && Game::m_User->NeverBeenInAlliance);
}

#include "moc_MainUIView.cpp"
