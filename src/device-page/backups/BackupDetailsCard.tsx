import CheckCircle from "@mui/icons-material/CheckCircle";
import ErrorIcon from "@mui/icons-material/Error";
import Save from "@mui/icons-material/Save";
import Button from "@mui/material/Button";
import CircularProgress from "@mui/material/CircularProgress";
import Divider from "@mui/material/Divider";
import Paper from "@mui/material/Paper";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { use, useState } from "react";
import { LocationContext } from "~/locations/LocationContext";
import { useLocationRecord } from "~/locations/useLocationRecord";
import { useSiteZone } from "~/locations/useSiteZone";
import { useUserDetails } from "~/services/session/UserDetailsContext";
import { DialogHost } from "~/ui/dialogs/registry/DialogHost";
import { useDialogState } from "~/ui/dialogs/registry/useDialogState";
import { LabeledValue } from "~/ui/text/LabeledValue";
import { useCommand } from "~/ui/writes/useCommand";
import { useDevice } from "../DeviceContext";
import { useDeviceMatch } from "../useDeviceMatch";
import { formatBackupDate, isTemplate, newBackupName } from "./backups";
import { usePutDevicesConfigTemplateflagV1Mutation } from "./backups.slice";
import { type OfferedBackups, readLastBackup } from "./useBackupTemplates";
import { useBackupWrites } from "./useBackupWrites";

const spread = { alignItems: { xs: "flex-start", sm: "center" }, justifyContent: "space-between", gap: 2 };

export function BackupDetailsCard({ offered, isDisabled }: { offered: OfferedBackups; isDisabled: boolean }) {
  const { lastBackupForDevice: lastBackup, hasReachedTemplateLimit } = offered;
  const { deviceId, locationId, customerId } = useDeviceMatch().params;
  const { data: location, isLoading } = useLocationRecord(locationId, customerId);
  const { model, firmware } = useDevice();
  const { companyId: dealerId } = useUserDetails();
  const { customerData } = use(LocationContext);
  const siteZone = useSiteZone();
  const [hasBackupError, setHasBackupError] = useState(false);
  const { dialog, openDialog, closeDialog } = useDialogState();
  const newBackup = { deviceId, notes: newBackupName(location?.customerName || customerData?.name, location?.name, siteZone) };
  const { create, isBusy } = useBackupWrites(newBackup, setHasBackupError);
  const check = useCommand();
  if (isLoading) return <CircularProgress aria-label="Loading" sx={{ mx: "auto" }} />;

  async function createOrAsk() {
    let existing = lastBackup;
    // A colleague may have made a backup since the page opened.
    const isKnown = await check.run({
      async send() {
        existing = await readLastBackup({ deviceId, locationId, dealerId, model, firmware });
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
      <LastBackupSummary offered={offered} hasBackupError={hasBackupError} />
      {lastBackup && <DialogHost {...{ dialog, closeDialog, newBackup, lastBackup, hasReachedTemplateLimit, setHasBackupError }} />}
    </Paper>
  );
}

function LastBackupSummary({ offered, hasBackupError }: { offered: OfferedBackups; hasBackupError: boolean }) {
  const { lastBackupForDevice: backup, hasReachedTemplateLimit } = offered;
  const siteZone = useSiteZone();
  const [putFlag] = usePutDevicesConfigTemplateflagV1Mutation();
  const { run, isBusy } = useCommand();
  const canBeKept = backup && !Number.isNaN(Date.parse(backup.createdDate)) && !hasReachedTemplateLimit && !isTemplate(backup);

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
