import Alert from "@mui/material/Alert";
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { ConfigurationToggle } from "~/device-page/cards/ConfigurationToggle";
import { getEnvironmentValue } from "~/services/environment";
import { DialogHost } from "~/ui/dialogs/registry/DialogHost";
import { ReasonIcon } from "~/ui/feedback/ReasonIcon";
import { ExternalLink } from "~/ui/text/ExternalLink";
import { type AgentCardProps, ProToolsCard } from "../tools/ProToolsCard";
import { SystemTakeoverConfirmationDialog } from "./SystemTakeoverConfirmationDialog";
import { useSystemTakeover } from "./useSystemTakeover";

/** On the location's tools page. */
export function ProToolsTakeoverCard({ agent }: AgentCardProps) {
  const takeover = useSystemTakeover(agent.deviceId ?? "");
  return (
    <ProToolsCard title="System Takeover" connectionState={takeover.connectionState}>
      <TakeoverBody {...takeover} />
    </ProToolsCard>
  );
}

/** On the hub's own page. */
export function SystemTakeoverCard({ deviceId }: { deviceId: string }) {
  const takeover = useSystemTakeover(deviceId);
  return (
    <ConfigurationToggle variant="control" title="System Takeover" connectionState={takeover.connectionState}>
      <TakeoverBody {...takeover} />
    </ConfigurationToggle>
  );
}

function TakeoverBody(takeover: ReturnType<typeof useSystemTakeover>) {
  const guideAddress = getEnvironmentValue("TAKEOVER_HELP_URL");
  const guide = <b>step-by-step guide</b>;
  const isDisabled = takeover.isDisabled || takeover.showTakeoverBanner;
  return (
    <>
      {takeover.showTakeoverBanner && (
        <Alert severity="warning">
          <Typography sx={{ fontWeight: 700 }}>Partner of Record Change</Typography>
          Takeover process is in progress.
        </Alert>
      )}
      <Typography color={takeover.isConnected ? "textPrimary" : "textDisabled"}>
        A system takeover will initiate a scan for devices on the network that have been claimed to other Velmora accounts{" "}
        <b>or locations</b> and will transfer all devices, regardless of location, to <b>this</b> customer and location. This action cannot
        be undone. For more information and assistance, refer to our{" "}
        {guideAddress ? (
          <ExternalLink href={guideAddress} underline="always">
            {guide}
          </ExternalLink>
        ) : (
          guide
        )}{" "}
        on performing a system takeover.
      </Typography>
      <Stack direction="row" sx={{ alignItems: "center", gap: 2 }}>
        <Button
          variant="contained"
          color="error"
          disabled={isDisabled}
          loading={takeover.showTakeoverBanner}
          onClick={takeover.handleSystemTakeover}
        >
          Begin System Takeover
        </Button>
        <ReasonIcon reason={isDisabled && takeover.tooltipMessage} />
      </Stack>
      <SystemTakeoverConfirmationDialog
        isConfirmationOpen={takeover.isConfirmationOpen}
        isStarting={takeover.isLoadingSubmission}
        onClose={takeover.handleClose}
        startTakeover={takeover.handleConfirmSubmit}
      />
      <DialogHost
        dialog={takeover.dialog}
        closeDialog={takeover.closeDialog}
        isTakeoverRunning={takeover.isTakeoverRunning}
        locationId={takeover.locationId}
        isDisabledClickingBackground
      />
    </>
  );
}
