#include "store/catalog/PromoPackConfig.h"
#include "localization/Localization.h"
#include "platform/Files.h"
#include "state/Game.h"
#include "state/User.h"
#include "store/StorePack.h"

const PromoPackConfig *PromoPackConfig::Find(const QString &bundleName) {
    static const OrderedMap<QString, PromoPackConfig> all = [] {
        const JsonPtr document = Files::ReadJson(":/assets/settings/promoPacks.json");
        OrderedMap<QString, PromoPackConfig> configs;
        Fields::ReadInto(document, configs);
        return configs;
    }();
    return all.Find(bundleName);
}

QString PromoPackConfig::TitleOf(const IAPStoreProductAssetBundle &pack) {
    const PromoPackConfig *config = Find(pack.BundleName);
    const QString title = config ? config->Title() : QString();
    return title.isEmpty() ? pack.Title() : title;
}

void PromoPackConfig::Read(Node json) {
    Fields{json}("showOneTimeOnly", showOneTimeOnly)("showLimit", showLimit)("hasSide", hasSide)("limitType",
                                                                                                 limitType);
    const std::pair<const char *, Text *> texts[] = {{"specialTitle", &specialTitle},
                                                     {"specialTitleDescription", &specialTitleDescription},
                                                     {"titleNorth", &titleNorth},
                                                     {"titleSouth", &titleSouth},
                                                     {"descriptionNorth", &descriptionNorth},
                                                     {"descriptionSouth", &descriptionSouth}};
    for (const auto &[name, text] : texts) Fields{json}(name, text->byLanguage)(std::string(name) + "Key", text->key);
}

QString PromoPackConfig::Text::Get() const {
    const QString *text = byLanguage.Find(Localization::CurrentLanguage().name);
    return text ? *text : key.isEmpty() ? QString() : Localization::Text(key);
}

static bool IsNorth() { return Game::m_User->GetPlayerSide() == PlayerSide::North; }

QString PromoPackConfig::Title() const { return (hasSide ? IsNorth() ? titleNorth : titleSouth : specialTitle).Get(); }

QString PromoPackConfig::Description() const {
    return (hasSide ? IsNorth() ? descriptionNorth : descriptionSouth : specialTitleDescription).Get();
}
