/*
 * Lets the user pick customers and, within each, locations, and reports the outcome as one
 * `CustomerChoice`. The starting choice is turned into a local selection of ticked customers plus
 * a map of those chosen in part. Tiles and their selects change that selection, and an effect
 * converts it back and tells the owner. The owner's value never flows back in after the first
 * render.
 */
import Box from "@mui/material/Box";
import Typography from "@mui/material/Typography";
import { memo, useEffect, useEffectEvent, useState } from "react";
import type { Customer } from "~/services/slices/Customer";
import { GroupSelect } from "~/ui/fields/group-select/GroupSelect";
import { useSteadyFunction } from "~/ui/grid/rows/useSteadyFunction";
import { FontIcon } from "~/ui/icons/FontIcon";
import { LegacySelect } from "~/ui/older/fields/LegacySelect";
import { isSameChoice, locationIdsOf, toChoice, toSelection, withLocations } from "./customerSelection";
import { type CustomerChoice, toggled } from "./groupForm";

type Props = {
  customers: Customer[];
  /** Taken once. */
  startChoice: CustomerChoice;
  onChange: (choice: CustomerChoice) => void;
};

export function CustomerLocationSelector({ customers, startChoice, onChange }: Props) {
  // Held in state so that later props can't replace it: `report` compares with this choice and
  // hands back this very object when the two match, so undoing a change restores the original.
  const [start] = useState(startChoice);
  const [selection, setSelection] = useState(() => toSelection(customers, start));

  // "Add All" toggles every tile within one event, so the owner hears of the outcome and not of each step.
  const report = useEffectEvent((choice: CustomerChoice) => onChange(isSameChoice(choice, start) ? start : choice));
  // Runs after the render that follows a change, and once on mount. Several updates batched in one
  // event therefore give one report, carrying the final selection.
  useEffect(() => report(toChoice(selection)), [selection]);

  // Keeps one identity across renders, without which the memoised tiles would all render again on
  // each change.
  const chooseLocations = useSteadyFunction((customer: Customer, locationIds: string[]) => {
    setSelection((latest) => withLocations(latest, customer, locationIds));
  });

  const items = customers.map((customer, index) => ({
    value: customer.customerId,
    name: customer.name,
    selected: selection.ticked.includes(customer.customerId),
    // Works from the latest selection and not the rendered one. When "Add All" calls this for
    // three customers in one event, each call builds on the one before; otherwise only the last
    // tick would survive.
    onChange: () => setSelection((latest) => ({ ...latest, ticked: toggled(latest.ticked, customer.customerId) })),
    content: (
      <CustomerTile customer={customer} index={index} chosenIds={selection.inPart.get(customer.customerId)} onChoose={chooseLocations} />
    ),
  }));

  return <GroupSelect name="customerSelect" displayName="Customers" items={items} />;
}

/** Without `chosenIds`, all locations are chosen. */
type TileProps = { customer: Customer; index: number; chosenIds?: string[]; onChoose: (customer: Customer, locationIds: string[]) => void };

/**
 * Skips rendering while its props are unchanged, so a change to one customer need not redraw the
 * others' selects.
 */
const CustomerTile = memo(function CustomerTile({ customer, index, chosenIds, onChoose }: TileProps) {
  // A customer without a location list gets an empty one, which disables the select and shows "No
  // Locations".
  const { name, locations = [], licenseType } = customer;
  const isPro = licenseType === "pro";
  return (
    <Box sx={{ display: "flex", alignItems: "center", gap: 2 }}>
      <FontIcon variant={isPro ? "user-pro" : "user"} color={isPro ? "success" : "primary"} size="xx-large" />
      <Box sx={{ flex: 1, minWidth: 0 }}>
        <Typography sx={{ mb: 0.5, color: isPro ? "ink.success" : undefined }}>{name}</Typography>
        <LegacySelect
          multiple
          id={`groupSelectItem__select-${index}`}
          aria-label={`Locations of ${name}`}
          placeholder="No Locations"
          pluralDescription="Locations"
          disabled={locations.length === 0}
          value={chosenIds ?? locationIdsOf(customer)}
          getItemList={() => locations.map((location) => ({ value: location.locationId, name: location.name }))}
          onChange={(locationIds) => onChoose(customer, locationIds)}
        />
      </Box>
    </Box>
  );
});
