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
  fireEvent.click(screen.getByText("Answer"));
  expect(field()).toHaveValue(typed);
  await user.click(screen.getByText("Save"));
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
  expect(chosen).not.toHaveBeenCalled();
  await user.tab();
  expect(chosen.mock.calls).toEqual([["barn"]]);
});
