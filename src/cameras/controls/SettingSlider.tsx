import { WidgetSlider, type WidgetSliderProps } from "~/device-page/controls/WidgetSlider";

/** The number box reports whenever it is left; the camera is only told of a change. */
export function SettingSlider({ onChange, ...slider }: WidgetSliderProps) {
  return <WidgetSlider step={1} {...slider} onChange={(value) => value !== Number(slider.value) && onChange?.(value)} />;
}
