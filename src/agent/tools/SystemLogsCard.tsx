import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogContentText from "@mui/material/DialogContentText";
import DialogTitle from "@mui/material/DialogTitle";
import { useState } from "react";
import { READ_ONCE } from "~/services/requestOrder";
import { store } from "~/services/store";
import { useCommand } from "~/ui/writes/useCommand";
import { getHubGetlogsV1 } from "./hubLogs.slice";
import { type AgentCardProps, ProToolsCard } from "./ProToolsCard";

function useHubDownloadLogs(deviceId = "") {
  const [open, setOpen] = useState(false);
  const { run, isBusy } = useCommand();

  function handleGenerateLogs() {
    setOpen(false);
    run({
      send: () => store.dispatch(getHubGetlogsV1.initiate({ deviceId }, READ_ONCE)).unwrap(),
      success: "System logs generated successfully. Check your email for the download link.",
      failure: "Unable to generate system logs. Please try again.",
    });
  }

  return {
    open,
    isLoadingLogs: isBusy,
    handleOpenConfirmation: () => setOpen(true),
    handleClose: () => setOpen(false),
    handleGenerateLogs,
  };
}

function HubDownloadLogsDialog({ open, onConfirm, onClose }: { open: boolean; onConfirm(): void; onClose(): void }) {
  return (
    <Dialog open={open} onClose={onClose}>
      <DialogTitle>Create System Log</DialogTitle>
      <DialogContent>
        <DialogContentText>
          Creating the system log may take up to 5 minutes. Once complete, a download link will be emailed to the address associated with
          the logged in user. During this time, you may navigate away from this screen.
        </DialogContentText>
      </DialogContent>
      <DialogActions>
        <Button variant="text" onClick={onClose}>
          Cancel
        </Button>
        <Button variant="text" disabled={!open} onClick={onConfirm}>
          Create
        </Button>
      </DialogActions>
    </Dialog>
  );
}

export function SystemLogsCard({ agent }: AgentCardProps) {
  const logs = useHubDownloadLogs(agent.deviceId);
  return (
    <ProToolsCard
      title="Generate System Logs"
      connectionState={agent.connectionState}
      description="For a comprehensive record of the latest device activity and performance, download its system log file."
    >
      <Button
        variant="contained"
        disabled={!agent.deviceId || !agent.connected}
        loading={logs.isLoadingLogs}
        onClick={logs.handleOpenConfirmation}
        sx={{ alignSelf: "flex-start" }}
      >
        Generate System Logs
      </Button>
      <HubDownloadLogsDialog open={logs.open} onConfirm={logs.handleGenerateLogs} onClose={logs.handleClose} />
    </ProToolsCard>
  );
}
