import Stack from "@mui/material/Stack";
import { useState } from "react";
import type { WallTime } from "~/services/time-zones/siteClock";
import { GroupSelect } from "~/ui/fields/group-select/GroupSelect";
import { FormActions } from "~/ui/form/FormActions";
import { AddressAutocomplete } from "~/ui/legacy-fields/AddressAutocomplete";
import { IconCheckbox } from "~/ui/legacy-fields/IconCheckbox";
import { Input } from "~/ui/legacy-fields/Input";
import { IntlTelInput } from "~/ui/legacy-fields/IntlTelInput";
import { LegacyAutocomplete } from "~/ui/legacy-fields/LegacyAutocomplete";
import { LegacyCheckbox } from "~/ui/legacy-fields/LegacyCheckbox";
import { LegacyDropdown } from "~/ui/legacy-fields/LegacyDropdown";
import { LegacyRadio } from "~/ui/legacy-fields/LegacyRadio";
import { LegacySearchInput } from "~/ui/legacy-fields/LegacySearchInput";
import { LegacySegmentedChoice } from "~/ui/legacy-fields/LegacySegmentedChoice";
import { LegacyOption, LegacySelect } from "~/ui/legacy-fields/LegacySelect";
import { LegacySwitch } from "~/ui/legacy-fields/LegacySwitch";
import { LegacyTimePicker } from "~/ui/legacy-fields/LegacyTimePicker";
import { LegacyForm } from "~/ui/legacy-form/LegacyForm";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { Row, Sample, Section } from "../Section";
import { options } from "../sampleRecords";

const groupItems = options.map(({ value, label }) => ({ value, name: label, content: label }));

export function OlderFieldSamples() {
  const { enqueueInfoSnackbar } = useSnackbar();
  const [time, setTime] = useState<WallTime | null>(null);
  const [formNumber, setFormNumber] = useState(0);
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
