/*
 * Shows a device's switches together with its band mode and PoE mode, either as form fields or as
 * plain values. The index in the form decides which: with it the fields are bound to the draft,
 * without it the values come from the device's current settings. Both views take their switches
 * from one list, so the same ones appear in reading and in editing. A change of the band mode has
 * to be confirmed, and a refusal puts the former mode back.
 */
import WarningIcon from "@mui/icons-material/Warning";
import Stack from "@mui/material/Stack";
import { useFormContext, useWatch } from "react-hook-form";
import { isConfirmed } from "~/ui/dialogs/isConfirmed";
import { useDialogAsync } from "~/ui/dialogs/useDialogAsync";
import { FormField } from "~/ui/form/FormField";
import { Explanation } from "~/ui/text/Explanation";
import { isAxFamily, WirelessFamily } from "../../site/WirelessFamily";
import type { AccessPointItem } from "../AccessPointItem";
import type { AccessPointsFormValues } from "../AccessPointsFormValues";
import type { BandOperationMode } from "../radios/OrbRadioTemplate";
import { CaptionedValue } from "./ReadOnlyChannelRow";

const modeLabels: Record<BandOperationMode, string> = { Dual: "Dual-band", Tri: "Tri-band" };
/**
 * Derived from the labels, so the select and the read-only text can't differ. The first option is
 * `{ value: "Dual", label: "Dual-band" }`.
 */
const modeOptions = Object.entries(modeLabels).map(([value, label]) => ({ value, label }));
/**
 * Keyed by the mode that is being switched to, so "Dual" warns of losing 6 GHz.
 */
const modeWarnings = {
  Dual: "This will disable the 6GHz radio band and disconnect any clients connected 6GHz band, while 2.4GHz and 5GHz remain active. Additionally, the Dual/Tri Band Mode will reboot the AP, the mesh connection will also be disconnected when rebooting.",
  Tri: "Modifying the Dual/Tri Band Mode will reboot the AP, the mesh connection will also be disconnected when rebooting.",
};

/**
 * `field` names the value in the form draft and `isOn` is the value on the device. They are not
 * stored alike: the draft has a flat `hasDFS`, while the device keeps `dfs` under its 5 GHz band.
 * A new switch needs both. For QVA the list comes down to Fast Roaming, as long as `isAxFamily`
 * does not include it.
 */
function switchesOf({ deviceFamily: family, connected, metadata, currentSettings: settings }: AccessPointItem) {
  const isQva = family === WirelessFamily.QVA;
  // The mixed family holds devices of both generations, so there the device's own metadata
  // decides. The result need not be a boolean, as the filter tests only whether it is truthy.
  const hasPsc = family === WirelessFamily.AX7 || (family === WirelessFamily.AXMIXED && metadata.wireless?.wifi7);
  return [
    { label: "LED", testId: "led-switch", field: "enableLED", isOn: settings.enableLED, isShown: connected && !isQva },
    { label: "DFS", testId: "dfs-switch", field: "hasDFS", isOn: settings.band5?.dfs, isShown: isAxFamily(family) },
    { label: "PSC", testId: "psc-switch", field: "hasPSC", isOn: settings.band6?.psc, isShown: hasPsc },
    {
      label: "Fast Roaming",
      testId: "fast-roaming-switch",
      field: "fastRoamingEnabled",
      isOn: settings.fastRoamingEnabled,
      isShown: isQva,
    },
  ].filter(({ isShown }) => isShown);
}

type Props = { radioItem: AccessPointItem; radioNum: number; disabled: boolean };

/** Without a `radioNum` they are only shown. */
export function AccessPointToggles({ radioItem, radioNum, disabled }: Omit<Props, "radioNum"> & { radioNum?: number }) {
  return (
    <Stack data-testid="access-points-card-toggle-edit" sx={{ gap: radioNum === undefined ? 1 : 0 }}>
      {radioNum === undefined ? <ToggleValues radioItem={radioItem} /> : <ToggleFields {...{ radioItem, radioNum, disabled }} />}
    </Stack>
  );
}

