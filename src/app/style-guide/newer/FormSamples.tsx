/*
 * Shows form fields inside one large working form, followed by inputs that stand outside it. The
 * fields are told apart by name, and a successful submit only reports that the form is valid.
 * Cancelling replaces the whole form by changing its key, which brings back the default values.
 * The chips and the slider are controlled by state in this component instead, so cancelling
 * doesn't touch them. A second, smaller form has its own submit button and succeeds or fails
 * without regard to the first.
 */
import Stack from "@mui/material/Stack";
import { useState } from "react";
import { waitSeconds } from "~/services/waitSeconds";
import { MultiSelect } from "~/ui/fields/multi-select/MultiSelect";
import { MultiSelectElement } from "~/ui/fields/multi-select/MultiSelectElement";
import { PasswordField } from "~/ui/fields/password/PasswordField";
import { TextFieldPassword } from "~/ui/fields/password/TextFieldPassword";
import { IntlTelFormTextField } from "~/ui/fields/phone/IntlTelFormTextField";
import { SelectCard } from "~/ui/fields/select-cards/SelectCard";
import { SelectCardGroup } from "~/ui/fields/select-cards/SelectCardGroup";
import { FormActions } from "~/ui/form/FormActions";
import { FormDatePicker } from "~/ui/form/FormDatePicker";
import { FormField } from "~/ui/form/FormField";
import { FormPasswordConfirmation } from "~/ui/form/FormPasswordConfirmation";
import { FormTimePicker } from "~/ui/form/FormTimePicker";
import { FormToggleButtons } from "~/ui/form/FormToggleButtons";
import { FormV2 } from "~/ui/form/FormV2";
import { Button } from "~/ui/in-house-form/Button";
import { CircularProgress } from "~/ui/in-house-form/CircularProgress";
import { FormSubmit } from "~/ui/in-house-form/FormSubmit";
import { Slider } from "~/ui/in-house-form/Slider";
import { Notes } from "~/ui/notes/Notes";
import { SwitchCard } from "~/ui/setting-rows/SwitchCard";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { FileUploadArea } from "~/ui/upload/FileUploadArea";
import { Row, Sample, Section } from "../Section";
import { options } from "../sampleRecords";

/**
 * The id ties the options to their group: each option below carries groupId "all", so the two have
 * to be changed together.
 */
const groups = [{ id: "all", label: "Group" }];
/**
 * Built once at module level, so the option objects stay the same between renders and the chosen
 * ones are the very objects on offer. The spread copies each shared option first, which keeps the
 * added fields out of the plain selects and radios that use the same source.
 */
const groupedOptions = options.map((option) => ({ ...option, groupId: "all", secondaryText: "Secondary text" }));
/**
 * Of the twelve columns in Material UI's grid, a card takes all on the narrowest screens and six
 * from sm upwards. Two cards therefore stand below each other at first and side by side once there
 * is room.
 */
const halfWidth = { size: { xs: 12, sm: 6 } };

