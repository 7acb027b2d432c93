/*
 * Edits the name and the detections of one area of interest and saves them together with the
 * outline drawn outside this form. The outer component first reads the stored area and then mounts
 * the fields, which take their starting values from it. Saving needs an outline of at least three
 * points and one detection switched on. The write goes through the record of the whole region
 * list, and a successful one leaves the form if the user is still on it.
 */
import ClearIcon from "@mui/icons-material/Clear";
import Button from "@mui/material/Button";
import Divider from "@mui/material/Divider";
import IconButton from "@mui/material/IconButton";
import InputAdornment from "@mui/material/InputAdornment";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useEffect } from "react";
import { useController, useForm } from "react-hook-form";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { FormField } from "~/ui/form/FormField";
import { FormV2 } from "~/ui/form/FormV2";
import { SubmitButton } from "~/ui/form/SubmitButton";
import { useIsStillShown } from "~/ui/routing/useIsStillShown";
import { isNotBlank } from "~/ui/validators/validators";
import { useCommand } from "~/ui/writes/useCommand";
import { useFreshRead } from "~/ui/writes/useFreshRead";
import { SwitchLine } from "../controls/SwitchLine";
import type { Point } from "../drawing/outline";
import { DETECTIONS, type RegionDetectionConfig, type RegionDetections } from "./regions";
import { type Stream, storedRegionDetection, storedRegions, usePutOculinRegionofinterestV1Mutation } from "./regions.slice";

/**
 * `points` belongs to the caller and changes while the user draws; the form reads it for its
 * checks and at the moment of saving.
 */
type Props = { stream: Stream; regionId: number; points: Point[]; leave(): void };

type Values = RegionDetections & { regionName: string };

export function AreaDetectionForm(props: Props) {
  const { stream, regionId } = props;
  // The two reads run one after the other, and a rejection of the first stops the second, so a
  // failed list does not end in a form that could save an unread outline.
  const read = useFreshRead(async () => {
    // The outline, which the form saves too, comes from the list.
    await storedRegions(stream).read();
    return storedRegionDetection({ ...stream, regionId }).read();
  });
  // The fields must not mount earlier: react-hook-form takes its default values once, so data that
  // arrived later would not show up in them.
  if (!read.currentData) return <WaitOrFailure read={read} text="The area's detections could not be read." />;
  return <DetectionFields {...props} stored={read.currentData} />;
}

/**
 * Turns missing values into "" and `false`, so that the inputs are controlled from the start and
 * `some(Boolean)` sees real booleans.
 */
function valuesOf(stored: RegionDetectionConfig): Values {
  return {
    regionName: stored.regionName ?? "",
    identifyPackageDetected: Boolean(stored.identifyPackageDetected),
    identifyPackageRemoved: Boolean(stored.identifyPackageRemoved),
    personDetection: Boolean(stored.personDetection),
    vehicleDetection: Boolean(stored.vehicleDetection),
    animalDetection: Boolean(stored.animalDetection),
  };
}

function DetectionFields({ stream, regionId, points, leave, stored }: Props & { stored: RegionDetectionConfig }) {
  const form = useForm({ mode: "onChange", defaultValues: valuesOf(stored) });
  const [updateArea] = usePutOculinRegionofinterestV1Mutation();
  const { run } = useCommand();
  const isStillShown = useIsStillShown();
  // Three corners are the fewest that enclose an area: two points leave Save disabled, and a third
  // enables it if a detection is on.
  const hasOutline = points.length > 2;
  // `watch` with a list of names returns their values in that order and renders again when one
  // changes, so Save follows the switches at once.
  const detectsAnything = form.watch(DETECTIONS).some(Boolean);

  // Validates as soon as there is an outline, so a blank name is reported without the user having
  // touched it. The effect depends on the boolean, not on `points`, so it runs at the third point
  // and not again for a fourth.
  useEffect(() => {
    if (hasOutline) form.trigger();
  }, [hasOutline, form.trigger]);

  async function save(values: Values) {
    // True if either package switch is on. With both off the result is `undefined`, not `false`,
    // and JSON leaves out a key with that value.
    const packageDetection = values.identifyPackageDetected || values.identifyPackageRemoved || undefined;
    // The write is handed to the list's record, not to that of the single area, because the
    // outline it changes is part of the list. `packageDetection` is derived from the two switches
    // and is not itself a form field.
    const isSaved = await run({
      send: () => storedRegions(stream).write(() => updateArea({ ...stream, regionId, points, ...values, packageDetection }).unwrap()),
      success: "Data updated",
      failure: "Unable to update data. Please try again.",
    });
    // The user may have moved on during the save; calling `leave` then would pull them away from
    // wherever they are. After a failure the form stays open with its values.
    if (isSaved && isStillShown()) leave();
  }

  // `setValue` by itself neither marks a field as changed nor validates it, so both are asked for.
  // The name then counts as edited and the "required" message appears at once. Focus returns to
  // the box for typing a new name.
  function clearName() {
    form.setValue("regionName", "", { shouldDirty: true, shouldValidate: true });
    form.setFocus("regionName");
  }

  const endAdornment = (
    <InputAdornment position="end">
      <IconButton edge="end" aria-label="Clear name" onClick={clearName}>
        <ClearIcon fontSize="small" />
      </IconButton>
    </InputAdornment>
  );

  return (
    <FormV2 formContext={form} onSuccess={save}>
      <Stack spacing={2}>
        <FormField
          name="regionName"
          label="Name of Area"
          validation={{ validate: (name: string) => isNotBlank(name) || "Name of Area is required" }}
          slotProps={{ input: { endAdornment } }}
        />
        <Typography variant="subtitle1" component="h2">
          Select A.I. Detection
        </Typography>
        <DetectionSwitchRow name="identifyPackageDetected" label="Identify when a package is detected" divider={false}>
          Identify when a package has been left in this area of interest.
        </DetectionSwitchRow>
        <DetectionSwitchRow name="identifyPackageRemoved" label="Identify when a package is removed" divider={false}>
          Identify when a package has been removed from this area of interest.
        </DetectionSwitchRow>
        <DetectionSwitchRow name="personDetection" label="Human detection">
          Identify and track humans as they enter and move through this area of interest.
        </DetectionSwitchRow>
        <DetectionSwitchRow name="vehicleDetection" label="Vehicle detection">
          Identify and track vehicles as they enter and move through this area of interest.
        </DetectionSwitchRow>
        {stored.animalDetectionEnabled && (
          <DetectionSwitchRow name="animalDetection" label="Animal detection">
            Identify and track various types of animals as they enter and move through this area of interest.
          </DetectionSwitchRow>
        )}
        <Stack direction="row" sx={{ justifyContent: "flex-end", gap: 2, pt: 2 }}>
          <Button size="small" variant="text" onClick={leave}>
            Cancel
          </Button>
          <SubmitButton size="small" disabled={!hasOutline || !detectsAnything}>
            Save Area
          </SubmitButton>
        </Stack>
      </Stack>
    </FormV2>
  );
}

type RowProps = { name: keyof RegionDetections; label: string; divider?: boolean; children: string };

function DetectionSwitchRow({ name, label, divider = true, children }: RowProps) {
  // No `control` is passed, so the hook takes the form from react-hook-form's context. A row
  // therefore works just inside the `FormV2` above.
  const { field } = useController<RegionDetections>({ name });
  return (
    <>
      {divider && <Divider />}
      <SwitchLine title={label} value={field.value} onChange={field.onChange}>
        {children}
      </SwitchLine>
    </>
  );
}
