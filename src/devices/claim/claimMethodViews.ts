import type { ClaimInfo, ClaimMethod } from "./FoundDevice";

export type ClaimMethodView = {
  id: string;
  label: string;
  /** Shown in place of the service's. "{countdown}" stands for what is left of the window. */
  description?: string;
  /** What to do at the device while the window is open. */
  steps?: (model: string) => string[];
};

const views: Partial<Record<ClaimMethod, ClaimMethodView>> = {
  serviceTag: { id: "service-tag", label: "Service Tag", description: "Enter the service tag printed on the device's label." },
  serialNumber: { id: "serial-number", label: "Serial Number", description: "Enter the serial number printed on the device's label." },
  ktButtonPress: {
    id: "id-button",
    label: "Push ID Button",
    description: "Press the ID button on the device within <b>{countdown}</b>.",
    steps: (model) => [`Make sure that the ${model} is powered and connected to the network.`, "Press its ID button once."],
  },
  lutron: {
    id: "lutron",
    label: "Lutron Bridge Button",
    description: "Press the button on the bridge within <b>{countdown}</b>.",
    steps: (model) => [`Make sure that the ${model} is powered and connected to the network.`, "Press the button on its back once."],
  },
  forceClaim: { id: "force-claim", label: "Force Claim", description: "Choose this to claim the device without further proof." },
};

/** A method that this version does not know goes by the service's own name. */
export const claimMethodView = ({ type }: Pick<ClaimInfo, "type">): ClaimMethodView =>
  (type && views[type]) ?? { id: type ?? "", label: type ?? "" };
