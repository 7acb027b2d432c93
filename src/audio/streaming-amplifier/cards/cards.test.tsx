/*
 * Renders the amplifier cards by themselves with fixed values and checks what they report. One
 * mock serves as the callback for a whole test, so its list of calls shows the arguments and also
 * the order. As the values never change in response, a control goes on showing what it was given,
 * and later steps do not depend on earlier ones.
 */
import { screen } from "@testing-library/react";
import { expect, it, vi } from "vitest";
import { enter, findLabelled, numberBox } from "~test/amplifiers";
import { renderInApp } from "~test/render";
import { DefaultAudioModesCard, RoomEqSettingsCard, SpeakerPresetCard } from "./presetCards";
import { SubwooferControlCard } from "./SubwooferControlCard";
import { ToneControlCard } from "./ToneControlCard";

const bands = [{ index: 0, enabled: true, freq: 80, q: 1, gain: 0 }];
/**
 * The values are texts, "0" and "1", so that the test can tell which card turns them into numbers.
 */
const options = ["First", "Second"].map((label, position) => ({ value: String(position), label }));

it("shows only the choices that it is given, and reports presets as numbers", async () => {
  const report = vi.fn();
  const { user } = renderInApp(
    <>
      <DefaultAudioModesCard streamingData={{ currentValue: "0", options }} onInputsChange={report} onStreamingChange={report} />
      <RoomEqSettingsCard
        data={{ presets: options, bands }}
        loading={false}
        selectedPreset={0}
        onPresetSelected={report}
        onUpdateBiquads={report}
      />
      <SpeakerPresetCard data={{ currentPresetIndex: 0, presets: [] }} onChangeHandler={report} />
      <SpeakerPresetCard data={{ currentPresetIndex: 0, presets: ["Small", "Large"] }} onChangeHandler={report} />
    </>,
  );
  await user.selectOptions(await screen.findByLabelText("Streaming"), "Second");
  await user.selectOptions(screen.getByLabelText("Preset"), "Second");
  // Finds exactly one match although two speaker cards are drawn, so this also shows that the card
  // without presets has no select.
  await user.selectOptions(screen.getByLabelText("Speaker Preset"), "Large");
  enter(numberBox(screen, "Gain"), 3);
  // Streaming reports its value as the text "1", the two presets as the number 1. The band's gain
  // comes with its field and the index of the band.
  expect(report.mock.calls).toEqual([["1"], [1], [1], [3, "gain", 0]]);
  // `DefaultAudioModesCard` got data for streaming only.
  expect(screen.queryByLabelText("Inputs")).toBeNull();
});

it("reports the subwoofer's changes, and stays open when its switch is pressed", async () => {
  const report = vi.fn();
  const values = { enabled: true, gain: 0, phase: 0, crossoverFrequency: 0, bands };
  const { user } = renderInApp(
    <SubwooferControlCard values={values} onChangeEnabled={report} onChangeSubOutSliders={report} onChangeBands={report} />,
  );
  // An exact label, so it matches the switch and not "Subwoofer Level".
  await user.click(await screen.findByLabelText("Subwoofer"));
  await user.click(screen.getByLabelText("180"));
  enter(numberBox(screen, "Subwoofer Level"), -2);
  // The switch was on, so pressing it reports false. The phase was given as 0, which must still
  // show its radio buttons.
  expect(report.mock.calls).toEqual([[false], ["phase", 180], ["gain", -2]]);
  // The switch sits in the header of the card, so its press must not fold the section away.
  expect(screen.getByLabelText("Subwoofer Control section")).toHaveAttribute("aria-expanded", "true");
  // Given as 0, shown as the lowest value of the scale. The reported calls above hold no
  // frequency, so showing 20 did not write it.
  expect(numberBox(screen, "Crossover Frequency")).toHaveValue(20);
  expect(screen.queryByLabelText("Crossover Type")).toBeNull();
});

it("locks a shelf that is off, except for its switch", async () => {
  const report = vi.fn();
  // One shelf off and one on, so that the locks can be seen to follow the shelf's own switch.
  const values = { bass: { enabled: false, gain: 0, freq: 100 }, treble: { enabled: true, gain: 0, freq: 8000 }, loudness: false };
  const { user } = renderInApp(<ToneControlCard values={values} onChange={report} />);
  const [bass, treble] = [await findLabelled("Bass shelf"), await findLabelled("Treble shelf")];
  expect(bass.getByRole("slider")).toBeDisabled();
  expect(bass.getByLabelText("Frequency")).toBeDisabled();
  await user.click(bass.getByLabelText("Bass"));
  enter(treble.getByLabelText("Frequency"), 9000);
  await user.click(screen.getByLabelText("Loudness"));
  // Bass was off, so its switch reports true. The three calls come from different controls and are
  // told apart by their key alone.
  expect(report.mock.calls).toEqual([
    [true, "BassEnabled"],
    [9000, "TrebleFreq"],
    [true, "Loudness"],
  ]);
});
