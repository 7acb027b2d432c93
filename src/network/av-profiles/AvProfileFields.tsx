/*
 * Draws the entries of the AV profile form: profile, VLAN, access ports, trunk ports and the
 * querier question. The values live in the surrounding form, and this part watches them, because
 * the choices offered for one field depend on the others. A profile that exists already keeps its
 * name and VLAN, while its ports and the querier can still be changed. For a new one the VLAN is
 * either picked from the switch's list or typed in.
 */
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import DialogContentText from "@mui/material/DialogContentText";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useId, useState } from "react";
import { useFormContext, useWatch } from "react-hook-form";
import { ReasonIcon } from "~/ui/feedback/ReasonIcon";
import { MultiSelectElement } from "~/ui/fields/multi-select/MultiSelectElement";
import { FormField } from "~/ui/form/FormField";
import { TextField } from "~/ui/form/TextField";
import {
  type AvProfileConfiguration,
  type AvProfileForm,
  accessOption,
  IGMP_WARNING,
  isDefaultVlan,
  newVlanFault,
  PROFILE_PROMPT,
  trunkOption,
} from "./avProfile";

const PROFILE = "avProfiles.0";
const VLAN_ID = `${PROFILE}.vlanID`;

const yesOrNo = [
  { value: "yes", label: "Yes" },
  { value: "no", label: "No" },
];

export function AvProfileFields({ stored, isLoading }: { stored: AvProfileConfiguration; isLoading: boolean }) {
  const { ports = [], vlans = [], avProfileMetadata = [] } = stored;
  // Watched as a whole, so that a change of VLAN or access ports renders the port options again.
  const profile = useWatch<AvProfileForm, typeof PROFILE>({ name: PROFILE });
  const { avProfile, vlanID, isNewProfile } = profile;
  const questionId = useId();

  // The set drops doubles: metadata naming "A" and "B" with a chosen "A" gives two options. The
  // chosen name is added so that the select can show it even if the metadata lacks it, and empty
  // names are left out.
  const names = new Set([...avProfileMetadata.map(({ displayName }) => displayName), avProfile].filter(Boolean));
  const portList = { required: true, selectAll: false, limitTags: 3, expandTags: true, loading: isLoading, loadingText: "Loading ports" };

  // An existing profile gets its own VLAN as the only option, so the disabled select can show it
  // whether or not the switch's list contains it: a `vlanID` of "20" becomes the option 20. The
  // trunk field is not drawn for the default VLAN. The VLAN name is no field of the form but
  // repeats the profile's name.
  return (
    <Stack sx={{ gap: 5 }}>
      <DialogContentText id="dialog-configure-castline-system-description">{PROFILE_PROMPT}</DialogContentText>
      <FormField
        type="select"
        name={`${PROFILE}.avProfile`}
        label="Select Profile"
        options={[...names].map((name) => ({ value: name, label: name }))}
        disabled={!isNewProfile}
      />
      <VlanChooser vlans={isNewProfile ? vlans : [{ vlanID: Number(vlanID) }]} disabled={!isNewProfile} />
      <TextField disabled label="VLAN Name" value={avProfile} />
      <MultiSelectElement
        {...portList}
        name={`${PROFILE}.accessPorts`}
        label="Select Ports"
        options={ports.map((port) => accessOption(port, profile))}
      />
      {!isDefaultVlan(vlanID) && (
        <MultiSelectElement
          {...portList}
          name={`${PROFILE}.trunkPorts`}
          label="Select Trunk Ports"
          options={ports.map((port) => trunkOption(port, profile.accessPorts))}
        />
      )}
      <div>
        <Box sx={{ display: "flex", alignItems: "center", gap: 2 }}>
          <Typography id={questionId}>
            Do you want this switch to act as the IGMP Querier on
            <br />
            VLAN {vlanID || ""} ?
          </Typography>
          <ReasonIcon reason={IGMP_WARNING} placement="right" />
        </Box>
        <FormField
          row
          required
          type="radio"
          name={`${PROFILE}.isIgmpQuerier`}
          options={yesOrNo}
          disabled={isLoading}
          aria-labelledby={questionId}
        />
      </div>
    </Stack>
  );
}

/**
 * Switches one form value between two fields, a select of known VLANs and a text field for a new
 * one. Both write to the same name, so the rest of the form need not know which is in use.
 */
function VlanChooser({ vlans, disabled }: { vlans: { vlanID: number }[]; disabled: boolean }) {
  const { setValue, clearErrors } = useFormContext();
  const [isCreating, setIsCreating] = useState(false);

  function switchMode() {
    // Runs with the old mode: leaving creation selects the first known VLAN, for example 1 out of
    // 1 and 20, or nothing if there are none. Entering creation empties the field, as a known id
    // left there would be no new one.
    setValue(VLAN_ID, isCreating ? (vlans[0]?.vlanID ?? "") : "");
    // A message from the mode being left would otherwise stay under the other field.
    clearErrors(VLAN_ID);
    setIsCreating(!isCreating);
  }

  // Different keys make React mount a separate field for each mode, with its own validation,
  // rather than reuse one. In the select, an empty value counts as 0 and is refused like any
  // number that is not positive.
  return (
    <Box sx={{ display: "flex", alignItems: "flex-start", gap: 2 }}>
      {isCreating ? (
        <FormField
          key="create"
          required
          name={VLAN_ID}
          label="VLAN ID"
          validation={{ required: "VLAN ID is required", validate: (text) => newVlanFault(String(text), vlans) }}
          slotProps={{ htmlInput: { inputMode: "numeric" } }}
        />
      ) : (
        <FormField
          key="select"
          required
          type="select"
          name={VLAN_ID}
          label="VLAN ID"
          disabled={disabled}
          options={vlans.map(({ vlanID }) => ({ value: vlanID, label: vlanID }))}
          validation={{ required: "VLAN ID is required", validate: (id) => Number(id) > 0 || "VLAN ID is required" }}
        />
      )}
      {!disabled && (
        <Button variant="outlined" sx={{ flex: "none", height: 40 }} onClick={switchMode}>
          {isCreating ? "Select VLAN" : "Create VLAN"}
        </Button>
      )}
    </Box>
  );
}
