/*
 * Turns untyped protocol content into the outlet objects that both PDU looks draw, with defaults
 * for a missing number or name.
 */
import { componentsOf, textOf } from "~/device-page/protocols/protocolData";

export type PduOutlet = ReturnType<typeof pduOutlets>[number];

export function pduOutlets(content: unknown) {
  // Filtering comes before numbering, so skipped components leave no gap: the third one kept,
  // without number or name, becomes 3 and "Outlet 3". `??` replaces null and undefined only, so a
  // number of 0 stays 0.
  return componentsOf(content, "PDUCard")
    .filter(({ hasProps }) => hasProps)
    .map(({ position, props }, index) => ({
      position,
      number: Number(props.number ?? index + 1),
      name: textOf(props.name ?? `Outlet ${index + 1}`),
      isOn: Boolean(props.isOn),
      dualBay: Boolean(props.dualBay),
      isRotated: Boolean(props.isRotated),
      actionDiscreteOn: props.actionDiscreteOn,
      actionDiscreteOff: props.actionDiscreteOff,
      actionReset: props.actionReset,
    }));
}
