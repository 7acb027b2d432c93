/*
 * Chooses the ports of a switch that carry Castline or AV profile traffic and saves them. The
 * dialog reads the present setup, the form starts from it once it has arrived, and a hook builds
 * the save. `supportsAVProfiles` decides throughout between two variants: with profiles, the ports
 * are kept per profile and a select switches between them; without, there is one set of ports.
 * Each variant has its own request, but both are sent through the stored port configuration and
 * report back in the same way.
 */
import Alert from "@mui/material/Alert";
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogContentText from "@mui/material/DialogContentText";
import DialogTitle from "@mui/material/DialogTitle";
import { useTheme } from "@mui/material/styles";
import { useForm, useWatch } from "react-hook-form";
import type { DeviceFacts } from "~/services/devices/deviceDetails";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { waitSeconds } from "~/services/waitSeconds";
import { scrollingForm } from "~/ui/dialogs/DialogForm";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { MultiSelectElement } from "~/ui/fields/multi-select/MultiSelectElement";
import { FieldMessage } from "~/ui/form/FieldMessage";
import { FormField } from "~/ui/form/FormField";
import { FormV2 } from "~/ui/form/FormV2";
import { useIsStillShown } from "~/ui/routing/useIsStillShown";
import { useCommand } from "~/ui/writes/useCommand";
import { useFreshRead } from "~/ui/writes/useFreshRead";
import { paperProps } from "../dialogLook";
import { storedPortConfig } from "../ports/ports.slice";
import { IGMP_WARNING, PROFILE_PROMPT } from "./avProfile";
import { usePutSwitchAvprofileportsV1Mutation, usePutSwitchCastlineportsV1Mutation } from "./avProfiles.slice";
import { type AvProfileConfig, type CastlineSetup, NO_SETUP, readCastlineSetup, startingValues } from "./castline";

type Props = { deviceId: string; device: DeviceFacts; supportsAVProfiles: boolean; onClose(): void };

const TITLE_ID = "dialog-configure-castline-system-title";
const DESCRIPTION_ID = "dialog-configure-castline-system-description";

/** Mounted while it is open. */
export function CastlineDialog(props: Props) {
  const { deviceId, device, supportsAVProfiles, onClose } = props;
  // What is read depends on the device's port id setting and on the variant, so the device's facts
  // must be known before this dialog is mounted.
  const read = useFreshRead(() => readCastlineSetup(deviceId, Boolean(device.portIdEnabled), supportsAVProfiles));
  // React passes events up through the component tree, even out of a dialog drawn elsewhere in the
  // page, so clicks are stopped here before they reach a handler around the dialog. The key
  // changes when the setup arrives and mounts the form anew, since default values are taken at
  // mounting only.
  return (
    <Dialog
      open
      fullWidth
      aria-labelledby={TITLE_ID}
      aria-describedby={DESCRIPTION_ID}
      slotProps={{ paper: paperProps }}
      onClose={onClose}
      onClick={(event) => event.stopPropagation()}
    >
      <DialogTitle id={TITLE_ID}>Configure Castline System</DialogTitle>
      <CastlineForm key={String(Boolean(read.currentData))} {...props} read={read} />
    </Dialog>
  );
}

/**
 * Returns the submit handler of the form. It picks the request for the variant, runs it as one
 * command with its messages, and closes the dialog after a success.
 */
function useCastlineSave({ deviceId, device, supportsAVProfiles, onClose }: Props) {
  const [putProfilePorts] = usePutSwitchAvprofileportsV1Mutation();
  const [putCastlinePorts] = usePutSwitchCastlineportsV1Mutation();
  const command = useCommand();
  const isStillShown = useIsStillShown();

  function saveProfilePorts({ avProfile, portList }: AvProfileConfig) {
    // This request wants bare port numbers, so the last part of each id is taken: "1/0/5" becomes
    // 5. An id without a slash is converted whole.
    return putProfilePorts({ deviceId, profile: avProfile, ports: portList.map(({ id }) => Number(id.split("/").at(-1))) }).unwrap();
  }

  async function savePortSet({ portList, isOnlyIgmpQuerier }: AvProfileConfig) {
    // Here the full id is sent, unlike in the request for a profile, which takes the number alone.
    const interfaces = portList.map(({ id }) => ({ interface: id, VLAN: "1" as const }));
    await putCastlinePorts({ deviceId, igmpQuerier: !isOnlyIgmpQuerier, interfaces }).unwrap();
    // The second's wait belongs to the save: the promise resolves only after it, so whatever
    // awaits the save goes on that much later. A refused request rejects before the wait.
    await waitSeconds(1);
  }

  return async (values: AvProfileConfig) => {
    const subject = supportsAVProfiles ? "AV profiles" : "Castline";
    const save = supportsAVProfiles ? saveProfilePorts : savePortSet;
    const isSaved = await command.run({
      // The write is made through the port configuration under the device's port id setting, not
      // by calling the mutation alone, so that the stored record knows of the change.
      send: () => storedPortConfig(deviceId, device.portIdEnabled).write<unknown>(() => save(values)),
      success: `${subject} configuration saved`,
      failure: `Unable to save ${subject} configuration. Please try again.`,
    });
    // A failed save leaves the dialog open with the choice intact. Whether it is still shown is
    // asked after the request, as the user may have left meanwhile.
    if (isSaved && isStillShown()) onClose();
  };
}

