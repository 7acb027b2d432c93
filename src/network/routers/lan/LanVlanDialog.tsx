import Stack from "@mui/material/Stack";
import { acceptDigits } from "~/services/format/filterNumericKey";
import { FormField } from "~/ui/form/FormField";
import { TooltipGlyph } from "~/ui/older/fields/TooltipGlyph";
import { RouterDialog, RouterDialogForm } from "../RouterDialog";
import { plainOptions, vlanRules } from "../routerFields";
import type { LanVlan } from "./lan.slice";

type Values = Omit<LanVlan, "port"> & { tagStates: Record<string, string> };
type Props = { edited?: LanVlan; vlans: LanVlan[]; lanPorts: string[]; onConfirm(vlan: LanVlan): Promise<boolean>; onClose(): void };

const tagStateOptions = plainOptions(["Untagged", "Excluded"]);

function toValues({ port, ...vlan }: LanVlan): Values {
  return { ...vlan, tagStates: Object.fromEntries(port.map((entry) => [entry.interface, entry.tagState])) };
}

function toVlan({ tagStates = {}, ...vlan }: Values): LanVlan {
  return { ...vlan, port: Object.entries(tagStates).map(([name, tagState]) => ({ interface: name, tagState })) };
}

export function LanVlanDialog({ edited, vlans, lanPorts, onConfirm, onClose }: Props) {
  const untaggedID = vlans.find(({ port }) => port.some(({ tagState }) => tagState === "Untagged"))?.vlanID;
  const mayHoldPorts = untaggedID === undefined || untaggedID === edited?.vlanID;
  const isDuplicate = (id: number) => vlans.some(({ vlanID }) => vlanID !== edited?.vlanID && Number(vlanID) === Number(id));

  return (
    <RouterDialog title={`${edited ? "Edit" : "Add"} VLAN`} onClose={onClose}>
      <RouterDialogForm<Values>
        name="addLanVlan"
        defaultValues={edited && toValues(edited)}
        onConfirm={(values) => onConfirm(toVlan(values))}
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
        {lanPorts.map((port) =>
          mayHoldPorts ? (
            <FormField key={port} required type="select" name={`tagStates.${port}`} label={port} options={tagStateOptions} />
          ) : (
            <Stack key={port} direction="row" sx={{ alignItems: "center", gap: 2 }}>
              <TooltipGlyph
                variant="more-info"
                size="large"
                content={`Only 1 VLAN ID may have Untagged LAN ports, and VLAN ID ${untaggedID} already has them.`}
              />
              <FormField disabled name={`tagStates.${port}`} label={port} defaultValue="Excluded" />
            </Stack>
          ),
        )}
      </RouterDialogForm>
    </RouterDialog>
  );
}
