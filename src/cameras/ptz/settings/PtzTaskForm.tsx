/*
 * Edits the camera's task list as a whole, one line per scheduled function, and sends the full
 * list back on saving. The stored tasks are read first, and only then is the form mounted with
 * them as its starting values. Each line is addressed by its path in the field array, and its
 * chosen function decides whether a record has to be named.
 */
import AddIcon from "@mui/icons-material/Add";
import Button from "@mui/material/Button";
import DialogContent from "@mui/material/DialogContent";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useFieldArray, useFormContext, useWatch } from "react-hook-form";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { FormActions } from "~/ui/form/FormActions";
import { FormField } from "~/ui/form/FormField";
import { FormV2 } from "~/ui/form/FormV2";
import { useFreshRead } from "~/ui/writes/useFreshRead";
import { PtzFormLine } from "./PtzFormLine";
import { fieldsStyle } from "./PtzForms";
import { isNamedKind, MOST_TASKS, type PtzTask } from "./ptzRecords";
import { storedPtzTasks } from "./ptzSettings.slice";
import { FUNCTION_OPTIONS } from "./usePtzFunctionNames";
import { usePtzTasks } from "./usePtzTasks";

type Names = ReturnType<typeof usePtzTasks>["names"];

/**
 * A `ptzFunctionId` of 0 stands for no record chosen. The name field refuses it for named kinds,
 * and scanning kinds are saved with it.
 */
const EMPTY_TASK: PtzTask = { ptzFunction: "", ptzFunctionId: 0, startTime: "", endTime: "" };
/**
 * One or two digits are accepted on each side of the colon, so "7:5" and "23:59" pass, while
 * "24:00" and "7:60" do not.
 */
const TIME_RULES = { maxLength: 5, pattern: { value: /^([01]?\d|2[0-3]):[0-5]?\d$/, message: "Please provide a valid time" } };

/** A scanning function has no record to name. */
const ownFields = ({ ptzFunction, ptzFunctionId = 0, startTime, endTime }: PtzTask) => ({
  ptzFunction,
  ptzFunctionId: Number(ptzFunctionId),
  startTime,
  endTime,
});

/** Saving replaces the whole list, so the form starts from what the camera holds now. */
export function PtzTaskForm({ editOrAddText, closeModal }: { editOrAddText: string; closeModal(): void }) {
  const read = useFreshRead(storedPtzTasks(useDeviceMatch().params.deviceId).read);
  const { names, nameReads, updateTasks } = usePtzTasks(closeModal);
  // The default values of a form are taken when it is set up, so mounting it before the read is
  // done would start it blank, and saving would then wipe the stored tasks.
  if (!read.currentData) {
    return (
      <DialogContent>
        <WaitOrFailure read={read} text="The task could not be read." />
      </DialogContent>
    );
  }

  // `ownFields` runs in both directions. On the way in it drops the row ids of the read, and on
  // the way out it turns a select's "3" into 3. An empty list opens with one blank line.
  const { tasks } = read.currentData;
  return (
    <FormV2
      defaultValues={{ tasks: tasks.length ? tasks.map(ownFields) : [EMPTY_TASK] }}
      onSuccess={(values: { tasks: PtzTask[] }) => updateTasks({ tasks: values.tasks.map(ownFields) })}
    >
      <Stack sx={fieldsStyle}>
        <Typography>
          Select a function and its associated time. Start and end times are a 24-hour measurement. Example: If a trace needs to run at
          11:00 pm, the start time would be 23:00.
        </Typography>
        <WaitOrFailure read={nameReads} text="The names could not be read." wait={null} />
        <TaskLines names={names} />
      </Stack>
      <FormActions onCancel={closeModal} confirmButtonContent={editOrAddText} />
    </FormV2>
  );
}

/**
 * The key is the id that `useFieldArray` gives each line, not the index. With the index, removing
 * the first of three lines would let the others take over each other's inputs.
 */
function TaskLines({ names }: { names: Names }) {
  const { fields, append, remove } = useFieldArray({ name: "tasks" });
  return (
    <>
      {fields.map(({ id }, index) => (
        <PtzFormLine key={id} index={index} onRemove={remove}>
          <TaskFields path={`tasks.${index}`} names={names} />
        </PtzFormLine>
      ))}
      <Button
        variant="outlined"
        startIcon={<AddIcon />}
        disabled={fields.length >= MOST_TASKS}
        onClick={() => append(EMPTY_TASK)}
        sx={{ alignSelf: "flex-start" }}
      >
        Add Function
      </Button>
    </>
  );
}

/**
 * Gives a field one name as both test id and accessible label, and passes any further attributes
 * on to the HTML input.
 */
const known = (name: string, input?: object) => ({ "data-testid": name, slotProps: { htmlInput: { "aria-label": name, ...input } } });

function TaskFields({ path, names }: { path: string; names: Names }) {
  const { setValue, getValues } = useFormContext();
  const kind: string = useWatch({ name: `${path}.ptzFunction` });
  // Before a function is chosen the kind is empty, which counts as neither named nor scanning. The
  // name field then stays enabled and required, but has no options.
  const isScanning = Boolean(kind) && !isNamedKind(kind);
  // The number 0 is a value, so `required` alone would not catch it, and `validate` asks for more
  // than 0. It reads the kind with `getValues` at the moment of the check, because the kind from
  // the last render may be out of date when a change of function resets the name. Going from
  // Preset to Trace thus demands a new name, while going to Random Scanning accepts the 0.
  const nameField = `${path}.ptzFunctionId`;

  return (
    <>
      <FormField
        name={`${path}.ptzFunction`}
        type="select"
        label="Function"
        required
        options={FUNCTION_OPTIONS}
        onValueChange={() => setValue(nameField, 0, { shouldValidate: true })}
        {...known("ptz-task-function-dropdown")}
      />
      <FormField
        name={nameField}
        type="select"
        label="Function Name"
        required={!isScanning}
        validation={{ validate: (id) => !isNamedKind(getValues(`${path}.ptzFunction`)) || Number(id) > 0 || "This field is required" }}
        disabled={isScanning}
        options={isNamedKind(kind) ? names[kind] : []}
        {...known("ptz-task-function-name-dropdown")}
      />
      <FormField
        name={`${path}.startTime`}
        label="Start time"
        required
        validation={TIME_RULES}
        {...known("ptz-start-time-text-field", { maxLength: 10 })}
      />
      <FormField
        name={`${path}.endTime`}
        label="End time"
        required
        validation={TIME_RULES}
        {...known("ptz-end-time-text-field", { maxLength: 10 })}
      />
    </>
  );
}
