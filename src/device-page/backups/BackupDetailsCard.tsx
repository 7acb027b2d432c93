import CheckCircle from "@mui/icons-material/CheckCircle";
import ErrorIcon from "@mui/icons-material/Error";
import Save from "@mui/icons-material/Save";
import Button from "@mui/material/Button";
import Divider from "@mui/material/Divider";
import Paper from "@mui/material/Paper";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { use, useState } from "react";
import { LocationContext } from "~/locations/LocationContext";
import { useUserDetails } from "~/services/session/UserDetailsContext";
import { useGetLocationsV3Query } from "~/services/slices/locations.slice";
import { zoneNameOf } from "~/services/time-zones/siteClock";
import { useTimeZoneList } from "~/services/time-zones/useTimeZones";
import { DialogHost } from "~/ui/dialogs/registry/DialogHost";
import { useDialogState } from "~/ui/dialogs/registry/useDialogState";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { LabeledValue } from "~/ui/text/LabeledValue";
import { useCommand } from "~/ui/writes/useCommand";
import { useDeviceMatch } from "../useDeviceMatch";
import { formatBackupDate, isTemplate, newBackupName } from "./backups";
import { usePutDevicesConfigTemplateflagV1Mutation } from "./backups.slice";
import { type OfferedBackups, readLastBackup } from "./useBackupTemplates";
import { useBackupWrites } from "./useBackupWrites";

const spread = { alignItems: { xs: "flex-start", sm: "center" }, justifyContent: "space-between", gap: 2 };

export function BackupDetailsCard({ offered, isDisabled }: { offered: OfferedBackups; isDisabled: boolean }) {
  const { lastBackupForDevice: lastBackup, canKeepLastBackup } = offered;
  const { deviceId, locationId, customerId } = useDeviceMatch().params;
  const locationRead = useGetLocationsV3Query({ customerId, locationId }, { skip: !locationId });
  const zones = useTimeZoneList();
  const location = locationRead.currentData?.items.at(0);
  const { companyId: dealerId } = useUserDetails();
  const { customerData } = use(LocationContext);
  const siteZone = location && zoneNameOf(zones.currentData ?? [], location.timeZoneId);
  const [hasBackupError, setHasBackupError] = useState(false);
  const { dialog, openDialog, closeDialog } = useDialogState();
  const newBackup = { deviceId, notes: newBackupName(location?.customerName || customerData?.name, location?.name, siteZone) };
  const { create, isBusy } = useBackupWrites(newBackup, setHasBackupError);
  const check = useCommand();
  // A backup is named after its site and by the site's clock.
  if (locationId && !(locationRead.currentData && zones.currentData)) {
    return <WaitOrFailure read={[locationRead, zones]} text="The site's name and time zone could not be read." />;
  }

  async function createOrAsk() {
    let existing = lastBackup;
    // A colleague may have made a backup since the page opened.
    const isKnown = await check.run({
      async send() {
        existing = await readLastBackup(deviceId, { locationId, dealerId });
      },
      failure: "Failed to create backup",
    });
    if (!isKnown) setHasBackupError(true);
    else if (existing && !isTemplate(existing)) openDialog([true, "backupConfirmationDialog"]);
    else create();
  }

  return (
    <Paper variant="outlined" sx={{ display: "grid", gridTemplateColumns: "minmax(0, 1fr)", gap: 2, p: 3 }}>
      <Stack direction={{ sm: "row" }} sx={spread}>
        <Typography variant="h5" component="h2">
          Backup Details
        </Typography>
        <Button variant="outlined" loading={isBusy || check.isBusy} disabled={isDisabled} onClick={createOrAsk}>
          Create Backup
        </Button>
      </Stack>
      <LabeledValue title="Backup Name" value={newBackup.notes} />
      <Divider />
      <LastBackupSummary offered={offered} siteZone={siteZone} hasBackupError={hasBackupError} />
      {lastBackup && <DialogHost {...{ dialog, closeDialog, newBackup, lastBackup, canKeepLastBackup, setHasBackupError }} />}
    </Paper>
  );
}

type SummaryProps = { offered: OfferedBackups; siteZone?: string; hasBackupError: boolean };

function LastBackupSummary({ offered, siteZone, hasBackupError }: SummaryProps) {
  const { lastBackupForDevice: backup, canKeepLastBackup } = offered;
  const [putFlag] = usePutDevicesConfigTemplateflagV1Mutation();
  const { run, isBusy } = useCommand();
  const canBeKept = canKeepLastBackup && !Number.isNaN(Date.parse(backup?.createdDate ?? ""));

  const keep = (backupId: string) =>
    run({
      send: () => putFlag({ backupId, isTemplate: true }).unwrap(),
      success: "Successfully saved backup as template.",
      failure: "Unable to save as a template. Please try again.",
    });

  const never = (
    <Typography component="span" color="textSecondary">
      This device hasn't been backed up yet.
    </Typography>
  );
  return (
    <Stack direction={{ sm: "row" }} sx={spread}>
      <Stack direction="row" sx={{ alignItems: "flex-end", gap: 1 }}>
        <LabeledValue title="Last Backup Date" value={formatBackupDate(backup?.createdDate, siteZone) || never} />
        {hasBackupError && <ErrorIcon color="error" fontSize="small" titleAccess="The last try failed" />}
        {!hasBackupError && backup && <CheckCircle color="success" fontSize="small" titleAccess="Backed up" />}
      </Stack>
      <Button variant="text" startIcon={<Save />} loading={isBusy} disabled={!canBeKept} onClick={() => backup && keep(backup.id)}>
        Save as Template
      </Button>
    </Stack>
  );
}
