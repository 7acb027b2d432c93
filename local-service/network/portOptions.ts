/*
 * Builds the speed and duplex choices for ports and checks a requested link against them.
 */
import type { NetworkPort, PortOption } from "~/network/ports/NetworkPort";
import { Refusal } from "../answers";

/**
 * Options keep the order of the keys. A purely numeric key such as "100" would jump to the front,
 * as JavaScript sorts those first.
 */
export const offer = (names: Record<string, string>): PortOption[] =>
  Object.entries(names).map(([requestValue, displayName]) => ({ displayName, requestValue }));

/**
 * 1G is written out because `offer` has no place for duplexModes.
 */
export const copperLink = {
  setSpeed: "AUTO",
  duplex: "FULL",
  setSpeedOptions: [
    ...offer({ AUTO: "Auto", "10M": "10 Mbps", "100M": "100 Mbps" }),
    { requestValue: "1G", displayName: "1 Gbps", duplexModes: ["FULL"] },
    ...offer({ Disabled: "Disabled" }),
  ],
  duplexOptions: offer({ FULL: "Full", HALF: "Half" }),
};

export const fibreLink = {
  setSpeed: "AUTO",
  duplex: "FULL",
  setSpeedOptions: offer({ AUTO: "Auto", "1G": "1 Gbps", "10G": "10 Gbps" }),
  duplexOptions: offer({ FULL: "Full" }),
};

export const wanSpeedOptions = offer({ AUTO: "Auto", "100M": "100 Mbps", "1G": "1 Gbps", "2.5G": "2.5 Gbps" });

/**
 * A speed's own duplex modes outrank the port's list: on copperLink, 100M with HALF passes but 1G
 * with HALF is refused. A port without speed options is refused too.
 */
export function checkLink({ setSpeed, duplex, setSpeedOptions, duplexOptions }: NetworkPort) {
  const speed = setSpeedOptions?.find(({ requestValue }) => requestValue === setSpeed);
  const modes = speed?.duplexModes ?? duplexOptions?.map(({ requestValue }) => requestValue);
  if (!speed || !modes?.includes(duplex ?? "")) throw new Refusal(400, `The port cannot run at ${setSpeed}, ${duplex} duplex.`);
}
