/*
 * Offers a button that asks the service to prepare a device's logs. The reply itself is not used,
 * as the link arrives by email, so the user only sees a message on success or failure. The button
 * is disabled while a request runs.
 */
import Button from "@mui/material/Button";
import { useLazyGetKeysteadSnapshotV1Query } from "~/services/slices/automationControllers.slice";
import { useCommand } from "~/ui/writes/useCommand";
import { LinkWidget } from "../cards/LinkWidget";
import type { WidgetProps } from "../WidgetProps";

export default function DownloadLogsWidget({ deviceId }: WidgetProps) {
  const [requestLogs] = useLazyGetKeysteadSnapshotV1Query();
  const { run, isBusy } = useCommand();

  const download = () =>
    run({
      // `unwrap` turns a refused request into a rejected promise. Without it the promise would
      // resolve with an error inside and a failure would pass for a success.
      send: () => requestLogs({ deviceId, async: true }).unwrap(),
      success: "Started generating download link. Check your email shortly for the link",
      failure: "Failed to download logs",
    });

  return (
    <LinkWidget
      connected
      title="Download Logs"
      description="View services and download logs"
      action={
        <Button variant="outlined" disabled={isBusy} onClick={download}>
          Download
        </Button>
      }
    />
  );
}
