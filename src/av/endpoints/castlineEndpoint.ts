import { apiClient } from "~/services/apiClient";
import { readKey } from "~/services/lateReports";
import { queryClient } from "~/services/queryClient";
import { uncachedRecord } from "~/services/storedRecord";

/** The values that a unit accepts for a setting, reported beside it as `supported_<setting>`. */
export type Supported<Value = string | number> = Value[] | { range?: [min: number, max: number]; list?: Value[] };

/** One display's bezel correction in millimetres. Four zeros are none. */
export type Moninfo = [screenWidth: number, outerWidth: number, screenHeight: number, outerHeight: number];

export type VideoFormat = { requestValue: string; displayName: string };

type WithSupported<Settings> = Partial<Settings> & { [Name in keyof Settings & string as `supported_${Name}`]?: Supported };

type GroupSettings = { name?: string; index?: number };
type IrSettings = { ir_power?: boolean; supported_ir_power?: unknown };
type SerialSettings = WithSupported<{ mode: string }>;

export type EndpointSettings = {
  group_rx: GroupSettings;
  group_tx: GroupSettings;
  video_rx: WithSupported<{ resolution: string; hdcp: string; rotation: string }> & {
    signal_lost?: { method?: string; timeout?: number };
    vidwall?: { enabled?: boolean; moninfo?: Moninfo };
  };
  video_tx: WithSupported<{ hdcpcap: string }> & {
    name?: string;
    /** `video_format` is read as a record and written as its `requestValue`; `preferred` is the `video_rx` whose EDID is used. */
    edid?: {
      video_format?: VideoFormat | string;
      supported_video_format?: VideoFormat[];
      preferred?: number | null;
      supported_preferred?: unknown;
    };
  };
  audio_rx: WithSupported<{ delay: number; downmix: string; level: number; volume: number }>;
  audio_tx: WithSupported<{ source: string[]; delay: number; level: number; analog_depth: number; analog_rate: number }> & {
    enabled?: boolean;
    edid?: WithSupported<{ audio_format: string }>;
  };
  ir_rx: IrSettings & { static_routing?: boolean };
  ir_tx: IrSettings;
  serial_rx: SerialSettings & { baud_rate?: number; data_bits?: number; parity?: string; stop_bits?: number; static_routing?: boolean };
  serial_tx: SerialSettings;
};

export type EndpointKind = keyof EndpointSettings;

/**
 * A group names its endpoints by their kinds, and a receiver group its wall. `paired_tx` is the transmitting endpoint of the same
 * family; 0 is none for a group, and "follow the group's transmitter" for IR and serial.
 */
export type EndpointAssociations = Partial<Record<EndpointKind | "paired_tx" | "vidwall", number | null>>;

type EndpointStatus = Partial<
  Record<"state" | "resolution" | "hdcp" | "signal_type" | "source", string> & Record<"color_depth" | "depth" | "rate", number>
>;

export type CastlineEndpoint<Kind extends EndpointKind = EndpointKind> = {
  id: number;
  type: Kind;
  /** The name of its connector on the unit. */
  label?: string;
  settings: EndpointSettings[Kind];
  associations?: EndpointAssociations;
  status?: EndpointStatus;
};

export type EndpointAddress<Kind> = { controllerDeviceId: string; endpoint: number | string; type: Kind };

/** Begins the key of every endpoint record in the second cache, so that one save can have all of them read again. */
export const ENDPOINTS_KEY = "castlineForm";

export const endpointKey = (name: string, { controllerDeviceId, endpoint, type }: EndpointAddress<EndpointKind>) => [
  ENDPOINTS_KEY,
  `${name}Endpoints`,
  controllerDeviceId,
  endpoint,
  type,
];

/** With the device that its unit is, the read waits for the saves of that device's page. */
export function storedEndpoint<Kind extends EndpointKind>(
  { controllerDeviceId, endpoint, type }: EndpointAddress<Kind>,
  unitDeviceId?: string,
) {
  const path = `/v1/castline/${type}`;
  const params = { deviceId: controllerDeviceId, endpointId: endpoint };
  const isShownUnder = (key: readonly unknown[]) => key.slice(2).join() === [controllerDeviceId, endpoint, type].join();
  return uncachedRecord(
    readKey(path, { ...params, endpointId: Number(endpoint) }),
    async () => (await apiClient.get<CastlineEndpoint<Kind>>(path, { params })).data,
    {
      order: unitDeviceId,
      show: (answer) =>
        queryClient.setQueriesData({ queryKey: [ENDPOINTS_KEY], predicate: ({ queryKey }) => isShownUnder(queryKey) }, answer),
    },
  );
}

export const getCastlineEndpoint = <Kind extends EndpointKind>(address: EndpointAddress<Kind>) => storedEndpoint(address).readNow();
