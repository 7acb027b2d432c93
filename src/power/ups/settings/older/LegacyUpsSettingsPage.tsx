/*
 * Edits the alarm and outlet priorities in the oldest form, without offering a voltage range. The
 * settings are read once and become the defaults of uncontrolled fields. On submit, the flat form
 * values are turned back into a list of outlets, and alarm and configuration are written side by
 * side. A dialog then confirms the save, and closing it leaves the page.
 */
import Box from "@mui/material/Box";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { useDevice } from "~/device-page/DeviceContext";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { useSavedAlert } from "~/ui/dialogs/useSavedAlert";
import { FormActions } from "~/ui/form/FormActions";
import { Card } from "~/ui/older/Card";
import { LegacySelect } from "~/ui/older/fields/LegacySelect";
import { LegacySwitch } from "~/ui/older/fields/LegacySwitch";
import { LegacyForm } from "~/ui/older/form/LegacyForm";
import { ToggleCard } from "~/ui/setting-rows/ToggleCard";
import { ToggleRow } from "~/ui/setting-rows/ToggleRow";
import { SettingsPage } from "~/ui/writes/SettingsPage";
import { type DisconnectOption, upsPriorityOptions } from "../../upsConfig.slice";
import { type OutletPriorityRow, readUpsSettings, type UpsSettingsValues } from "../upsSettings";
import { useUpsWrites } from "../useUpsWrites";

export function LegacyUpsSettingsPage() {
  const { deviceId } = useDevice();
  const { url } = useDeviceMatch();
  return (
    <SettingsPage
      title="UPS Settings"
      description="Configure Voltaro UPS settings"
      backTo={`${url}/configure`}
      read={() => readUpsSettings(deviceId)}
      failureText="The UPS settings could not be read."
    >
      {(stored, leave) => <LegacyUpsForm stored={stored} onDone={leave} />}
    </SettingsPage>
  );
}

/** Each outlet's choice stands under its number. */
type Values = { alarmEnabled: boolean } & Record<number, DisconnectOption>;

function LegacyUpsForm({ stored, onDone }: { stored: UpsSettingsValues; onDone(): void }) {
  const { writeAlarm, writeConfig } = useUpsWrites();
  const announceSaved = useSavedAlert(onDone);

  async function save(values: Values) {
    // Fields are named by outlet number, so the value under 5 becomes { number: 5,
    // disconnectOption: "25%" }. An outlet without a value is later passed over by withPriorities,
    // which keeps the unit's own priority.
    const outlets = stored.outlets.map(({ number }) => ({ number, disconnectOption: values[number] }));
    // The two writes may finish in either order. If one fails, the confirmation is not reached,
    // though the other may already have taken effect. The explicit undefined range overrides the
    // fresh one, so JSON leaves it out of the request.
    await Promise.all([writeAlarm(values.alarmEnabled, stored), writeConfig({ outlets, voltageRange: undefined }, stored)]);
    announceSaved("Your UPS settings have been saved successfully.");
  }

  return (
    <LegacyForm onSubmit={save}>
      <Card noPadding>
        <ToggleCard noBorder name="alarmEnabled" title="UPS Alarm on Power Loss" defaultChecked={stored.upsAlarmEnabled} />
      </Card>
      <Typography variant="h2" sx={{ my: 3 }}>
        Outlets
      </Typography>
      <Card noPadding>
        {stored.outlets.map((outlet) => (
          <LegacyOutletUpsConfigRow key={outlet.number} outletData={outlet} />
        ))}
      </Card>
      <FormActions rightAligned onCancel={onDone} />
    </LegacyForm>
  );
}

/**
 * "DISABLED" is left out because the row's switch expresses it; an enabled outlet can only pick a
 * real level.
 */
const disconnectLevels = upsPriorityOptions.filter(({ id }) => id !== "DISABLED").map(({ id, label }) => ({ value: id, name: label }));
const onlyDisabled = [{ value: "DISABLED", name: "Disabled" }];

/**
 * The switch itself is not submitted. It only decides what the select holds, and the select's
 * value is what gets saved.
 */
function LegacyOutletUpsConfigRow({ outletData: { number, name, disconnectOption } }: { outletData: OutletPriorityRow }) {
  const wasDisabled = disconnectOption === "DISABLED";
  const [isEnabled, setIsEnabled] = useState(!wasDisabled);
  // An outlet that was disabled has no earlier level to return to, so switching it on proposes
  // 25%. One loaded at 50% starts at 50%. A missing priority does not count as disabled, so that
  // row starts enabled with no level chosen.
  const initialLevel = wasDisabled ? "25%" : disconnectOption;
  return (
    <ToggleRow
      role="group"
      aria-label={`Outlet ${number}`}
      data-checked={isEnabled}
      sx={{ gridTemplateColumns: { xs: "auto 1fr", md: "auto 1fr 1fr" }, rowGap: 2, pb: 0 }}
    >
      <LegacySwitch label="Enable" checked={isEnabled} onChange={setIsEnabled} />
      <div>
        <Typography variant="body2" component="h3" color="textSecondary">
          Outlet
        </Typography>
        <Typography>{`${number}\u00a0${name}`}</Typography>
      </div>
      <Box sx={{ gridColumn: { xs: "1 / -1", md: "auto" } }}>
        <LegacySelect
          key={String(isEnabled)}
          name={number}
          label="UPS Priority"
          disabled={!isEnabled}
          defaultValue={isEnabled ? initialLevel : "DISABLED"}
          getItemList={() => (isEnabled ? disconnectLevels : onlyDisabled)}
        />
      </Box>
    </ToggleRow>
  );
}
