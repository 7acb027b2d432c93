/*
 * Binds the kit's slider to its control data: label, step, limits and value come from the state,
 * and changes go back through `setValue`.
 */
import { Slider as KitSlider } from "~/ui/in-house-form/Slider";
import { useControlData } from "../engine/dataHooks";
import { createZintraComponent, ZintraComponentKind, type ZintraElementProps } from "../engine/ZintraComponentRecord";

function Slider(props: ZintraElementProps) {
  const { state, setValue } = useControlData<{ label: string; step: number; min: number; max: number; value: number }>(props);
  const { label, step, min, max, value } = state;
  // The debounce of 200 keeps a drag from storing each value it passes through.
  return <KitSlider {...{ label, step, min, max, value }} displayButtons marks={false} debounceTime={200} onChange={setValue} />;
}

export default createZintraComponent({ name: "Slider", component: Slider, type: ZintraComponentKind.Control });
