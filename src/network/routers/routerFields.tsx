/*
 * Form fields and rules that the router settings screens share, each a thin layer over
 * `FormTextField`. They turn their props into react-hook-form rules, so an invalid entry shows up
 * in the state of the surrounding form. `AddressField` must be rendered inside a form context,
 * because it clears its own error there.
 */
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { type ReactNode, useEffect } from "react";
import { useFormContext } from "react-hook-form";
import { acceptDigits } from "~/services/format/filterNumericKey";
import { FormTextField, type FormTextFieldProps } from "~/ui/form/FormTextField";
import { isIpv4 } from "~/ui/validators/validators";

/** A choice that the router offers. */
export type RouterOption = { displayName: string; requestValue: string };

export function OfferedSelect(props: FormTextFieldProps<RouterOption>) {
  return <FormTextField type="select" valueKey="requestValue" labelKey="displayName" {...props} />;
}

export const plainOptions = (values: readonly string[]) => values.map((value) => ({ value, label: value }));

const VLAN_RANGE_TEXT = "Must be between 1 and 4094";
export const vlanRules = { min: { value: 1, message: VLAN_RANGE_TEXT }, max: { value: 4094, message: VLAN_RANGE_TEXT } };

type AddressProps = Omit<FormTextFieldProps, "validation"> & {
  requiredText?: string;
  invalidText?: string;
  /** For an address that is valid in itself. */
  check?(address: string): true | string;
  /** The fields whose checks ask for this one. */
  deps?: string[];
};

/** While disabled it keeps its value but is not checked: nobody could mend it. */
export function AddressField({
  requiredText = "This field is required",
  invalidText = "Must be a valid IPv4 address",
  required = false,
  check,
  deps,
  ...props
}: AddressProps) {
  const { name, disabled = false } = props;
  const { clearErrors } = useFormContext();
  // An error found before the field was disabled would otherwise stay in the form state, with no
  // way for the user to correct it.
  useEffect(() => {
    if (disabled) clearErrors(name);
  }, [disabled, name, clearErrors]);

  const isRequired = required && !disabled;
  // The format is tested first, so `check` only gets a well-formed address and need not handle
  // other text.
  const validate = (address: string) => disabled || (isIpv4(address) ? (check?.(address) ?? true) : invalidText);
  // When the field is not required this is false, which sets no rule. `deps` makes react-hook-form
  // validate the named fields again when this one changes.
  const validation = { deps, required: isRequired && requiredText, validate };
  return <FormTextField {...props} required={isRequired} validation={validation} />;
}

/**
 * `valueAsNumber` stores a number, or NaN once the field is emptied. The caller's rules are merged
 * in after it, so passing `vlanRules` keeps the conversion; the other props come last and replace
 * the defaults.
 */
export function WholeNumberField({ validation, ...props }: FormTextFieldProps) {
  return (
    <FormTextField
      type="number"
      hideSpinButtons
      onBeforeInput={acceptDigits}
      slotProps={{ htmlInput: { min: 0 } }}
      validation={{ valueAsNumber: true, ...validation }}
      {...props}
    />
  );
}

/** For the names of DHCP servers, reservations and rules. */
export const descriptionRules = { maxLength: { value: 64, message: "Must be 64 characters or fewer" } };

/**
 * Without `to` the dash is left out as well.
 */
export function FieldRange({ from, to }: { from: ReactNode; to?: ReactNode }) {
  return (
    <Stack direction={{ sm: "row", xs: "column" }} sx={{ alignItems: "baseline", columnGap: 2, rowGap: 5 }}>
      {from}
      {to && <Typography sx={{ display: { xs: "none", sm: "block" } }}>-</Typography>}
      {to}
    </Stack>
  );
}
