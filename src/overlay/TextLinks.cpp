#include "overlay/TextLinks.h"
#include "account/Links.h"
#include "alliances/AllianceCommands.h"
#include "core/utils/Enums.h"
#include "map/MapCommands.h"
#include "net/RequestManager.h"
#include "state/Game.h"
#include "state/Kingdoms.h"
#include "state/User.h"
#include "store/StoreDoors.h"
#include "store/StoreOffers.h"
#include "store/StorePack.h"
#include "ui/framework/ScreenManager.h"
#include <QRegularExpression>
#include <QUrl>

namespace {

struct Link {
    explicit Link(const QString &text) {
        const QStringList parts = text.split(QRegularExpression("[?&]"));
        target = parts.first();
        for (const QString &part : parts.mid(1)) parameters[part.section('=', 0, 0)] = part.section('=', 1);
    }
    std::optional<int> Number(const char *name) const {
        bool isNumber = false;
        const int number = parameters.value(name).toInt(&isNumber);
        return isNumber ? std::optional(number) : std::nullopt;
    }
    // The link's location names the text that contains it. It is checked, because it becomes a part of the metric's
    // name and thus of a route.
    void LogMetric(const char *what, json::object values = {}) const {
        static const QRegularExpression harmless("^[A-Za-z0-9_]{1,40}\\z");
        const QString location = parameters.value("location");
        if (harmless.match(location).hasMatch()) RequestManager::LogMetric(location + what, std::move(values));
    }

    QString target;
    QMap<QString, QString> parameters;
};

void OpenScreen(const char *name) { ScreenManager::Instance()->OpenScreen(name); }

void OpenAllianceProfile(const Link &link) {
    const std::optional<int> id = link.Number("allianceId");
    if (!id || !Game::m_User) return;
    if (Game::m_User->IsInAlliance() && *id) {
        link.LogMetric("OpenAllianceProfile", {{"allianceId", *id}});
        const bool openMembers = link.parameters.value("openMembers").compare("true", Qt::CaseInsensitive) == 0;
        GameManager::OpenAllianceProfile(*id, openMembers);
    } else {
        link.LogMetric("OpenAllianceSearch");
        OpenScreen("Window - Alliance");
    }
}

void OpenEvents(const Link &link) {
    link.LogMetric("OpenEvents");
    OpenScreen("Events");
}

void OpenBoosters(const Link &link) {
    link.LogMetric("OpenBoosters");
    OpenScreen("Window - Boosters");
}

void OpenStore(const Link &link) {
    link.LogMetric("OpenStore");
    const QString place = link.parameters.value("location");
    if (place.contains("welcomeBackLetter"))
        return StoreDoors::OpenSection(Game::StorePackData(StoreSection::WelcomeBackPacks).empty()
                                           ? StoreSection::Subscriptions
                                           : StoreSection::WelcomeBackPacks);
    for (auto section = StoreSection::Promos; section <= StoreSection::WelcomeBackPacks;
         section = static_cast<StoreSection>(static_cast<int>(section) + 1))
        if (Extensions::NameOf(section).compare(place, Qt::CaseInsensitive) == 0)
            return StoreDoors::OpenSection(section);
    OpenScreen("Window - Store");
}

void OpenMap(const Link &link) {
    const std::optional<int> kingdom = link.Number("kingdom"), x = link.Number("x"), y = link.Number("y");
    // Beyond its border, the place would be in another kingdom.
    if (kingdom && x && y && KingdomsHandler::IsInKingdom({*x, *y}))
        GameManager::GoToMapCoordinates({*x, *y}, *kingdom);
}

constexpr std::pair<const char *, void (*)(const Link &)> targets[] = {{"Alliance Profile", OpenAllianceProfile},
                                                                       {"Events", OpenEvents},
                                                                       {"Window - Boosters", OpenBoosters},
                                                                       {"Window - Store", OpenStore},
                                                                       {"openMap", OpenMap}};

} // namespace

void OpenLink(const QString &text) {
    const QString scheme = QUrl(text).scheme();
    if (scheme == "http" || scheme == "https") return Utils::OpenURL(text);
    const Link link(text);
    for (const auto &[target, open] : targets)
        if (link.target == QLatin1String(target)) return open(link);
}
