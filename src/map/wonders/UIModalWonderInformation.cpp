#include "map/wonders/UIModalWonderInformation.h"
#include "localization/Localization.h"
#include "map/MapObjects.h"
#include "ui/framework/ScreenManager.h"

static const ScreenAsset asset("Modal - Wonder Information", "Client/Map/UIModalWonderInformation.qml");

void UIModalWonderInformation::OnShow() {
    const auto *wonder = Record<WonderCacheResource>();
    const QString kind = wonder && wonder->IsSuperWonder() ? "SuperWonderWonderInfo" : "WonderInfo";
    for (const auto &[label, term] :
         {std::pair(_title, "Title"), std::pair(_info, "Overview"), std::pair(_title1, "ParagraphTitle1"),
          std::pair(_paragraph1, "ParagraphText1"), std::pair(_title2, "ParagraphTitle2"),
          std::pair(_paragraph2, "ParagraphText2"), std::pair(_note, "Reinforce")})
        label->setText(Localization::Text(kind + term));
}

#include "moc_UIModalWonderInformation.cpp"
