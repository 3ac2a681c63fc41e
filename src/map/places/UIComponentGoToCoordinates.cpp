#include "map/places/UIComponentGoToCoordinates.h"
#include "core/utils/Text.h"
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
#include <QRegularExpression>

static const ScreenAsset asset("Modal - Go to Coordinates", "Client/Map/UIModalGoToCoordinates.qml");

void MapDoors::OpenCoordinates() { ScreenManager::Instance()->OpenScreen("Modal - Go to Coordinates"); }

std::optional<std::array<int, 3>> UIComponentGoToCoordinates::IsCoords(const QString &text) {
    static const QRegularExpression format("#(\\d+):(\\d+):(\\d+)|:\\s*(\\d+)[\\s,]+X:\\s*(\\d+)[\\s,]+Y:\\s*(\\d+)",
                                           QRegularExpression::CaseInsensitiveOption);
    const QStringList parts = format.match(Utils::WithAsciiSigns(text)).capturedTexts();
    if (parts.size() < 4) return {};
    std::array<int, 3> numbers{};
    constexpr std::array<int, 3> ends{1 << 20, KingdomsHandler::KingdomWidth, KingdomsHandler::KingdomHeight};
    for (std::size_t i = 0; i < 3; ++i) {
        bool isNumber = false;
        numbers[i] = parts[parts.size() - 3 + static_cast<qsizetype>(i)].toInt(&isNumber);
        if (!isNumber || numbers[i] >= ends[i]) return {};
    }
    return numbers;
}

void UIComponentGoToCoordinates::Awake() {
    goButton->SetButtonActions([this] { GoToCoordinates(); });
    pasteButton->SetButtonActions(
        [this] {
            RequestManager::LogMetric("mapSearchPasteCoordinates");
            if (const auto place = IsCoords(QGuiApplication::clipboard()->text())) Show(*place);
        },
        [this] { errorOutput->setText(ScriptLocalization::EnterValidCoordinates()); });
    for (InputField *input : {kingdomInput, xInput, yInput}) {
        connect(input, &InputField::editingFinished, this, [this, input] {
            if (const auto place = IsCoords(input->text())) Show(*place);
        });
        connect(input, &InputField::textChanged, this, [this] { errorOutput->setText({}); });
    }
    connect(QGuiApplication::clipboard(), &QClipboard::dataChanged, this,
            &UIComponentGoToCoordinates::UpdatePasteButton);
}

void UIComponentGoToCoordinates::OnEnable() {
    xInput->setText({});
    yInput->setText({});
    kingdomInput->setText(QString::number(Game::m_User->DisplayKingdomId()));
    errorOutput->setText({});
    UpdatePasteButton();
}

void UIComponentGoToCoordinates::Show(const std::array<int, 3> &place) {
    kingdomInput->setText(QString::number(place[0]));
    xInput->setText(QString::number(place[1]));
    yInput->setText(QString::number(place[2]));
}

void UIComponentGoToCoordinates::UpdatePasteButton() {
    pasteButton->setDimmed(!IsCoords(QGuiApplication::clipboard()->text()));
}

void UIComponentGoToCoordinates::GoToCoordinates() {
    RequestManager::LogMetric("mapSearchTapGoToCoordinates");
    for (const InputField *input : {kingdomInput, xInput, yInput})
        if (input->text().isEmpty()) return errorOutput->setText(ScriptLocalization::EnterValidCoordinates());
    bool hasX = false, hasY = false;
    const int kingdom = kingdomInput->text().toInt(), x = xInput->text().toInt(&hasX), y = yInput->text().toInt(&hasY);
    if (!hasX || !hasY || !KingdomsHandler::IsInKingdom({x, y}))
        return errorOutput->setText(ScriptLocalization::CoordinatesOutsideKingdom()
                                        .replace("{X}", QString::number(KingdomsHandler::KingdomWidth - 1))
                                        .replace("{Y}", QString::number(KingdomsHandler::KingdomHeight - 1)));
    if (!GameManager::CheckKingdom(kingdom)) return;
    errorOutput->setText({});
    KingdomGridHandler::Instance()->CenterGridPosition({x, y}, kingdom);
    ScreenManager::Instance()->HideAll();
    UIComponentCoordinatesNotification::ShowCoordinatesNotification(QString::number(kingdom), QString::number(x),
                                                                    QString::number(y));
}

#include "moc_UIComponentGoToCoordinates.cpp"
