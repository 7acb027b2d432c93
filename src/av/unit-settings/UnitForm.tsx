import Stack from "@mui/material/Stack";
import type { ReactNode } from "react";
import { useDevice } from "~/device-page/DeviceContext";
import { ConfigureCard } from "~/ui/cards/ConfigureCard";
import { removeEmptyValues } from "~/ui/form/changedValues";
import { CastlineConfigureForm } from "../configure/CastlineConfigureForm";
import { CastlineDeviceInfo } from "../configure/CastlineDeviceInfo";
import type { GroupKind } from "../endpoints/group";
import type { UnitToConfigure } from "./useUnitToConfigure";

export type NameValues = { [Kind in GroupKind]?: { settings?: { name?: string } } };

type Props<Values> = {
  unit: UnitToConfigure;
  /** The groups whose names the page edits. */
  groups: GroupKind[];
  actionsLabel: string;
  /** What the unit holds for the fields of `children`. */
  values: Values;
  /** Gets the form's values without the empty ones, and answers whether the unit is to be read again. */
  onSubmit(values: Partial<Values> & NameValues): Promise<boolean>;
  children: ReactNode;
};

/** The configure page of a transmitter or receiver: the card "Device Settings" over the page's own. */
export function UnitForm<Values extends object>({ unit, groups, actionsLabel, values, onSubmit, children }: Props<Values>) {
  const { model, macAddress, firmware, serviceTag } = useDevice();
  const nameOf = (kind: GroupKind) => (groups.includes(kind) ? unit[kind]?.settings.name : undefined);
  const [rxName, txName] = [nameOf("group_rx"), nameOf("group_tx")];
  const names: NameValues = { group_rx: { settings: { name: rxName } }, group_tx: { settings: { name: txName } } };

  return (
    <CastlineConfigureForm values={{ ...values, ...names }} onSubmit={(entered) => onSubmit(removeEmptyValues(entered))}>
      <Stack sx={{ gap: 3, pb: 3 }}>
        <ConfigureCard title="Device Settings">
          <CastlineDeviceInfo
            actionsLabel={actionsLabel}
            deviceId={unit.controllerDeviceId}
            unitId={unit.id}
            details={{ model, macAddress, firmware, serviceTag, status: unit.status?.unit_state, rxName, txName }}
          />
        </ConfigureCard>
        {children}
      </Stack>
    </CastlineConfigureForm>
  );
}
