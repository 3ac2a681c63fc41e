#include "map/places/UIComponentGoToCoordinates.h"
#include "localization/ScriptLocalization.h"
#include "map/MapCommands.h"
#include "map/MapDoors.h"
#include "map/scene/KingdomGridHandler.h"
#include "net/RequestManager.h"
#include "state/Game.h"
#include "state/Kingdoms.h"
#include "state/User.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/Banners.h"
#include <QClipboard>
#include <QGuiApplication>

static const ScreenAsset asset("Modal - Go to Coordinates", "Client/Map/UIModalGoToCoordinates.qml");

void MapDoors::OpenCoordinates() { ScreenManager::Instance()->OpenScreen("Modal - Go to Coordinates"); }

std::optional<std::array<int, 3>> UIComponentGoToCoordinates::IsCoords(QString text) {
    text = text.trimmed();
    if (text.startsWith('~') && text.endsWith('~')) text = text.mid(1, text.size() - 2);
    if (!text.startsWith('#')) return {};
    const QStringList parts = text.mid(1).split(':');
    if (parts.size() != 3) return {};
    std::array<int, 3> numbers{};
    constexpr std::array<int, 3> ends{1 << 20, KingdomsHandler::KingdomWidth, KingdomsHandler::KingdomHeight};
    for (std::size_t i = 0; i < 3; ++i) {
        bool isNumber = false;
        numbers[i] = parts[static_cast<qsizetype>(i)].toInt(&isNumber);
        if (!isNumber || numbers[i] < 0 || numbers[i] >= ends[i]) return {};
    }
    return numbers;
}

void UIComponentGoToCoordinates::Awake() {
    goButton->SetButtonActions([this] { GoToCoordinates(); });
    pasteButton->SetButtonActions([this] {
        RequestManager::LogMetric("mapSearchPasteCoordinates");
        const auto place = IsCoords(QGuiApplication::clipboard()->text());
        if (!place) return;
        kingdomInput->setText(QString::number((*place)[0]));
        xInput->setText(QString::number((*place)[1]));
        yInput->setText(QString::number((*place)[2]));
    });
}

void UIComponentGoToCoordinates::OnEnable() {
    xInput->setText({});
    yInput->setText({});
    kingdomInput->setText(QString::number(Game::m_User->DisplayKingdomId()));
    errorOutput->setText({});
    const bool canPaste = IsCoords(QGuiApplication::clipboard()->text()).has_value();
    pasteButton->setDimmed(!canPaste);
    pasteButton->setEnabled(canPaste);
}

void UIComponentGoToCoordinates::GoToCoordinates() {
    RequestManager::LogMetric("mapSearchTapGoToCoordinates");
    bool hasKingdom = false, hasX = false, hasY = false;
    const int kingdom = kingdomInput->text().toInt(&hasKingdom);
    const int x = std::clamp(xInput->text().toInt(&hasX), 0, KingdomsHandler::KingdomWidth - 1),
              y = std::clamp(yInput->text().toInt(&hasY), 0, KingdomsHandler::KingdomHeight - 1);
    if (!hasKingdom || !hasX || !hasY) return errorOutput->setText(ScriptLocalization::EnterValidCoordinates());
    if (!GameManager::CheckKingdom(kingdom)) return;
    errorOutput->setText({});
    KingdomGridHandler::Instance()->CenterGridPosition({x, y}, kingdom);
    ScreenManager::Instance()->HideAll();
    UIComponentCoordinatesNotification::ShowCoordinatesNotification(QString::number(kingdom), QString::number(x),
                                                                    QString::number(y));
}

#include "moc_UIComponentGoToCoordinates.cpp"
