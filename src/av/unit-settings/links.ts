import type { CastlineEndpoint } from "../endpoints/castlineEndpoint";

/** A receiver's IR or serial port, which can be tied to a transmitter's. */
export type LinkEndpoint = CastlineEndpoint<"ir_rx" | "serial_rx">;

/** As the transmitter of a link: whichever one the receiver shows. */
export const FOLLOW_PAIRED_TX = 0;

/** A link in a form. `isTouched` is set once the user has moved its switch or chosen a transmitter. */
export type LinkValues<Settings> = { settings?: Settings; associations?: { paired_tx?: number | null }; isTouched?: boolean };

const hasTransmitter = ({ associations }: Pick<LinkEndpoint, "associations">) => associations?.paired_tx !== undefined;

/** A video receiver's link is off while it is routed statically to nothing. */
export const isLinkOn = (link?: LinkEndpoint) => !link?.settings.static_routing || hasTransmitter(link);

/** A transceiver's is off while it is routed to nothing at all: with "Follow Paired TX" it has the transmitter 0. Its inputs have none. */
export const isTransceiverLinkOn = (link: Pick<LinkEndpoint, "settings" | "associations"> & { type: string }) =>
  link.type.endsWith("_tx") ? Boolean(link.settings.static_routing) : hasTransmitter(link);

export const storedRouting = (link: LinkEndpoint) => ({
  paired_tx: link.associations?.paired_tx ?? null,
  static_routing: link.settings.static_routing,
});

export const routingTo = (paired_tx: number) => ({ paired_tx, static_routing: paired_tx !== FOLLOW_PAIRED_TX });

export const serialPortSettings = ({ baud_rate, data_bits, parity, stop_bits }: CastlineEndpoint<"serial_rx">["settings"] = {}) => ({
  baud_rate,
  data_bits,
  parity,
  stop_bits,
});
