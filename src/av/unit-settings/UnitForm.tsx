import Stack from "@mui/material/Stack";
import type { ReactNode } from "react";
import { useDevice } from "~/device-page/DeviceContext";
import { ConfigureCard } from "~/ui/cards/ConfigureCard";
import { removeEmptyValues, withEditedValues } from "~/ui/form/changedValues";
import { useCommand } from "~/ui/writes/useCommand";
import { CastlineConfigureForm } from "../configure/CastlineConfigureForm";
import { CastlineDeviceInfo } from "../configure/CastlineDeviceInfo";
import type { GroupKind } from "../endpoints/group";
import { readUnitAgain, type UnitToConfigure } from "./useUnitToConfigure";

export type NameValues = { [Kind in GroupKind]?: { settings?: { name?: string } } };

type Props<Values> = {
  unit: UnitToConfigure;
  /** The groups whose names the page edits. */
  groups: GroupKind[];
  actionsLabel: string;
  /** What a unit holds for the fields of `children`. */
  valuesOf(unit: UnitToConfigure): Values;
  /**
   * Gets the form's values without the empty ones, and the unit as it is by then, which those that were left alone come from.
   * Answers whether the unit is to be read again.
   */
  onSubmit(values: Partial<Values> & NameValues, unit: UnitToConfigure): Promise<boolean>;
  children: ReactNode;
};

/** The configure page of a transmitter or receiver: the card "Device Settings" over the page's own. */
export function UnitForm<Values extends object>({ unit, groups, actionsLabel, valuesOf, onSubmit, children }: Props<Values>) {
  const { model, macAddress, firmware, serviceTag } = useDevice();
  const { run } = useCommand();

  function formValues(stored: UnitToConfigure): Values & NameValues {
    const nameOf = (kind: GroupKind) => ({ settings: { name: groups.includes(kind) ? stored[kind]?.settings.name : undefined } });
    return { ...valuesOf(stored), group_rx: nameOf("group_rx"), group_tx: nameOf("group_tx") };
  }
  const values = formValues(unit);

  /** More is sent than was edited, and a colleague may have changed that meanwhile. */
  async function save(entered: Values & NameValues) {
    let fresh = unit;
    const read = async () => {
      fresh = await readUnitAgain(unit);
    };
    if (!(await run({ send: read, failure: "Settings update failed" }))) return false;
    return onSubmit(removeEmptyValues(withEditedValues(formValues(fresh), values, entered)), fresh);
  }

  return (
    <CastlineConfigureForm values={values} onSubmit={save}>
      <Stack sx={{ gap: 3, pb: 3 }}>
        <ConfigureCard title="Device Settings">
          <CastlineDeviceInfo
            actionsLabel={actionsLabel}
            deviceId={unit.controllerDeviceId}
            unitId={unit.id}
            details={{
              model,
              macAddress,
              firmware,
              serviceTag,
              status: unit.status?.unit_state,
              rxName: values.group_rx?.settings?.name,
              txName: values.group_tx?.settings?.name,
            }}
          />
        </ConfigureCard>
        {children}
      </Stack>
    </CastlineConfigureForm>
  );
}