export function FormSamples() {
  // Reports both valid forms and chosen files. The first upload area hands over a single File, so
  // its message shows the name. The second has multiple set and hands over an array, so its
  // message shows the length: three files give "Chosen: 3".
  const { enqueueInfoSnackbar } = useSnackbar();
  // The slider gets this value and hands back changes through the setter, so without onChange it
  // would stay at 40.
  const [volume, setVolume] = useState(40);
  // Starts with every option chosen, which is more of a test for the chips than an empty field, as
  // limitTags is 2. The field is drawn inside the form, but its value belongs to this component
  // and so outlives a cancel.
  const [chosen, setChosen] = useState(groupedOptions);
  // Serves as the key of the large form. Cancel raises it from 0 to 1, and React treats a new key
  // as a new element: it unmounts the old form with all that was typed and mounts a fresh one,
  // where card is "option-1" again.
  const [formNumber, setFormNumber] = useState(0);
  // The names card and cards are two separate fields, one for a single choice and one for several,
  // so both can use "option-1" as a value. The default for card has to equal the value of one of
  // its cards to select it. In the lower form, onSuccess returns the one-second wait instead of
  // reporting anything, which gives the submit button a stretch of pending work to show.
  return (
    <>
      <Section title="Form Fields" folders="form, fields">
        <FormV2 key={formNumber} defaultValues={{ card: "option-1" }} onSuccess={() => enqueueInfoSnackbar("The form is valid.")}>
          <Stack spacing={5}>
            <Sample of="FormV2, FormField (draws FormTextField, FormRadioGroup, Checkbox)">
              <Stack spacing={5}>
                <FormField name="text" label="Text" required />
                <FormField name="email" type="email" label="Email" />
                <FormField name="select" type="select" label="Select" options={options} />
              </Stack>
              <FormField name="radio" type="radio" label="Radio" row options={options} />
              <Row>
                <FormField name="checkbox" type="checkbox" label="Checkbox" />
                <FormField name="switch" type="switch" label="Switch" />
              </Row>
            </Sample>
            <Sample of="FormToggleButtons">
              <FormToggleButtons name="toggle" exclusive options={options} />
            </Sample>
            <Sample of="FormDatePicker, FormTimePicker">
              <FormDatePicker name="date" label="Date" />
              <FormTimePicker name="time" label="Time" />
            </Sample>
            <Sample of="PasswordField, FormPasswordConfirmation">
              <PasswordField required={false} />
              <FormPasswordConfirmation name="confirmation" passwordName="password" label="Confirm Password" />
            </Sample>
            <Sample of="TextFieldPassword">
              <TextFieldPassword name="passphrase" label="Passphrase" />
            </Sample>
            <Sample of="IntlTelFormTextField">
              <IntlTelFormTextField name="phone" label="Phone" />
            </Sample>
            <Sample of="MultiSelectElement, MultiSelect">
              <MultiSelectElement name="groups" label="Groups" options={options} />
              <MultiSelect
                label="Chips"
                expandTags
                limitTags={2}
                groups={groups}
                options={groupedOptions}
                value={chosen}
                onChange={setChosen}
              />
            </Sample>
            <Sample of="SelectCardGroup, SelectCard">
              <SelectCardGroup name="card" selectType="radio">
                <SelectCard GridItemProps={halfWidth} value="option-1" title="Option 1">
                  What this choice means.
                </SelectCard>
                <SelectCard GridItemProps={halfWidth} value="option-2" title="Option 2">
                  What that choice means.
                </SelectCard>
              </SelectCardGroup>
              <SelectCardGroup name="cards" selectType="checkbox">
                <SelectCard GridItemProps={halfWidth} value="option-1" title="Checkbox" />
                <SelectCard GridItemProps={halfWidth} value="option-2" title="Disabled" disabled />
              </SelectCardGroup>
            </Sample>
            <Sample of="SwitchCard">
              <SwitchCard name="setting" title="Title" description="Description" />
            </Sample>
            <Sample of="FormActions, SubmitButton">
              <FormActions onCancel={() => setFormNumber(formNumber + 1)} />
            </Sample>
          </Stack>
        </FormV2>
      </Section>
      <Section title="Other Inputs" folders="upload, notes, in-house-form">
        <Sample of="FileUploadArea">
          <FileUploadArea accept=".png,.jpg" onSelect={(file: File) => enqueueInfoSnackbar(`Chosen: ${file.name}`)} />
          <FileUploadArea
            id="severalFiles"
            multiple
            title="Several files"
            fileRequirements={[]}
            onSelect={(files: File[]) => enqueueInfoSnackbar(`Chosen: ${files.length}`)}
          />
        </Sample>
        <Sample of="Notes">
          <Notes defaultValue="Gate code: 4711" />
        </Sample>
        <Sample of="Slider">
          <Slider label="Volume" value={volume} onChange={setVolume} appendPercentage displayButtons />
        </Sample>
        <Sample of="FormSubmit, Button, CircularProgress">
          <FormV2 onSuccess={() => waitSeconds(1)}>
            <Row>
              <FormSubmit />
              <Button size="large" loading>
                Loading
              </Button>
              <CircularProgress layered />
            </Row>
          </FormV2>
        </Sample>
      </Section>
    </>
  );
}