function ToggleFields({ radioItem, radioNum, disabled }: Props) {
  const { setValue } = useFormContext<AccessPointsFormValues>();
  const { open } = useDialogAsync();
  // A device without Orb settings gives an empty object, so both selects are left out and only the
  // switches remain.
  const { bandSetting, poeMode, availablePoeModes } = radioItem.currentSettingsOrb ?? {};
  const modeField = `data.${radioNum}.currentSettingsOrb.bandSetting` as const;
  // Holds the mode as of this render. `confirmMode` closes over it, so the former value is still
  // at hand after the dialog, when the form already has the new one.
  const modeBefore = useWatch<AccessPointsFormValues, typeof modeField>({ name: modeField });

  // Runs after a choice in the select, not before it. Going from "Tri" to "Dual" shows the warning
  // for "Dual".
  async function confirmMode(mode: BandOperationMode) {
    const question = open({
      variant: "confirm",
      color: "warning",
      titleContent: `Change Band Operation Mode to ${modeLabels[mode]}?`,
      content: modeWarnings[mode],
      confirmButtonContent: "Confirm",
      closeButtonContent: "Cancel",
    });
    // Anything but a confirmation restores the former mode: a refused change from "Tri" to "Dual"
    // ends at "Tri". Reading the form here instead of `modeBefore` would give back the very mode
    // that was refused.
    if (!(await isConfirmed(question))) setValue(modeField, modeBefore);
  }

  return (
    <>
      {bandSetting && (
        <FormField
          select
          name={modeField}
          label="Band Operation Mode"
          data-testid="band-operation-mode"
          options={modeOptions}
          disabled={disabled}
          onValueChange={(mode) => confirmMode(mode as BandOperationMode)}
          sx={{ mt: 2, mb: 1 }}
        />
      )}
      {switchesOf(radioItem).map(({ label, testId, field }) => (
        <FormField
          key={field}
          type="switch"
          name={`data.${radioNum}.currentSettings.${field}`}
          label={label}
          data-testid={testId}
          disabled={disabled}
        />
      ))}
      {poeMode && availablePoeModes && (
        <FormField
          select
          name={`data.${radioNum}.currentSettingsOrb.poeMode`}
          label="PoE Mode"
          data-testid="poe-mode"
          options={availablePoeModes.map((mode) => ({ value: mode, label: mode }))}
          disabled={disabled || availablePoeModes.length < 2}
          sx={{ mt: 2 }}
        />
      )}
    </>
  );
}

const lowPowerWarning = (
  <>
    This Access Point is receiving insufficient power,
    <br />
    &emsp;which may limit its performance and functionality
  </>
);

/**
 * A band mode without a label is shown as it came, and a switch whose value is missing reads
 * "Disabled". The power status names the PoE mode only when that is automatic, in any case of
 * letters: "Auto" with "802.3at" becomes "Auto (802.3at)", while another mode leaves the bare
 * status. The warning about low power sits inside that row, so without a power status it is not
 * shown either.
 */
function ToggleValues({ radioItem }: { radioItem: AccessPointItem }) {
  const { bandSetting, poeMode, poeWarning, powerStatus } = radioItem.currentSettingsOrb ?? {};
  return (
    <>
      {bandSetting && <CaptionedValue caption="Band Operation Mode:">{modeLabels[bandSetting] ?? bandSetting}</CaptionedValue>}
      {switchesOf(radioItem).map(({ label, isOn }) => (
        <CaptionedValue key={label} caption={`${label}:`}>
          {isOn ? "Enabled" : "Disabled"}
        </CaptionedValue>
      ))}
      {powerStatus && (
        <CaptionedValue caption="Power Status:">
          {poeMode?.toLowerCase() === "auto" ? `${poeMode} (${powerStatus})` : powerStatus}
          {poeWarning && (
            <Explanation title={lowPowerWarning}>
              <WarningIcon
                role="img"
                aria-hidden={false}
                aria-label="Insufficient power"
                tabIndex={0}
                color="warning"
                sx={{ fontSize: 16 }}
              />
            </Explanation>
          )}
        </CaptionedValue>
      )}
    </>
  );
}
