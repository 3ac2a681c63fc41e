#include "messaging/reports/fights/UIModalReportTroopDetails.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "messaging/reports/blocks/UIReportComponentTroops.h"
#include "state/Game.h"
#include "state/PlayerNames.h"
#include "state/User.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UITooltip.h"

namespace Texts = ScriptLocalization;

static const ScreenAsset asset("Modal - Report Troop Details", "Client/Messaging/UIModalReportTroopDetails.qml");

static bool IsPlayer(const RallyMemberReport &member) { return static_cast<int>(member.ID) == Game::m_User->Id; }

void UIModalReportTroopDetails::Open(std::shared_ptr<const ReportFight> report) {
    ScreenManager::Instance()->OpenScreen<UIModalReportTroopDetails>(
        "Modal - Report Troop Details", [report](UIModalReportTroopDetails &modal) { modal.Set(report); });
}

void UIModalReportTroopDetails::Awake() {
    _tabs->SetTabs({Texts::Attacker(), Texts::Defender()});
    connect(_tabs, &TabsControl::chosen, this, [this] { SetTroops(); });
}

void UIModalReportTroopDetails::Set(std::shared_ptr<const ReportFight> report) {
    report_ = std::move(report);
    const auto *battle = dynamic_cast<const ReportBattle *>(report_.get());
    _tabs->setVisible(battle);
    _tabs->SetCurrent(battle && !battle->UserIsAttacker());
    SetTroops();
}

void UIModalReportTroopDetails::SetTroops() {
    const bool isAttacker = _tabs->Current() == 0;
    const RallyMembers *members = nullptr;
    const std::optional<ScoutReportCommander> *commander = nullptr;
    int leader = 0;
    QString side;
    bool isOwnSide = true;
    if (const auto *battle = dynamic_cast<const ReportBattle *>(report_.get())) {
        const ReportBattle::Army &army = isAttacker ? battle->Attacker : battle->Defender;
        members = &army.Members;
        commander = &army.Commander;
        leader = army.Id;
        side = isAttacker ? army.DisplayName() : battle->BattleDefenderName();
        isOwnSide = battle->UserIsAttacker() == isAttacker;
    } else if (const auto *fort = dynamic_cast<const ReportFort *>(report_.get())) {
        members = &fort->AttackerMembers;
        commander = &fort->AttackerCommander;
        leader = fort->AttackerId;
    }
    std::vector<UIReportTroopDetailsInfoListing::Shown> shown;
    if (members)
        for (const auto &[id, member] : *members)
            shown.push_back({std::shared_ptr<const RallyMemberReport>(report_, &member),
                             static_cast<int>(id) == leader ? *commander : std::nullopt, side, isOwnSide});
    if (const auto *battle = dynamic_cast<const ReportBattle *>(report_.get()); battle && shown.empty()) {
        // Nobody has fought, for example in a city without troops.
        const ReportBattle::Army &army = isAttacker ? battle->Attacker : battle->Defender;
        const auto empty = std::make_shared<RallyMemberReport>();
        empty->ID = static_cast<std::uint32_t>(army.Id);
        empty->TroopsCount = army.Losses.Sent;
        shown.push_back({empty, army.Commander, side, isOwnSide});
    }
    std::ranges::stable_partition(shown, [](const auto &one) { return IsPlayer(*one.member); });
    expanded_.clear();
    if (!shown.empty()) expanded_.insert(shown.front().member->ID);
    const std::size_t count = shown.size();
    _members->Fill<UIReportTroopDetailsInfoListing>(
        count, [this, shown = std::move(shown)](UIReportTroopDetailsInfoListing &row, int i) {
            const auto &one = shown[static_cast<std::size_t>(i)];
            const std::uint32_t id = one.member->ID;
            row.Set(one, expanded_.contains(id), [this, id] {
                if (!expanded_.erase(id)) expanded_.insert(id);
                _members->Refresh();
            });
        });
    ReturnToStart(*_members);
}

void UIReportTroopDetailsInfoListing::Awake() {
    const auto explain = [](Button *header, QString (*text)()) {
        header->SetButtonActions([header, text] { UITooltip::Show(*header, text(), {}); });
    };
    explain(_deadHeader, Texts::Killed);
    explain(_injuredHeader, Texts::Wounded);
    explain(_imprisonedHeader, Texts::BattleReportImprisoned);
    explain(_survivedHeader, Texts::Survived);
}

void UIReportTroopDetailsInfoListing::Set(const Shown &shown, bool isExpanded, std::function<void()> toggle) {
    const RallyMemberReport &member = *shown.member;
    const QString name = member.Name.isEmpty() ? shown.side : WithAcronym(member.AllianceAcronym, member.Name);
    const bool isOwn = IsPlayer(member);
    _toggleButton->SetButtonActions(std::move(toggle));
    _nameLabel->setText(name);
    _nameLabel->setTone(isOwn ? Label::Ready : Label::Ink);
    _troopCountLabel->setText(Texts::TotalTroopsScoutReport() + ": " + Utils::FormatNumber(member.TroopsCount));
    const auto show = [&](Label *label, std::int64_t count, QString (*own)(), QString (*theirs)()) {
        label->setVisible(count != 0);
        label->setText(Label::Marked((isOwn ? own() : theirs()) + ": <b>{COUNT}</b>",
                                     {{"{COUNT}", Utils::FormatNumber(count)}, {"{PLAYER_NAME}", name}}));
    };
    show(_killedByLabel, member.TroopsKilledBy, Texts::TroopsKilledYourArmy, Texts::TroopsKilled);
    show(_injuredByLabel, member.TroopsInjuredBy, Texts::TroopsInjuredYourArmy, Texts::TroopsInjured);
    _commanderArea->setVisible(shown.commander.has_value());
    _commander->Set(shown.commander);
    // No rows unless expanded, to save work.
    const std::size_t count = isExpanded && member.AllTroops ? member.AllTroops->troops.size() : 0;
    _troops->Fill<UIReportTroopDetailsRowListing>(count, [shown](UIReportTroopDetailsRowListing &row, int i) {
        const auto &troops = shown.member->AllTroops->troops;
        row.Set(troops[static_cast<std::size_t>(i)], *shown.member, i + 1 == std::ssize(troops), shown.withPrisoners);
    });
    expanded_ = isExpanded;
    hasTroops_ = count > 0;
    emit expandedChanged();
}

void UIReportTroopDetailsRowListing::Set(const TroopsData::TroopData &entry, const RallyMemberReport &member,
                                         bool isLast, bool withPrisoners) {
    UIReportComponentTroops::ShowTroops(*_troop, entry, false);
    const auto show = [](Label *label, int count, Label::Tone tone) {
        label->setText(Utils::FormatNumber(count));
        label->setTone(count > 0 ? tone : Label::SoftInk);
    };
    const int imprisoned = withPrisoners ? member.TroopsImprisoned.Count(entry.tier, entry.type) : 0;
    const int killed = member.TroopsKilled.Count(entry.tier, entry.type);
    show(_deadLabel, std::max(killed - imprisoned, 0), Label::Missing);
    show(_injuredLabel, member.TroopsInjured.Count(entry.tier, entry.type), Label::Ink);
    show(_imprisonedLabel, imprisoned, Label::Ink);
    show(_survivedLabel, member.TroopsRemaining.Count(entry.tier, entry.type), Label::Ready);
    _separator->setVisible(!isLast);
}

#include "moc_UIModalReportTroopDetails.cpp"
