import Button from "@mui/material/Button";
import { useLazyGetKeysteadSnapshotV1Query } from "~/services/slices/automationControllers.slice";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { LinkWidget } from "../cards/LinkWidget";
import type { WidgetProps } from "../WidgetProps";

export default function DownloadLogsWidget({ deviceId }: WidgetProps) {
  const [requestLogs, { isFetching }] = useLazyGetKeysteadSnapshotV1Query();
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();

  async function download() {
    try {
      await requestLogs({ deviceId, async: true }).unwrap();
      enqueueSuccessSnackbar("Started generating download link. Check your email shortly for the link");
    } catch (failure) {
      console.error(failure);
      enqueueErrorSnackbar("Failed to download logs");
    }
  }

  return (
    <LinkWidget
      connected
      title="Download Logs"
      description="View services and download logs"
      action={
        <Button variant="outlined" disabled={isFetching} onClick={download}>
          Download
        </Button>
      }
    />
  );
}
