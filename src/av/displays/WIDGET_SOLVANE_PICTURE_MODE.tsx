/*
 * Lets a user pick a picture mode for an authorized display. The choices come from the widget's
 * own configuration, not from the display, and each pick is posted at once without a separate save
 * step.
 */
import { ConfigurationToggle } from "~/device-page/cards/ConfigurationToggle";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { optionList } from "~/services/devices/WidgetDescriptor";
import { TextField } from "~/ui/form/TextField";
import { useCommand } from "~/ui/writes/useCommand";
import { useSolvaneAuthorizationStatus } from "./displayAuthorization";
import { usePostSolvanePicturemodeV1Mutation } from "./displays.slice";

/**
 * The form in which the configuration lists a mode: the text to show and the value to send.
 */
type Choice = { display: string; value: string };

export default function SolvanePictureModeWidget({ deviceId, deviceDetails, widgetData }: WidgetProps) {
  const { data: isAuthenticated } = useSolvaneAuthorizationStatus(deviceId);
  const [postMode] = usePostSolvanePicturemodeV1Mutation();
  const { run, isBusy } = useCommand();
  if (!isAuthenticated) return null;

  // Collects the modes from each "pictureMode" setting. An entry { display: "Cinema", value:
  // "cinema" } becomes { label: "Cinema", value: "cinema" }. Other settings, and ones whose
  // `valueMetaData` isn't an array, add nothing, so the list may end up empty.
  const options = optionList(widgetData)
    .flatMap(({ settingName, valueMetaData }) => (settingName === "pictureMode" && Array.isArray(valueMetaData) ? valueMetaData : []))
    .map(({ display, value }: Choice) => ({ label: display, value }));

  // Nothing is stored locally: `isBusy` marks the row while the post runs, and the outcome is told
  // only by the message.
  const choose = (pictureMode: string) =>
    run({
      send: () => postMode({ deviceId, pictureMode }).unwrap(),
      success: "Picture mode updated successfully.",
      failure: "Unable to update picture mode. Please try again.",
    });

  // The display doesn't tell its mode, so the select stays empty.
  const select = (
    <TextField
      select
      native={false}
      label="Picture Mode"
      options={options}
      value=""
      sx={{ width: 180 }}
      onChange={({ target }) => choose(target.value)}
    />
  );
  return (
    <ConfigurationToggle
      link
      title="Picture Mode"
      description="Select picture mode"
      connectionState={deviceDetails.connectionState}
      loading={isBusy}
      action={select}
    />
  );
}
