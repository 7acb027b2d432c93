import type { EndpointKind, EndpointSettings } from "../endpoints/castlineEndpoint";
import { edidValues } from "../unit-settings/EdidFields";
import { FOLLOW_PAIRED_TX, isTransceiverLinkOn, type LinkEndpoint, type LinkValues, serialPortSettings } from "../unit-settings/links";
import { ifOffered } from "../unit-settings/offered";
import { memberOf, type UnitGroup } from "./unitGroups";

/** What the form of a group holds under each endpoint's kind. Only the links have more than `settings`. */
export type GroupValues = { [Kind in EndpointKind]?: LinkValues<EndpointSettings[Kind]> };

/** The same fields serve both directions; what an endpoint does not support is not shown. */
export type AudioSettings = EndpointSettings["audio_rx"] & EndpointSettings["audio_tx"];

/** The endpoints that the form edits, where a group has both directions of a family. */
export const editedEndpoints = (group: UnitGroup) => ({
  audio: memberOf(group, "audio_rx") ?? memberOf(group, "audio_tx"),
  ir: memberOf(group, "ir_tx") ?? memberOf(group, "ir_rx"),
  serial: memberOf(group, "serial_tx") ?? memberOf(group, "serial_rx"),
  videoRx: memberOf(group, "video_rx"),
  videoTx: memberOf(group, "video_tx"),
});

/** An input that has nothing but an audio transmitter. */
export function isAudioReturn({ associations: { unit, ...members } }: UnitGroup) {
  return Object.keys(members).length === 1 && Boolean(members.audio_tx);
}

function audioValues(stored: AudioSettings, hasReturnSwitch: boolean): AudioSettings {
  return {
    enabled: hasReturnSwitch ? stored.enabled : undefined,
    analog_depth: ifOffered(stored.analog_depth, stored.supported_analog_depth),
    analog_rate: ifOffered(stored.analog_rate, stored.supported_analog_rate),
    level: ifOffered(stored.level, stored.supported_level),
    delay: ifOffered(stored.delay, stored.supported_delay),
    volume: ifOffered(stored.volume, stored.supported_volume),
    source: ifOffered(stored.source?.slice(0, 1), stored.supported_source),
    edid: { audio_format: ifOffered(stored.edid?.audio_format, stored.edid?.supported_audio_format) },
    downmix: ifOffered(stored.downmix, stored.supported_downmix),
  };
}

function videoRxValues(stored: EndpointSettings["video_rx"], hasControlCard: boolean) {
  return {
    resolution: ifOffered(stored.resolution, stored.supported_resolution),
    hdcp: ifOffered(stored.hdcp, stored.supported_hdcp),
    rotation: ifOffered(stored.rotation, stored.supported_rotation),
    signal_lost: hasControlCard ? stored.signal_lost : undefined,
  };
}

type Port = Pick<LinkEndpoint, "associations"> & { type: string; settings: EndpointSettings["ir_rx"] & EndpointSettings["serial_rx"] };

/** On a transceiver the switch of a link is `static_routing` itself. An input keeps that, but no transmitter. */
function linkValues(port: Port, receiver: Port = port, settings: object) {
  const static_routing = isTransceiverLinkOn(receiver);
  const { paired_tx = FOLLOW_PAIRED_TX } = port.associations ?? {};
  const transmitter = port.settings.static_routing ? paired_tx : FOLLOW_PAIRED_TX;
  return { settings: { ...settings, static_routing }, associations: { paired_tx: transmitter } };
}

/** The stored values of the fields that the form shows for this group. */
export function groupValues(group: UnitGroup): GroupValues {
  const { audio, ir, serial, videoRx, videoTx } = editedEndpoints(group);
  const values: GroupValues = { [group.type]: { settings: { name: group.settings.name } } };
  if (audio) values[audio.type] = { settings: audioValues(audio.settings, isAudioReturn(group)) };
  if (videoRx) values.video_rx = { settings: videoRxValues(videoRx.settings, Boolean(ir || serial)) };
  if (videoTx) {
    const { hdcpcap, supported_hdcpcap, edid } = videoTx.settings;
    values.video_tx = { settings: { hdcpcap: ifOffered(hdcpcap, supported_hdcpcap), edid: edidValues(edid) } };
  }
  if (ir) {
    const ir_power = ir.settings.supported_ir_power ? ir.settings.ir_power : undefined;
    values[ir.type] = linkValues(ir, memberOf(group, "ir_rx"), { ir_power });
  }
  if (serial) {
    const mode = ifOffered(serial.settings.mode, serial.settings.supported_mode);
    values[serial.type] = linkValues(serial, memberOf(group, "serial_rx"), { ...serialPortSettings(serial.settings), mode });
  }
  return values;
}
