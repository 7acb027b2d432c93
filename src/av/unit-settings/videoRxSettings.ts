import { getChangedValues } from "~/ui/form/changedValues";
import { useCommand } from "~/ui/writes/useCommand";
import type { EndpointSettings } from "../endpoints/castlineEndpoint";
import { putAudioRx, putAudioTx, putIrRx, putSerialRx, putVideoRx } from "../endpoints/supported";
import { FOLLOW_PAIRED_TX, isLinkOn, type LinkEndpoint, type LinkValues, routingTo, serialPortSettings, storedRouting } from "./links";
import type { NameValues } from "./UnitForm";
import { renameIfChanged } from "./unitWrites";
import type { UnitToConfigure } from "./useUnitToConfigure";

/** `enabled` is the link's switch; the unit has no such setting. */
type Link<Settings = unknown> = LinkValues<Settings & { enabled: boolean }>;

type OutputValues = Partial<Pick<EndpointSettings, "video_rx" | "audio_rx" | "audio_tx">>;
type VideoRxValues = OutputValues & { ir_rx?: Link<EndpointSettings["ir_rx"]>; serial_rx?: Link<EndpointSettings["serial_rx"]> };

/** Only these have audio settings, a powered IR port and a choice of serial modes. */
export const isNewerReceiver = (model = "") => model.includes("7KX") || model.includes("512");

export const hasAudioReturnSwitch = ({ audio_tx }: UnitToConfigure) => typeof (audio_tx?.settings.enabled ?? false) === "boolean";

function linkValues<Settings>(link: LinkEndpoint | undefined, settings: Settings): Link<Settings> {
  const paired_tx = link?.settings.static_routing ? link.associations?.paired_tx || null : FOLLOW_PAIRED_TX;
  return { settings: { ...settings, enabled: isLinkOn(link) }, associations: { paired_tx } };
}

/** The stored values of the page's fields. */
export function videoRxValues(unit: UnitToConfigure, isNewer: boolean): VideoRxValues {
  const { video_rx, audio_rx, audio_tx, ir_rx, serial_rx } = unit;
  const { resolution, hdcp, rotation, signal_lost } = video_rx?.settings ?? {};
  const { downmix, delay, level, volume } = audio_rx?.settings ?? {};
  const audioReturn = { enabled: audio_tx?.settings.enabled ?? false, source: audio_tx?.settings.source?.slice(0, 1) };
  return {
    video_rx: { resolution, hdcp, rotation, signal_lost },
    ...(isNewer && { audio_rx: { downmix, delay, level, volume }, audio_tx: audioReturn }),
    ir_rx: linkValues(ir_rx, { ir_power: ir_rx?.settings.ir_power }),
    serial_rx: linkValues(serial_rx, { mode: serial_rx?.settings.mode, ...serialPortSettings(serial_rx?.settings) }),
  };
}

/** Several stored routings look alike in the form, so a link that was left alone goes back as it came. */
function linkRequest<Settings>(link: LinkEndpoint, stored?: Link<Settings>, entered?: Link<Settings>) {
  const { enabled, ...settings } = { ...stored?.settings, ...entered?.settings };
  const chosen = enabled ? routingTo(Number(entered?.associations?.paired_tx)) : { paired_tx: null, static_routing: true };
  const { paired_tx, static_routing } = entered?.isTouched ? chosen : storedRouting(link);
  return { endpointId: link.id, associations: { paired_tx }, settings: { ...settings, static_routing } };
}

/** One write after another, each with its own message. The links, the level and the volume are sent with every save. */
export function useVideoRxSave(isNewer: boolean) {
  const { run } = useCommand();

  async function rename(entered: NameValues, unit: UnitToConfigure) {
    await renameIfChanged(unit, "group_tx", entered);
    await renameIfChanged(unit, "group_rx", entered);
  }

  return async (entered: VideoRxValues & NameValues, unit: UnitToConfigure) => {
    const { controllerDeviceId: deviceId, video_rx, audio_rx, audio_tx, ir_rx, serial_rx } = unit;
    const stored = videoRxValues(unit, isNewer);
    const reference = { ...stored, audio_rx: { delay: stored.audio_rx?.delay, downmix: stored.audio_rx?.downmix } };
    const changed = getChangedValues(entered, reference) as OutputValues;
    const audioTexts = { success: "Audio settings updated", failure: "Audio settings update failed" };

    if (video_rx && changed.video_rx) {
      const send = () => putVideoRx({ deviceId, endpointId: video_rx.id, settings: changed.video_rx });
      await run({ send, success: "Video settings updated", failure: "Video settings update failed" });
    }
    if (audio_rx && changed.audio_rx) {
      await run({ send: () => putAudioRx({ deviceId, endpointId: audio_rx.id, settings: changed.audio_rx }), ...audioTexts });
    }
    if (audio_tx && changed.audio_tx) {
      await run({ send: () => putAudioTx({ deviceId, endpointId: audio_tx.id, settings: changed.audio_tx }), ...audioTexts });
    }
    if (ir_rx) {
      const send = () => putIrRx({ deviceId, ...linkRequest(ir_rx, stored.ir_rx, entered.ir_rx) });
      await run({ send, success: "IR settings updated", failure: "IR settings update failed" });
    }
    if (serial_rx) {
      const send = () => putSerialRx({ deviceId, ...linkRequest(serial_rx, stored.serial_rx, entered.serial_rx) });
      await run({ send, success: "Serial settings updated", failure: "Serial settings update failed" });
    }
    await run({ send: () => rename(entered, unit), failure: "Settings update failed" });
    // Also after a refused name: the next save compares with what was read, and the steps before have changed that.
    return true;
  };
}
