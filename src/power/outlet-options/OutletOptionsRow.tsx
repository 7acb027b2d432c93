/*
 * Draws the name, mode and delay fields of one outlet, together with the checks on them. Each
 * field name starts with the outlet's number; the page's save collects values by these names, and
 * the delay check uses them to find what is entered for the other outlets. The checks depend on
 * what the unit had stored, so that an outlet left untouched does not block saving the others.
 */
import Box from "@mui/material/Box";
import Typography from "@mui/material/Typography";
import { FormField } from "~/ui/form/FormField";
import type { FieldRules } from "~/ui/form/useFormField";
import type { OutletConfig, OutletMethod } from "../outlets/outlet";

const modeLabels: Record<OutletMethod, string> = {
  NORMAL: "Normal",
  ENABLED: "Enabled",
  DISABLED: "Disabled",
  RESET_ONLY: "Network Device (Reset Only)",
};

/** What the unit has left out may stay so, or no other outlet could be saved. */
const requiredWith = (stored: unknown): FieldRules => ({ required: stored !== undefined && "Required" });

/**
 * Accepts 1 to 31 characters, the same limit as the input's `maxLength`, so typing cannot run over
 * it and the message need only speak of the characters.
 */
const namePattern = { value: /^[^'";/\\]{1,31}$/, message: `Cannot contain: ' " ; / \\` };

/**
 * `otherFields` are form field names, not values: the values are looked up at each check, so a
 * delay just typed for another outlet counts.
 */
function delayRules(otherFields: string[], stored: string): FieldRules {
  return {
    deps: otherFields,
    validate(text, values) {
      // Leaves an empty field to the `required` rule. The stored delay passes even if it is out of
      // range or shared with another outlet.
      if (!text || text === stored) return true;
      const seconds = Number.parseInt(text, 10);
      // `parseInt` drops fractions, so the two ends are tested differently: "0.5" becomes 0 and
      // fails the lower one, while "600.5" would become 600 and is caught by `Number`. Text that
      // is no number gives NaN, which fails the comparison too.
      if (!(seconds >= 1 && Number(text) <= 600)) return "Enter a number between 1-600.";
      // Compares numbers and not text, so "04" clashes with "4". An empty field of another outlet
      // gives NaN, which equals nothing, so outlets without a delay never clash.
      return otherFields.every((field) => Number.parseInt(values[field], 10) !== seconds) || "Outlet delays must be unique";
    },
  };
}

type Props = { outlet: OutletConfig; isOn: boolean; allOutlets: OutletConfig[] };

export function OutletOptionsRow({ outlet, isOn, allOutlets }: Props) {
  const { number, name, outletMethod, methodOptions = [], powerOnDelay } = outlet;
  // An outlet that can only be reset could never be turned on again. One that has the mode already still shows it.
  const modes = [...new Set([...methodOptions, outletMethod])].flatMap((mode) =>
    mode ? { value: mode, label: modeLabels[mode] ?? mode, hidden: mode === "RESET_ONLY" && !isOn } : [],
  );
  // A missing delay becomes "", not "undefined". The field's default and the check share this
  // text, so an untouched field equals it.
  const storedDelay = String(powerOnDelay ?? "");
  // Leaves the outlet itself out by identity, so `outlet` must be an element of `allOutlets`. A
  // copy would be listed among the others and clash with itself. For outlet 1 of three this gives
  // `2_powerOnDelay` and `3_powerOnDelay`.
  const otherDelays = allOutlets.filter((other) => other !== outlet).map((other) => `${other.number}_powerOnDelay`);

  return (
    <Box role="group" aria-label={`Outlet ${number}`} sx={{ display: "flex", gap: 2 }}>
      <Typography sx={{ width: 24, pt: 1.5, fontWeight: 700 }}>{number}</Typography>
      <Box sx={{ flex: 1, display: "grid", gridTemplateColumns: { xs: "1fr", md: "repeat(3, 1fr)" }, columnGap: 3, rowGap: 5 }}>
        <FormField
          name={`${number}_name`}
          label="Outlet Name"
          placeholder="Enter Outlet Name"
          defaultValue={name}
          validation={{ ...requiredWith(name), pattern: namePattern }}
          slotProps={{ htmlInput: { maxLength: 31 } }}
        />
        <FormField
          name={`${number}_outletMethod`}
          type="select"
          label="Outlet Mode"
          defaultValue={outletMethod}
          options={modes}
          validation={requiredWith(outletMethod)}
        />
        <FormField
          name={`${number}_powerOnDelay`}
          type="number"
          label={"Power on Delay (1-600\u200D seconds)"}
          placeholder="Enter Power on Delay"
          defaultValue={storedDelay}
          validation={{ ...requiredWith(powerOnDelay), ...delayRules(otherDelays, storedDelay) }}
        />
      </Box>
    </Box>
  );
}
