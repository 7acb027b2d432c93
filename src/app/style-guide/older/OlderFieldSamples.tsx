/*
 * Renders a page section that shows the older form controls together inside one LegacyForm,
 * grouped into samples that name the components on view. The select, dropdown, segmented choice,
 * radios and suggestions draw on the shared sample options, while the group select gets a reshaped
 * copy. Submitting sends nothing and just raises a snackbar. Cancelling changes the form's key, so
 * React throws the form away and mounts a fresh one.
 */
import Stack from "@mui/material/Stack";
import { useState } from "react";
import type { WallTime } from "~/services/time-zones/siteClock";
import { GroupSelect } from "~/ui/fields/group-select/GroupSelect";
import { FormActions } from "~/ui/form/FormActions";
import { AddressAutocomplete } from "~/ui/older/fields/AddressAutocomplete";
import { IconCheckbox } from "~/ui/older/fields/IconCheckbox";
import { Input } from "~/ui/older/fields/Input";
import { IntlTelInput } from "~/ui/older/fields/IntlTelInput";
import { LegacyAutocomplete } from "~/ui/older/fields/LegacyAutocomplete";
import { LegacyCheckbox } from "~/ui/older/fields/LegacyCheckbox";
import { LegacyDropdown } from "~/ui/older/fields/LegacyDropdown";
import { LegacyRadio } from "~/ui/older/fields/LegacyRadio";
import { LegacySearchInput } from "~/ui/older/fields/LegacySearchInput";
import { LegacySegmentedChoice } from "~/ui/older/fields/LegacySegmentedChoice";
import { LegacyOption, LegacySelect } from "~/ui/older/fields/LegacySelect";
import { LegacySwitch } from "~/ui/older/fields/LegacySwitch";
import { LegacyTimePicker } from "~/ui/older/fields/LegacyTimePicker";
import { LegacyForm } from "~/ui/older/form/LegacyForm";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { Row, Sample, Section } from "../Section";
import { options } from "../sampleRecords";

/**
 * GroupSelect is given a name and a content in place of a label, so both are filled from it: the
 * first item becomes value "option-1" with "Option 1" as name and content. Built once at module
 * level, so the array stays the same one from render to render.
 */
const groupItems = options.map(({ value, label }) => ({ value, name: label, content: label }));

export function OlderFieldSamples() {
  // The form's submit handler calls this with a fixed message; the submitted values are not used.
  const { enqueueInfoSnackbar } = useSnackbar();
  // The time picker is controlled from here: it shows this value and reports a choice through
  // setTime. Null stands for no time chosen.
  const [time, setTime] = useState<WallTime | null>(null);
  // Serves as the React key of the form. Cancel takes it from 0 to 1, then to 2, and a changed key
  // unmounts the old fields with whatever state they held. Values the fields keep for themselves
  // thus go back to their defaults without a reset call for each one.
  const [formNumber, setFormNumber] = useState(0);
  // The default selections must stay equal to an entry of the sample options, here "option-1". The
  // radios share one name, with the value telling them apart. In the checkbox row, "as const"
  // keeps the variant names as literal types instead of widening them to string, and each serves
  // as key, field name and caption at once.
  return (
    <Section title="Form Fields" folders="legacy-form, legacy-fields, fields">
      <LegacyForm key={formNumber} onSubmit={() => enqueueInfoSnackbar("The form is complete.")}>
        <Stack spacing={3}>
          <Sample of="LegacyForm, Input, LegacySearchInput, IntlTelInput">
            <Input name="text" label="Required" required tooltip="Tooltip" maxLength={40} remainingChars />
            <Input name="secret" label="Password" type="password" autoComplete="new-password" hasShowPassword />
            <Input label="Error" defaultValue="Default Value" showError errorMessage="What is wrong" />
            <Input label="Disabled" defaultValue="Default Value" disabled />
            <IntlTelInput name="phone" label="Phone" />
            <LegacySearchInput aria-label="Search" placeholder="Search" />
          </Sample>
          <Sample of="LegacyAutocomplete, AddressAutocomplete">
            <LegacyAutocomplete name="suggested" label="Suggestions" suggestions={options} />
            <AddressAutocomplete name="address" label="Address" />
          </Sample>
          <Sample of="LegacySelect, LegacyTimePicker">
            <LegacySelect name="select" label="Select" placeholder="Choose">
              {options.map(({ value, label }) => (
                <LegacyOption key={value} value={value}>
                  {label}
                </LegacyOption>
              ))}
            </LegacySelect>
            <LegacyTimePicker label="Time" selected={time} onChange={setTime} />
          </Sample>
          <Sample of="LegacyDropdown, LegacySegmentedChoice">
            <Row>
              <LegacyDropdown aria-label="Dropdown" items={options} defaultSelection="option-1" />
              <LegacySegmentedChoice aria-label="Segments" options={options} defaultSelection="option-1" />
            </Row>
          </Sample>
          <Sample of="LegacyCheckbox, IconCheckbox, LegacySwitch, LegacyRadio">
            <Row>
              {(["default", "chip", "card"] as const).map((variant) => (
                <LegacyCheckbox key={variant} name={variant} variant={variant}>
                  {variant}
                </LegacyCheckbox>
              ))}
            </Row>
            <Row>
              <IconCheckbox name="notify" aria-label="Notify" checkedIcon="notify-on" uncheckedIcon="notify-off" />
              <LegacySwitch name="switch" label="Switch" defaultChecked />
              <LegacySwitch label="Disabled" disabled />
            </Row>
            <Row>
              {options.map(({ value, label }) => (
                <LegacyRadio key={value} name="radio" value={value} label={label} />
              ))}
            </Row>
          </Sample>
          <Sample of="GroupSelect">
            <GroupSelect name="groups" displayName="Options" items={groupItems} />
          </Sample>
          <Sample of="FormActions">
            <FormActions onCancel={() => setFormNumber(formNumber + 1)} />
          </Sample>
        </Stack>
      </LegacyForm>
    </Section>
  );
}
