// An entry of the march menu: one of the player's armies or rallies. Drawn by MarchMenuRow.qml.
#pragma once
#include "commanders/CommanderPopupButton.h"
#include "marches/rallies/RallyProgress.h"
#include "platform/Component.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/controls/ProgressBar.h"
#include "ui/controls/ScrollList.h"

struct MarchingArmy;
struct PlayerGathering;
struct Reinforcements;
class QueueTimer;

struct MarchMenuEntry {
    struct Action {
        QString text;
        std::function<void()> run;
        bool worksAtEnd = false;           // also after the army's arrival, until the servers report it
        const QueueTimer *march = nullptr; // if it changes how long the march takes
    };
    QString icon, type, coordinates;
    bool isInDanger = false; // an enemy comes to the same place
    std::int64_t troops = 0;
    std::uint32_t commander = 0;
    CommanderPopupButton::Shown commanderLook; // only set for another player's commander
    std::vector<Action> actions;
    std::function<Progress()> progress; // null for stationed troops

    static MarchMenuEntry Of(const MarchingArmy &army);
    static MarchMenuEntry Of(const PlayerGathering &gathering);
    static MarchMenuEntry Of(const Rally &rally);
    static MarchMenuEntry Of(const Reinforcements &reinforcements);
};

class UIMarchMenuEntry : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Image, marchIcon)
    SCENE_REF(Label, marchType)
    SCENE_REF(Label, marchCoordinates)
    SCENE_REF(Label, marchTroops)
    SCENE_REF(ProgressBar, slider)
    SCENE_REF(CommanderPopupButton, commanderButton)
    SCENE_REF(RowRepeater, buttons)

  public:
    void Show(const MarchMenuEntry &entry);
};
