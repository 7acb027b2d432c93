/*
 * Works out from a unit's type, model and name which inputs and outputs it has, and what an
 * endpoint of each kind starts with. `groupPlans` gives the side and families of each group, and a
 * family joined to a side, as `audio_tx`, is the kind that `factoryEndpoint` looks up. Both read
 * the device without changing it, and both ask `isNewerGeneration` where the hardware differs.
 */
import type { EndpointKind, EndpointSettings } from "~/av/endpoints/castlineEndpoint";
import type { Device } from "../world";

/**
 * The side runs opposite to the socket's label: `rx` belongs to an output, as "HDMI out", and `tx`
 * to an input, as "HDMI in".
 */
export type Side = "rx" | "tx";
export const FAMILIES = ["audio", "group", "ir", "serial", "video"] as const;
/**
 * A plan describes a group itself, so a group cannot appear among the families beneath it.
 */
type Family = Exclude<(typeof FAMILIES)[number], "group">;

/** One input or output of a unit, with the families of the endpoints beneath it. */
export type GroupPlan = { side: Side; name: string; families: Family[] };

/**
 * One array serves the plans of all units that are neither audio units nor amplifiers, so changing
 * a plan's `families` in place would change the others too.
 */
const VIDEO: Family[] = ["video", "audio", "ir", "serial"];

/**
 * The match may stand anywhere in the model: "JD-CASTLINE-512-RX" counts as newer,
 * "JD-CASTLINE-4K-RX" does not.
 */
const isNewerGeneration = ({ model }: Device) => /7KX|512/.test(model);

/** An amplifier's zones come from its `zoneconfig`, and are not among these. */
export function groupPlans(device: Device): GroupPlan[] {
  const { name, type } = device;
  const families = type.startsWith("AUDIO") ? (["audio"] as Family[]) : VIDEO;
  const output: GroupPlan = { side: "rx", name, families };
  const input: GroupPlan = { side: "tx", name, families };
  // An amplifier has no output here, only numbered audio inputs. A count of 2 gives "<name> input
  // 1" and "<name> input 2"; a missing count gives an empty list.
  if (type === "AMPLIFIER") {
    return Array.from({ length: Number(device.dorvikTxCount ?? 0) }, (_, n) => ({
      side: "tx",
      name: `${name} input ${n + 1}`,
      families: ["audio"],
    }));
  }
  if (type.endsWith("TRANSMITTER")) return [input];
  const audioReturn: GroupPlan = { side: "tx", name: `${name} return`, families: ["audio"] };
  // Only newer video units that are not transmitters have an audio return. A "VIDEO TRANSCEIVER"
  // with `512` in its model thus gets three groups: output, return and input.
  const receiver = type.startsWith("VIDEO") && isNewerGeneration(device) ? [output, audioReturn] : [output];
  // The input is copied under a longer name because the output already bears the unit's own name.
  return type.endsWith("TRANSCEIVER") ? [...receiver, { ...input, name: `${name} input` }] : receiver;
}

/**
 * The mapped type demands an entry for each pairing of family and side, so a new family does not
 * compile until both its sides are described below.
 */
type Factory = {
  [Kind in `${Family}_${Side}`]: { label: string; settings: EndpointSettings[Kind]; status?: object; associations?: object };
};

/** What an endpoint of this unit holds when it leaves the factory. */
export function factoryEndpoint(kind: Exclude<EndpointKind, `group_${Side}`>, device: Device) {
  const isNewer = isNewerGeneration(device);
  const level = { level: 2, supported_level: { list: [1, 2] } };
  const delay = { delay: 0, supported_delay: { range: [0, 250] as [number, number] } };
  // An older unit lacks the IR power fields altogether, rather than holding them as false.
  const irPower = isNewer ? { ir_power: false, supported_ir_power: [true, false] } : {};
  const serialMode = { mode: "dce", supported_mode: isNewer ? ["dce", "dte"] : ["dce"] };
  const link = { paired_tx: 0 };
  const formats = [
    { requestValue: "4k60", displayName: "4K 60 Hz" },
    { requestValue: "1080p60", displayName: "1080p 60 Hz" },
  ];
  // The first source is the one selected at the start, in `settings` as well as in `status`, so
  // the order matters.
  const sources =
    device.type === "VIDEO RECEIVER" ? ["arc", "optical"] : device.type.startsWith("VIDEO") ? ["hdmi", "analog"] : ["analog", "optical"];

  // The whole table is built anew on each call, so endpoints can be changed later without sharing
  // nested objects such as `vidwall`.
  const factory: Factory = {
    video_rx: {
      label: "HDMI out",
      settings: {
        resolution: "passthrough",
        supported_resolution: ["passthrough", "2160p30", "1080p60", "1080p50"],
        hdcp: "passthrough",
        supported_hdcp: isNewer ? ["passthrough", "hdcp14", "hdcp22"] : ["passthrough"],
        rotation: "normal",
        supported_rotation: ["normal", "cw90", "cw180", "cw270", "mirrorh", "mirrorv"],
        signal_lost: { method: "none", timeout: 0 },
        vidwall: { enabled: false, moninfo: [0, 0, 0, 0] },
      },
    },
    video_tx: {
      label: "HDMI in",
      settings: {
        ...(device.model.includes("TR") && { name: `${device.name} HDMI` }),
        hdcpcap: "2.2",
        supported_hdcpcap: ["off", "1.4", "2.2"],
        edid: { video_format: formats[0], supported_video_format: formats, preferred: null, supported_preferred: true },
      },
      status: { resolution: "1080p60", hdcp: "hdcp22", color_depth: 8, signal_type: "16:9" },
    },
    audio_rx: {
      label: "Audio out",
      settings: {
        ...delay,
        ...level,
        downmix: "none",
        supported_downmix: ["none", "stereo"],
        volume: 50,
        supported_volume: { range: [0, 100] },
      },
      status: { depth: 24, rate: 48_000 },
    },
    audio_tx: {
      label: "Audio in",
      settings: {
        ...delay,
        ...level,
        enabled: true,
        source: [sources[0]],
        supported_source: sources,
        analog_depth: 24,
        supported_analog_depth: { list: [16, 24] },
        analog_rate: 48_000,
        supported_analog_rate: { list: [44_100, 48_000, 96_000] },
        edid: { audio_format: "2ch", supported_audio_format: ["2ch", "5p1", "7p1"] },
      },
      status: { source: sources[0] },
    },
    ir_rx: { label: "IR out", settings: { ...irPower, static_routing: false }, associations: link },
    ir_tx: { label: "IR in", settings: irPower },
    serial_rx: {
      label: "RS-232",
      settings: { ...serialMode, baud_rate: 9600, data_bits: 8, parity: "none", stop_bits: 1, static_routing: false },
      associations: link,
    },
    serial_tx: { label: "RS-232", settings: serialMode },
  };
  return factory[kind];
}
