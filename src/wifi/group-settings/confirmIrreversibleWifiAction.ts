/*
 * Asks the user to confirm a Wi-Fi setting and switches its form field off again unless they
 * agree. The action's text does double duty: it completes the question, as in "Are you sure you
 * want to enable Mesh?", and it is the key that finds the field and the display name.
 */
import type { DialogOperations } from "~/ui/dialogs/DialogRecord";
import { isConfirmed } from "~/ui/dialogs/isConfirmed";

export const IrreversibleWifiAction = {
  EnableDedicatedController: "enable Dedicated Controller Mode",
  EnableMesh: "enable Mesh",
} as const;

/**
 * Has the same name as the constant, so one import brings both the values and their union type.
 */
export type IrreversibleWifiAction = (typeof IrreversibleWifiAction)[keyof typeof IrreversibleWifiAction];

/**
 * A new action needs an entry here too, or the lookup by action no longer type-checks.
 */
const SETTINGS = {
  [IrreversibleWifiAction.EnableDedicatedController]: { field: "dedicatedControllerMode", name: "Dedicated Controller Mode" },
  [IrreversibleWifiAction.EnableMesh]: { field: "isMeshEnabled", name: "Mesh" },
} as const;

type SetValue = (field: "dedicatedControllerMode" | "isMeshEnabled", value: boolean, options: { shouldDirty: boolean }) => void;

/** Asked when the switch is already on; cancelling turns it off again. Never rejects. */
export async function confirmIrreversibleWifiAction(action: IrreversibleWifiAction, open: DialogOperations["open"], setValue: SetValue) {
  const { field, name } = SETTINGS[action];
  const answer = open({
    variant: "confirm",
    v2: true,
    titleContent: `Are you sure you want to ${action}?`,
    content: `A factory reset is required to disable ${name} once it's been enabled`,
    closeButtonContent: "Cancel",
  });
  if (!(await isConfirmed(answer))) setValue(field, false, { shouldDirty: true });
}
