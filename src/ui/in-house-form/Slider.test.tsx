/*
 * Checks what the slider reports and when: steps held to the bounds, one debounced save after
 * several changes, a save on unmounting, and the pairing of the two value callbacks. The last test
 * covers a disabled slider whose value isn't known.
 */
import { fireEvent, screen } from "@testing-library/react";
import { useState } from "react";
import { expect, it, vi } from "vitest";
import { controlTime, passTime, renderInApp } from "~test/render";
import { Slider } from "./Slider";

function Brightness({ save }: { save: (level: number) => void }) {
  const [level, setLevel] = useState(75);
  // `onChangeDebounce` is given no value, so `save` gets the right level only if the callback of
  // the latest render is called.
  return <Slider label="Brightness" displayButtons value={level} onChange={setLevel} onChangeDebounce={() => save(level)} />;
}

it("steps up to its bound and saves the last value once the presses stop", async () => {
  controlTime();
  const save = vi.fn();
  const { user } = renderInApp(<Brightness save={save} />);
  // 75 goes to 85, to 95 and then to 99, since 105 is over the bound. Each press comes within the
  // 1000 ms of the one before and starts the wait anew.
  for (let presses = 0; presses < 3; presses++) {
    await user.click(screen.getByLabelText("Increase"));
    await passTime(500);
  }
  expect(screen.getByLabelText("Increase")).toBeDisabled();
  expect(save).not.toHaveBeenCalled();
  await passTime(500);
  expect(save.mock.calls).toEqual([[99]]);
});

it("saves a waiting change when it leaves the screen", async () => {
  const save = vi.fn();
  const { user, unmount } = renderInApp(<Brightness save={save} />);
  await user.click(screen.getByLabelText("Decrease"));
  // The wait has not run out yet, so unmounting must report 75 - 10 = 65 at once.
  unmount();
  expect(save.mock.calls).toEqual([[65]]);
});

it("tells both callbacks of a move and of its release, and ignores moves when it has neither", async () => {
  controlTime();
  const [onChange, onChangeCommitted, onChangeDebounce] = [vi.fn(), vi.fn(), vi.fn()];
  renderInApp(
    <>
      <Slider label="Both" onChange={onChange} onChangeCommitted={onChangeCommitted} />
      <Slider label="Neither" onChangeDebounce={onChangeDebounce} />
    </>,
  );
  // One event arrives both as a move and as a release, and each of these tells both callbacks,
  // hence two calls apiece.
  for (const label of ["Both", "Neither"]) fireEvent.change(screen.getByLabelText(label), { target: { value: 21 } });
  await passTime(1000);
  expect(onChange.mock.calls).toEqual([[21], [21]]);
  expect(onChangeCommitted.mock.calls).toEqual([[21], [21]]);
  expect(onChangeDebounce).not.toHaveBeenCalled();
});

it("shows no value while it rests without one", () => {
  renderInApp(
    <>
      <Slider disabled />
      <Slider disabled value={1} />
    </>,
  );
  // Without `hidden`, the query would leave out the slider that can't be seen.
  const [unknown, known] = screen.getAllByRole("slider", { hidden: true });
  expect(unknown).not.toBeVisible();
  expect(known).toBeVisible();
});
