/*
 * Reads a router's WAN settings, lets the user edit them in one form and writes them back after a
 * confirmation. The page mounts the form only once the settings are there, because they become its
 * default values. Apply Settings merely opens the dialog; the dialog's button submits the form,
 * which runs `save`. That sends the ports, waits for the router to apply them, and only then
 * reports success and leaves.
 */
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogContent from "@mui/material/DialogContent";
import DialogContentText from "@mui/material/DialogContentText";
import DialogTitle from "@mui/material/DialogTitle";
import Stack from "@mui/material/Stack";
import { useId, useState } from "react";
import { useForm } from "react-hook-form";
import { useDevice } from "~/device-page/DeviceContext";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { waitSeconds } from "~/services/waitSeconds";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { FormActions } from "~/ui/form/FormActions";
import { FormV2 } from "~/ui/form/FormV2";
import { PageBase } from "~/ui/page/PageBase";
import { useLeaveScreen } from "~/ui/routing/useLeaveScreen";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useCommand } from "~/ui/writes/useCommand";
import { useFreshRead } from "~/ui/writes/useFreshRead";
import { DhcpOptionsDialog } from "../dhcp-options/DhcpOptionsDialog";
import { onlyTold } from "../onlyTold";
import { routerFailureText } from "../routerFailureText";
import { MultiWanSwitch, WanPortsList } from "./WanPortsList";
import { type RouterWanSettings, toWanValues, type WanSettingsValues, wanPortsToSend } from "./wanSettings";
import { storedWanSettings, usePutRouterWansettingsV2Mutation } from "./wanSettings.slice";

// The router may be off the network for a minute.
const APPLYING_SECONDS = 80;

export function WanSettingsPage() {
  const { deviceId } = useDevice();
  const { url } = useDeviceMatch();
  const { goBackOr } = useLeaveScreen();
  const read = useFreshRead(storedWanSettings(deviceId).read);
  // Serves the back button, Cancel and a finished save alike, with the device's configure page as
  // the place to go when there is no way back.
  const leave = () => goBackOr(`${url}/configure`);

  return (
    <PageBase page="wanSettings" title="WAN Settings" useMaxWidth backClickHandler={leave}>
      {read.currentData ? (
        <WanSettingsForm deviceId={deviceId} settings={read.currentData} onDone={leave} />
      ) : (
        <WaitOrFailure read={read} text="The WAN settings could not be read." wait={<PageLoadingIndicator />} />
      )}
    </PageBase>
  );
}

function WanSettingsForm({ deviceId, settings, onDone }: { deviceId: string; settings: RouterWanSettings; onDone(): void }) {
  const formId = useId();
  // react-hook-form takes the default values when the form is first mounted, so settings that are
  // read again later do not overwrite what the user has typed.
  const form = useForm<WanSettingsValues>({ mode: "onChange", defaultValues: toWanValues(settings) });
  // `formState` tracks only what is read from it during render. `dirtyFields` has to be read here,
  // although just `save` uses it.
  const { isValid, isSubmitting, dirtyFields } = form.formState;
  const [isSubmitDialogOpen, setIsSubmitDialogOpen] = useState(false);
  // Holds a position, and the first WAN has 0. That is why it is compared with undefined below and
  // not tested for being truthy.
  const [wanWithOpenOptions, setWanWithOpenOptions] = useState<number>();
  const [putSettings] = usePutRouterWansettingsV2Mutation();
  const command = useCommand();
  const { enqueueSuccessSnackbar } = useSnackbar();

  async function save(values: WanSettingsValues) {
    setIsSubmitDialogOpen(false);
    // If the router told no `vlanID` for a WAN and nobody touched that field, it is left out of
    // the request and not sent as an empty value. A WAN added in this form has no stored entry at
    // its place, so all its values are sent.
    const wanPorts = values.wanPorts.map((wan, place) => onlyTold(wan, settings.wanPorts[place], dirtyFields.wanPorts?.[place]));
    // `multiWanConfig` is taken from the stored settings handed to the callback and goes back as
    // found; the ports come from the form.
    const isSent = await command.run({
      send: () =>
        storedWanSettings(deviceId).change(({ multiWanConfig }) =>
          putSettings({ deviceId, wanPorts: wanPortsToSend({ ...values, wanPorts }), multiWanConfig }).unwrap(),
        ),
      failure: (failure) => routerFailureText(failure, "WAN Settings couldn't be saved, please try again."),
    });
    // After a failure the page stays open with the entries as typed, so the user can try again.
    if (!isSent) return;
    // The router has accepted the request but may still be applying it. Leaving earlier would lead
    // to a device page whose router is possibly offline.
    await waitSeconds(APPLYING_SECONDS);
    enqueueSuccessSnackbar("WAN Settings were saved.");
    onDone();
  }

  return (
    <>
      {wanWithOpenOptions !== undefined && (
        <DhcpOptionsDialog deviceId={deviceId} port={wanWithOpenOptions} onClose={() => setWanWithOpenOptions(undefined)} />
      )}
      <FormV2 id={formId} formContext={form} onSuccess={save}>
        <Stack sx={{ gap: 4 }}>
          {settings.advancedWan?.multiWanCapable && <MultiWanSwitch />}
          {settings.multiWanConfig && <WanPortsList settings={settings} setIsOptionsOpen={setWanWithOpenOptions} />}
        </Stack>
        {/* Mounted only while open: Enter in a field would else press its submit button, and save unasked. */}
        {isSubmitDialogOpen && <ConfirmationDialog formId={formId} onCancel={() => setIsSubmitDialogOpen(false)} />}
        <Stack direction="row" sx={{ justifyContent: "flex-end", gap: 3, py: 5 }}>
          <Button variant="outlined" size="large" disabled={isSubmitting} onClick={onDone}>
            Cancel
          </Button>
          <Button size="large" loading={isSubmitting} disabled={!isValid} onClick={() => setIsSubmitDialogOpen(true)}>
            Apply Settings
          </Button>
        </Stack>
      </FormV2>
    </>
  );
}

/**
 * The dialog is drawn in a portal, outside the form element, so its buttons need the form's id to
 * submit it. Cancelling closes the dialog and keeps the entries.
 */
function ConfirmationDialog({ formId, onCancel }: { formId: string; onCancel(): void }) {
  return (
    <Dialog open onClose={onCancel}>
      <DialogTitle>Are you sure? </DialogTitle>
      <DialogContent sx={{ pb: 0 }}>
        <DialogContentText>Changing any settings on this page may cause the device to drop for up to 1 minute.</DialogContentText>
      </DialogContent>
      <FormActions
        form={formId}
        closeButtonId="WANSettings__cancelBtn"
        confirmButtonId="WANSettings__saveBtn"
        confirmButtonContent="Yes, Continue"
        isButtonEnabled
        onCancel={onCancel}
      />
    </Dialog>
  );
}
