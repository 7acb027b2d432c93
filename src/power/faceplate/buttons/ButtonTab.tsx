/*
 * Lays out the settings of one faceplate button: its name, its kind of action and, for a custom
 * action, the rows of outlets. Both sections are built once and then placed by screen width, in
 * collapsible cards or side by side. The fields find their form through context, so this must be
 * rendered inside one, while the record passed in holds the values as loaded.
 */
import Box from "@mui/material/Box";
import Divider from "@mui/material/Divider";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useFormState, useWatch } from "react-hook-form";
import { CollapseCard } from "~/ui/cards/CollapseCard";
import { FormField } from "~/ui/form/FormField";
import { useIsBelow } from "~/ui/theme/useIsBelow";
import { CustomActionsSection } from "./CustomActionsSection";
import { type ButtonFormValues, buttonActionOptions, buttonNameError } from "./faceplateButtons";

export function ButtonTab({ index, record }: { index: number; record: ButtonFormValues }) {
  const isNarrow = useIsBelow("md");
  // Watched from the form and not taken from the record, so the custom section comes and goes as
  // soon as the radio choice changes.
  const isCustom = useWatch({ name: `buttons.${index}.actionType` }) === "custom";
  // Undefined while this button has no errors, hence the optional reads further down.
  const errors = useFormState<ButtonFormValues>().errors.buttons?.[index];

  // The name check also gets the name as it was loaded, by the same index; the record's buttons
  // must therefore keep the order of the form's.
  const buttonSection = (
    <Stack spacing={3}>
      <Typography variant="h5">{isNarrow ? "Name" : "Button Name"}</Typography>
      <FormField
        name={`buttons.${index}.name`}
        label="Button Name"
        validation={{ validate: (name) => buttonNameError(name, record.buttons[index].name) }}
      />
      <Typography variant="h5">{isNarrow ? "Action" : "Button Action"}</Typography>
      <FormField
        type="radio"
        name={`buttons.${index}.actionType`}
        aria-label="Button Action"
        options={buttonActionOptions}
        valueKey="requestValue"
        labelKey="displayName"
      />
    </Stack>
  );
  const customSection = (
    <CustomActionsSection heading={isNarrow ? "Custom Actions" : "Configure Custom Actions"} buttonIndex={index} record={record} />
  );

  // The cards start closed and would hide a wrong field, so each is told of the errors in its own
  // part.
  if (isNarrow) {
    return (
      <Stack spacing={2}>
        <CollapseCard title="Configure Button" open={false} hasFormError={Boolean(errors?.name)}>
          {buttonSection}
        </CollapseCard>
        {isCustom && (
          <CollapseCard title="Configure Custom Actions" open={false} hasFormError={Boolean(errors?.outletsPerAction)}>
            {customSection}
          </CollapseCard>
        )}
      </Stack>
    );
  }
  // The height is fixed so that a long list of custom actions scrolls within its own column while
  // the name and action stay in view. A minWidth of 0 lets that column shrink below the width of
  // its content.
  return (
    <Stack direction="row" sx={{ height: 500, gap: 3 }}>
      <Box sx={{ flex: "0 0 max(25%, 13rem)", pt: 2 }}>{buttonSection}</Box>
      <Divider flexItem orientation="vertical" />
      {isCustom && <Box sx={{ flex: 1, minWidth: 0, overflowY: "auto", pt: 2 }}>{customSection}</Box>}
    </Stack>
  );
}
