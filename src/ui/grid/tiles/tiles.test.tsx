/*
 * Checks on a phone layout that expanding a second tile closes the first and that a click outside
 * closes the last. Each tile is a button whose value shows the form it was told to take.
 */
import { screen } from "@testing-library/react";
import { expect, it } from "vitest";
import { renderInApp } from "~test/render";
import { ResponsiveGridCard, useResponsiveGridCard } from "./ResponsiveGridCard";
import { ResponsiveGridProvider } from "./ResponsiveGridProvider";

function Tile() {
  const { isFullCard, handleToggleExpand } = useResponsiveGridCard();
  return <input type="button" value={isFullCard ? "Full" : "Short"} onClick={handleToggleExpand} />;
}

it("spreads one tile at a time on a phone, until a tap outside", async () => {
  const tiles = [0, 1].map((index) => (
    <ResponsiveGridCard key={index} index={index}>
      <Tile />
    </ResponsiveGridCard>
  ));
  const { user } = renderInApp(<ResponsiveGridProvider>{tiles}</ResponsiveGridProvider>, { phone: true });
  const [first, second] = await screen.findAllByRole("button");
  await user.click(first);
  await user.click(second);
  // Holds the very button that was clicked last, which proves both that the second opened and that
  // the first went back to "Short".
  expect(screen.getAllByText("Full")).toEqual([second]);
  await user.click(document.body);
  expect(screen.queryByText("Full")).toBeNull();
});
