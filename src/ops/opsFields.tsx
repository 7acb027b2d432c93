import Stack from "@mui/material/Stack";
import type { ReactNode } from "react";
import { formatMacAddress } from "~/ui/fields/useInputFormatMacAddress";
import { FormField } from "~/ui/form/FormField";
import { SubmitButton } from "~/ui/form/SubmitButton";
import { getValidationMessage } from "~/ui/validators/getValidationMessage";
import { macAddressRegex } from "~/ui/validators/patterns";

/** Values for a field's `transform`. */
export const WITHOUT_BLANKS = { output: (text: string) => text.replace(/\s/g, "") };
export const AS_MAC_ADDRESS = { output: formatMacAddress };

/** An id, tag or model: required, and without the blanks that pasting brings along. */
export function OpsCodeField(props: { name: string; label: string }) {
  return <FormField {...props} fullWidth required parseError={getValidationMessage} transform={WITHOUT_BLANKS} />;
}

export function OpsMacAddressField() {
  return (
    <FormField
      name="macAddress"
      label="MAC Address"
      fullWidth
      required
      validation={{ pattern: macAddressRegex }}
      parseError={getValidationMessage}
      transform={AS_MAC_ADDRESS}
    />
  );
}

/** Can be pressed in an incomplete form, whose fields then say what is missing. */
export function OpsSubmit({ children = "Submit" }: { children?: ReactNode }) {
  return (
    <SubmitButton isButtonEnabled size="medium" sx={{ flexShrink: 0, alignSelf: "flex-start", height: 40 }}>
      {children}
    </SubmitButton>
  );
}

/** Fields and their button side by side, where the window has the room. */
export function FieldRow({ from = "sm", children }: { from?: "sm" | "lg"; children: ReactNode }) {
  return (
    <Stack direction={{ xs: "column", [from]: "row" }} sx={{ columnGap: 2, rowGap: 3 }}>
      {children}
    </Stack>
  );
}
