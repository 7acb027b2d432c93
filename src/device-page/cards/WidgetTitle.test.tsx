/*
 * Renders `WidgetTitle` with a fixed description and checks the whole text and the number of error
 * icons.
 */
import { render, screen } from "@testing-library/react";
import { expect, it } from "vitest";
import { WidgetTitle } from "./WidgetTitle";

// An element as title comes back alone, so neither the description nor the icon appears although
// `connected` is false. An empty title draws nothing at all.
it.each([
  { title: "Outlets", connected: false, text: "OutletsSix of them", icons: 1 },
  { title: "Outlets", connected: true, text: "OutletsSix of them", icons: 0 },
  { title: <b>Outlets</b>, connected: false, text: "Outlets", icons: 0 },
  { title: "", connected: false, text: "", icons: 0 },
])("shows $text with $icons error icons", ({ title, connected, text, icons }) => {
  const { container } = render(
    <WidgetTitle connected={connected} description="Six of them">
      {title}
    </WidgetTitle>,
  );
  expect(container.textContent).toBe(text);
  expect(screen.queryAllByRole("img", { name: "Error icon" })).toHaveLength(icons);
});
