/*
 * Shows a camera's SD card settings, formats the card and opens the recording schedule. The query,
 * the stored settings and the sender go into `useCameraRecord`, which returns the record to draw
 * and a `writer` for changes. Rows call the resulting `update` with the one field that the user
 * changed, and the sender adds the device. Formatting runs apart from this, as a command with its
 * own confirmation, because it changes no field of the record.
 */
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import List from "@mui/material/List";
import { useState } from "react";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { ON_OPENING } from "~/services/useReadOnOpening";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { PageBase } from "~/ui/page/PageBase";
import { ControlListRow } from "~/ui/setting-rows/ControlListRow";
import { ToggleListRow } from "~/ui/setting-rows/ToggleListRow";
import { useCommand } from "~/ui/writes/useCommand";
import { SettingSelect } from "../controls/SettingSelect";
import { useCameraRecord } from "../controls/useCameraRecord";
import { EventScheduleDialog } from "../schedule/EventScheduleDialog";
import { EventScheduleSelect } from "../schedule/EventScheduleSelect";
import {
  type SdCardSettings,
  storedSdCardSettings,
  useFormatSdCardMutation,
  useGetSdCardSettingsQuery,
  useUpdateSdCardSettingMutation,
} from "./sdCard.slice";

/**
 * The values go to the service as they stand, so a new choice needs the service's own number, not
 * its place in this list.
 */
const STREAMS = [
  { value: 1, label: "Main Stream" },
  { value: 2, label: "Sub Stream" },
  { value: 3, label: "Third Stream" },
];
const PRE_RECORDING_TIMES = [
  { value: 0, label: "No pre-record" },
  { value: 3, label: "3 Seconds" },
  { value: 6, label: "6 Seconds" },
];

export function SdCardSettingsPage() {
  const { deviceId } = useDeviceMatch().params;
  const [updateSetting] = useUpdateSdCardSettingMutation();
  // Held here because two siblings share it: the select in the list and the dialog outside it both
  // get the flag and its setter.
  const [isScheduleOpen, setIsScheduleOpen] = useState(false);
  // `unwrap` makes a refused write reject. Without it the mutation's promise resolves with an
  // error object, and a failure would look like a success. `deviceId` is added here so that the
  // rows need not know the device.
  const { read, record, hasFailed, writer } = useCameraRecord(
    useGetSdCardSettingsQuery({ deviceId }, ON_OPENING),
    storedSdCardSettings(deviceId),
    (change) => updateSetting({ deviceId, ...change }).unwrap(),
  );
  // The whole page waits only while there is neither a record nor a failure. A record that is
  // already there is shown even if a later read fails.
  if (!record && !hasFailed) return <PageLoadingIndicator />;

  const update = writer({ success: "SD Card Settings updated", failure: "SD Card Settings failed to update" });

  // Without a record the message takes the place of the setting rows, while the format and
  // schedule rows stay, as they need nothing but `deviceId`.
  return (
    <PageBase page="sd-settings" title="SD Card Settings" lowerSubtitle="Manage Media and Recording Settings" useMaxWidth>
      {!record && <WaitOrFailure read={read} text="The SD card settings could not be read." />}
      <List disablePadding>
        {record && <RecordingRows settings={record} update={update} />}
        <ControlListRow title="Format SD Card" isNarrow>
          <FormatButton deviceId={deviceId} />
        </ControlListRow>
        <ControlListRow title="Schedule" subtitle="When to record" isNarrow>
          <EventScheduleSelect
            deviceId={deviceId}
            type="sd"
            open={isScheduleOpen}
            setOpen={setIsScheduleOpen}
            sx={{ width: { xs: 140, sm: 200 } }}
          />
        </ControlListRow>
      </List>
      <EventScheduleDialog deviceId={deviceId} type="sd" open={isScheduleOpen} setOpen={setIsScheduleOpen} />
    </PageBase>
  );
}

/**
 * Mounted only with a record, so that an unread card never appears as switches that are off. Each
 * handler passes an object with a single key, since the endpoint takes one field at a time;
 * passing the whole `settings` would break that.
 */
function RecordingRows({ settings, update }: { settings: SdCardSettings; update(change: SdCardSettings): void }) {
  // A record without `preRecordingTime` shows "No pre-record", the choice with value 0. This
  // default is for display, and nothing is written until the user picks a value. The other fields
  // may reach their controls as undefined.
  const { enableRecording, overwriteDisk, recordingStream, preRecordingTime = 0 } = settings;
  return (
    <>
      <ToggleListRow title="Enable Recording" checked={enableRecording} toggle={(isOn) => update({ enableRecording: isOn })} />
      <ToggleListRow
        title="Overwrite SD Card"
        subtitle="When the drive is full, the device will over write older recordings"
        checked={overwriteDisk}
        toggle={(isOn) => update({ overwriteDisk: isOn })}
      />
      <ControlListRow title="Recording Stream" subtitle="Select the stream that will be recorded">
        <SettingSelect
          aria-label="Recording Stream"
          options={STREAMS}
          value={recordingStream}
          onChange={(stream) => update({ recordingStream: stream })}
          sx={{ width: "100%" }}
        />
      </ControlListRow>
      <ControlListRow title="Pre-recording Time" subtitle="Number of seconds recorded before an alert has occurred">
        <SettingSelect
          aria-label="Pre-recording Time"
          options={PRE_RECORDING_TIMES}
          value={preRecordingTime}
          onChange={(seconds) => update({ preRecordingTime: seconds })}
          sx={{ width: "100%" }}
        />
      </ControlListRow>
    </>
  );
}

/**
 * The first button merely opens the question; the request leaves from `format`, which is bound to
 * Yes. Cancel and the dialog's own `onClose` share `close`, so neither sends anything.
 */
function FormatButton({ deviceId }: { deviceId: string }) {
  const [formatCard] = useFormatSdCardMutation();
  const { run } = useCommand();
  const [isAsking, setIsAsking] = useState(false);
  const close = () => setIsAsking(false);

  // Closing comes first, so the user is not held in the dialog while the card is formatted, and
  // Yes is gone before it could be pressed again. The outcome arrives later as one of the two
  // messages.
  function format() {
    close();
    run({ send: () => formatCard({ deviceId }).unwrap(), success: "SD disk formatted", failure: "SD disk unable to format" });
  }

  return (
    <>
      <Button size="small" variant="contained" color="error" onClick={() => setIsAsking(true)}>
        Format
      </Button>
      {isAsking && (
        <Dialog open onClose={close}>
          <DialogTitle>Format SD Card?</DialogTitle>
          <DialogContent>Are you sure you want to format this SD card?</DialogContent>
          <DialogActions>
            <Button size="small" variant="text" onClick={close}>
              Cancel
            </Button>
            <Button size="small" color="error" onClick={format}>
              Yes
            </Button>
          </DialogActions>
        </Dialog>
      )}
    </>
  );
}
