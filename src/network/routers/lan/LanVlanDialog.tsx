/*
 * Shows the form that adds or edits a VLAN, with one tag state for each LAN port. It first works
 * out from the existing VLANs whether this one may have untagged ports, since a single VLAN may
 * hold them. That decides both the starting states and whether the ports can be chosen.
 */
import Stack from "@mui/material/Stack";
import { acceptDigits } from "~/services/format/filterNumericKey";
import { FormField } from "~/ui/form/FormField";
import { TooltipGlyph } from "~/ui/older/fields/TooltipGlyph";
import { RouterDialog, RouterDialogForm } from "../RouterDialog";
import { plainOptions, vlanRules } from "../routerFields";
import type { LanVlan } from "./lan.slice";

type Props = { edited?: LanVlan; vlans: LanVlan[]; lanPorts: string[]; onConfirm(vlan: LanVlan): Promise<boolean>; onClose(): void };

const tagStateOptions = plainOptions(["Untagged", "Excluded"]);

/**
 * Leaves out the tagState key where no state is set, so {interface: "LAN1", tagState: undefined}
 * is passed on as {interface: "LAN1"}.
 */
const withToldStates = ({ port, ...vlan }: LanVlan): LanVlan => ({
  ...vlan,
  port: port.map(({ tagState, ...entry }) => (tagState ? { ...entry, tagState } : entry)),
});

export function LanVlanDialog({ edited, vlans, lanPorts, onConfirm, onClose }: Props) {
  const untaggedID = vlans.find(({ port }) => port.some(({ tagState }) => tagState === "Untagged"))?.vlanID;
  // True when no VLAN has an untagged port yet, or when the edited VLAN is the one that has them.
  // With VLAN 1 holding them, a new VLAN 40 gets false.
  const mayHoldPorts = untaggedID === undefined || untaggedID === edited?.vlanID;
  // The edited VLAN is skipped so that it does not clash with itself. When adding, nothing is
  // skipped.
  const isDuplicate = (id: number) => vlans.some(({ vlanID }) => vlanID !== edited?.vlanID && Number(vlanID) === Number(id));
  // An edited VLAN keeps its own ports. A new one takes the router's port names, with the state
  // left open for the user to choose or set to "Excluded" when it may hold none.
  const ports = edited?.port ?? lanPorts.map((name) => ({ interface: name, tagState: mayHoldPorts ? undefined : "Excluded" }));

  return (
    <RouterDialog title={`${edited ? "Edit" : "Add"} VLAN`} onClose={onClose}>
      <RouterDialogForm<LanVlan>
        name="addLanVlan"
        edited={edited}
        defaultValues={{ port: ports }}
        onConfirm={(vlan) => onConfirm(withToldStates(vlan))}
        onClose={onClose}
      >
        <FormField
          required
          name="vlanID"
          label="VLAN ID"
          onBeforeInput={acceptDigits}
          validation={{ ...vlanRules, valueAsNumber: true, validate: (id) => !isDuplicate(id) || "Duplicate ID" }}
        />
        <FormField required name="description" label="Description" />
        <Stack>
          <FormField type="switch" name="interVLANRouting" label="Inter VLAN Routing" />
          <FormField type="switch" name="deviceManagement" label="Device Management" />
        </Stack>
        {ports.map(({ interface: port }, index) => {
          // The index ties the field to the same position in the form's port array, so both must
          // keep the order of ports.
          const field = { name: `port.${index}.tagState`, label: port };
          if (mayHoldPorts) return <FormField key={port} required={!edited} type="select" options={tagStateOptions} {...field} />;
          return (
            <Stack key={port} direction="row" sx={{ alignItems: "center", gap: 2 }}>
              <TooltipGlyph
                variant="more-info"
                size="large"
                content={`Only 1 VLAN ID may have Untagged LAN ports, and VLAN ID ${untaggedID} already has them.`}
              />
              <FormField disabled {...field} />
            </Stack>
          );
        })}
      </RouterDialogForm>
    </RouterDialog>
  );
}
