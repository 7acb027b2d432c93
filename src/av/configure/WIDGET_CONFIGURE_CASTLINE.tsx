/*
 * Assembles the configure page of the controller from cards that share one form. A single hook
 * supplies the stored values, the state of the two reads and the save that the form calls on
 * submit. Restore and factory default do not go through that save: they send their own requests
 * and, once these succeed, call startAnew. The two reads are shown separately, so a failure of one
 * leaves the other's card usable.
 */
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { isFailedRead } from "~/services/failure";
import { ConfigureCard } from "~/ui/cards/ConfigureCard";
import { isConfirmed } from "~/ui/dialogs/isConfirmed";
import { useDialog } from "~/ui/dialogs/useDialog";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { useCommand } from "~/ui/writes/useCommand";
import { CastlineManagement } from "../controller/CastlineSystemCard";
import { resetConfig } from "../controller/system";
import { CastlineConfigureForm } from "./CastlineConfigureForm";
import { CastlineDeviceInfo } from "./CastlineDeviceInfo";
import { Credentials, IpSettings, LegacyApiSettings } from "./controllerFields";
import { Restore } from "./Restore";
import { ipSettingsKey, useControllerSettings } from "./useControllerSettings";

export default function ConfigureCastline({ deviceId, deviceDetails }: WidgetProps) {
  // The parts of values decide what is shown. Without ipSettings the IP card stays and shows the
  // wait or failure instead. Without apiSettings the whole API card is left out, which also covers
  // a controller that has no legacy API; only a failed read puts a message in its place.
  const { network, system, values, savedLogins, save, startAnew } = useControllerSettings(deviceId);

  return (
    <CastlineConfigureForm values={values} alsoRefresh={ipSettingsKey(deviceId)} onSubmit={save}>
      <Stack sx={{ gap: 3, pb: 3 }}>
        <ConfigureCard title="Site Settings" backgroundColor="lighter">
          <CastlineManagement />
        </ConfigureCard>
        <ConfigureCard title="Device Info">
          <CastlineDeviceInfo actionsLabel="system logs" details={deviceDetails} deviceId={deviceId} />
        </ConfigureCard>
        <ConfigureCard title="IP Settings" noPadding={Boolean(network.data)}>
          {values.ipSettings && <IpSettings stored={values.ipSettings} />}
          {!network.data && <WaitOrFailure read={network} text="The IP settings could not be read." />}
        </ConfigureCard>
        {values.apiSettings && (
          <ConfigureCard title="API Settings" noPadding>
            <LegacyApiSettings isEnabled={values.apiSettings.legacyAPIEnabled} isLoading={system.isFetching} />
          </ConfigureCard>
        )}
        {isFailedRead(system) && <WaitOrFailure read={system} text="The API settings could not be read." />}
        <ConfigureCard title="Credentials">
          <Credentials savedLogins={savedLogins} />
        </ConfigureCard>
        <ConfigureCard title="Backup / Restore Castline Settings">
          <Restore deviceId={deviceId} onRestored={startAnew} />
        </ConfigureCard>
        <FactoryDefaultCard deviceId={deviceId} onReset={startAnew} />
      </Stack>
    </CastlineConfigureForm>
  );
}

/**
 * Keeps its own command, so its busy state is independent of the backup and restore buttons.
 */
function FactoryDefaultCard({ deviceId, onReset }: { deviceId: string; onReset(): void }) {
  const { open } = useDialog();
  const { run, isBusy } = useCommand();

  async function reset() {
    const answer = open({
      variant: "confirm",
      color: "warning",
      titleContent: "Are you sure you want to reset to factory default?",
      content: "This will delete all existing settings. You will need to reconfigure this unit via wired Ethernet connection.",
      closeButtonContent: "Cancel",
      confirmButtonContent: "Reset",
    });
    // Nothing has been sent up to this point, so declining the dialog leaves the controller
    // untouched.
    if (!(await isConfirmed(answer))) return;
    // Chained to the request, so the page starts anew only after the controller has accepted the
    // reset; a refusal skips it.
    const send = () => resetConfig(deviceId).then(onReset);
    // The command starts after the confirmation, so the button shows no loading state while the
    // dialog is open.
    run({ send, success: "Resetting to Factory Default", failure: "Unable to reset to Factory Default" });
  }

  return (
    <ConfigureCard
      title={
        <Typography component="span" variant="inherit" sx={{ color: "ink.error" }}>
          Factory Default Device
        </Typography>
      }
      titleDescription="Performing a factory default will delete all existing settings. You will need to reconfigure this unit via wired Ethernet connection after performing this action."
    >
      <Button color="error" loading={isBusy} sx={{ bgcolor: "error.dark", color: "common.white" }} onClick={reset}>
        factory default
      </Button>
    </ConfigureCard>
  );
}
