/*
 * Switches NFC pairing on the Bluetooth plate, saving that one field through `useAurixBluetooth`.
 */
import Switch from "@mui/material/Switch";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { PlateRow } from "./PlateRow";
import { useAurixBluetooth } from "./plateSettings";

/**
 * The switch is on for a stored `true` alone, so it stays controlled and off while the settings
 * are absent. It is barred during the first load.
 */
export default function AurixNfcPairingWidget({ deviceId }: WidgetProps) {
  const { read, data, isLoading, setAurixBluetooth } = useAurixBluetooth({ deviceId });
  return (
    <PlateRow read={read} title="NFC Pairing" description="Enable or disable short range wireless communication between devices">
      <Switch
        size="small"
        checked={data?.isNfcPairingEnabled === true}
        disabled={isLoading}
        onChange={(_, isNfcPairingEnabled) => setAurixBluetooth({ isNfcPairingEnabled })}
        slotProps={{ input: { role: "switch", "aria-label": "NFC Pairing" } }}
      />
    </PlateRow>
  );
}
