/*
 * Types into choosers with three rooms, and checks when a typed name counts as a choice and when
 * the form may submit. "Bar" is also the start of "Barn", so the same letters can be a whole name
 * or a step towards another.
 */
import { fireEvent, screen, waitFor } from "@testing-library/react";
import { useState } from "react";
import { expect, it, vi } from "vitest";
import { FormV2 } from "~/ui/form/FormV2";
import { renderInApp } from "~test/render";
import { type Choice, Chooser } from "./Chooser";
import { FormChooser } from "./FormChooser";

const rooms = ["Bar", "Barn", "Den"].map((label) => ({ id: label.toLowerCase(), label }));
const field = () => screen.getByRole("combobox");

function LateRooms() {
  const [options, setOptions] = useState<Choice[]>([]);
  return (
    <>
      <FormChooser name="room" options={options} field={{ label: "Room" }} />
      <button type="button" onClick={() => setOptions(rooms)}>
        Answer
      </button>
    </>
  );
}

it.each([
  { typed: "ba", room: "" },
  { typed: " BARN ", room: "barn" },
])("keeps '$typed' when the entries come late, and then chooses '$room'", async ({ typed, room }) => {
  const saved = vi.fn();
  const { user } = renderInApp(
    <FormV2 defaultValues={{ room: "den" }} onSuccess={saved}>
      <LateRooms />
      <button type="submit">Save</button>
    </FormV2>,
  );
  await user.type(field(), typed);
  // `fireEvent` doesn't move the focus, so the field isn't left, and the text must find its entry
  // through the new `options` alone.
  fireEvent.click(screen.getByText("Answer"));
  expect(field()).toHaveValue(typed);
  await user.click(screen.getByText("Save"));
  // "ba" is no room's name, so the submit is barred; " BARN " counts despite its spaces and
  // capitals.
  if (room) await waitFor(() => expect(saved).toHaveBeenCalledWith({ room }));
  else await screen.findByText("Choose an entry from the list");
  expect(saved).toHaveBeenCalledTimes(room ? 1 : 0);
});

it("carries a choice that acts at once out only when the name is whole", async () => {
  const chosen = vi.fn();
  const { user } = renderInApp(
    <Chooser actsAtOnce options={rooms} value={null} onChange={(choice) => choice && chosen(choice.id)} field={{ label: "Room" }} />,
  );
  await user.type(field(), "barn");
  // On the way to "barn" the text passes "bar", which is a room too and must not be carried out.
  expect(chosen).not.toHaveBeenCalled();
  await user.tab();
  expect(chosen.mock.calls).toEqual([["barn"]]);
});

it("closes the list once the typed text leaves nothing to choose, and submits at the second Enter", async () => {
  const saved = vi.fn();
  const { user } = renderInApp(
    <FormV2 defaultValues={{ room: "" }} onSuccess={saved}>
      <FormChooser name="room" options={rooms} field={{ label: "Room" }} />
      <button type="submit">Save</button>
    </FormV2>,
  );
  const openAfter = async (action: Promise<void>) => {
    await action;
    return field().getAttribute("aria-expanded");
  };
  // "bar" names a room, but "Barn" matches as well and the list stays open; the "n" leaves one
  // match and closes it.
  expect(await openAfter(user.type(field(), "bar"))).toBe("true");
  expect(await openAfter(user.type(field(), "n"))).toBe("false");
  expect(await openAfter(user.keyboard("{ArrowDown}"))).toBe("true");
  await user.clear(field());
  await user.keyboard("{Escape}");
  // A paste brings the whole name in one change, so the list that Escape closed must stay closed.
  expect(await openAfter(user.paste("Den"))).toBe("false");
  await user.keyboard("{Enter}");
  // This Enter only ends the choice of "Den"; the next one submits.
  expect(saved).not.toHaveBeenCalled();
  await user.keyboard("{Enter}");
  await waitFor(() => expect(saved).toHaveBeenCalledWith({ room: "den" }));
});