function CastlineForm({ read, ...props }: Props & { read: ReturnType<typeof useFreshRead<CastlineSetup>> }) {
  const { device, supportsAVProfiles, onClose } = props;
  // Stands in until the setup is read, so the form can be drawn at once; the port list, the
  // checkbox and "Apply" stay disabled meanwhile.
  const setup = read.currentData ?? NO_SETUP;
  const isRead = Boolean(read.currentData);
  // Empty without profile support, even if the device lists some, so no profile is offered to
  // start from.
  const profiles = supportsAVProfiles ? (device.avProfiles ?? []) : [];
  const offered = profiles.map(({ requestValue }) => requestValue);

  const form = useForm<AvProfileConfig>({ mode: "onChange", defaultValues: startingValues(setup, offered) });
  // The checkbox is required only while ports are chosen. With an empty list the form can be
  // submitted without the tick, which lets somebody take all ports out.
  const hasPorts = useWatch({ control: form.control, name: "portList" }).length > 0;
  const { errors, isSubmitting } = form.formState;
  const save = useCastlineSave(props);
  const [offersModulePorts] = useSplitTreatment(FeatureFlag.switchR70AVProfile);
  const isDark = useTheme().palette.mode === "dark";

  function chooseProfile(avProfile: string) {
    // Replaces the whole form rather than the profile alone, because each profile has its own
    // ports. One without stored ports starts with none. The tick is removed as well and must be
    // given again for the new choice, and unsaved ports of the previous profile are dropped.
    form.reset({ avProfile, portList: setup.portsByProfile[avProfile] ?? [], isOnlyIgmpQuerier: false });
  }

  // Without the feature flag only ports with "/0/" in their id are offered: "1/0/5" is listed,
  // "1/1/5" is not. A profile select with a single entry is disabled, as there is nothing to
  // choose. The checkbox message is drawn apart and tied to `hasPorts`, so an old error vanishes
  // once the last port is removed.
  return (
    <FormV2 formContext={form} style={scrollingForm} onSuccess={save}>
      <DialogContent sx={{ display: "grid", gap: 4, pt: 0, pb: 4 }}>
        {!isRead && <WaitOrFailure read={read} text="The ports could not be read." wait={null} />}
        <DialogContentText id={DESCRIPTION_ID} sx={{ fontWeight: "bold" }}>
          {supportsAVProfiles ? PROFILE_PROMPT : "Please select the ports or devices that are Castline transmitters or receivers."}
        </DialogContentText>
        {supportsAVProfiles && (
          <FormField
            type="select"
            name="avProfile"
            label="Select Profile"
            options={profiles}
            valueKey="requestValue"
            labelKey="displayName"
            disabled={profiles.length === 1}
            onChange={({ target }) => chooseProfile(target.value)}
          />
        )}
        <MultiSelectElement
          expandTags
          name="portList"
          label="Select Ports"
          options={setup.ports.filter(({ id }) => offersModulePorts || id.includes("/0/"))}
          limitTags={3}
          loading={read.isFetching}
          loadingText="Loading ports"
          disabled={!isRead}
        />
        <Alert role="note" severity="warning" variant={isDark ? "outlined" : "standard"}>
          {IGMP_WARNING}
        </Alert>
        <div>
          <FormField
            type="checkbox"
            name="isOnlyIgmpQuerier"
            label="There are no other IGMP queriers present on the network."
            required={hasPorts}
            disabled={!isRead}
          />
          <FieldMessage errorText={hasPorts && errors.isOnlyIgmpQuerier?.message} />
        </div>
      </DialogContent>
      <DialogActions>
        <Button
          id="switch-castline-configuration-dialog-cancel-button"
          variant="text"
          disabled={read.isFetching || isSubmitting}
          onClick={onClose}
        >
          Cancel
        </Button>
        <Button
          autoFocus
          id="switch-castline-configuration-dialog-apply-button"
          type="submit"
          variant="text"
          disabled={!isRead}
          loading={isSubmitting}
        >
          Apply
        </Button>
      </DialogActions>
    </FormV2>
  );
}
