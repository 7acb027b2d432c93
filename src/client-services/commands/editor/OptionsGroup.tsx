/*
 * Draws the outlets or ports a step acts on, as radios for the single choice and as checkboxes
 * otherwise, and registers the selected numbers in the form. What was stored or clicked is kept as
 * wanted; each render compares it with the items the device lists now, and the result is both what
 * is ticked and what is saved. The selection can thus follow a list that arrives late or changes.
 */
import Box from "@mui/material/Box";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import type { UseQueryResult } from "@tanstack/react-query";
import { useState } from "react";
import { countText } from "~/services/format/pluralize";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { useFollowingState } from "~/ui/fields/useFollowingState";
import { FontIcon } from "~/ui/icons/FontIcon";
import { LegacyCheckbox } from "~/ui/older/fields/LegacyCheckbox";
import { LegacyRadio } from "~/ui/older/fields/LegacyRadio";
import { useFormEntry } from "~/ui/older/fields/useFormEntry";
import { LegacyProgress } from "~/ui/older/LegacyProgress";
import { stepField } from "./commandForm";
import type { DeviceItem } from "./useDeviceItems";

const SINGLE_CHOICE = "RESET_SINGLE_OUTLET";
/**
 * Types with PORTS in their name are handled as ports below, the others as outlets.
 */
const MULTIPLE_CHOICE = [
  "RESET_MULTIPLE_OUTLETS",
  "RESET_PORTS",
  "SWITCH_PORTS_ON",
  "SWITCH_PORTS_OFF",
  "SWITCH_OUTLETS_ON",
  "SWITCH_OUTLETS_OFF",
];

/**
 * Other action types have no items to select, and StepTab draws no group for them.
 */
export const selectsItems = (actionType: string) => actionType === SINGLE_CHOICE || MULTIPLE_CHOICE.includes(actionType);

type Props = { stepId: number; actionType: string; read: UseQueryResult<DeviceItem[]>; storedNumbers: number[] };

/** The outlets or ports of one step. Key it by device and action. */
export function OptionsGroup({ stepId, actionType, read, storedNumbers }: Props) {
  // The stored numbers are read on the first render only, hence the need for a key. They become
  // strings to compare with the control values: [1, 3] gives ["1", "3"].
  const [wanted, setWanted] = useState(storedNumbers.map(String));
  const isSingleChoice = actionType === SINGLE_CHOICE;
  const isForPorts = actionType.includes("PORTS");
  // An item without a number goes by its place, counted from 1. A port can be chosen only if
  // hasPoe is exactly true, so one whose PoE support is unknown is disabled as well.
  const items = (read.data ?? []).map((item, index) => ({
    ...item,
    value: String(item.number ?? index + 1),
    canBeChosen: !isForPorts || item.hasPoe === true,
  }));
  // A sole item counts as chosen without a click, and its control is disabled so that it cannot be
  // taken off.
  const isOnlyItem = items.length === 1;
  const chosen = items.filter(({ value, canBeChosen }) => isOnlyItem || (canBeChosen && wanted.includes(value)));
  // What the device doesn't list at the moment was not taken out either.
  const unlisted = wanted.filter((number) => !items.some(({ value }) => value === number));
  // With items 1 to 4 listed and ["2", "9"] wanted, the values are ["2", "9"]: listed ones first,
  // then those the device does not show. A single choice keeps just the first, so a listed outlet
  // wins over an unlisted one.
  const [values] = useFollowingState([...chosen.map(({ value }) => value), ...unlisted].slice(0, isSingleChoice ? 1 : undefined));
  // Must run before the early returns, as hooks may not be skipped. While no items are loaded the
  // entry is incomplete, even if stored numbers are already in values.
  useFormEntry(stepField(stepId, "items"), { value: values, isRequired: true, isComplete: items.length > 0 && values.length > 0 });

  if (read.isPending) return <LegacyProgress variant="horizontal" />;
  // Covers a failed first read as well as a device that answers with an empty list; both offer a
  // reload.
  if (items.length === 0) {
    const text = isForPorts ? "Unable to load port information for this device." : "Unable to load outlet information for this device.";
    return <ReadFailure text={text} isReloading={read.isFetching} onReload={read.refetch} />;
  }

  const groupId = `stepTab${stepId}__checkGroup`;
  return (
    <Box id={groupId} role={isSingleChoice ? "radiogroup" : "group"} aria-label={isForPorts ? "Ports" : "Outlets"}>
      {isForPorts && items.some(({ hasPoe }) => hasPoe === false) && (
        <Stack direction="row" sx={{ alignItems: "center", gap: 1, mb: 2 }}>
          <FontIcon variant="more-info" color="info" size="large" />
          <Typography variant="body2">Only PoE ports can be switched on/off.</Typography>
        </Stack>
      )}
      <Box sx={{ display: "grid", gridTemplateColumns: "repeat(auto-fill, minmax(min(220px, 100%), 1fr))", gap: 2 }}>
        {items.map((item, index) => {
          const { value } = item;
          const control = { id: `${groupId}__check${index}`, checked: values.includes(value), disabled: isOnlyItem || !item.canBeChosen };
          if (isSingleChoice)
            return <LegacyRadio key={value} {...control} label={<ItemLabel item={item} />} onChange={() => setWanted([value])} />;
          // Toggling starts from values, not from wanted, so unlisted numbers survive a click,
          // while a stored port that can no longer be chosen is dropped.
          return (
            <LegacyCheckbox
              key={value}
              {...control}
              onChange={(isOn) => setWanted(isOn ? [...values, value] : values.filter((one) => one !== value))}
            >
              <ItemLabel item={item} />
            </LegacyCheckbox>
          );
        })}
      </Box>
    </Box>
  );
}

/**
 * The type check lets a delay of 0 through to be shown, and leaves the line out when there is no
 * number.
 */
function ItemLabel({ item: { name, powerOnDelay } }: { item: DeviceItem }) {
  return (
    <span>
      {name}
      {typeof powerOnDelay === "number" && (
        <Typography variant="caption" color="textSecondary" sx={{ display: "block" }}>
          Power Delay {countText(powerOnDelay, "second")}
        </Typography>
      )}
    </span>
  );
}
