/*
 * Lets the user pick one stored backup or template and write it to the device. The outer component
 * reads what can be offered and shows a waiting or failure notice until that is there; the inner
 * one holds the choice, the question and the command. A choice in the table enables the button,
 * the button opens the dialog, and its confirmation sends the restore, starts the wait and leaves.
 * At the template limit a banner leads to the templates page, with the filter set to this model
 * and firmware.
 */
import ErrorOutlined from "@mui/icons-material/ErrorOutlined";
import Alert from "@mui/material/Alert";
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import { useState } from "react";
import { Navigate, useNavigate } from "react-router";
import { RoutePath } from "~/services/session/RoutePath";
import { useGetVoltaroStatusV1Query } from "~/services/slices/powerUnitStatus.slice";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { PageBase } from "~/ui/page/PageBase";
import { useLeaveScreen } from "~/ui/routing/useLeaveScreen";
import { Explanation } from "~/ui/text/Explanation";
import { useCommand } from "~/ui/writes/useCommand";
import { useDevice } from "../DeviceContext";
import { devicePolling } from "../record/deviceQueryOptions";
import { useDeviceMatch } from "../useDeviceMatch";
import { BackupDetailsCard } from "./BackupDetailsCard";
import { BackupRestoreTable } from "./BackupRestoreTable";
import { OverwriteDeviceSettingsDialog } from "./OverwriteDeviceSettingsDialog";
import { restoreDevices } from "./restore.slice";
import { useTemplatesTableFilter } from "./templatesFilter";
import { type OfferedBackups, useBackupTemplates } from "./useBackupTemplates";
import { useKeepsBackups } from "./useKeepsBackups";
import { useRestoreWait } from "./useRestoreWait";

export function BackupRestorePage() {
  const { url, params } = useDeviceMatch();
  const { deviceId, type, model, firmware } = useDevice();
  const { offered, reads } = useBackupTemplates({ deviceId, locationId: params.locationId, model, firmware });
  const { goBackOr } = useLeaveScreen();
  const leave = () => goBackOr(`${url}/configure`);
  // Every hook of this component has run by the time it returns here, so the order of hooks is the
  // same whichever way it goes. A new hook has to go above this line.
  if (!useKeepsBackups(type)) return <Navigate replace to={url} />;

  return (
    <PageBase
      page="backup-restore"
      title="Backup and Restore"
      description="Save and restore device settings and backups."
      backClickHandler={leave}
    >
      {offered ? <Backups offered={offered} leave={leave} /> : <WaitOrFailure read={reads} text="The backups could not be read." />}
    </PageBase>
  );
}

function Backups({ offered, leave }: { offered: OfferedBackups; leave(): void }) {
  const { deviceId, name, type, connected, connectionState } = useDevice();
  const { locationId } = useDeviceMatch().params;
  const isPowerUnit = type === "VOLTARO";
  // Polled, or one lost answer would bar the page for good. An `error`, unlike `isError`, lasts through the next read.
  const status = useGetVoltaroStatusV1Query({ deviceId }, { ...devicePolling, skip: !isPowerUnit });
  const { isWaiting, startWait } = useRestoreWait(deviceId, isPowerUnit);
  const restore = useCommand();
  const [selectedId, setSelectedId] = useState<string>();
  const [isAsking, setIsAsking] = useState(false);
  // Looked up in the present offer on each render, so an id whose backup has dropped out of the
  // list gives undefined, just as no choice does, and the button is disabled again.
  const selected = offered.items.find(({ id }) => id === selectedId);
  // Only `false` counts as offline; while `connected` is still unknown the page isn't barred by
  // it. The status query is skipped for other types of device, so they have no status error to
  // count.
  const isBusy = connected === false || connectionState === "STATE4" || Boolean(status.error) || isWaiting || restore.isBusy;

  // A failed run ends at the early return: no wait begins, the page stays open and the choice is
  // kept, so the user can apply it again without choosing anew.
  async function apply(backupId: string) {
    setIsAsking(false);
    const isApplied = await restore.run({
      async send() {
        // A refused device comes back as an entry in the list, not as an exception. As only one
        // device is sent, one entry means that it failed, and the throw makes `run` see that.
        if ((await restoreDevices({ backupId, deviceIds: [deviceId], locationId })).length > 0) throw new Error("The device failed.");
      },
      success: "Successfully applied settings to device.",
      failure: "Unable to apply settings to device. Please try again.",
    });
    if (!isApplied) return;
    // Begun before leaving, so that the page finds the wait running when it is opened again.
    startWait();
    leave();
  }

  // Any text here also disables the button, while `false` leaves it enabled. A missing choice
  // comes before being busy: with nothing chosen on a busy device, the hint still asks for a
  // choice.
  const hint = selected
    ? isBusy && "Please wait while your settings are applied."
    : "Please select a template or backup to apply settings.";
  // A disabled button gets no pointer events, so the span around it gives the hint an element to
  // react to.
  return (
    <Stack sx={{ gap: 3, pb: 3 }}>
      {offered.hasReachedTemplateLimit && <TemplateLimitBanner />}
      <BackupDetailsCard offered={offered} isDisabled={isBusy} />
      <BackupRestoreTable hasActionsCell backups={offered.items} height={300} selectedId={selected?.id} onSelectionChange={setSelectedId} />
      <Stack direction="row" sx={{ justifyContent: "flex-end", gap: 2 }}>
        <Button variant="text" onClick={leave}>
          Cancel
        </Button>
        <Explanation describeChild title={hint || ""}>
          <span>
            <Button disabled={Boolean(hint)} loading={isWaiting || restore.isBusy} onClick={() => setIsAsking(true)}>
              Apply to device
            </Button>
          </span>
        </Explanation>
      </Stack>
      {isAsking && selected && (
        <OverwriteDeviceSettingsDialog
          deviceName={name}
          backup={selected}
          onClose={() => setIsAsking(false)}
          handleApplyChanges={() => apply(selected.id)}
        />
      )}
    </Stack>
  );
}

function TemplateLimitBanner() {
  const { model, firmware } = useDevice();
  const { handleChangeFilter } = useTemplatesTableFilter();
  const navigate = useNavigate();

  // The filter is shared with the templates page, so it is set before the route changes. Both
  // conditions have to match: a template of the same model but another firmware stays hidden.
  function viewTemplates() {
    const items = [
      { id: "1", field: "model", operator: "contains", value: model },
      { id: "2", field: "firmware", operator: "contains", value: firmware },
    ];
    handleChangeFilter({ items, logicOperator: "and" });
    navigate(RoutePath.templates);
  }

  const button = (
    <Button variant="text" size="small" color="error" onClick={viewTemplates}>
      View Templates
    </Button>
  );
  return (
    <Alert severity="error" icon={<ErrorOutlined />} action={button}>
      Maximum number of templates reached. Delete an existing template to add a new one.
    </Alert>
  );
}
