/*
 * Draws one named amplifier setting as a switch or a drop-down, as the widget's first option entry
 * describes it. The value is read under its name, `control` picks the element by `valueType`, and
 * `save` writes the choice back under the same name. While a write is under way the control is
 * disabled.
 */
import CircularProgress from "@mui/material/CircularProgress";
import Switch from "@mui/material/Switch";
import { LinkWidget } from "~/device-page/cards/LinkWidget";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { optionList } from "~/services/devices/WidgetDescriptor";
import { isFailedRead } from "~/services/failure";
import { ON_OPENING } from "~/services/useReadOnOpening";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { useCommand } from "~/ui/writes/useCommand";
import { SettingSelect } from "../../SettingControls";
import { useGetOrrinDeviceIdSettingsSettingNameV1Query, usePutOrrinDeviceIdSettingsSettingNameV1Mutation } from "./namedSetting.slice";

type Options = {
  description?: string;
  settingName?: string;
  valueType?: string;
  valueLabel?: string;
  valueMetaData?: { display: string; value: string }[];
};

export default function OrrinDeviceSettingWidget({ deviceId, widgetData }: WidgetProps) {
  // Without an entry there is no `valueType`, so no control is drawn once a value is there.
  const { description, settingName = "", valueType, valueLabel, valueMetaData = [] }: Options = optionList(widgetData)[0] ?? {};
  const read = useGetOrrinDeviceIdSettingsSettingNameV1Query({ deviceId, settingName }, ON_OPENING);
  const [putSetting] = usePutOrrinDeviceIdSettingsSettingNameV1Mutation();
  const { run, isBusy } = useCommand();
  const value = read.currentData?.setting?.value;

  const save = (next: string | boolean) =>
    run({
      // The switch gives a boolean, which is sent as the text "true" or "false"; the comparison
      // with "true" below depends on that form. `unwrap` turns a refused write into a rejection,
      // which `run` needs to learn of it.
      send: () => putSetting({ deviceId, settingName, setting: { value: String(next) } }).unwrap(),
      failure: "Failed to update setting",
    });

  function control() {
    // Only a missing value counts as waiting. The text "false" is a value and goes on to the
    // switch.
    if (value === undefined || value === null) return <CircularProgress size={24} aria-label="Loading" />;
    if (valueType === "boolean") {
      return (
        <Switch
          data-testid="switch-type"
          checked={value === "true"}
          disabled={isBusy}
          onChange={(_, isOn) => save(isOn)}
          slotProps={{ input: { "aria-label": widgetData.title } }}
        />
      );
    }
    // For any other type the title and description stand without a control.
    if (valueType !== "list") return undefined;
    return (
      <SettingSelect
        data-testid="select-type"
        label={valueLabel}
        options={valueMetaData.map((choice) => ({ value: choice.value, label: choice.display }))}
        value={value}
        disabled={isBusy}
        onChange={save}
        sx={{ minWidth: 150 }}
      />
    );
  }

  // `control` is not called after a failure, since without a value it would show the progress
  // circle beside the failure text.
  const hasFailed = isFailedRead(read);
  return (
    <LinkWidget connected title={widgetData.title} description={description} action={hasFailed ? undefined : control()}>
      {hasFailed && <WaitOrFailure read={read} text="The setting could not be read." />}
    </LinkWidget>
  );
}
