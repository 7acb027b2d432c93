/*
 * Lets the gain of an XLR plate be set with a slider whose marks are made for -80 to 0 dB. Both
 * the value and the write come from `useAurixXlr`, and a change hands over the gain alone. The
 * slider is barred during the first load and while the device is unreachable.
 */
import Box from "@mui/material/Box";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { isUnreachable } from "~/services/devices/ConnectionState";
import { SetupSlider } from "../setup/setupControls";
import { unitMarks } from "../unitMarks";
import { PlateRow } from "./PlateRow";
import { useAurixXlr } from "./plateSettings";

/**
 * Without `data` the slider gets no value; a record that lacks a gain shows as 0 dB.
 */
export default function AurixGainWidget({ deviceId, deviceDetails }: WidgetProps) {
  const { read, data, isLoading, postAurixXlr } = useAurixXlr({ deviceId });
  return (
    <PlateRow read={read} title="Gain" description="Increase or decrease signal strength" columns={4}>
      {/* The row's title is the visible label; the hidden one names the slider and its number box. */}
      <Box sx={{ flex: 1, "& .MuiTypography-caption": { display: "none" } }}>
        <SetupSlider
          label="Gain"
          marks={unitMarks(-80, 0, "dB")}
          value={data && (data.gain ?? 0)}
          disabled={isLoading || isUnreachable(deviceDetails.connectionState)}
          onChange={(gain) => postAurixXlr({ gain })}
        />
      </Box>
    </PlateRow>
  );
}
