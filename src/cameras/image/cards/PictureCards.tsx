/*
 * Draws the cards for orientation, shutter speed, image quality and the return to factory
 * defaults. The orientation card works on the record through `field`, while the other three take
 * prepared data and actions from the controller, and so can be drawn without a record. Changes go
 * out one field at a time, and restoring the defaults is a separate action.
 */
import Button from "@mui/material/Button";
import FormControl from "@mui/material/FormControl";
import FormControlLabel from "@mui/material/FormControlLabel";
import FormLabel from "@mui/material/FormLabel";
import Radio from "@mui/material/Radio";
import RadioGroup from "@mui/material/RadioGroup";
import Typography from "@mui/material/Typography";
import { useId } from "react";
import { SettingSelect } from "../../controls/SettingSelect";
import { SettingSlider } from "../../controls/SettingSlider";
import { imageOptions, SHUTTER_MODES } from "../imageOptions";
import type { ImageSettingsController } from "../useImageSettingsController";
import { ImageCard, type SettingsCardProps, SwitchRow } from "./ImageCard";

type Props = { controller: ImageSettingsController };

export function OrientationCard({ settings, field }: SettingsCardProps) {
  const { rotationSupported, mirrorSupported, flipSupported } = settings;
  // Called before the early return, because hooks may not be skipped between renders.
  const labelId = useId();
  // One supported ability is enough for the card, and each control below then checks its own.
  if (!rotationSupported && !mirrorSupported && !flipSupported) return null;

  // Bound once, as the radio group needs value and handler apart. The `""` used for a missing
  // rotation matches no option, and keeps the group controlled with nothing selected.
  const rotation = field("rotation");
  return (
    <ImageCard title="Orientation">
      {rotationSupported && (
        <FormControl>
          <FormLabel id={labelId}>Image Rotation</FormLabel>
          <RadioGroup row aria-labelledby={labelId} value={rotation.value ?? ""} onChange={(_event, degrees) => rotation.onChange(degrees)}>
            {imageOptions.rotation.map(({ value, label }) => (
              <FormControlLabel key={value} value={value} label={label} control={<Radio />} />
            ))}
          </RadioGroup>
        </FormControl>
      )}
      {mirrorSupported && <SwitchRow label="Image Mirror" {...field("mirror")} />}
      {flipSupported && <SwitchRow label="Image Flip" {...field("flip")} />}
    </ImageCard>
  );
}

export function ShutterSpeedCard({ controller: { shutterValueData, imageSettingsData, updateImageSettings } }: Props) {
  const { shutterModeValue, shutterSpeedValue, shutterSpeedLimit, shutterValuesSupported } = shutterValueData;
  // The position of a speed in the list is its value, so choosing the third speed writes 2.
  // Reordering the list would change what a stored number means. Both selects are disabled until
  // there is a record to change.
  const speeds = { options: shutterValuesSupported.map((label, value) => ({ value, label })), disabled: !imageSettingsData };

  // Mode 1 asks for a fixed speed and writes `shutterValue`; mode 0 asks for a limit and writes
  // `shutterUpLimit`. The comparisons are strict, so a mode held as text would show neither
  // select.
  return (
    <ImageCard title="Shutter Speed">
      <SettingSelect
        label="Shutter Mode"
        options={SHUTTER_MODES}
        value={shutterModeValue}
        disabled={!imageSettingsData}
        onChange={(shutterMode) => updateImageSettings({ shutterMode })}
      />
      {shutterModeValue === 1 && (
        <SettingSelect
          label="Shutter Speed"
          {...speeds}
          value={shutterSpeedValue}
          onChange={(shutterValue) => updateImageSettings({ shutterValue })}
        />
      )}
      {shutterModeValue === 0 && (
        <SettingSelect
          label="Max Shutter Speed"
          {...speeds}
          value={shutterSpeedLimit}
          onChange={(shutterUpLimit) => updateImageSettings({ shutterUpLimit })}
        />
      )}
    </ImageCard>
  );
}

/**
 * Range, end labels and handler come with each entry, so this card needs no knowledge of the
 * fields. `noiseReduction`, for example, runs to 255 and `brightness` to 100%.
 */
export function ImageQualityCard({ controller: { imageQualityData } }: Props) {
  return (
    <ImageCard title="Image Quality">
      {imageQualityData.map(({ id, name, current, min, max, labelMin, labelMax, onChange }) => (
        <SettingSlider
          key={id}
          label={name}
          min={min}
          max={max}
          marks={[
            { value: min, label: labelMin },
            { value: max, label: labelMax },
          ]}
          value={current}
          onChange={onChange}
        />
      ))}
    </ImageCard>
  );
}

/**
 * The click acts at once, with no dialog in between. While `isRestoring` is true, `loading`
 * disables the button, which keeps a double click from sending a second request.
 */
export function FactoryDefaultCard({ controller: { isRestoring, revertToDefault } }: Props) {
  return (
    <ImageCard title="Reset to Factory Default">
      <Typography>Restoring to default settings will reset any changes you have made. This action is irreversible.</Typography>
      <Button variant="outlined" color="error" loading={isRestoring} onClick={revertToDefault} sx={{ alignSelf: "flex-start" }}>
        Restore Default Settings
      </Button>
    </ImageCard>
  );
}
