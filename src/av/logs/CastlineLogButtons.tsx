/*
 * Offers buttons that download or clear Castline logs. A device name containing the controller's
 * log name gives one button for each of the controller's log types; any other gives a single
 * button without a type, which addresses a unit's log. Either way the request goes through
 * `useCommand`, which supplies the busy state and takes the messages.
 */
import DownloadIcon from "@mui/icons-material/FileDownloadOutlined";
import Button from "@mui/material/Button";
import { usePlatform } from "~/services/phone/platform";
import { useCommand } from "~/ui/writes/useCommand";
import { CONTROLLER_LOG_NAME, clearCastlineLogs, isGzip, type LogType, readCastlineLogs, saveLogBlob } from "./castlineLogs";

type LogProps = {
  deviceId: string;
  /** Names the file, and tells the controller from a unit. */
  deviceName?: string;
  unitId?: number | string;
  /** Replaces `deviceId` and `unitId`. */
  unit?: { controllerId: string; id: number | string };
};

const CONTROLLER_LOGS: LogType[] = ["debug", "error"];

/**
 * Without a device name this is undefined, so the props count as those of a unit.
 */
const isController = ({ deviceName }: LogProps) => deviceName?.includes(CONTROLLER_LOG_NAME);

const logOwner = ({ deviceId, unitId, unit }: LogProps) => (unit ? { deviceId: unit.controllerId, unitId: unit.id } : { deviceId, unitId });

type DownloadProps = LogProps & {
  /** Asks for the detailed log. */
  isZipDownload?: boolean;
  newLogsLook?: boolean;
};

export function DownloadCastlineLogs(props: DownloadProps) {
  if (!isController(props)) return <DownloadButton {...props} />;
  return CONTROLLER_LOGS.map((type) => <DownloadButton key={type} type={type} {...props} />);
}

function DownloadButton({ type, ...props }: DownloadProps & { type?: LogType }) {
  const { deviceName, isZipDownload, newLogsLook } = props;
  const [isNative] = usePlatform();
  const { run, isBusy } = useCommand();

  async function saveLog() {
    // `detailed` matters for a unit's log only; `readCastlineLogs` leaves it out of the request
    // when there is a `type`.
    const { result, mimeType } = await readCastlineLogs({ ...logOwner(props), type, detailed: isZipDownload ? 1 : 0 });
    // A browser adds the ending that goes with the media type.
    const ending = isNative ? (isGzip(mimeType) ? ".gz" : ".txt") : "";
    // For "Bar TV" a text log becomes "Bar TV-log.txt" in the native app and "Bar TV-log" in a
    // browser. Without a device name the ending is dropped too.
    await saveLogBlob(result, mimeType, deviceName ? `${deviceName}-log${ending}` : "");
  }

  const download = () => run({ send: saveLog, failure: "Unable to download logs" });
  // Buttons with a `type` keep the small look even with `newLogsLook`, as their label is what
  // tells the debug log from the error log.
  return newLogsLook && !type ? (
    <Button variant="outlined" startIcon={<DownloadIcon />} loading={isBusy} onClick={download}>
      Download Logs
    </Button>
  ) : (
    <Button variant="contained" size="small" loading={isBusy} onClick={download}>
      {type ?? "download"}
    </Button>
  );
}

export function ClearCastlineLogs(props: LogProps) {
  if (!isController(props)) return <ClearButton {...props} />;
  return CONTROLLER_LOGS.map((type) => <ClearButton key={type} type={type} {...props} />);
}

function ClearButton({ type, ...props }: LogProps & { type?: LogType }) {
  const { run, isBusy } = useCommand();

  function clear() {
    // With `unit` but no name, the controller cannot be told from a unit, so the click sends
    // nothing.
    if (props.unit && !props.deviceName) return;
    run({ send: () => clearCastlineLogs({ ...logOwner(props), type }), success: "Logs cleared", failure: "Unable to clear logs" });
  }

  return (
    <Button variant="contained" size="small" loading={isBusy} onClick={clear}>
      {type ? `clear ${type}` : "clear"}
    </Button>
  );
}
