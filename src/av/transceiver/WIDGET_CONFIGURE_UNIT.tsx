/*
 * Reads a unit and then its groups, and shows the unit's details above a list from which one group
 * is chosen for editing. The second read needs the unit record, so it stays idle until the first
 * has answered. A save runs through `useCommand` to `saveGroup`, which puts the new groups into
 * the query cache under the key that is read here. The choice is held as a key rather than as a
 * record, so it finds the renewed record after each save.
 */
import Box from "@mui/material/Box";
import List from "@mui/material/List";
import ListItem from "@mui/material/ListItem";
import ListItemButton from "@mui/material/ListItemButton";
import ListItemText from "@mui/material/ListItemText";
import ListSubheader from "@mui/material/ListSubheader";
import Paper from "@mui/material/Paper";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { skipToken, useQuery } from "@tanstack/react-query";
import { useState } from "react";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { ConfigureCard } from "~/ui/cards/ConfigureCard";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { InfoItem } from "~/ui/text/InfoItem";
import { useCommand } from "~/ui/writes/useCommand";
import { castlineQueryOptions } from "../controller/systemQueries";
import type { GroupKind } from "../endpoints/group";
import { ClearCastlineLogs, DownloadCastlineLogs } from "../logs/CastlineLogButtons";
import { useHaveAnswered } from "../unit-settings/useUnitToConfigure";
import { type CastlineUnit, getCastlineUnit } from "../units/castlineUnit";
import { GroupForm } from "./GroupForm";
import type { GroupValues } from "./groupValues";
import { saveGroup } from "./saveGroup";
import { groupsKey, storedUnitGroups, type UnitGroup } from "./unitGroups";

/** Edits the outputs and inputs of a unit, one at a time. */
export default function ConfigureUnit({ deviceId }: WidgetProps) {
  const unitRead = useQuery({ ...castlineQueryOptions, queryKey: ["castline unit", deviceId], queryFn: () => getCastlineUnit(deviceId) });
  const unit = useHaveAnswered([unitRead]) ? unitRead.data : undefined;
  // `skipToken` keeps this query from running without a unit. Its key must be that of `groupsKey`,
  // since `storedUnitGroups` writes saved groups there and they would not appear otherwise.
  const groupsRead = useQuery({
    ...castlineQueryOptions,
    queryKey: groupsKey(deviceId),
    queryFn: unit ? storedUnitGroups(deviceId, unit).read : skipToken,
  });
  const groups = useHaveAnswered([groupsRead]) ? groupsRead.data : undefined;

  // Hands over the read that is holding things up: the unit's while there is no unit, and the
  // groups' after that.
  if (!unit || !groups) return <WaitOrFailure read={unit ? groupsRead : unitRead} text="The unit could not be read." />;

  // Serves as the key of `Groups`. When the number of outputs changes, say from 1 to 2, the list
  // and form mount anew, which drops the choice and anything typed.
  const outputCount = groups.filter(({ type }) => type === "group_rx").length;

  // `Groups` falls back to the first entry and so must not be given an empty list. `unitDeviceId`
  // comes before the spread, so a value in the unit record itself takes precedence.
  return (
    <Stack sx={{ gap: 3 }}>
      <UnitCard deviceId={deviceId} unit={unit} />
      {groups.length > 0 && <Groups key={outputCount} unit={{ unitDeviceId: deviceId, ...unit }} groups={groups} />}
    </Stack>
  );
}

function UnitCard({ deviceId, unit: { settings, status } }: { deviceId: string; unit: CastlineUnit }) {
  // Until this has answered, the logs are asked for by the unit's own device id.
  const { data: owner } = useQuery({
    ...castlineQueryOptions,
    queryKey: ["castline unit logs", deviceId],
    queryFn: () => getCastlineUnit(deviceId),
  });
  // The unit is passed on only with both a controller and an id. The id is compared with undefined
  // because 0 is a number that a plain truth test would drop.
  const log = {
    deviceId,
    deviceName: settings?.name || "Outputs",
    unit: owner?.controllerDeviceId && owner.id !== undefined ? { controllerId: owner.controllerDeviceId, id: owner.id } : undefined,
  };

  return (
    <ConfigureCard title={`Unit - ${settings?.name ?? ""}`}>
      <Stack direction="row" sx={{ flexWrap: "wrap", rowGap: 2, columnGap: 6 }}>
        <InfoItem title="Model" value={status?.model} />
        <InfoItem title="Mac" value={status?.mac} />
        <InfoItem title="State" value={status?.unit_state?.toUpperCase()} />
        <InfoItem title="Version" value={status?.version} />
      </Stack>
      <Typography component="h3" variant="subtitle2" sx={{ mt: 3, mb: 1 }}>
        Logs
      </Typography>
      <Stack direction="row" sx={{ gap: 1.5 }}>
        <DownloadCastlineLogs {...log} isZipDownload />
        <ClearCastlineLogs {...log} />
      </Stack>
    </ConfigureCard>
  );
}

/**
 * The kind is included so that `group_rx 3` and `group_tx 3` stay apart. The name is not, so a
 * rename keeps the choice.
 */
const keyOf = ({ type, id }: UnitGroup) => `${type} ${id}`;

function Groups({ unit, groups }: { unit: CastlineUnit; groups: UnitGroup[] }) {
  const [chosenKey, setChosenKey] = useState<string>();
  // Before the first click, or when the chosen group is gone, this is the first entry: an output
  // if there is one, as outputs are loaded first.
  const chosen = groups.find((group) => keyOf(group) === chosenKey) ?? groups[0];
  const { run, isBusy } = useCommand();

  // `chosen` is also the record that the form's values come from. `saveGroup` compares the two to
  // tell what was edited, so both must be of the same group.
  const save = (values: GroupValues) =>
    run({ send: () => saveGroup(unit, chosen, values), success: "Settings saved", failure: "Unable to save settings" });

  // No other group during a save: a failure must find what was typed, and a way back must not find the old values.
  const entries = (kind: GroupKind) =>
    groups
      .filter(({ type }) => type === kind)
      .map((group) => (
        <ListItem key={group.id} disablePadding>
          <ListItemButton
            selected={group === chosen}
            aria-current={group === chosen}
            disabled={isBusy}
            onClick={() => setChosenKey(keyOf(group))}
          >
            <ListItemText primary={group.settings.name} sx={{ overflowWrap: "anywhere" }} />
          </ListItemButton>
        </ListItem>
      ));

  // The form's key changes with the choice, which discards the old form's state. After a save the
  // key is the same, so the form stays mounted and receives the new record.
  return (
    <Box sx={{ display: "grid", gap: 3, alignItems: "start", gridTemplateColumns: { xs: "minmax(0, 1fr)", md: "240px minmax(0, 1fr)" } }}>
      <Paper elevation={2}>
        <List aria-label="Outputs and inputs" sx={{ "& .MuiListSubheader-root": { fontWeight: "bold", color: "text.primary" } }}>
          <ListSubheader disableSticky>Outputs</ListSubheader>
          {entries("group_rx")}
          <ListSubheader disableSticky>Inputs</ListSubheader>
          {entries("group_tx")}
        </List>
      </Paper>
      <GroupForm key={keyOf(chosen)} controllerId={unit.controllerDeviceId ?? ""} group={chosen} isSaving={isBusy} onSubmit={save} />
    </Box>
  );
}
