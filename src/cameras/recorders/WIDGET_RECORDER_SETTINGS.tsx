/*
 * Shows two switches for a recorder, recording and overwriting of its hard drive, and saves each
 * one as it is toggled. What is shown is the last answer with the changes under way laid over it.
 * Saving goes through one function that merges the change into the stored settings, so the
 * switches differ only in field and messages.
 */
import { ConfigurationToggle } from "~/device-page/cards/ConfigurationToggle";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { isFailedRead } from "~/services/failure";
import { isFirstLoad } from "~/services/isFirstLoad";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { useCommand } from "~/ui/writes/useCommand";
import {
  type RecorderSettings,
  storedRecorderSettings,
  useGetOculinRecordersettingsV1Query,
  usePostOculinRecordersettingsV1Mutation,
} from "./recorderSettings.slice";

export default function RecorderSettingsWidget({ deviceId, deviceDetails: { connectionState } }: WidgetProps) {
  const read = useGetOculinRecordersettingsV1Query({ deviceId }, { skip: !deviceId, refetchOnMountOrArgChange: true });
  const [postSettings] = usePostOculinRecordersettingsV1Mutation();
  const { run, underWay } = useCommand<Partial<RecorderSettings>>();
  // Later arguments win, so the newest change under way decides. Object.assign ignores an
  // undefined currentData, which leaves both switches without a value before the first answer.
  const shown: Partial<RecorderSettings> = Object.assign({}, read.currentData, ...underWay);
  if (isFailedRead(read)) return <WaitOrFailure read={read} text="The recorder's settings could not be read." />;

  function save(asked: Partial<RecorderSettings>, success: string, failure: string) {
    // The whole record is sent, with the asked field last. If { enableRecording: true,
    // overwriteHardDrive: false } is stored, switching overwriting on sends true for both.
    const send = () => storedRecorderSettings(deviceId).change((fresh) => postSettings({ deviceId, ...fresh, ...asked }).unwrap());
    run({ asked, send, success, failure });
  }

  // Without settings the switches are disabled, so nothing can be toggled before there is a known
  // state.
  const card = { link: true, connectionState, disabled: !read.currentData, loading: isFirstLoad(read) };
  return (
    <div>
      <ConfigurationToggle
        {...card}
        title="Enable Recording"
        description="Enable recording video on device"
        checked={shown.enableRecording}
        onToggle={(isOn) =>
          save(
            { enableRecording: isOn },
            `Recording ${isOn ? "enabled" : "disabled"}`,
            `Unable to ${isOn ? "enable" : "disable"} recording. Please try again.`,
          )
        }
      />
      <ConfigurationToggle
        {...card}
        title="Overwrite Hard Drive"
        description="Enable overwriting new data over the old data"
        checked={shown.overwriteHardDrive}
        onToggle={(isOn) =>
          save(
            { overwriteHardDrive: isOn },
            `Hard drive overwriting ${isOn ? "enabled" : "disabled"}`,
            `Unable to ${isOn ? "enable" : "disable"} overwriting. Please try again.`,
          )
        }
      />
    </div>
  );
}
