/*
 * Draws a zone's basic DSP settings inside a surrounding form and keeps its preset, EQ bands and
 * crossover in step. Choosing a preset changes its id in the form; its details are then read, and
 * an effect copies them into the bands. Editing a band works the other way round and sets the
 * preset back to none. The form and device contexts must be present above the card.
 */
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { skipToken } from "@reduxjs/toolkit/query";
import { useEffect, useEffectEvent, useRef, useState } from "react";
import { useFormContext, useWatch } from "react-hook-form";
import { useDevice } from "~/device-page/DeviceContext";
import { CollapseCard } from "~/ui/cards/CollapseCard";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { FormField } from "~/ui/form/FormField";
import { noRoomPreset } from "../zones/zone";
import { BAND_COUNT, type PartialBiquad } from "./biquads.slice";
import { type AurixPreset, type AurixPresetDetail, useFetchAurixPresetQuery } from "./presets.slice";
import { type OnZoneBandChange, ZoneEq } from "./ZoneEq";
import { withLateBands, withPresetBands, type ZoneDspValues } from "./zoneDspValues";

/**
 * setValue by itself neither marks a field as changed nor validates it, so edits made by code have
 * to ask for both.
 */
const AS_EDIT = { shouldDirty: true, shouldValidate: true };

/** The preset that the form names. While it `isMissing`, the form's bands are not that preset's. */
export function useSelectedPreset() {
  const { deviceId } = useDevice();
  const presetId = useWatch<ZoneDspValues, "basicDsp.eqPreset">({ name: "basicDsp.eqPreset" });
  const isSelected = presetId !== noRoomPreset;
  // Without a preset there is nothing to read, and skipToken keeps the request from being sent.
  const read = useFetchAurixPresetQuery(isSelected ? { deviceId, presetId: String(presetId) } : skipToken);
  // currentData is empty while a newly chosen preset loads, so the details of the former one are
  // never taken for it.
  const preset = isSelected ? read.currentData : undefined;
  const isMissing = isSelected && !preset;
  // A failure counts only while there are no details; a failed refresh of a preset already at hand
  // is not reported.
  return { preset, isMissing, hasFailed: isMissing && read.isError, reload: read.refetch };
}

type Props = { presets: AurixPreset[]; readMissingBands(): Promise<PartialBiquad[]> };

export function BasicZoneDspCard({ presets, readMissingBands }: Props) {
  const { control, getValues, setValue } = useFormContext<ZoneDspValues>();
  const [isEqOn, bands] = useWatch({ control, name: ["basicDsp.enabled", "basicDsp.bands"] });
  const { preset, isMissing, hasFailed, reload } = useSelectedPreset();
  // A failed read ends the busy state, so the card opens and its notice with the reload can be
  // seen.
  const isBusy = isMissing && !hasFailed;
  // Stays false for the preset found on opening, which therefore fills in the bands but leaves the
  // crossover alone. A ref is enough, as nothing drawn depends on it.
  const wasChosenHere = useRef(false);
  const [isReadingBands, setIsReadingBands] = useState(false);

  // As an effect event it can use the form without becoming a dependency, so the effect runs only
  // when the preset changes and not after each edit.
  const applyPreset = useEffectEvent((detail: AurixPresetDetail) => {
    setValue("basicDsp.bands", withPresetBands(getValues("basicDsp.bands"), detail), AS_EDIT);
    // A zone keeps its preset when its crossover is edited, so the stored crossover may rightly differ from the preset's.
    if (!detail.crossover || !wasChosenHere.current) return;
    const { enabled, frequency, slope, filterType } = detail.crossover;
    setValue("crossover", { crossoverEnabled: enabled, frequency, crossoverSlope: slope, crossoverFilterType: filterType }, AS_EDIT);
  });
  useEffect(() => {
    if (preset) applyPreset(preset);
  }, [preset]);

  const changeBand: OnZoneBandChange = (value, field, index) => {
    const current = getValues("basicDsp.bands");
    // A value reported again without a change must stop here, or it would clear the preset below.
    if (current.find((band) => band.index === index)?.[field] === value) return;
    // Matched by the band's own index, because bands can be missing: with only 0 and 2 present,
    // band 2 is at position 1.
    const changed = current.map((band) => (band.index === index ? { ...band, [field]: value } : band));
    setValue("basicDsp.bands", changed, AS_EDIT);
    // Bands edited by hand are no longer the preset's. Naming none also keeps its details from
    // being applied over the edit.
    setValue("basicDsp.eqPreset", noRoomPreset, AS_EDIT);
  };

  async function addMissingBands() {
    setIsReadingBands(true);
    // What fails again is still missing, and the notice stays.
    const late = await readMissingBands().catch(() => []);
    // The form is read only after the wait, so edits made meanwhile are kept in the list passed
    // on. AS_EDIT is left out because late bands are not a change by the user.
    setValue("basicDsp.bands", withLateBands(getValues("basicDsp.bands"), late));
    setIsReadingBands(false);
  }

  return (
    <CollapseCard
      title="Basic Zone DSP Settings"
      loading={isBusy}
      open={!isBusy}
      hasFormError={hasFailed}
      endAdornment={<FormField type="switch" size="small" name="basicDsp.enabled" aria-label="Zone EQ" />}
    >
      <Stack spacing={3}>
        <RoomPresetSelect
          presets={presets}
          disabled={!isEqOn}
          onPresetSelected={() => {
            // Set when the user picks a preset, so that its crossover is applied along with its
            // bands.
            wasChosenHere.current = true;
          }}
        />
        {hasFailed && <ReadFailure text="Failed to change preset. Please try again later." onReload={reload} />}
        {bands.length < BAND_COUNT && (
          <ReadFailure text="Not all EQ bands could be read." isReloading={isReadingBands} onReload={addMissingBands} />
        )}
        <ZoneEq bands={bands} isEqOn={isEqOn} onChange={changeBand} />
      </Stack>
    </CollapseCard>
  );
}

type SelectProps = { presets: AurixPreset[]; disabled: boolean; onPresetSelected(): void };

/**
 * The "None" entry has the id that changeBand writes, so the select has something to show after a
 * band was edited.
 */
function RoomPresetSelect({ presets, disabled, onPresetSelected }: SelectProps) {
  return (
    <Stack spacing={2}>
      <Typography variant="caption">EQ Settings</Typography>
      <FormField
        type="select"
        size="small"
        name="basicDsp.eqPreset"
        label="Room Preset"
        options={[{ id: noRoomPreset, name: "None" }, ...presets]}
        labelKey="name"
        disabled={disabled}
        onValueChange={onPresetSelected}
        sx={{ width: 400, maxWidth: "100%" }}
      />
    </Stack>
  );
}
