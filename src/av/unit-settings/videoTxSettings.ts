/*
 * Turns a transmitter's stored settings into form values and writes the entered ones back. The
 * same tests of what the unit offers decide which sections have values, and a section without
 * values is not written. Audio goes out as a command of its own; name, video, serial and IR then
 * share a second command and are sent one after another.
 */
import { useCommand } from "~/ui/writes/useCommand";
import type { EndpointSettings } from "../endpoints/castlineEndpoint";
import { renameEndpoint } from "../endpoints/group";
import { putAudioTx, putIrTx, putSerialTx, putVideoTx } from "../endpoints/supported";
import { edidValues, withEdidRequest } from "./EdidFields";
import { ifOffered, isOffered } from "./offered";
import type { NameValues } from "./UnitForm";
import type { UnitToConfigure } from "./useUnitToConfigure";

/**
 * Each key is optional, since a section that the transmitter does not offer is missing altogether.
 */
type VideoTxValues = Partial<Pick<EndpointSettings, "video_tx" | "audio_tx" | "ir_tx" | "serial_tx">>;

/**
 * Either a choice of HDCP or a list of video formats is enough for the section to exist.
 */
export const hasVideoSettings = ({ video_tx }: UnitToConfigure) =>
  isOffered(video_tx?.settings.supported_hdcpcap) || Boolean(video_tx?.settings.edid?.supported_video_format);

/**
 * Both are needed: a unit with a powered IR port but no choice of serial modes gets neither
 * setting.
 */
export const hasPortSettings = ({ ir_tx, serial_tx }: UnitToConfigure) =>
  Boolean(ir_tx?.settings.supported_ir_power) && isOffered(serial_tx?.settings.supported_mode);

/** The stored values of the fields that the page shows for this transmitter. */
export function videoTxValues(unit: UnitToConfigure): VideoTxValues {
  const video = unit.video_tx?.settings ?? {};
  const audio = unit.audio_tx?.settings ?? {};
  // Spreading false adds no key, which is how a hidden section stays out of the save. Of several
  // stored sources only the first is used: ["hdmi", "analog"] becomes ["hdmi"].
  return {
    ...(hasVideoSettings(unit) && {
      video_tx: { hdcpcap: ifOffered(video.hdcpcap, video.supported_hdcpcap), edid: edidValues(video.edid) },
    }),
    audio_tx: {
      source: ifOffered(audio.source?.slice(0, 1), audio.supported_source),
      edid: { audio_format: ifOffered(audio.edid?.audio_format, audio.edid?.supported_audio_format) },
      delay: ifOffered(audio.delay, audio.supported_delay),
    },
    ...(hasPortSettings(unit) && {
      ir_tx: { ir_power: unit.ir_tx?.settings.ir_power },
      serial_tx: { mode: unit.serial_tx?.settings.mode },
    }),
  };
}

/** The save goes on past refused audio settings, and ends at any later step that fails. */
export function useVideoTxSave() {
  const { run } = useCommand();
  const failure = "Settings update failed";

  // Each write is awaited before the next, so a rejected one ends the function and the steps after
  // it are not sent.
  async function sendAllButAudio(entered: VideoTxValues & NameValues, unit: UnitToConfigure) {
    const { controllerDeviceId: deviceId, group_tx, video_tx, serial_tx, ir_tx } = unit;
    const name = entered.group_tx?.settings?.name;
    // An empty or missing name is not sent, so the stored one stays.
    if (group_tx && name) await renameEndpoint({ deviceId, endpointId: group_tx.id, type: "group_tx", name });
    if (video_tx && entered.video_tx) {
      await putVideoTx({ deviceId, endpointId: video_tx.id, settings: withEdidRequest(entered.video_tx, video_tx.settings.edid) });
    }
    if (serial_tx && entered.serial_tx) await putSerialTx({ deviceId, endpointId: serial_tx.id, settings: entered.serial_tx });
    if (ir_tx && entered.ir_tx) await putIrTx({ deviceId, endpointId: ir_tx.id, settings: entered.ir_tx });
  }

  return async (entered: VideoTxValues & NameValues, unit: UnitToConfigure) => {
    const { controllerDeviceId: deviceId, audio_tx } = unit;
    let isUpdated = false;
    if (audio_tx && entered.audio_tx) {
      const send = () => putAudioTx({ deviceId, endpointId: audio_tx.id, settings: entered.audio_tx });
      isUpdated = await run({ send, failure });
    }
    // After refused audio settings the remaining steps may still succeed, but no success message
    // then follows the failure message.
    const success = isUpdated ? "Settings updated" : undefined;
    return run({ send: () => sendAllButAudio(entered, unit), success, failure });
  };
}
