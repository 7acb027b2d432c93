/*
 * Holds the dialog forms for presets, traces and the slots of the group. Each form gathers values
 * through `FormV2` and hands them to a hook, which is also given `closeModal`; the form itself
 * ties that function only to Cancel. Editing a trace takes one step more, as its steps are first
 * read from the camera and the form is mounted afterwards. Ids are turned into numbers where a
 * field or an answer may carry them as text.
 */
import AddIcon from "@mui/icons-material/Add";
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import DialogContent from "@mui/material/DialogContent";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useFieldArray } from "react-hook-form";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { FormActions } from "~/ui/form/FormActions";
import { FormField } from "~/ui/form/FormField";
import { FormV2 } from "~/ui/form/FormV2";
import { isNotBlank } from "~/ui/validators/validators";
import { useFreshRead } from "~/ui/writes/useFreshRead";
import { choicesOf } from "../../controls/choices";
import { PtzFormLine } from "./PtzFormLine";
import { HOLD_TIMES, MOST_TRACE_STEPS, type PtzGroupSlot, type PtzPreset, type PtzTrace } from "./ptzRecords";
import { storedPtzTraces } from "./ptzSettings.slice";
import { usePtzGroup } from "./usePtzGroup";
import { usePtzPresets } from "./usePtzPresets";
import { usePtzTraces } from "./usePtzTraces";

type Props<Values> = { defaultValues: Values; isEdit?: boolean; closeModal(): void };

const ID_RANGE = "Please enter a number between 1 and 360";

/**
 * `required` alone would accept a name made of spaces, so blank text is turned down here.
 */
const nameRules = { validate: (name: string) => isNotBlank(name) || "This field is required" };

export const fieldsStyle = { gap: 6, px: 6, pt: 2 };

export function PtzPresetForm({ defaultValues, isEdit = false, closeModal }: Props<PtzPreset>) {
  const { rows, createPreset, updatePreset } = usePtzPresets(closeModal);
  // Both take the same values. When editing, the id field is read-only, so the id sent is that of
  // the preset being edited.
  const send = isEdit ? updatePreset : createPreset;

  // Returns true for a good id and otherwise the message to show, as react-hook-form expects from
  // `validate`.
  function idFault(id: unknown) {
    // Catches what the limits let through: 1.5 lies between 1 and 360 but is no integer.
    if (!Number.isInteger(Number(id))) return ID_RANGE;
    // The camera would put the new preset in the place of the old one, in every trace too.
    const isTaken = !isEdit && rows.some((preset) => Number(preset.id) === Number(id));
    // Ids are compared as numbers, so a typed "7" clashes with a stored 7. When editing, the
    // preset's own id is in the list and must not count as taken.
    return !isTaken || "This ID is already in use";
  }

  return (
    <FormV2 defaultValues={defaultValues} onSuccess={({ id, presetName }: PtzPreset) => send({ presetId: Number(id), presetName })}>
      <Stack sx={fieldsStyle}>
        <Box id="create-ptz-preset-id" data-testid={isEdit ? "ptz-preset-disabled-wrapper" : undefined} sx={{ opacity: isEdit ? 0.5 : 1 }}>
          <FormField
            name="id"
            type="number"
            label="ID"
            helperText="Range 1-360"
            required
            fullWidth
            focused={isEdit ? false : undefined}
            validation={{
              min: { value: 1, message: ID_RANGE },
              max: { value: 360, message: ID_RANGE },
              validate: idFault,
            }}
            slotProps={{ htmlInput: { "aria-label": "ptz-preset-modal-ID-field", readOnly: isEdit } }}
          />
        </Box>
        <div id="create-ptz-preset-name">
          <FormField
            name="presetName"
            label="Preset Name"
            helperText="[1-12 characters]"
            required
            validation={nameRules}
            fullWidth
            slotProps={{ htmlInput: { "aria-label": "ptz-preset-modal-preset-name-field", maxLength: 12 } }}
          />
        </div>
      </Stack>
      <FormActions onCancel={closeModal} confirmButtonContent={isEdit ? "Edit" : "Add"} />
    </FormV2>
  );
}

/**
 * A new trace has nothing to read and starts straight from the given defaults.
 */
export function PtzTraceForm(props: Props<PtzTrace>) {
  return props.isEdit ? <StoredTraceForm {...props} /> : <TraceForm {...props} />;
}

