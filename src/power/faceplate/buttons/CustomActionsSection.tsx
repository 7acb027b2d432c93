/*
 * Edits the custom actions of one button, each row pairing a set of outlets with an action. The
 * field array owns the rows, and the watched button supplies their current values, from which the
 * choices, warnings and required marks are worked out anew at each change. The loaded record
 * serves for comparison and for the lists of devices and actions.
 */
import DeleteOutlined from "@mui/icons-material/DeleteOutlined";
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import Divider from "@mui/material/Divider";
import IconButton from "@mui/material/IconButton";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useFieldArray, useWatch } from "react-hook-form";
import { isSameData } from "~/services/isSameData";
import { MultiSelectElement } from "~/ui/fields/multi-select/MultiSelectElement";
import { FormField } from "~/ui/form/FormField";
import { ResetOnlyOutletWarning } from "../../outlets/ResetOnlyOutletWarning";
import {
  type ButtonFormValues,
  conflictingOutlet,
  doubledOutlet,
  emptyCustomAction,
  type FormButton,
  MAX_CUSTOM_ACTIONS,
  outletChoices,
} from "./faceplateButtons";

type Props = { heading: string; buttonIndex: number; record: ButtonFormValues };

/**
 * On a narrow screen the outlets span the whole first line, and the action and delete button share
 * the second. From md on, all three stand in one line.
 */
const rowLayout = {
  display: "grid",
  gridTemplateColumns: { xs: "1fr auto", md: "minmax(0, 2fr) minmax(0, 1fr) auto" },
  alignItems: "start",
  gap: 3,
};

export function CustomActionsSection({ heading, buttonIndex, record: { buttons, attachedDevices, metadata } }: Props) {
  // The literal type is needed for the field array's type argument; as a plain string the path
  // would not fit it.
  const path = `buttons.${buttonIndex}.outletsPerAction` as const;
  const { fields, append, remove } = useFieldArray<ButtonFormValues, typeof path>({ name: path });
  const button: FormButton = useWatch({ name: `buttons.${buttonIndex}` });

  // Compares the whole button, name included, with its loaded state. Once anything differs, its
  // rows must be complete; undoing the change lifts that again.
  const isEdited = !isSameData(button, buttons[buttonIndex]);

  // The groups carry device ids, the same ids that the warning below takes from a choice's
  // groupId.
  const groups = attachedDevices.map(({ deviceId, deviceName }) => ({ id: deviceId, label: deviceName }));
  // An action that one row uses is disabled in the lists of all rows, so it cannot be picked a
  // second time. Choosing another one frees it again.
  const actions = metadata.customActions.map((action) => ({
    ...action,
    disabled: button.outletsPerAction.some(({ outletAction }) => outletAction === action.value),
  }));

  return (
    <Stack spacing={3}>
      <Typography variant="h5">{heading}</Typography>
      {fields.map((field, index) => {
        // The watched values hear of a new row a moment after its field is there.
        const row = button.outletsPerAction[index] ?? field;
        // Worked out for each row, since the choices depend on the whole button as well as on the
        // row itself.
        const choices = outletChoices(button, row);
        const conflict = conflictingOutlet(row);
        // Takes the index and not the row, because the message speaks of an action further up: the
        // place among the rows matters.
        const doubled = doubledOutlet(button, index);
        // The key is the field's id, not its index: after the first of two rows is deleted, the
        // second keeps its own inputs instead of taking over those of the first. The last
        // remaining row cannot be deleted.
        return (
          <Stack key={field.id} spacing={3} role="group" aria-label={`Custom action ${index + 1}`}>
            <Box sx={rowLayout}>
              <MultiSelectElement
                // A row that was stored without outlets may stay so, or no other button could be saved.
                required={isEdited || row.outlets.length > 0}
                disabledValues
                expandTags
                name={`${path}.${index}.outlets`}
                label="Outlets"
                chipTextTransform="none"
                groups={groups}
                options={choices}
                sx={{ gridColumn: { xs: "1 / -1", md: "auto" } }}
              />
              <FormField
                required={isEdited || Boolean(row.outletAction)}
                type="select"
                name={`${path}.${index}.outletAction`}
                label="Action"
                options={actions}
              />
              <IconButton aria-label="delete" disabled={fields.length === 1} onClick={() => remove(index)}>
                <DeleteOutlined />
              </IconButton>
            </Box>
            {doubled && (
              <Typography role="alert" sx={{ color: "ink.error" }}>
                {doubled.label} already has another action above. Remove it from one of the two.
              </Typography>
            )}
            {conflict && <ResetOnlyOutletWarning deviceId={choices.find(({ id }) => id === conflict.id)?.groupId} />}
            <Divider />
          </Stack>
        );
      })}
      <Button
        variant="outlined"
        disabled={fields.length >= MAX_CUSTOM_ACTIONS}
        onClick={() => append(emptyCustomAction())}
        sx={{ alignSelf: "flex-start" }}
      >
        Add Another Action
      </Button>
    </Stack>
  );
}
