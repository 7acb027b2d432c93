/*
 * Offers one button for each kind of dialog and shows the requested one in the chosen set. A click
 * opens a request through the dialog service, which then supplies it as `shown`, and
 * `RequestedDialog` draws it until the service is back at "default".
 */
import Button from "@mui/material/Button";
import { waitSeconds } from "~/services/waitSeconds";
import type { DialogRecord } from "~/ui/dialogs/DialogRecord";
import { isConfirmed } from "~/ui/dialogs/isConfirmed";
import { RequestedDialog } from "~/ui/dialogs/RequestedDialog";
import { useDialogService } from "~/ui/dialogs/useDialogService";
import { Row, Sample } from "./Section";

const texts = { titleContent: "Title", content: "What is about to happen, in a sentence." };
const requests: Record<string, DialogRecord> = {
  Alert: { ...texts, variant: "alert" },
  Confirm: { ...texts, variant: "confirm", color: "warning", checkboxContent: "Don't ask again" },
  Content: { ...texts, variant: "content" },
};
/**
 * Adds the dialog that asks for a typed word, here "RESET", which the older set's samples don't
 * offer.
 */
const newerRequests: Record<string, DialogRecord> = {
  ...requests,
  "Typed word": { ...texts, variant: "confirm", v2: true, confirmText: "RESET" },
};

/** Has a dialog service of its own: the application's lets a feature flag choose the set. */
export function DialogSamples({ set }: { set: "newer" | "older" }) {
  const { shown, requestNumber, operations } = useDialogService();

  // Nobody answers a progress dialog here, so the code closes it itself after two seconds.
  async function showProgress() {
    operations.open({ ...texts, variant: "progress" });
    await waitSeconds(2);
    operations.close();
  }

  // `requestNumber` serves as the key, so a new number mounts a fresh dialog, and a ticked box or
  // a typed word isn't carried over from the last one. The operations are spread after `shown`, so
  // they win over fields of the same name.
  return (
    <Sample of="useDialog">
      <Row>
        {Object.entries(set === "newer" ? newerRequests : requests).map(([label, request]) => (
          <Button key={label} variant="outlined" onClick={() => isConfirmed(operations.open(request))}>
            {label}
          </Button>
        ))}
        {set === "older" && (
          <Button variant="outlined" onClick={showProgress}>
            Progress
          </Button>
        )}
      </Row>
      {shown.variant !== "default" && <RequestedDialog key={requestNumber} set={set} dialog={{ ...shown, ...operations }} />}
    </Sample>
  );
}
