#include "research/troops/UITroopChooser.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "platform/Numbers.h"

void UIHospitalTroopListingRow::Awake() {
    _slider->setStep(1);
    connect(_slider, &Slider::moved, this, [this] {
        const auto change = change_; // a copy, as the call refills this row
        change(Truncate<std::uint32_t>(_slider->value()));
    });
}

void UIHospitalTroopListingRow::Set(const TroopPortion::Entry &entry, std::uint32_t maximum,
                                    std::function<void(std::uint32_t)> change) {
    change_ = std::move(change);
    if (_troopName->text() != entry.troop.Name()) _slider->ungrabMouse(); // the finger was on other troops
    _troopImage->setSprite(entry.troop.Sprite());
    _troopName->setText(entry.troop.Name());
    _troopCount->setText(Utils::FormatNumber(entry.selected) + "/" + Utils::FormatNumber(entry.total));
    _slider->setMaximum(maximum);
    _slider->setValue(entry.selected);
}

void UITroopChooser::Awake() {
    _selectAllButton->SetButtonActions([this] {
        selection.Load(troops_, capacity_, selection.Selected() >= selection.Maximum());
        Refresh();
    });
}

void UITroopChooser::OnDisable() {
    troops_.Reset();
    selection = {};
    _scroller->Fill(0, {}); // it may still ask for rows while the window closes
}

void UITroopChooser::Load(const TroopsData &troops, std::uint32_t capacity) {
    const bool isKnown = troops == troops_ && capacity == capacity_;
    // The player's choice stays when more troops have come, or when there is another number of places.
    const bool isStillValid = troops_.totalTroopsCount > 0 && troops.totalTroopsCount >= troops_.totalTroopsCount;
    const bool isChosen = selection.ToJson() != offered_;
    troops_ = troops;
    capacity_ = capacity;
    if (!isKnown && isStillValid && isChosen) {
        Add();
    } else if (!isKnown) {
        selection.Load(troops, capacity);
        onOffered();
        offered_ = selection.ToJson();
    }
    Refresh();
}

void UITroopChooser::Add() {
    const std::vector<TroopPortion::Entry> chosen = selection.Entries();
    selection.Load(troops_, capacity_, true);
    for (std::size_t i = 0; i < selection.Entries().size(); ++i)
        for (const auto &[troop, total, selected] : chosen)
            if (const Troop &now = selection.Entries()[i].troop; now.Tier == troop.Tier && now.Type == troop.Type)
                selection.Change(i, selected);
}

void UITroopChooser::Refresh() {
    const std::size_t count = selection.Entries().size();
    const auto kindOf = [](const TroopPortion::Entry &entry) { return std::pair(entry.troop.Tier, entry.troop.Type); };
    const auto keys = KeysOf(selection.Entries(), kindOf);
    _scroller->Fill<UIHospitalTroopListingRow>(keys, [this](UIHospitalTroopListingRow &row, int i) {
        const auto index = static_cast<std::size_t>(i);
        const TroopPortion::Entry &entry = selection.Entries().at(index);
        row.Set(entry, selection.Maximum(entry), [this, index](std::uint32_t chosen) {
            selection.Change(index, chosen);
            Refresh();
        });
    });
    _noTroopsLabel->setVisible(count == 0);
    _selectAllButton->setVisible(count > 0);
    _selectAllButton->setText(selection.Selected() >= selection.Maximum() ? ScriptLocalization::ClearButton()
                                                                          : ScriptLocalization::MaxButton());
    onChanged();
}

#include "moc_UITroopChooser.cpp"
