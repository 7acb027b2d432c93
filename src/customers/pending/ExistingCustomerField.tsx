import { formErrorMessages } from "~/locations/form/LocationFormValues";
import { FormChooser } from "~/ui/fields/chooser/FormChooser";

type Props = { customers: { label: string; value: string }[]; label?: string; hasRequiredMark?: boolean };

/** Customers can share a name, so the choices are told apart by id. */
export function ExistingCustomerField({ customers, label = "Select Existing Customer", hasRequiredMark = true }: Props) {
  return (
    <FormChooser
      fullWidth
      name="customerId"
      validation={{ required: formErrorMessages.required }}
      options={customers.map(({ label, value }) => ({ id: value, label }))}
      field={{ label, required: hasRequiredMark }}
    />
  );
}
