/** A transmitter group that a receiver or a wall can show. */
export type CastlineTxChoice = { id: number; name: string };

/** What the controller's lists say of an input or an output. */
type ListedGroup = {
  name: string;
  /** The "ID" on the displays; -1 until one has been given. */
  index: number;
  /** "Video" where there is a video endpoint. */
  type: string;
  videoEndpointId?: number;
  model: string;
  state: string;
  /** Explains the state. */
  description?: string;
  /** The unit's own device id. */
  deviceId: string;
  /** The unit id. */
  unit: number;
};

/** `endpointId` is its `group_rx`; `pairedTx` a `group_tx`, or 0 for none. */
export type CastlineReceiver = ListedGroup & { endpointId: number; pairedTx?: number; supportedTx?: CastlineTxChoice[] };

/** `groupId` is its `group_tx`. */
export type CastlineTransmitter = ListedGroup & { groupId: number; endpointId?: number };

export type CastlineVideoWall = {
  /** The controller gives it to a new wall, which is listed without one until then and can't be opened or changed. */
  id?: number;
  /** `width` counts columns, `height` rows. */
  settings: { name?: string; index?: number; width?: number; height?: number };
  /** `group_rx` holds the cells row by row; 0 or null is a position without a receiver. */
  associations: { group_rx?: (number | null)[]; paired_tx?: number };
  /** Only in the list of walls. */
  supportedTx?: CastlineTxChoice[];
  /** Only in the list of walls: that of the settings, by which a wall without an id is known. */
  name?: string;
};

export type DiagMode = "cycle" | "identify" | "idle";

/** `legacy_api` is absent on controllers that have none. */
export type CastlineSystemRecord = { diag_mode?: DiagMode; legacy_api?: boolean };

export type CastlinePreview = { result: { mime: string; data: string } };

/** Only this generation offers diagnostic modes and preset wall layouts; mixed and 512 Series systems have neither. */
export const isV1V2System = (version: string | undefined) => version === "v1v2";

export const isInWall = (wall: CastlineVideoWall, { endpointId }: Pick<CastlineReceiver, "endpointId">) =>
  Boolean(endpointId && wall.associations.group_rx?.includes(endpointId));

/** The "ID" of a group or wall that has not been given one reads 0. */
export const shownIndex = <Index extends number | undefined>(index: Index) => (index === -1 ? 0 : index);

/** For every field that names an input, an output or a wall: the controller keeps 32 characters. */
export const nameFieldProps = { slotProps: { htmlInput: { maxLength: 32 } } } as const;
