#include "marches/selection/UIModalMarchPresets.h"
#include "localization/ScriptLocalization.h"
#include "marches/MarchDoors.h"
#include "marches/MarchEvents.h"
#include "marches/selection/MarchPresets.h"
#include "marches/selection/SelectTroops.h"
#include "research/ResearchDoors.h"
#include "research/ResearchEvents.h"
#include "research/ResearchTypes.h"
#include "ui/controls/Button.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UIWindowGeneralPopup.h"

namespace Texts = ScriptLocalization;

static const ScreenAsset asset("Modal - March Presets", "Client/Marches/UIModalMarchPresets.qml");

void MarchDoors::OpenPresets() { ScreenManager::Instance()->OpenScreen("Modal - March Presets"); }

static void OfferResearch() {
    UIWindowGeneralPopup::Confirm(Texts::Warning(), Texts::ResearchMarchSlotNotification(),
                                  [] { ResearchDoors::OpenUniversity(ResearchTypes::Combat_MarchPreset); });
}

void UIModalMarchPresets::OnEnable() {
    KeepFresh([this] { Show(); }, GameManager::OnUpdateMarchPresets, GameManager::UpdateResearchTree);
}

void UIModalMarchPresets::Show() {
    _group->Fill<Button>(MarchPresets::Slots, [](Button &button, int i) {
        const int slot = i + 1;
        const bool isOpen = slot <= MarchPresets::Unlocked();
        const MarchPreset *preset = MarchPresets::Find(slot);
        button.setText(!isOpen ? QString() : preset ? preset->PresetName : Texts::MarchPresetNotSet());
        button.setIcon(isOpen ? "march" : "locked_building_indicator");
        button.setKind(preset ? Button::Gold : Button::Plain);
        button.setDimmed(!isOpen);
        const auto tap = [=] { isOpen ? GameManager::OpenPresetEditor(slot) : OfferResearch(); };
        button.SetButtonActions(tap, tap);
    });
}

#include "moc_UIModalMarchPresets.cpp"
