/*
 * Shows radio buttons that set the surrounding form's `target` to the inventory or a customer.
 */
import { FormRadioGroup } from "~/ui/form/FormRadioGroup";

const targets = [
  { value: "inventory", label: "Inventory" },
  { value: "customer", label: "Customer" },
];

export function TransferTargetField() {
  return <FormRadioGroup row required name="target" aria-label="Transfer to" options={targets} />;
}
