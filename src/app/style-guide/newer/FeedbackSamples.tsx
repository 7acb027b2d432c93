/*
 * Shows dialogs, snackbars, banners and waiting indicators, filled with fixed texts. The buttons
 * for the dialogs set a single state value that names the open one, and closing clears it.
 * Snackbars go through a function taken from a hook. Banners go through a provider instead, which
 * has to surround both the button that adds them and the list beside it.
 */
import Button from "@mui/material/Button";
import { useState } from "react";
import { DeviceAlert } from "~/ui/banners/DeviceAlert";
import { DeviceNotificationsList } from "~/ui/banners/DeviceNotificationsList";
import { DeviceNotificationsProvider } from "~/ui/banners/DeviceNotificationsProvider";
import { useDeviceNotifications } from "~/ui/banners/useDeviceNotifications";
import { ConfirmationModal } from "~/ui/cards/ConfirmationModal";
import { DialogLoadingOverlay } from "~/ui/dialogs/DialogLoadingOverlay";
import { RemoveConfirmationDialog } from "~/ui/dialogs/deletion/RemoveConfirmationDialog";
import { AlertBanner } from "~/ui/feedback/AlertBanner";
import { LoadingOverlay } from "~/ui/feedback/LoadingOverlay";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { StatusMessageList } from "~/ui/feedback/StatusMessageList";
import { WaitingArea } from "~/ui/fields/WaitingArea";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { DialogSamples } from "../DialogSamples";
import { Pane, Row, Sample, Section } from "../Section";
import { DeletionSample } from "./DeletionSample";

/**
 * The last tone is danger, while the snackbar variants below end in error, so the two lists can't
 * be swapped.
 */
const tones = ["info", "success", "warning", "danger"] as const;
/**
 * Each value is used twice, as the snackbar's variant and as the color of the button that shows
 * it. It therefore has to be a color that Material UI's Button knows, which error is and danger by
 * default is not.
 */
const snackbarVariants = ["info", "success", "warning", "error"] as const;
/**
 * The index serves as the timestamp, giving 0 and 1, so the two messages have different, rising
 * values without reading a clock.
 */
const messages = ["Connecting…", "Reading the settings…"].map((message, timestamp) => ({ message, timestamp }));

/**
 * Has to be rendered inside DeviceNotificationsProvider, because a hook reads from the providers
 * above the component that calls it. Calling the hook in FeedbackSamples would not do, since that
 * component is itself the one that renders the provider.
 */
function AddBannerButton() {
  const { addNotification } = useDeviceNotifications();
  // Every press sends this content under the same id, "sample", so repeated presses all refer to
  // one banner. A second, different banner would need an id of its own.
  const content = <DeviceAlert variant="info" titleContent="Title" content="Added once, however often it is asked for." />;
  return (
    <Row>
      <Button variant="outlined" onClick={() => addNotification({ id: "sample", content })}>
        Add a banner
      </Button>
    </Row>
  );
}

export function FeedbackSamples() {
  const { enqueueSnackbar } = useSnackbar();
  // One value for three dialogs means that at most one of them is open, and undefined means none.
  // Pressing Removal sets "removal", which makes isOpen true for that dialog and false for the
  // confirmation.
  const [openDialog, setOpenDialog] = useState<"confirmation" | "removal" | "deletion">();
  // Confirming and dismissing both end here, so neither answer has an effect beyond closing the
  // dialog.
  const close = () => setOpenDialog(undefined);

  // The confirmation and removal dialogs stay mounted and learn from isOpen whether to show. The
  // deletion dialog is mounted only while it is chosen, because it is always open once rendered.
  // Mounting it anew also resets its state, so it begins at the first step even if it was closed
  // halfway through the last time.
  return (
    <>
      <Section title="Dialogs and Snackbars" folders="dialogs, snackbar">
        <DialogSamples set="newer" />
        <Sample of="ConfirmationModal, RemoveConfirmationDialog">
          <Row>
            <Button variant="outlined" onClick={() => setOpenDialog("confirmation")}>
              Confirmation
            </Button>
            <Button variant="outlined" onClick={() => setOpenDialog("removal")}>
              Removal
            </Button>
          </Row>
          <ConfirmationModal
            isOpen={openDialog === "confirmation"}
            title="Title"
            description="Description"
            onConfirm={close}
            onClose={close}
          />
          <RemoveConfirmationDialog
            isOpen={openDialog === "removal"}
            title="Title"
            description="Description"
            handleMessagesExternally
            onSubmit={close}
            onClose={close}
          />
        </Sample>
        <Sample of="DialogForm, DialogButton, DeleteItemBox, DeleteItemPrompt, DeleteItemActions">
          <Row>
            <Button variant="outlined" onClick={() => setOpenDialog("deletion")}>
              Deletion
            </Button>
          </Row>
          {openDialog === "deletion" && <DeletionSample onClose={close} />}
        </Sample>
        <Sample of="useSnackbar">
          <Row>
            {snackbarVariants.map((variant) => (
              <Button key={variant} variant="outlined" color={variant} onClick={() => enqueueSnackbar("Message", { variant })}>
                {variant}
              </Button>
            ))}
          </Row>
        </Sample>
      </Section>
      <Section title="Banners and Waiting" folders="feedback, banners, fields">
        <Sample of="AlertBanner">
          {tones.map((tone) => (
            <AlertBanner key={tone} variant={tone} title={tone} content="Content" />
          ))}
        </Sample>
        <Sample of="DeviceAlert">
          <DeviceAlert
            variant="warning"
            titleContent="Title"
            content="Content"
            actionText="Action"
            onClick={async () => enqueueSnackbar("Done")}
          />
        </Sample>
        <Sample of="DeviceNotificationsProvider, DeviceNotificationsList">
          <DeviceNotificationsProvider>
            <AddBannerButton />
            <DeviceNotificationsList />
          </DeviceNotificationsProvider>
        </Sample>
        <Sample of="PageLoadingIndicator">
          <PageLoadingIndicator />
        </Sample>
        <Sample of="LoadingOverlay, DialogLoadingOverlay">
          <Pane height={120}>
            <LoadingOverlay text="Loading" />
          </Pane>
          <Pane height={80}>
            <DialogLoadingOverlay />
          </Pane>
        </Sample>
        <Sample of="WaitingArea, StatusMessageList">
          <WaitingArea>
            <StatusMessageList statusMessages={messages} />
          </WaitingArea>
        </Sample>
      </Section>
    </>
  );
}
