/*
 * Lists the picture settings as rows, where the value of one setting decides which further rows
 * appear. bindFields ties a row to its field: it supplies the current value and an onChange that
 * ends in update. The small row components at the end only put a control into the common row
 * layout, so the rules about what is shown stay in the list itself.
 */
import List from "@mui/material/List";
import ListItem from "@mui/material/ListItem";
import { WaitingTimeField } from "~/ui/fields/WaitingTimeField";
import { ControlListRow } from "~/ui/setting-rows/ControlListRow";
import { ToggleListRow } from "~/ui/setting-rows/ToggleListRow";
import { bindFields } from "../../controls/bindFields";
import { type Choice, choicesOf, inUpperCase } from "../../controls/choices";
import { SettingSelect } from "../../controls/SettingSelect";
import type { ImageSettings } from "../ImageSettings";
import { imageOptions } from "../imageOptions";
import { ImageValueSlider } from "./ImageValueSlider";

type Props = { settings: ImageSettings; update(change: ImageSettings): void; isUpdating: boolean };

/**
 * Nothing is remembered here about which rows are open. They follow from settings on each render,
 * so choosing another mode swaps the dependent rows as soon as settings carries the new value.
 * isUpdating disables the Smart IR toggle alone; the other rows stay usable during a write.
 */
export function ImageSettingsList({ settings, update, isUpdating }: Props) {
  // These four fields steer the list. For exposureCompensation, "HLC" adds two time rows, "HWDR" a
  // level and "BLC" a location, and any other value adds none of them.
  const { exposureCompensation, whiteLightSupported, whiteLight, whiteBalanceMode } = settings;
  const field = bindFields(settings, update);

  // White light support swaps whole groups: with it there is one White Light choice, without it
  // Smart IR, Day/Night Mode and IR Mode. The strength slider asks only for whiteLight to be
  // "manual", whereas the start and end times ask for the support flag as well.
  return (
    <List>
      <SelectRow
        title="Exposure Compensation"
        subtitle="Adjust which areas of your scene should be properly exposed."
        options={imageOptions.exposureCompensation}
        {...field("exposureCompensation")}
      />
      {exposureCompensation === "HLC" && (
        <>
          <TimeRow title="Set Start Time" subtitle="Reduce bright areas of the image." {...field("hlcStartTime")} />
          <TimeRow title="Set End Time" subtitle="Reduce bright areas of the image." {...field("hlcEndTime")} />
        </>
      )}
      {exposureCompensation === "HWDR" && (
        <SelectRow
          title="Wide Dynamic Range Levels"
          subtitle="Adjust which areas of your scene should be properly exposed."
          options={imageOptions.wdrLevel}
          {...field("wdrLevel")}
        />
      )}
      {exposureCompensation === "BLC" && (
        <SelectRow
          title="Backlight Compensation"
          subtitle="Reduce darker areas of the image."
          options={imageOptions.blcLocation}
          {...field("blcLocation")}
        />
      )}
      {whiteLightSupported ? (
        <SelectRow title="White Light" subtitle="Full color camera only" options={imageOptions.whiteLight} {...field("whiteLight")} />
      ) : (
        <>
          <ToggleListRow
            title="Smart IR"
            subtitle="Adjusts the intensity of the camera’s IR so it does not overexpose the object."
            checked={settings.smartIR}
            isDisabled={isUpdating}
            toggle={(smartIR) => update({ smartIR })}
          />
          <SelectRow
            title="Day/Night Mode"
            subtitle="Adjusts the picture according to time of day."
            options={imageOptions.dayNightMode}
            {...field("dayNightMode")}
          />
        </>
      )}
      {whiteLight === "manual" && <SliderRow label="White Light Strength" {...field("whiteLightStrength")} />}
      {whiteLight === "manual" && whiteLightSupported && (
        <>
          <TimeRow title="Start time" {...field("whiteLightOnTime")} />
          <TimeRow title="End time" {...field("whiteLightOffTime")} />
        </>
      )}
      {!whiteLightSupported && (
        <SelectRow
          title="IR Mode"
          subtitle="Provide vision at night or low light condition scenario."
          options={imageOptions.infraredMode}
          {...field("infraredMode")}
        />
      )}
      <SelectRow
        title="White Balance Mode"
        subtitle="Adjustment of colors to make them appear more natural in images."
        options={imageOptions.whiteBalanceMode}
        {...field("whiteBalanceMode")}
      />
      {whiteBalanceMode === "manual" && (
        <>
          <SliderRow label="White Balance Blue" {...field("whiteBalanceBlue")} />
          <SliderRow label="White Balance Red" {...field("whiteBalanceRed")} />
        </>
      )}
    </List>
  );
}

/**
 * The value may be missing from the record. SelectRow then shows its first option, while TimeRow
 * passes the gap on to its field.
 */
type RowProps = { title: string; subtitle?: string; value?: string; onChange(value: string): void };

/**
 * Only the values of the options are used; the labels are made anew from them by choicesOf with
 * inUpperCase. A missing or empty value is shown as the first option, but that is display only:
 * this row reports nothing until the user chooses.
 */
function SelectRow({ title, subtitle, options, value, onChange }: RowProps & { options: Choice[] }) {
  const values = options.map((option) => option.value);
  return (
    <ControlListRow title={title} subtitle={subtitle}>
      <SettingSelect aria-label={title} options={choicesOf(values, inUpperCase)} value={value || values[0]} onChange={onChange} />
    </ControlListRow>
  );
}

/**
 * Title and subtitle stay with the row, and what remains, value and onChange, goes to the time
 * field untouched.
 */
function TimeRow({ title, subtitle, ...time }: RowProps) {
  return (
    <ControlListRow title={title} subtitle={subtitle}>
      <WaitingTimeField aria-label={title} {...time} />
    </ControlListRow>
  );
}

/**
 * The props are taken from ImageValueSlider, so a change to them there is checked here too. The
 * rows above name no max, and the slider uses 100 when it gets none.
 */
function SliderRow(slider: Parameters<typeof ImageValueSlider>[0]) {
  return (
    <ListItem divider disableGutters>
      <ImageValueSlider {...slider} />
    </ListItem>
  );
}
