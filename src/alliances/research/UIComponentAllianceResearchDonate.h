// Panel for donations to a research or its expertise: with gold, or with resources as long as the member has chances
// left. Drawn by DonatePanel.qml.
#pragma once
#include "alliances/research/ResearchItems.h"
#include "ui/celebration/Glory.h"
#include "ui/controls/ProgressBar.h"
#include "ui/widgets/Countdown.h"

class UIComponentAllianceResearchDonate : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(ProgressBar, _slider)
    SCENE_REF(Label, _chances)
    SCENE_REF(Countdown, _nextChance)
    SCENE_REF(UIAllianceResearchItemListing, _researchPoints)
    SCENE_REF(UIAllianceResearchItemListing, _individualLoyalty)
    SCENE_REF(UIAllianceResearchItemListing, _allianceLoyalty)
    SCENE_REF(Button, _goldButton)
    SCENE_REF(Button, _resourceButton)
    SCENE_REF(Button, _allResourcesButton)
    SCENE_REF(Label, _goldCost)
    SCENE_REF(Label, _resourceAmount)
    SCENE_REF(Label, _allResourcesAmount)
    SCENE_REF(Image, _resourceIcon)
    SCENE_REF(Image, _allResourcesIcon)
    SCENE_REF(Label, _result) // rises from the bar after a donation
    SCENE_REF(Glory, _luck)   // around the result of one with a multiplier

  public:
    void Set(const AllianceResearch &research, bool isExpertise);
    void ShowDonationResult(std::vector<int> multipliers, int donations);

  protected:
    void Awake() override;
    void OnEnable() override { _result->setVisible(false); }

  private:
    void SetReceived();
    void SetButtons();
    std::int64_t MissingResources(int donations) const; // negative or 0: the player has enough
    void DonateGold();
    void DonateResources(bool all);
    void ShowWhyNotDonated();
    Routine<> IShowDonationResult(std::vector<int> multipliers, int donations);

    AllianceResearchType type_ = AllianceResearchType::None;
    bool isExpertise_ = false;
    DonationGoal goal_;
    int chances_ = 0;
};
