/*
 * Lays out the names, identity and log buttons at the head of a configure page. The name fields
 * register with the surrounding form under group_rx and group_tx, so that form's save carries
 * them, while the identity values are only displayed. Both log buttons get the same device, unit
 * and name, derived once from the details.
 */
import Box, { type BoxProps } from "@mui/material/Box";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { FormField } from "~/ui/form/FormField";
import { InfoItem } from "~/ui/text/InfoItem";
import { sxList } from "~/ui/theme/sxList";
import { nameFieldProps } from "../controller/castlineRecords";
import { ClearCastlineLogs, DownloadCastlineLogs } from "../logs/CastlineLogButtons";
import { CONTROLLER_LOG_NAME } from "../logs/castlineLogs";

type Details = Partial<Record<"model" | "macAddress" | "firmware" | "serviceTag" | "status" | "rxName" | "txName", string>>;

type Props = BoxProps & {
  /** Without either name it describes the controller. */
  details: Details;
  /** The controller's. */
  deviceId: string;
  /**
   * Left out for the controller itself; passed on unchanged to both log buttons.
   */
  unitId?: number;
  /** Stands over the log buttons. */
  actionsLabel: string;
};

/** The head of a configure page: names, identity and logs. It stands inside a `CastlineConfigureForm`. */
export function CastlineDeviceInfo({ details, deviceId, unitId, actionsLabel, sx, ...boxProps }: Props) {
  // The two defaults are needed because includes and replaceAll are called on these values below;
  // the others may stay undefined.
  const { model = "", macAddress = "", firmware, serviceTag, status, rxName, txName } = details;
  const hasNames = Boolean(rxName || txName);
  // With neither name given, the log is named after the controller: the MAC "AA:BB:CC:00:11:22"
  // adds "AABBCC001122" to the prefix.
  const log = { deviceId, unitId, deviceName: rxName ?? txName ?? `${CONTROLLER_LOG_NAME}${macAddress.replaceAll(":", "")}` };
  // Two empty names switch the zip off, but two missing names do not: "JD-512-RX" with rxName "TV"
  // gives true, and with both names "" gives false.
  const hasDetailedLog = model.includes("512") && !(rxName === "" && txName === "");
  // The second column exists only beside name fields. The zero minimum lets a column shrink below
  // the width of its content.
  const columns = { xs: "minmax(0, 1fr)", md: `repeat(${hasNames ? 2 : 1}, minmax(0, 1fr))` };

  return (
    <Box {...boxProps} sx={[{ display: "grid", gap: 3, gridTemplateColumns: columns }, ...sxList(sx)]}>
      {hasNames && (
        // Without a name there would be no field to enter one again.
        <Stack sx={{ gap: 2 }}>
          {rxName && <FormField {...nameFieldProps} required name="group_rx.settings.name" label="Output Name" defaultValue={rxName} />}
          {txName && <FormField {...nameFieldProps} required name="group_tx.settings.name" label="Input Name" defaultValue={txName} />}
        </Stack>
      )}
      <Stack sx={{ gap: 3 }}>
        <Box
          sx={{
            display: { xs: "grid", sm: "flex" },
            gridTemplateColumns: "1fr 1fr",
            flexWrap: "wrap",
            rowGap: 2,
            columnGap: { xs: 2, sm: 6 },
          }}
        >
          <InfoItem title="model" value={model} />
          <InfoItem title="mac address" value={macAddress} />
          <InfoItem title="firmware" value={firmware} />
          {serviceTag && <InfoItem title="service tag" value={serviceTag} />}
          {status && <InfoItem title="status" value={status.toUpperCase()} />}
        </Box>
        <div>
          <Typography component="h3" variant="caption" color="textSecondary" sx={{ display: "block", mb: 1, textTransform: "uppercase" }}>
            {actionsLabel}
          </Typography>
          <Stack direction={{ xs: "column", sm: "row" }} sx={{ flexWrap: "wrap", gap: 1.5 }}>
            <DownloadCastlineLogs {...log} isZipDownload={hasDetailedLog} />
            <ClearCastlineLogs {...log} />
          </Stack>
        </div>
      </Stack>
    </Box>
  );
}
