import type { ProofMethod } from "~/devices/claim/FoundDevice";
import { type Device, worldState } from "../world";

export type UnclaimedDevice = {
  deviceId: string;
  macAddress: string;
  serviceTag: string;
  serialNumber: string;
  kind: string;
  methods: ProofMethod[];
  timeoutSeconds?: number;
  /** The company lacks the account at the maker that the device needs. */
  needsDealerMapping?: boolean;
  fields?: Partial<Device>;
};

const samples: Omit<UnclaimedDevice, "deviceId" | "macAddress" | "serviceTag" | "serialNumber">[] = [
  { kind: "switch", methods: ["serviceTag"] },
  { kind: "pdu", methods: ["serialNumber"] },
  { kind: "amplifier", methods: ["ktButtonPress"], timeoutSeconds: 60 },
  { kind: "amplifier", methods: ["ktButtonPress"], timeoutSeconds: 15 },
  { kind: "lighting-bridge", methods: ["lutron"], timeoutSeconds: 60 },
  { kind: "lighting-bridge", methods: ["lutron"], timeoutSeconds: 15 },
  { kind: "camera", methods: ["forceClaim"] },
  { kind: "hub", methods: ["serviceTag", "ktButtonPress"], timeoutSeconds: 180 },
  { kind: "controller", methods: ["serviceTag"], fields: { hasProject: false } },
  { kind: "controller", methods: ["serviceTag"], fields: { hasProject: false, brand: "Orrin", model: "OR-1", type: "ORRIN" } },
  { kind: "controller", methods: [], needsDealerMapping: true },
];

/** Fresh from the box. The first is "boxed-1" at 02:5A:00:00:00:01, with the service tag ST01 and the serial number SN01. */
const unclaimedDevices = samples.map((sample, index): UnclaimedDevice => {
  const number = String(index + 1).padStart(2, "0");
  return {
    deviceId: `boxed-${index + 1}`,
    macAddress: `02:5A:00:00:00:${number}`,
    serviceTag: `ST${number}`,
    serialNumber: `SN${number}`,
    ...sample,
  };
});

/** Those, and the records that staff have entered by hand. */
export const unclaimedDevicesOf = worldState(() => [...unclaimedDevices]);