/** Saving replaces all steps, so the form starts from what the camera holds now. */
function StoredTraceForm({ defaultValues: row, ...form }: Props<PtzTrace>) {
  // react-hook-form takes its default values when the form is mounted, so `TraceForm` has to wait
  // until this read has data.
  const read = useFreshRead(storedPtzTraces(useDeviceMatch().params.deviceId).read);
  if (!read.currentData) {
    return (
      <DialogContent>
        <WaitOrFailure read={read} text="The trace could not be read." />
      </DialogContent>
    );
  }
  // The id from the camera is converted before comparing, so "3" in the answer finds the row with
  // 3.
  const stored = read.currentData.traces.find(({ traceId }) => Number(traceId) === row.traceId);
  // Later spreads win: the stored name and steps replace those of the row, and the row's own
  // `traceId` is then put back, so the update carries it in the row's form. If no stored trace
  // matches, spreading undefined adds nothing and the row's values remain.
  return <TraceForm {...form} defaultValues={{ ...row, ...stored, traceId: row.traceId }} />;
}

function TraceForm({ defaultValues, isEdit = false, closeModal }: Props<PtzTrace>) {
  const { presets, createTrace, updateTrace } = usePtzTraces(closeModal);
  // `presets` in the parameter hides the outer one: here it means the steps chosen in the form,
  // not the list to choose from. A new trace is sent without an id.
  const send = ({ traceId, traceName, presets }: PtzTrace) =>
    isEdit ? updateTrace({ traceId, traceName, presets }) : createTrace({ traceName, presets });

  return (
    <FormV2 defaultValues={defaultValues} onSuccess={send}>
      <Stack sx={fieldsStyle}>
        <FormField
          name="traceName"
          label="Trace Name"
          required
          validation={nameRules}
          slotProps={{ htmlInput: { "aria-label": "ptz-trace-modal-name-input", maxLength: 10 } }}
        />
        <Typography>
          Select a preset and its associated hold time. The hold time is how long the camera will remain at that preset before moving to the
          next position.
        </Typography>
        <TraceSteps presets={presets} />
      </Stack>
      <FormActions onCancel={closeModal} confirmButtonContent={isEdit ? "Edit" : "Add"} />
    </FormV2>
  );
}

/**
 * `useFieldArray` gets no `control` and finds the form through its context, so this must be
 * rendered inside `FormV2`.
 */
function TraceSteps({ presets }: { presets: PtzPreset[] }) {
  const { fields, append, remove } = useFieldArray({ name: "presets" });

  // At the limit a click adds nothing. A new step carries speed 1, for which there is no field, so
  // it is sent as it stands unless the stored step had another.
  function addStep() {
    if (fields.length < MOST_TRACE_STEPS) append({ presetId: "", presetHoldTime: "", presetSpeed: 1 });
  }

  // The key is the id made by `useFieldArray`, not the index, so removing a middle line leaves the
  // inputs below with their own values. `required` lets the number 0 pass, hence the separate
  // check that refuses a `presetId` of 0.
  return (
    <>
      {fields.map(({ id }, index) => (
        <PtzFormLine key={id} index={index} onRemove={remove}>
          <FormField
            name={`presets.${index}.presetId`}
            type="select"
            label="Preset"
            required
            validation={{ validate: (presetId) => presetId !== 0 || "This field is required" }}
            options={presets}
            labelKey="presetName"
            slotProps={{ htmlInput: { "aria-label": "preset-name-dropdown" } }}
          />
          <FormField
            name={`presets.${index}.presetHoldTime`}
            type="select"
            label="Time"
            required
            options={choicesOf(HOLD_TIMES)}
            slotProps={{ htmlInput: { "aria-label": "preset-hold-time-dropdown" } }}
          />
        </PtzFormLine>
      ))}
      <Button variant="outlined" startIcon={<AddIcon />} onClick={addStep} sx={{ alignSelf: "flex-start" }}>
        Add Preset
      </Button>
    </>
  );
}

/**
 * Of the slot only `index` is used; its present trace is not preselected.
 */
export function PtzGroupForm({ defaultValues: { index }, closeModal }: Props<PtzGroupSlot>) {
  const { traceRead, traceOptions, setSlot } = usePtzGroup(useDeviceMatch().params.deviceId, closeModal);

  function addTrace({ traceId }: { traceId: number }) {
    // The slot stores the name beside the id, but the select yields just the id, so the name is
    // looked up among the options. The comparison is strict and therefore comes before the
    // conversion to a number.
    const traceName = traceOptions.find(({ value }) => value === traceId)?.label ?? "";
    return setSlot({ index, traceName, traceId: Number(traceId) });
  }

  return (
    <FormV2 onSuccess={addTrace}>
      <Stack sx={fieldsStyle}>
        <WaitOrFailure read={traceRead} text="The traces could not be read." wait={null} />
        <FormField
          name="traceId"
          type="select"
          label="Select Trace"
          required
          options={traceOptions}
          sx={{ minWidth: 200 }}
          slotProps={{ htmlInput: { "aria-label": "select-trace-dropdown" } }}
        />
      </Stack>
      <FormActions onCancel={closeModal} confirmButtonContent="Add" />
    </FormV2>
  );
}
