/*
 * Checks the sliders through the rendered page, and the range, typing and colour helpers by tables
 * of cases. `openSlider` mounts a slider under controlled time and collects what it reports in an
 * array, so a test can assert which numbers went out, in which order and after what wait. The
 * reports are not fed back as `value`.
 */
import { fireEvent, screen, waitFor } from "@testing-library/react";
import { expect, it, vi } from "vitest";
import { FormV2 } from "~/ui/form/FormV2";
import { controlTime, passTime, renderInApp } from "~test/render";
import { ConfigurationToggleRow } from "./ConfigurationToggleRow";
import { colorOfTemperature } from "./colorTemperature";
import { acceptTypedNumber, sliderRange } from "./sliderRange";
import { WidgetSlider, type WidgetSliderProps } from "./WidgetSlider";

const field = () => screen.getByRole("spinbutton", { name: "Gain" });
/**
 * The slider takes a change of its hidden input as a move and a release in one, so this also
 * triggers the report on release.
 */
const slideTo = (value: number) => fireEvent.change(screen.getByRole("slider"), { target: { value } });

function openSlider(props: WidgetSliderProps = {}) {
  // Comes before the render, so that the component's timers are under control from the start.
  controlTime();
  const reports: number[] = [];
  return { reports, ...renderInApp(<WidgetSlider label="Gain" onChange={(value) => reports.push(value)} {...props} />) };
}

// Marks set the range only where neither `min` nor `max` is given, and their order doesn't matter.
// Otherwise a missing end is 0 or 100.
it.each([
  { props: {}, lower: 0, upper: 100 },
  { props: { marks: [{ value: 50 }, { value: 90 }, { value: 10 }] }, lower: 10, upper: 90 },
  { props: { marks: [{ value: -50 }], max: 0, min: -100 }, lower: -100, upper: 0 },
  { props: { marks: [{ value: 50 }], min: 0 }, lower: 0, upper: 100 },
])("$props runs from $lower to $upper", ({ props, ...range }) => expect(sliderRange(props)).toEqual(range));

// Decimals are accepted if the step or either end is no integer: "1.5" passes from 0.5 but not
// from 0. Leading zeros go, except the one before a point.
it.each([
  { typed: "007", lower: 0, shown: "7" },
  { typed: "-007", lower: -20, shown: "-7" },
  { typed: "-5", lower: 0, shown: undefined },
  { typed: "1e3", lower: 0, shown: undefined },
  { typed: "1.5", lower: 0, shown: undefined },
  { typed: "00.5", lower: 0, step: 0.5, shown: "0.5" },
  { typed: "1.5", lower: 0.5, shown: "1.5" },
])("typing $typed from $lower shows $shown", ({ typed, lower, step, shown }) =>
  expect(acceptTypedNumber(typed, { lower, upper: 100 }, step)).toBe(shown),
);

// The "0" comes 600 ms after "15" and starts the second anew, so nothing is sent at 1200 ms. The
// 150 is then cut to 100.
it("reports a typed number once, within the range, after a quiet second", async () => {
  const { user, reports } = openSlider();
  await user.type(field(), "15");
  await passTime(600);
  await user.keyboard("0");
  await passTime(600);
  expect(reports).toEqual([]);
  await passTime(500);
  expect(reports).toEqual([100]);
  expect(field()).toHaveValue(100);
});

// Sliding to 80 drops the waiting 50. The focus is still in the box, so Backspace makes 8 of 80,
// and leaving sends it at once in place of the wait, not in addition to it.
it("never sets the device back to a typed number after a newer report", async () => {
  const { user, reports } = openSlider();
  await user.type(field(), "50");
  slideTo(80);
  await passTime(1500);
  await user.keyboard("{Backspace}");
  await user.tab();
  await passTime(1500);
  expect(reports).toEqual([80, 8]);
});

// The first Backspace leaves "2" waiting and the second cancels it; leaving the empty box then
// reports the lower end. An untouched 25 is not reported, although it lies above the maximum of
// 20.
it.each([
  { keys: "{End}{Backspace}{Backspace}", reported: [-20] },
  { keys: "{End}", reported: [] },
])("reports nothing for the keys $keys in a field of 25 until it is left, then $reported", async ({ keys, reported }) => {
  const { user, reports } = openSlider({ min: -20, max: 20, value: 25 });
  await user.type(field(), keys);
  await passTime(1500);
  expect(reports).toEqual([]);
  await user.tab();
  expect(reports).toEqual(reported);
});

it.each([{}, { temperatureDisplay: true }])(
  "with %j reports nothing that the browser can't read, and shows the value again",
  async (props) => {
    const { user, reports } = openSlider({ ...props, value: 40 });
    await user.clear(field());
    // An emptied box would report the lower end, 0, on leaving. With `badInput` set, the emptiness
    // stands for unreadable text and the 40 returns.
    Object.defineProperty(field(), "validity", { value: { badInput: true } });
    await user.tab();
    await passTime(1500);
    expect(reports).toEqual([]);
    expect(field()).toHaveValue(40);
  },
);

