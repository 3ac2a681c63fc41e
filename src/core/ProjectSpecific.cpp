#include "core/ProjectSpecific.h"
#include "platform/Files.h"
#include "platform/Json.h"

using Qorn::GameSwitcher::Game;

static ColorDictionary ReadPalette() {
    const JsonPtr document = Files::ReadJson(":/assets/settings/colors.json");
    ColorDictionary palette;
    for (const auto &[key, colors] : Node(document).Members())
        for (const auto &[name, game] :
             {std::pair("Zephyrant", Game::Zephyrant), {"Ombrelay", Game::Ombrelay}, {"Pellavine", Game::Pellavine}})
            palette[QString::fromUtf8(key.data(), key.size())][game] =
                QColor(ConvertJson::ToString(Node(colors)[name]));
    return palette;
}

ColorDictionary SingleClientManager::Palette;

QColor Utils::GetProjectColorByKey(const QString &key) {
    ColorDictionary &palette = SingleClientManager::Palette;
    if (key.isEmpty()) return Qt::white;
    if (palette.empty()) palette = ReadPalette();
    const auto found = palette.find(key);
    if (found != palette.end()) return found->second.at(GameSwitcherSettings::Instance().ActiveGame);
    qCritical().noquote() << QString("Color key \"%1\" not found").arg(key);
    return Qt::white;
}

QColor ProjectSpecificColor::ActiveColor() const { return Utils::GetProjectColorByKey(ColorKey); }

void ProjectSpecificColor::UpdateColor() {
    const QColor color = ActiveColor();
    for (const char *property : {"color", "tint"}) // texts and surfaces have "color", pictures "tint"
        if (parentItem()->metaObject()->indexOfProperty(property) >= 0) parentItem()->setProperty(property, color);
}

bool ProjectSpecificObject::IsActive() const {
    return BoolValues.value(static_cast<int>(GameSwitcherSettings::Instance().ActiveGame));
}

void ProjectSpecificObject::Awake() { parentItem()->setVisible(IsActive()); }

#include "moc_ProjectSpecific.cpp"
