/*
 * Deletes the rows of a list by keyboard alone and checks where the focus lands after each one.
 */
import { screen, waitFor } from "@testing-library/react";
import { useState } from "react";
import { expect, it } from "vitest";
import { renderInApp } from "~test/render";

function Rooms() {
  const [rooms, setRooms] = useState(["Hall", "Kitchen", "Cinema"]);
  return (
    <main>
      <button type="button">Add</button>
      <ul>
        {rooms.map((room) => (
          <li key={room}>
            <button type="button" onClick={() => setRooms(rooms.filter((other) => other !== room))}>
              Delete {room}
            </button>
          </li>
        ))}
      </ul>
    </main>
  );
}

it("after a deletion the keyboard is in the list, and at last beside it", async () => {
  const { user } = renderInApp(<Rooms />);
  screen.getByText("Delete Kitchen").focus();
  // Kitchen leaves index 1 and Cinema moves up into it. Nothing follows Cinema, so Hall before it
  // is next. Then the list has no stop left, and the search goes outwards to its neighbour, Add.
  for (const next of ["Delete Cinema", "Delete Hall", "Add"]) {
    await user.keyboard("{Enter}");
    await waitFor(() => expect(screen.getByText(next)).toHaveFocus());
  }
});
