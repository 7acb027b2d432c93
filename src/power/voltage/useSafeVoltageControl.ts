/*
 * Holds the state and the writes behind the safe voltage control. A handler either starts a write
 * at once or stores a question whose confirm starts it. Both ways lead through updateSafeVoltage,
 * which runs the write as a command and clears the question on success. The switch writes one
 * record, whereas the select writes the voltage, then the thresholds if it finds a range, and then
 * resets the outlets and waits for them.
 */
import { useState } from "react";
import { useDevice } from "~/device-page/DeviceContext";
import { isUnreachable } from "~/services/devices/ConnectionState";
import { isFirstLoad } from "~/services/isFirstLoad";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useCommand } from "~/ui/writes/useCommand";
import { useWaitSeconds } from "~/ui/writes/useWaitSeconds";
import { usePostVoltaroResetalloutletsV1Mutation } from "../outlets/outlets.slice";
import {
  storedSafeVoltage,
  storedThresholds,
  useSafeVoltageQuery,
  useUpdatePowerThresholdsMutation,
  useUpdateSafeVoltageMutation,
} from "./voltage.slice";
import { fullBands, NO_VOLTAGE_SELECTED, rangeOf, SAFE_VOLTAGE_DISABLED, type SafeVoltage } from "./voltageRanges";

/** The outlets take up to this long to come back on. */
const OUTLET_RETURN_SECONDS = 30;

export type SafeVoltageQuestion = { type: "range" | "disabled"; resetsOutlets: boolean; confirm(): void };

/** What stands behind the switch of a domestic unit and the select of an international one. */
export function useSafeVoltageControl(deviceId: string) {
  const device = useDevice();
  const read = useSafeVoltageQuery(deviceId);
  const [putSafeVoltage] = useUpdateSafeVoltageMutation();
  const [putThresholds] = useUpdatePowerThresholdsMutation();
  const [resetAllOutlets] = usePostVoltaroResetalloutletsV1Mutation();
  const [question, setQuestion] = useState<SafeVoltageQuestion>();
  const { enqueueSuccessSnackbar } = useSnackbar();
  const command = useCommand();
  const wait = useWaitSeconds();
  const stored = storedSafeVoltage(deviceId);

  /** `send` answers false when the user has left before it was over. */
  async function updateSafeVoltage(send: () => Promise<boolean>) {
    // The success message is raised inside `send` and not given to the command, so that an answer
    // of false stays silent without counting as a failure.
    const isUpdated = await command.run({
      async send() {
        if (await send()) enqueueSuccessSnackbar("Safe Voltage settings updated");
      },
      failure: "Unable to update Safe Voltage settings. Please try again.",
      thenRead: stored,
    });
    // Without success the question is kept. The dialog is closed just while the command is busy,
    // so it opens again and the user can retry or cancel.
    if (isUpdated) setQuestion(undefined);
  }

  async function switchTo(safeVoltageControl: boolean) {
    // The record is written whole, so the stored voltage is sent back along with the new flag, or
    // 0 if there is none.
    await stored.change(({ safeVoltageValue = 0 }) => putSafeVoltage({ safeVoltageControl, safeVoltageValue, deviceId }).unwrap());
    return true;
  }

  async function changeInputVoltage(safeVoltageValue: number) {
    const { ranges = [] } = device;
    // A voltage that matches no range, as when safe voltage is being disabled, is looked up again
    // as 0. If that finds nothing either, the thresholds are left as they are.
    const range = rangeOf(ranges, safeVoltageValue) ?? rangeOf(ranges, 0);
    const safeVoltageControl = safeVoltageValue !== SAFE_VOLTAGE_DISABLED;
    const writeVoltage = () => stored.write(() => putSafeVoltage({ safeVoltageControl, safeVoltageValue, deviceId }).unwrap());

    if (range) {
      // The thresholds are read first, so that a failure there leaves the unit as it was.
      await storedThresholds(deviceId).change(async (fresh) => {
        await writeVoltage();
        await putThresholds({ ...fresh, ...fullBands(range), deviceId }).unwrap();
      });
    } else {
      await writeVoltage();
    }
    // The reset comes last because the new voltage takes effect through it. A failed write above
    // throws before this line, so the outlets are not interrupted for a setting that was not
    // stored.
    await resetAllOutlets({ deviceId }).unwrap();
    return wait(OUTLET_RETURN_SECONDS);
  }

  function handleSwitchToggle(isOn: boolean) {
    const confirm = () => updateSafeVoltage(() => switchTo(isOn));
    // Turning safe voltage on needs no consent; turning it off waits for the dialog.
    if (isOn) confirm();
    else setQuestion({ type: "disabled", resetsOutlets: false, confirm });
  }

  function handleSelectChange(volts: number) {
    // Number("") is 0 and Number of other text is NaN, so both stop here, as does the "No Voltage
    // Selected" entry, which is not a setting to write.
    if (!volts || volts === NO_VOLTAGE_SELECTED) return;
    const confirm = () => updateSafeVoltage(() => changeInputVoltage(volts));
    setQuestion({ type: volts === SAFE_VOLTAGE_DISABLED ? "disabled" : "range", resetsOutlets: true, confirm });
  }

  // The unit's record holds what was last heard of it.
  const safeVoltage: SafeVoltage = read.currentData ?? device;
  // Before the first answer the value comes from the device record, so something can be shown.
  // isDisabled stays true until currentData is there, so that nobody edits on the strength of that
  // older value.
  return {
    safeVoltage,
    isUnread: isFirstLoad(read),
    isBusy: command.isBusy,
    isDisabled: command.isBusy || !read.currentData || isUnreachable(device.connectionState),
    question,
    closeDialog: () => setQuestion(undefined),
    handleSwitchToggle,
    handleSelectChange,
  };
}
