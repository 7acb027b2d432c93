/*
 * Lays out the customer's contact fields and links three of them through `useDisplayAs`. A change
 * to the first or last name may rewrite Display As, while typing in Display As decides whether it
 * goes on following them. The fields take their values from the surrounding form's context, so the
 * card has to be rendered inside one.
 */
import { FieldRow, FormCard } from "~/locations/form/FormCard";
import { nameField } from "~/locations/form/nameField";
import { IntlTelFormTextField } from "~/ui/fields/phone/IntlTelFormTextField";
import { FormField } from "~/ui/form/FormField";
import { useDisplayAs } from "./useDisplayAs";

/** The customer's card. The surrounding form is given `toCustomerValues(customer)` as its `values`. */
export function CustomerInformationCard() {
  // The names passed here must equal the `name` of the fields below, or the hook would watch and
  // write fields that nobody sees. Business Name takes no part and is the one name that may be
  // blank.
  const { onNameChange, onDisplayAsChange } = useDisplayAs("customerFirstName", "customerLastName", "customerDisplayAsName");
  return (
    <FormCard id="edit-customer-info" title="Customer Information">
      <FieldRow>
        <FormField
          name="customerFirstName"
          label="First Name"
          placeholder="Enter Customer First Name"
          onValueChange={onNameChange}
          {...nameField()}
        />
        <FormField
          name="customerLastName"
          label="Last Name"
          placeholder="Enter Customer Last Name"
          onValueChange={onNameChange}
          {...nameField()}
        />
        <FormField
          name="customerBusinessName"
          label="Business Name"
          placeholder="Enter Customer Business Name"
          {...nameField({ required: false })}
        />
      </FieldRow>
      <FieldRow>
        <IntlTelFormTextField name="customerPhone" label="Phone Number" autoComplete="tel" slotProps={{ inputLabel: { shrink: true } }} />
        <FormField
          type="email"
          name="customerEmail"
          label="Email Address"
          placeholder="Enter Email Address"
          slotProps={{ htmlInput: { maxLength: 254 } }}
        />
      </FieldRow>
      <FormField
        name="customerDisplayAsName"
        label="Display As"
        placeholder="Display As"
        onValueChange={onDisplayAsChange}
        {...nameField()}
      />
    </FormCard>
  );
}
