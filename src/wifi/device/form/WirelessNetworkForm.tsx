/*
 * Shows the form for a new or stored wireless network and guards what leaves it. The adapter
 * supplies what differs between kinds of device: the warning, the checks, the names in use and the
 * metadata. A submit passes the band steering question first and the checks second; only values
 * without errors reach `onSubmit`, while errors are put on their fields or above the buttons.
 */
import Alert from "@mui/material/Alert";
import Stack from "@mui/material/Stack";
import { useForm } from "react-hook-form";
import { isConfirmed } from "~/ui/dialogs/isConfirmed";
import { useDialogAsync } from "~/ui/dialogs/useDialogAsync";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { FormActions } from "~/ui/form/FormActions";
import { FormV2 } from "~/ui/form/FormV2";
import { PageBase } from "~/ui/page/PageBase";
import { bandSteeringWarning, networkFormTitles, STEERING_UNREAD } from "../networkForms";
import { type NetworkPlace, radiosOfChoice } from "../radios";
import { NetworkConfigurationSection } from "./NetworkConfigurationSection";
import type { NetworkErrors, WirelessNetworkAdapter, WirelessNetworkFormValues } from "./WirelessNetworkAdapter";

type Props = {
  initialValues: WirelessNetworkFormValues;
  /** Absent for a new network. */
  place?: NetworkPlace;
  adapter: WirelessNetworkAdapter;
  onSubmit(values: WirelessNetworkFormValues): Promise<unknown>;
  onCancel(): void;
  isSubmitting: boolean;
};

/** Values that can be found wrong but have no field to say so under. */
const UNSHOWN_LABELS: NetworkErrors = { gatewayIp: "Gateway IP", startingIp: "Starting IP", endingIp: "Ending IP" };

/**
 * `initialValues` serve as the defaults of the first render, so the caller must have them before
 * it mounts the form.
 */
function useWirelessNetworkForm({ initialValues, place, adapter, onSubmit }: Props) {
  const form = useForm({ mode: "onChange", defaultValues: initialValues });
  const { open } = useDialogAsync();

  // Stops at the first kind of problem: an unsupported mode, then the adapter's verdict, then a
  // name in use. A stored network skips the last check, as its own name would count as taken.
  function findErrors(values: WirelessNetworkFormValues): NetworkErrors | undefined {
    if (values.securityMode === "wep") return { securityMode: "WEP security mode is not supported" };
    const { isValid, errors } = adapter.validateNetwork(values);
    if (!isValid) return errors;
    if (place) return undefined;
    const names = adapter.getExistingNames();
    // A radio without a list of names counts as free, so names that could not be read do not block
    // the save. If `radio_24` has "Home", a new "Home" on it is refused, while "home" passes
    // because case counts.
    const isTaken = radiosOfChoice(values.radioOptions ?? "radio_24").some((radio) => names[radio]?.includes(values.ssidName));
    return isTaken ? { ssidName: "Network name must be unique" } : undefined;
  }

  async function submit(values: WirelessNetworkFormValues) {
    // Declining the question ends the submit quietly: nothing is checked or sent, and the form
    // keeps its values.
    if (adapter.requiresBandSteeringWarning() && !(await isConfirmed(open(bandSteeringWarning)))) return;
    const errors = findErrors(values);
    if (!errors) return onSubmit(values);
    for (const [field, message] of Object.entries(errors) as [keyof NetworkErrors, string][]) {
      // An error on a value without a field would appear nowhere, so it goes to the root with its
      // label, as in "Gateway IP: Invalid IP address format".
      if (UNSHOWN_LABELS[field]) form.setError("root", { message: `${UNSHOWN_LABELS[field]}: ${message}` });
      else form.setError(field, { message });
    }
  }

  return { form, submit, ...networkFormTitles(place?.radio, Boolean(place?.isGuest)) };
}

export function WirelessNetworkForm(props: Props) {
  const { initialValues, place, adapter, onCancel, isSubmitting } = props;
  const { form, submit, title, description } = useWirelessNetworkForm(props);
  const unshownError = form.formState.errors.root?.message;
  const { steeringRead, namesRead } = adapter;

  return (
    <PageBase page="wireless-network" title={title} description={description} backClickHandler={onCancel}>
      {steeringRead && <WaitOrFailure read={steeringRead} text={STEERING_UNREAD} wait={null} />}
      {namesRead && (
        <WaitOrFailure read={namesRead} text="The names in use could not be read, so the new name is not checked." wait={null} />
      )}
      <FormV2 formContext={form} onSuccess={submit}>
        <Stack sx={{ gap: 4, maxWidth: 500 }}>
          {adapter.requiresBandSteeringWarning() && (
            <Alert role="note" severity="warning">
              {bandSteeringWarning.content}
            </Alert>
          )}
          <NetworkConfigurationSection place={place} storedMode={initialValues.securityMode} {...adapter.getMetadata()} />
          {unshownError && <Alert severity="error">{unshownError}</Alert>}
          <FormActions rightAligned onCancel={onCancel} isLoading={isSubmitting} sx={{ py: 1 }} />
        </Stack>
      </FormV2>
    </PageBase>
  );
}
