import Autocomplete from "@mui/material/Autocomplete";
import TextField from "@mui/material/TextField";
import { formErrorMessages } from "~/locations/form/LocationFormValues";
import { useFormField } from "~/ui/form/useFormField";

type Choice = { label: string; value: string };

type Props = { customers: Choice[]; label?: string; hasRequiredMark?: boolean };

/** Customers can share a name, so the choices are told apart by id. */
export function ExistingCustomerField({ customers, label = "Select Existing Customer", hasRequiredMark = true }: Props) {
  const [field] = useFormField({ name: "customerId", validation: { required: formErrorMessages.required } }, "" as string);
  return (
    <Autocomplete
      fullWidth
      autoHighlight
      options={customers}
      value={customers.find(({ value }) => value === field.value) ?? null}
      getOptionKey={({ value }) => value}
      isOptionEqualToValue={(option, chosen) => option.value === chosen.value}
      onChange={(_, choice) => field.setValue(choice?.value ?? "")}
      onBlur={field.onBlur}
      renderInput={(params) => (
        <TextField
          {...params}
          required={hasRequiredMark}
          label={label}
          inputRef={field.ref}
          error={field.isInvalid}
          helperText={field.errorText}
        />
      )}
    />
  );
}
