/*
 * Checks that a value still waiting out its quiet spell is delivered early when a button is
 * pressed, the form submitted or the field left. The small form plays the volume it was last drawn
 * with, which reveals whether the value came in time.
 */
import { fireEvent, screen } from "@testing-library/react";
import { type SubmitEvent, useState } from "react";
import { expect, it, vi } from "vitest";
import { controlTime, renderInApp } from "~test/render";
import { useWaitingReport } from "./useWaitingReport";

function Test({ play }: { play(volume: string): void }) {
  const [volume, setVolume] = useState("none");
  const report = useWaitingReport(setVolume, 1000);
  function submit(event: SubmitEvent) {
    event.preventDefault();
    // Reads the state of the render this handler belongs to, so a value reported without a redraw
    // would be missed.
    play(volume);
  }
  return (
    <form onSubmit={submit}>
      <input aria-label="Volume" onChange={({ target }) => report.later(target.value)} />
      <button type="button" onClick={() => play(volume)}>
        Play
      </button>
      <output>{volume}</output>
    </form>
  );
}

const field = () => screen.getByLabelText("Volume");

it.each([
  { deed: "pressing another button", act: () => fireEvent.click(screen.getByText("Play")) },
  { deed: "submitting the form", act: () => fireEvent.submit(field()) },
])("a waiting value is there before $deed does its work", async ({ act }) => {
  controlTime();
  const play = vi.fn();
  const { user } = renderInApp(<Test play={play} />);
  await user.type(field(), "40");
  expect(screen.getByRole("status")).toHaveTextContent("none");
  act();
  // One call with "40" rather than "none": the form was redrawn before the handler ran.
  expect(play.mock.calls).toEqual([["40"]]);
});

it("a waiting value is handed over when its field is left", async () => {
  controlTime();
  const { user } = renderInApp(<Test play={() => {}} />);
  // Tab moves the focus away, which alone must release the value.
  await user.type(field(), "40{Tab}");
  expect(screen.getByRole("status")).toHaveTextContent("40");
});