// The slider is drawn from 0 to 1 here, since a range without length has no place for a thumb.
it("stands at the start of a range that has shrunk to one value", () => {
  openSlider({ marks: [{ value: 0 }], value: 0 });
  expect(screen.getByRole("slider").parentElement).toHaveStyle({ left: "0%" });
  expect(screen.getByRole("slider")).toBeDisabled();
});

it("lets a minus be typed over a negative number", () => {
  openSlider({ min: -100, max: 0, value: -5 });
  // `fireEvent` returns false if a handler prevented the default, which would mean a refused key.
  const isAllowed = fireEvent.keyDown(field(), { key: "-", code: "Minus" });
  expect(isAllowed).toBe(true);
});

// 30 replaces the waiting 20. The 40 is still waiting at the unmount, which sends it.
it("lets releases wait when asked to, and sends the last when the user leaves", async () => {
  const { reports, unmount } = openSlider({ hasDebounce: true, value: 10 });
  slideTo(20);
  slideTo(30);
  await passTime(1100);
  slideTo(40);
  expect(reports).toEqual([30]);
  unmount();
  expect(reports).toEqual([30, 40]);
});

// Five key presses lead from 10 to 15. Each counts as a release, yet one report follows.
it.each([{}, { temperatureDisplay: true }])("with %j reports only where the arrow keys came to rest, pressed or held", async (props) => {
  const { reports } = openSlider({ value: 10, ...props });
  for (const repeat of [false, true, true, true]) fireEvent.keyDown(screen.getByRole("slider"), { key: "ArrowRight", repeat });
  fireEvent.keyDown(screen.getByRole("slider"), { key: "ArrowRight" });
  await passTime(1100);
  expect(reports).toEqual([15]);
});

// The distances from 1 are 9 and 9999, so 10 stands at ln 10 / ln 10000 = 0.25, and 0.5 leads back
// to 100.
it("converts both ways on a logarithmic scale", () => {
  const { reports } = openSlider({ logarithmic: true, min: 1, max: 10_000, value: 10 });
  expect(Number(screen.getByRole<HTMLInputElement>("slider").value)).toBeCloseTo(0.25);
  slideTo(0.5);
  expect(reports).toEqual([100]);
});

it("keeps a typed colour temperature within the range", async () => {
  const { user, reports } = openSlider({ temperatureDisplay: true, renderTemperature: true, min: 2700, max: 6500, value: 2700 });
  expect(screen.getByLabelText("Color sample")).toHaveStyle({ backgroundColor: "#FFD6AA" });
  await user.clear(field());
  await user.keyboard("9000{Enter}");
  expect(reports).toEqual([6500]);
  expect(field()).toHaveValue(6500);
});

// Both ends of the table belong to it. 3250 is halfway between 3000 and 3500, so its channels are
// the means of theirs.
it.each([
  [2699, "#002130"],
  [3000, "#FFE1B0"],
  [3250, "#FFE9C3"],
  [5000, "#F0F8FF"],
  [5001, "#002130"],
])("%i K is %s", (kelvin, color) => expect(colorOfTemperature(kelvin)).toBe(color));

it("in a form, slider and switch row are its fields, and a number out of range is refused", async () => {
  const save = vi.fn();
  const onChange = vi.fn();
  const { user } = renderInApp(
    <FormV2 defaultValues={{ gain: 3 }} onSuccess={(values) => save(values)}>
      <WidgetSlider isFormComponent name="gain" label="Gain" min={1} max={10} onChange={onChange} />
      <ConfigurationToggleRow name="runs" title="Run Task" />
      <button type="submit">Save</button>
    </FormV2>,
  );
  // Typed behind the 3, this makes 30. `onChange` hears it although the form refuses it.
  await user.type(field(), "0");
  expect(await screen.findByText("Value should be at most 10")).toBeInTheDocument();
  slideTo(7);
  await user.click(screen.getByText("Save"));
  // The switch was never touched, and still saves as false.
  await waitFor(() => expect(save).toHaveBeenCalledWith({ gain: 7, runs: false }));
  expect(onChange.mock.calls).toEqual([[30], [7]]);
});

it("a switch row also stands outside a form", async () => {
  const onChange = vi.fn();
  const { user } = renderInApp(<ConfigurationToggleRow name="runs" title="Run Task" checked onChange={onChange} />);
  await user.click(screen.getByRole("switch", { name: "Run Task", checked: true }));
  expect(onChange).toHaveBeenCalledWith(expect.anything(), false);
});
