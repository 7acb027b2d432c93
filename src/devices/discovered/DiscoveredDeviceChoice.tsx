import Box from "@mui/material/Box";
import Stack from "@mui/material/Stack";
import { styled } from "@mui/material/styles";
import Typography from "@mui/material/Typography";
import { countText } from "~/services/format/pluralize";
import type { DiscoveredDevice } from "~/services/slices/discoveredDevices.slice";
import { Checkbox } from "~/ui/form/Checkbox";
import { TruncatedText } from "~/ui/text/TruncatedText";

type Props = {
  devices: DiscoveredDevice[];
  /** The open location, which counts as the source of the devices that are claimed nowhere. */
  hereId: string;
  sourceIds: string[];
  onChange: (sourceIds: string[]) => void;
};

const Label = styled("label")({ display: "flex", alignItems: "center", flex: 1, minWidth: 0, cursor: "pointer" });

/** The service takes devices over by the location they come from, so the rows of one location are chosen together. */
export function DiscoveredDeviceChoice({ devices, hereId, sourceIds, onChange }: Props) {
  const sourceOf = (device: DiscoveredDevice) => device.locationId || hereId;

  function choose(sourceId: string, isChosen: boolean) {
    onChange(isChosen ? [...sourceIds, sourceId] : sourceIds.filter((id) => id !== sourceId));
  }

  return (
    <>
      <Stack direction="row" sx={{ justifyContent: "space-between", mb: 1 }}>
        <Typography variant="body2">Device(s)</Typography>
        <Typography variant="body2" color="textSecondary">
          {countText(devices.length, "device")}
        </Typography>
      </Stack>
      <Box role="group" aria-label="Devices" sx={{ maxHeight: 200, overflowY: "auto", border: 1, borderColor: "divider", borderRadius: 1 }}>
        <Label>
          <Checkbox checked={sourceIds.length === devices.length} onChange={(_, all) => onChange(all ? devices.map(sourceOf) : [])} />
          <Typography variant="body2">Select All Devices</Typography>
        </Label>
        {devices.map((device) => (
          <Stack key={device.macAddress} direction="row" sx={{ alignItems: "center", gap: 2, pr: 2 }}>
            <Label>
              <Checkbox checked={sourceIds.includes(sourceOf(device))} onChange={(_, isChosen) => choose(sourceOf(device), isChosen)} />
              <Stack direction={{ xs: "column", sm: "row" }} sx={{ minWidth: 0, columnGap: 1, py: 0.5 }}>
                <TruncatedText showTooltip>{device.model || "Unknown Model"}</TruncatedText>{" "}
                <TruncatedText showTooltip color="textSecondary" sx={{ flex: "none" }}>{`(${device.macAddress})`}</TruncatedText>
              </Stack>
            </Label>
            <TruncatedText showTooltip sx={{ maxWidth: "30%" }}>
              {device.locationName}
            </TruncatedText>
          </Stack>
        ))}
      </Box>
    </>
  );
}
