/*
 * Draws the card for frequency, flicker and the camera's own lights. Most fields are written as
 * soon as they change, but a new frequency is first kept in the controller and sent when the user
 * confirms the reboot. The illumination mode decides which group of light controls follows, and
 * the two groups are components of their own that write through the same `field`.
 */
import { ConfirmActionModal } from "~/ui/dialogs/ConfirmActionModal";
import { choicesOf } from "../../controls/choices";
import { SettingSelect } from "../../controls/SettingSelect";
import { SettingSlider } from "../../controls/SettingSlider";
import { imageOptions, PLAIN_OVEREXPOSURE_MODES } from "../imageOptions";
import type { ImageSettingsController } from "../useImageSettingsController";
import { ImageCard, type SettingsCardProps, SwitchRow } from "./ImageCard";

/**
 * The marks match the slider's range, which begins at 1 and not at 0.
 */
const STRENGTH_MARKS = [
  { value: 1, label: "1%" },
  { value: 100, label: "100%" },
];

export function VideoAdjustmentCard({ settings, field, controller }: SettingsCardProps & { controller: ImageSettingsController }) {
  // A mode that is set decides alone: "whiteLight" shows the white light group, "irLight" the
  // infrared group and "smart" neither. With an empty mode, `whiteLightSupported` decides on the
  // white light group, and the infrared group stays away.
  const { illuminationMode, whiteLightSupported } = settings;
  // Either kind of floodlight loses the choice of illumination here and the day/night select in
  // `InfraredGroup`.
  const hasFloodlight = controller.isFloodlightCamera || controller.isWirelessFloodlightCamera;

  // The modal is the outer element because it hands `openModal` to its child. The frequency select
  // shows the value of the record, so after Cancel it still reads as before.
  return (
    <ConfirmActionModal
      modalTitle="Frequency Change"
      modalText="Changing the frequency requires rebooting of the device. Please confirm."
      submitActionButtonText="Reboot"
      onSubmit={() => controller.setOculinImageSettings()}
    >
      {(openModal) => (
        <ImageCard title="Video Adjustment">
          <SettingSelect
            label="Frequency"
            options={imageOptions.frequency}
            value={settings.frequency}
            onChange={(frequency) => {
              // This only remembers the choice. `onSubmit` passes no value along, so the frequency
              // has to be in the controller before the dialog is confirmed.
              controller.setFrequencyValue(frequency);
              openModal();
            }}
          />
          {settings.antiflickerSupported && (
            <SettingSelect label="Antiflicker" options={imageOptions.antiflickerMode} {...field("antiflickerMode")} />
          )}
          {illuminationMode && !hasFloodlight && (
            <SettingSelect
              label="Illumination Mode"
              data-testid="illumination-mode-item"
              options={imageOptions.illuminationMode}
              {...field("illuminationMode")}
            />
          )}
          {(illuminationMode ? illuminationMode === "whiteLight" : whiteLightSupported) && (
            <WhiteLightGroup settings={settings} field={field} />
          )}
          {illuminationMode === "irLight" && <InfraredGroup settings={settings} field={field} hasFloodlight={hasFloodlight} />}
        </ImageCard>
      )}
    </ConfirmActionModal>
  );
}

/**
 * The overexposure control is left out where the record has no value for it. Its choices are four
 * levels if there is an illumination mode, else just "off" and "on".
 */
function WhiteLightGroup({ settings, field }: SettingsCardProps) {
  // `value` stands after the spread on purpose: a strength of 0 or none at all is shown as 1, the
  // lowest the slider allows.
  return (
    <>
      {settings.imageOverExposureMode && (
        <SettingSelect
          label="Overexposure Control"
          options={settings.illuminationMode ? imageOptions.imageOverExposureMode : PLAIN_OVEREXPOSURE_MODES}
          {...field("imageOverExposureMode")}
        />
      )}
      <SettingSelect label="White Light Mode" options={imageOptions.whiteLight} {...field("whiteLight")} />
      {settings.whiteLight === "manual" && (
        <SettingSlider
          label="Adjust Illumination"
          min={1}
          max={100}
          marks={STRENGTH_MARKS}
          {...field("whiteLightStrength")}
          value={settings.whiteLightStrength || 1}
        />
      )}
    </>
  );
}

/**
 * `smartIR` and `dayNightMode` are also fields of the Smart IR and Day/Night cards. Both places
 * read the record, so a change made in one shows in the other.
 */
function InfraredGroup({ settings, field, hasFloodlight }: SettingsCardProps & { hasFloodlight: boolean }) {
  return (
    <>
      <SettingSelect label="Infrared Mode" options={imageOptions.infraredMode} {...field("infraredMode")} />
      {settings.smartIRSupported && (
        <SwitchRow label="Smart IR" size="small" slotProps={{ input: { "aria-label": "smart-IR-switch" } }} {...field("smartIR")} />
      )}
      {!hasFloodlight && (
        <SettingSelect
          label="Day/Night Mode"
          data-testid="day-night-mode-select"
          options={choicesOf(settings.dayNightModeValuesSupported)}
          {...field("dayNightMode")}
        />
      )}
    </>
  );
}
