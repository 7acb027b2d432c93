/*
 * Arranges the older component samples in two columns, with fields and pop-ups on the left and
 * controls and cards on the right; it holds no state.
 */
import { Columns } from "../Section";
import { OlderCardSamples } from "./OlderCardSamples";
import { OlderControlSamples } from "./OlderControlSamples";
import { OlderFieldSamples } from "./OlderFieldSamples";
import { OlderPopupSamples } from "./OlderPopupSamples";

export function OlderKit() {
  return (
    <Columns
      left={
        <>
          <OlderFieldSamples />
          <OlderPopupSamples />
        </>
      }
      right={
        <>
          <OlderControlSamples />
          <OlderCardSamples />
        </>
      }
    />
  );
}
