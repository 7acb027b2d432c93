/*
 * Draws the cards that deal with light: white balance, day and night, exposure and infrared. Each
 * reads the current mode from `settings`, shows the further controls that mode needs, and writes
 * single fields through `field`. Since the mode comes from the record, the further controls appear
 * once a chosen mode has reached it. Cards that depend on an ability return null where the camera
 * lacks it.
 */
import Stack from "@mui/material/Stack";
import { WaitingTimeField } from "~/ui/fields/WaitingTimeField";
import { choicesOf } from "../../controls/choices";
import { SettingSelect } from "../../controls/SettingSelect";
import { SettingSlider } from "../../controls/SettingSlider";
import { imageOptions, SMART_IR_STATES } from "../imageOptions";
import { ImageCard, type SettingsCardProps } from "./ImageCard";

export function WhiteBalanceCard({ settings, field }: SettingsCardProps) {
  // A floodlight is left with "auto" and "manual".
  const modes = imageOptions.whiteBalanceMode.filter(({ value }) => !settings.floodlight || !["indoor", "outdoor"].includes(value));
  // The gains matter in manual mode alone, and their upper bounds come from the camera's record.
  return (
    <ImageCard title="White Balance">
      <SettingSelect label="Set White Balance" options={modes} {...field("whiteBalanceMode")} />
      {settings.whiteBalanceMode === "manual" && (
        <>
          <SettingSlider label="Red Gain" min={0} max={settings.redGainMax} {...field("whiteBalanceRed")} />
          <SettingSlider label="Blue Gain" min={0} max={settings.blueGainMax} {...field("whiteBalanceBlue")} />
        </>
      )}
    </ImageCard>
  );
}

export function DayNightModeCard({ settings, field }: SettingsCardProps) {
  // The card also goes away while white light is the chosen illumination, even if the camera
  // supports the modes.
  if (!settings.dayNightModeSupported || settings.illuminationMode === "whiteLight") return null;
  // The modes offered are those the camera lists, not the fixed list in `imageOptions`. "auto"
  // brings sensitivity and delay, "timing" brings the two times, and other modes bring nothing
  // more.
  return (
    <ImageCard title="Day/Night Mode">
      <SettingSelect label="Mode" options={choicesOf(settings.dayNightModeValuesSupported)} {...field("dayNightMode")} />
      {settings.dayNightMode === "auto" && (
        <>
          <SettingSelect label="Sensitivity" options={imageOptions.dayNightModeAutoSensitivity} {...field("dayNightModeAutoSensitivity")} />
          <SettingSlider label="Delay Time (Seconds)" min={2} max={120} {...field("dayNightModeAutoDelay")} />
        </>
      )}
      {settings.dayNightMode === "timing" && (
        <Stack direction="row" spacing={2}>
          <WaitingTimeField label="Start Time" {...field("dayNightModeTimingDayTime")} />
          <WaitingTimeField label="End Time" {...field("dayNightModeTimingNightTime")} />
        </Stack>
      )}
    </ImageCard>
  );
}

export function ExposureCompensationCard({ settings, field }: SettingsCardProps) {
  const { exposureCompensationSupported, exposureCompensation } = settings;
  if (!exposureCompensationSupported) return null;
  // Each mode has its own detail: "HWDR" a level, "HLC" a start and end time, "BLC" a location.
  // With "off" the first select stands alone.
  return (
    <ImageCard title="Exposure Compensation">
      <SettingSelect label="Backlight Compensation" options={imageOptions.exposureCompensation} {...field("exposureCompensation")} />
      {exposureCompensation === "HWDR" && <SettingSelect label="Level" options={imageOptions.wdrLevel} {...field("wdrLevel")} />}
      {exposureCompensation === "HLC" && (
        <Stack direction="row" spacing={2}>
          <WaitingTimeField label="Start Time" {...field("hlcStartTime")} />
          <WaitingTimeField label="End Time" {...field("hlcEndTime")} />
        </Stack>
      )}
      {exposureCompensation === "BLC" && <SettingSelect label="Location" options={imageOptions.blcLocation} {...field("blcLocation")} />}
    </ImageCard>
  );
}

export function SmartIrCard({ settings, field }: SettingsCardProps) {
  const { smartIRSupported, smartIRDisabled, smartIRV2, smartIR } = settings;
  // `smartIRDisabled` overrules the support flag.
  if (!smartIRSupported || smartIRDisabled) return null;

  // The text "off" is not empty, so a camera with this field keeps the select after it is switched
  // off.
  if (smartIRV2) {
    return (
      <ImageCard title="Smart IR">
        <SettingSelect label="Smart IR" options={imageOptions.smartIRV2} {...field("smartIRV2")} />
        {smartIRV2 === "manual" && <SettingSlider label="Level" min={0} max={100} {...field("smartIRV2Level")} />}
      </ImageCard>
    );
  }
  // The select works with text and the record with a boolean, so the value is converted both ways.
  // A missing `smartIR` shows as "false", and choosing "true" writes `true`. The comparison is
  // needed because the text "false" would itself count as true.
  return (
    <ImageCard title="Smart IR">
      <SettingSelect
        label="Smart IR"
        options={SMART_IR_STATES}
        value={String(Boolean(smartIR))}
        onChange={(state) => field("smartIR").onChange(state === "true")}
      />
      {smartIR && <SettingSelect label="Level" options={imageOptions.smartIRLevel} {...field("smartIRLevel")} />}
    </ImageCard>
  );
}
