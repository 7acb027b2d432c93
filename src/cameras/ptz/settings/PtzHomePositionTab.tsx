/*
 * Edits the position that the camera goes back to, through a form for the function, its number and
 * the wait time, and through a separate switch that turns the behaviour on or off without the
 * form's save. Both take their values and their writers from one call of `usePtzHomePosition`, and
 * both stay disabled until it reports `isRead`. The fields are a component of their own because
 * they read the form through its context, which exists only below the form element.
 */
import Box from "@mui/material/Box";
import { useFormContext, useFormState, useWatch } from "react-hook-form";
import { ConfigurationToggleRow } from "~/device-page/controls/ConfigurationToggleRow";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { FormActions } from "~/ui/form/FormActions";
import { FormField } from "~/ui/form/FormField";
import { FormV2 } from "~/ui/form/FormV2";
import { useLeaveScreen } from "~/ui/routing/useLeaveScreen";
import type { Choice } from "../../controls/choices";
import { PtzTabFrame } from "./PtzTabFrame";
import { isNamedKind, type NamedKind } from "./ptzRecords";
import { FUNCTION_OPTIONS } from "./usePtzFunctionNames";
import { type HomePositionValues, usePtzHomePosition } from "./usePtzHomePosition";

/**
 * One message serves the minimum, the maximum and the whole-number check, so 6, 181 and 7.5 are
 * all answered alike.
 */
const WAIT_RANGE = "Please enter a number between 7 and 180";

export function PtzHomePositionTab() {
  const { url } = useDeviceMatch();
  const { goBackOr } = useLeaveScreen();
  const { read, nameReads, isRead, isActive, values, allowedNames, save, setActive } = usePtzHomePosition();

  return (
    <PtzTabFrame
      heading="Home Position"
      sentence="The home position is the default view for the camera and the position it will return to after receiving commands."
      read={read}
      nameReads={nameReads}
    >
      <FormV2<HomePositionValues> defaultValues={{ location: "", number: "", waitTime: null }} values={values} onSuccess={save}>
        <HomePositionFields allowedNames={allowedNames} />
        <FormActions
          rightAligned
          closeVariant="outlined"
          onCancel={() => goBackOr(url)}
          confirmButtonContent="Save Settings"
          confirmButtonId="saveSettings"
          confirmButtonDisabled={!isRead}
        />
      </FormV2>
      <ConfigurationToggleRow
        type="ptzDisplay"
        name="runHomePositionToggle"
        title="Run Home Position"
        subtitle="Set camera settings as active"
        checked={isActive}
        disabled={!isRead}
        onChange={(_event, isOn) => setActive(isOn)}
      />
    </PtzTabFrame>
  );
}

/**
 * A number means something only within its kind: 72 picked as a preset says nothing about a trace.
 * A change of type therefore empties `number`, and validates at once so that the form's validity
 * follows.
 */
function HomePositionFields({ allowedNames }: { allowedNames(kind: NamedKind): Choice[] }) {
  const { setValue } = useFormContext<HomePositionValues>();
  const { isValid } = useFormState();
  // Watching the type renders the fields again on each change, which brings in the name list for a
  // named kind and takes it away for a scanning one.
  const kind: string = useWatch({ name: "location" });

  return (
    <Box sx={{ display: "flex", flexWrap: "wrap", columnGap: 2, rowGap: 6, "& > *": { flex: "1 1 140px" } }}>
      <FormField
        name="location"
        type="select"
        label="Type"
        helperText={kind === "Preset" && "Range [70 - 89]"}
        options={FUNCTION_OPTIONS}
        onValueChange={() => setValue("number", "", { shouldValidate: true })}
        slotProps={{ htmlInput: { "aria-label": "preset-location-dropdown" } }}
      />
      {isNamedKind(kind) && (
        <FormField
          name="number"
          type="select"
          label={`${kind} Name`}
          required
          options={allowedNames(kind)}
          data-testid="location-name-dropdown"
          slotProps={{ htmlInput: { "aria-label": "location-name-dropdown" } }}
        />
      )}
      <FormField
        name="waitTime"
        type="number"
        label="Wait Time"
        helperText={isValid && "Seconds [7-180]"}
        validation={{
          valueAsNumber: true,
          min: { value: 7, message: WAIT_RANGE },
          max: { value: 180, message: WAIT_RANGE },
          // An empty input becomes NaN under `valueAsNumber`, and `!seconds` lets it pass, so this
          // rule does not make the wait time required. A 0 passes here too and is left to `min`.
          validate: (seconds) => !seconds || Number.isInteger(seconds) || WAIT_RANGE,
        }}
        slotProps={{ htmlInput: { "aria-label": "ptz-wait-time" } }}
      />
    </Box>
  );
}
