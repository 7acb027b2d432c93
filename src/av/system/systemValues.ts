import {
  type CastlineReceiver,
  type CastlineTransmitter,
  type CastlineVideoWall,
  type DiagMode,
  isInWall,
  shownIndex,
} from "../controller/castlineRecords";

export type RowKind = "group_rx" | "group_tx" | "vidwall";

/** The name of a row's entry in the form. */
export type RowKey = `${RowKind}-${number}`;

export type RowValues = { settings: { name: string; index: number }; associations?: { paired_tx: number } };

export type DiagSwitches = { cycle: boolean; identify: boolean };

export type SystemValues = { system?: DiagSwitches } & Record<RowKey, RowValues>;

/** Each is absent until its read has answered. */
export type SystemLists = {
  receivers?: CastlineReceiver[] | null;
  transmitters?: CastlineTransmitter[] | null;
  walls?: CastlineVideoWall[] | null;
};

/** One editable line of the page: an output, an input or a wall, with its values as they were read and are shown. */
export type SystemRow = { key: RowKey; kind: RowKind; id: number; values: RowValues };

type Named = { name?: string; index?: number };

const row = (kind: RowKind, id: number, { name = "", index = -1 }: Named, associations?: RowValues["associations"]): SystemRow => ({
  key: `${kind}-${id}`,
  kind,
  id,
  values: { settings: { name, index: shownIndex(index) }, associations },
});

export const receiverRow = (receiver: CastlineReceiver) =>
  row("group_rx", receiver.endpointId, receiver, { paired_tx: receiver.pairedTx ?? 0 });

export const transmitterRow = (transmitter: CastlineTransmitter) => row("group_tx", transmitter.groupId, transmitter);

type NumberedWall = CastlineVideoWall & { id: number };

export const isNumbered = (wall: CastlineVideoWall): wall is NumberedWall => wall.id !== undefined;

export const wallRow = ({ id, settings, associations }: NumberedWall) =>
  row("vidwall", id, settings, { paired_tx: associations.paired_tx ?? 0 });

/** A wall without an id doesn't show its receivers yet, so they stay among the free ones. */
export const isInAnyWall = (walls: SystemLists["walls"], receiver: CastlineReceiver) =>
  walls?.some((wall) => isNumbered(wall) && isInWall(wall, receiver));

/** In the order of saving. A wall's source re-pairs its receivers, so what was chosen for one of them has to come after it. */
export function systemRows({ receivers, transmitters, walls }: SystemLists): SystemRow[] {
  return [
    ...(receivers ?? []).filter((receiver) => !isInAnyWall(walls, receiver)).map(receiverRow),
    ...(transmitters ?? []).map(transmitterRow),
    ...(walls ?? []).filter(isNumbered).map(wallRow),
    ...(receivers ?? []).filter((receiver) => isInAnyWall(walls, receiver)).map(receiverRow),
  ];
}

export const diagSwitches = (mode: DiagMode): DiagSwitches => ({ cycle: mode === "cycle", identify: mode === "identify" });

/** What the untouched fields show. */
export function toSystemValues(rows: SystemRow[], mode?: DiagMode): SystemValues {
  return { ...Object.fromEntries(rows.map(({ key, values }) => [key, values])), system: mode && diagSwitches(mode) };
}

/** The system has one mode: the switch that was turned on, else none. */
export function modeToSet(changed: Partial<DiagSwitches>): DiagMode {
  if (changed.cycle) return "cycle";
  return changed.identify ? "identify" : "idle";
}

/** Transmitters number themselves; receivers and walls share their numbers. 0 is no number and may repeat. */
export function isDuplicateId(values: SystemValues, own: SystemRow, rows: SystemRow[]): boolean {
  const indexOf = ({ key }: SystemRow) => values[key]?.settings?.index;
  const index = indexOf(own);
  const sharesNumbers = ({ kind }: SystemRow) => (kind === "group_tx") === (own.kind === "group_tx");
  return Boolean(index) && rows.some((other) => indexOf(other) === index && other.key !== own.key && sharesNumbers(other));
}
