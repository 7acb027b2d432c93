/**
 * Describes the link between a device and the outlet or port that feeds it, with the helpers that
 * tell the two kinds apart and split a row's label for display. The same name serves as a constant
 * and as the union of its values, so callers can write either the member or the plain string. The
 * sample rows and candidates at the end are built from one outlet and one port.
 */
export const RelationshipState = { Connected: "connected", Disconnected: "disconnected", Warning: "warning" } as const;
export type RelationshipState = (typeof RelationshipState)[keyof typeof RelationshipState];

export type DeviceRelationship = {
  id: string;
  deviceId: string;
  deviceName: string;
  deviceModel: string;
  relationshipType: "POWER_CYCLE_OUTLET" | "POWER_CYCLE_PORT";
  connectionState: RelationshipState;
  outletNumber?: number;
  portNumber: number;
  metadata: { displayLabel?: string; secondaryLabel?: string };
};

export const isOutletRow = ({ relationshipType }: DeviceRelationship) => relationshipType === "POWER_CYCLE_OUTLET";

/**
 * Such a row is recognised by the wording of its label alone, so changing that text turns it back
 * into an ordinary port row.
 */
export const isIdentifyPortRow = (row: DeviceRelationship) =>
  !isOutletRow(row) && Boolean(row.metadata.displayLabel?.includes("Identify Port"));

export function labelParts(row: DeviceRelationship) {
  // An empty label counts as missing. A port number of 0 becomes 1 for an outlet and is left out
  // for a port.
  const fallback = isOutletRow(row) ? `${row.outletNumber} Hestra ${row.portNumber || 1}` : `${row.portNumber || ""} Brevik RS`;
  const label = row.metadata.displayLabel || fallback;
  // A leading number or `@` is split from the rest: "6 Brevik RS" gives "6" and "Brevik RS", and
  // "@ Identify Port" gives "@" and "Identify Port". Without such a prefix the match is null, so
  // `number` is empty and `text` is the whole trimmed label.
  const [, number = "", text = label.trim()] = label.match(/^(\d+|@)\s+(.+)$/) ?? [];
  return { number, text };
}

/**
 * Sets model and label together, so spreading it after a base row replaces both.
 */
const labelled = (displayLabel: string) => ({ deviceModel: displayLabel, metadata: { displayLabel, secondaryLabel: "" } });

const outlet = {
  deviceId: "sample-power-unit",
  deviceName: "Voltaro VP-800",
  relationshipType: "POWER_CYCLE_OUTLET",
  outletNumber: 3,
  portNumber: 1,
  ...labelled("3 Hestra 1"),
} as const;
const port = {
  deviceId: "sample-switch",
  deviceName: "Tarnel TS-310",
  relationshipType: "POWER_CYCLE_PORT",
  portNumber: 6,
  ...labelled("6 Brevik RS"),
} as const;

/** The service does not know relationships yet. */
export const sampleRelationships: DeviceRelationship[] = [
  { ...outlet, id: "rel-1", connectionState: "connected" },
  { ...port, id: "rel-2", connectionState: "connected" },
  { ...port, id: "rel-3", connectionState: "connected", portNumber: 0, ...labelled("@ Identify Port") },
  { ...outlet, id: "rel-4", connectionState: "disconnected" },
  { ...port, id: "rel-5", connectionState: "disconnected" },
  { ...outlet, id: "rel-6", connectionState: "warning" },
];

export const sampleCandidates = [
  { id: "A", name: "Tarnel TR-220 Router (FF:00:0000:00)" },
  { id: "B", name: "Tarnel TS-310 Switch (FF:00:0000:00)" },
  { id: "C", name: "Tarnel TR-520 Router (FF:00:0000:00)" },
];
