/*
 * Lets the time for which the pair button must be held be chosen from three fixed values and saves
 * it with the Bluetooth plate's settings.
 */
import type { WidgetProps } from "~/device-page/WidgetProps";
import { SettingSelect } from "../SettingControls";
import { PlateRow } from "./PlateRow";
import { useAurixBluetooth } from "./plateSettings";

const holdTimes = [3, 5, 10].map((value) => ({ value, label: `${value} seconds` }));

export default function AurixPairButtonHoldWidget({ deviceId }: WidgetProps) {
  const { read, data, setAurixBluetooth } = useAurixBluetooth({ deviceId });
  // A stored time outside the list, such as 4, shows as 3 seconds. That is display only: nothing
  // is written until a choice is made.
  const shown = holdTimes.find(({ value }) => value === data?.pairButtonHoldTime) ?? holdTimes[0];
  return (
    <PlateRow
      read={read}
      title="Pair Button Hold"
      description="Set the length of time you must hold the pair button for the panel to enter pairing mode"
    >
      <SettingSelect
        fullWidth
        label="Hold Time"
        options={holdTimes}
        value={data && shown.value}
        onChange={(pairButtonHoldTime) => setAurixBluetooth({ pairButtonHoldTime })}
      />
    </PlateRow>
  );
}
