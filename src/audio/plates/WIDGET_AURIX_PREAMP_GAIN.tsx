/*
 * Offers the fixed preamp gain steps of an XLR plate and saves the chosen one through
 * `useAurixXlr`. The choice is barred during the first load and while the device is unreachable.
 */
import type { WidgetProps } from "~/device-page/WidgetProps";
import { isUnreachable } from "~/services/devices/ConnectionState";
import { SettingSelect } from "../SettingControls";
import { PlateRow } from "./PlateRow";
import { useAurixXlr } from "./plateSettings";

const gains = [0, 12, 24, 36, 51].map((value) => ({ value, label: `${value}db` }));

/**
 * A record without a preamp gain shows as 0db; without any record nothing is selected.
 */
export default function AurixPreampGainWidget({ deviceId, deviceDetails }: WidgetProps) {
  const { read, data, isLoading, postAurixXlr } = useAurixXlr({ deviceId });
  return (
    <PlateRow read={read} title="Preamp Gain" description="Change the preamp gain">
      <SettingSelect
        fullWidth
        label="Gain"
        options={gains}
        value={data && (data.preampGain ?? 0)}
        disabled={isLoading || isUnreachable(deviceDetails.connectionState)}
        onChange={(preampGain) => postAurixXlr({ preampGain })}
      />
    </PlateRow>
  );
}
