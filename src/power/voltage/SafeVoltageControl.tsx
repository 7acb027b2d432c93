/*
 * Shows a unit's safe voltage setting and lets the user change it, by a switch on a domestic unit
 * and by a select on an international one. Both get their value and handlers from a single
 * useSafeVoltageControl call, so they share its busy state and its question. A change that needs
 * consent sets the question, which brings up the dialog, and the write starts from there.
 */
import CircularProgress from "@mui/material/CircularProgress";
import Switch from "@mui/material/Switch";
import { useDevice } from "~/device-page/DeviceContext";
import { BehindProgress } from "~/ui/feedback/BehindProgress";
import { TextField } from "~/ui/form/TextField";
import { SafeVoltageDialog } from "./SafeVoltageDialog";
import { useSafeVoltageControl } from "./useSafeVoltageControl";
import { isWhole, NO_VOLTAGE_SELECTED, SAFE_VOLTAGE_DISABLED, shownInputVoltage } from "./voltageRanges";

type Control = ReturnType<typeof useSafeVoltageControl>;

export function SafeVoltageControl({ deviceId, areOutletsDisabled = false }: { deviceId: string; areOutletsDisabled?: boolean }) {
  const { connectionState, international } = useDevice();
  const control = useSafeVoltageControl(deviceId);
  // A missing connection state counts as unread even when the safe voltage has arrived, so the
  // spinner stays and the dialog can't open.
  const isUnread = !connectionState || control.isUnread;
  const field = international ? <InputVoltageSelect {...{ control, areOutletsDisabled }} /> : <SafeVoltageSwitch control={control} />;
  return (
    <>
      {isUnread ? (
        <CircularProgress size={28} aria-label="Loading" data-testid="progress" />
      ) : (
        <BehindProgress isBusy={control.isBusy}>{field}</BehindProgress>
      )}
      {control.question && (
        <SafeVoltageDialog open={!isUnread && !control.isBusy} question={control.question} onClose={control.closeDialog} />
      )}
    </>
  );
}

/**
 * The switch shows the setting that was read, not the click. It stays on while the dialog asks
 * about turning it off, and cancelling needs no undo.
 */
function SafeVoltageSwitch({ control }: { control: Control }) {
  return (
    <Switch
      data-testid="SafeVoltage-Switch"
      checked={Boolean(control.safeVoltage.safeVoltageControl)}
      disabled={control.isDisabled}
      onChange={(_, isOn) => control.handleSwitchToggle(isOn)}
      slotProps={{ input: { "aria-label": "Safe Voltage" } }}
    />
  );
}

function InputVoltageSelect({ control, areOutletsDisabled }: { control: Control; areOutletsDisabled: boolean }) {
  const { ranges = [] } = useDevice();
  const shown = shownInputVoltage(control.safeVoltage);
  // A range without a nominal voltage is dropped, because flatMap flattens the empty array away.
  // One with a nominalVoltage of 230 and a max of [207, 253] becomes the option 230, labelled
  // "207V - 253V".
  const voltages = ranges.filter(isWhole).flatMap(({ nominalVoltage, safeVoltage: { max } }) => {
    return nominalVoltage ? { value: nominalVoltage, label: `${max[0]}V - ${max[1]}V`, disabled: areOutletsDisabled } : [];
  });
  // "Disabled" does not follow areOutletsDisabled, so it can still be chosen when outlets that are
  // off lock the voltages.
  const options = [...voltages, { value: SAFE_VOLTAGE_DISABLED, label: "Disabled" }];
  // A select whose value matches none of its options would look blank. A value of 240 without a
  // range of its own is therefore added to the list as "240V".
  const unlisted = { value: shown, label: shown === NO_VOLTAGE_SELECTED ? "No Voltage Selected" : `${shown}V` };
  return (
    <TextField
      select
      native={false}
      data-testid="SafeVoltage-Select"
      options={options.some(({ value }) => value === shown) ? options : [...options, unlisted]}
      value={shown}
      disabled={control.isDisabled}
      onChange={(event) => control.handleSelectChange(Number(event.target.value))}
      slotProps={{ htmlInput: { "aria-label": "Input voltage" } }}
      sx={{ width: 200 }}
    />
  );
}
