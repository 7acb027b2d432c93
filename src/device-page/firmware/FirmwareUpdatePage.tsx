/*
 * Shows which firmware a device has and which it can get, and lets the user install it. The
 * device's record and the firmware details are read separately; firmwareOffer turns the details
 * into the flags that choose the question and the buttons, and the form hands both readings to
 * useApplyFirmware, which asks again, queues the job and leaves. A system update is passed on to a
 * page of its own.
 */
import Stack from "@mui/material/Stack";
import Table from "@mui/material/Table";
import TableBody from "@mui/material/TableBody";
import TableCell from "@mui/material/TableCell";
import TableContainer from "@mui/material/TableContainer";
import TableHead from "@mui/material/TableHead";
import TableRow from "@mui/material/TableRow";
import Typography from "@mui/material/Typography";
import { useQuery } from "@tanstack/react-query";
import { Navigate } from "react-router";
import type { DeviceFacts } from "~/services/devices/deviceDetails";
import { CollapseCard } from "~/ui/cards/CollapseCard";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { FormActions } from "~/ui/form/FormActions";
import { FormV2 } from "~/ui/form/FormV2";
import { LegacyProgress } from "~/ui/older/LegacyProgress";
import { PageBase } from "~/ui/page/PageBase";
import { buildDeviceActionId } from "../header/buildDeviceActionId";
import { useDeviceFacts } from "../record/useDeviceFacts";
import { useDeviceMatch } from "../useDeviceMatch";
import { type FirmwareDetails, firmwareOffer, getFirmwareDetails } from "./firmwareDetails";
import { ReleaseNotes } from "./ReleaseNotes";
import { useApplyFirmware } from "./useApplyFirmware";

/**
 * All hooks stand above the early returns, because React needs the same hooks in the same order on
 * each render, also while the data is still missing.
 */
export function FirmwareUpdatePage() {
  const { url, params } = useDeviceMatch();
  const { deviceId } = params;
  const { data: device } = useDeviceFacts(deviceId);
  const {
    data: firmware,
    isError,
    refetch,
  } = useQuery({
    queryKey: ["firmwareDetails", deviceId],
    // A failure is not retried, so the message with its reload button appears after the first
    // failed attempt. The device's id is part of the key, which keeps the answers of two devices
    // apart.
    queryFn: () => getFirmwareDetails(deviceId),
    // An answer from before the last update would offer the wrong package.
    gcTime: 0,
    retry: false,
  });
  const applyFirmware = useApplyFirmware(deviceId);

  // This has to come before the check for missing data: after a failed first reading there is no
  // firmware either, and the progress bar would stay for good. If a later reading fails while data
  // is held, the page stays as it is.
  if (!firmware && isError) return <ReadFailure text="The available updates could not be loaded." onReload={refetch} />;
  if (!device || !firmware) return <LegacyProgress variant="horizontal" />;
  const { hasUpgrade, hasFirmware, isApplyFirmware, isReapplyFirmware } = firmwareOffer(firmware);
  // Only an upgrade that has both a version and an address is passed on; without one the page
  // stays and can still offer the current package. Replacing the entry matters for going back,
  // which would otherwise land here and be sent forward again.
  if (hasUpgrade && device.updateType === "KT_OS") return <Navigate replace to={`${url}/update-keystead`} />;

  const { current, upgrade } = firmware;
  // The two questions exclude each other, since firmwareOffer never sets both flags. With neither
  // set there is nothing to confirm, so the confirm button goes and the remaining one reads "OK"
  // and not "Cancel". Pressing Apply Updates does not start the job yet: applyFirmware opens a
  // dialog first.
  return (
    <PageBase page="update-firmware" title="Available updates">
      <Stack spacing={4}>
        <Typography>The following device(s) will be updated with the latest firmware.</Typography>
        <VersionTable device={device} firmware={firmware} />
        <CollapseCard title="Release Notes" open>
          <ReleaseNotes release={upgrade} place={params} />
        </CollapseCard>
        {isApplyFirmware && (
          <Typography>
            Would you like to update from firmware&nbsp;<b>{current?.version}</b>&nbsp;to&nbsp;<b>{upgrade?.version}</b>?
          </Typography>
        )}
        {isReapplyFirmware && (
          <Typography>
            Would you like to reapply firmware&nbsp;<b>{current?.version}</b>?
          </Typography>
        )}
      </Stack>
      <FormV2 onSuccess={() => applyFirmware(device, firmware)}>
        <FormActions
          rightAligned
          closeButtonContent={hasFirmware ? "Cancel" : "OK"}
          showConfirm={hasFirmware}
          confirmButtonContent="Apply Updates"
          confirmButtonId={buildDeviceActionId(device.brand, device.type, "Apply Updates")}
        />
      </FormV2>
    </PageBase>
  );
}

/**
 * A table of a single row. Where the service names no current or new version, the cell stays empty
 * and the columns keep their places.
 */
function VersionTable({ device, firmware: { current, upgrade } }: { device: DeviceFacts; firmware: FirmwareDetails }) {
  return (
    <TableContainer>
      <Table sx={{ "& :is(th, td)": { px: { xs: 1, sm: 3 } } }}>
        <TableHead>
          <TableRow>
            <TableCell>Device Name</TableCell>
            <TableCell>Model</TableCell>
            <TableCell>Current Firmware</TableCell>
            <TableCell>New Firmware</TableCell>
          </TableRow>
        </TableHead>
        <TableBody>
          <TableRow>
            <TableCell>{device.name}</TableCell>
            <TableCell>{device.model}</TableCell>
            <TableCell>{current?.version}</TableCell>
            <TableCell>{upgrade?.version}</TableCell>
          </TableRow>
        </TableBody>
      </Table>
    </TableContainer>
  );
}
