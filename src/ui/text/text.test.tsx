/*
 * Renders the text components and checks what a reader gets: the cut text with its tooltip, the
 * tooltip's surface colour and the plain text of a labelled value. No theme provider is around
 * them, so the palette colours expected are those of MUI's default theme.
 */
import { render, screen } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { expect, it } from "vitest";
import { LabeledValue } from "./LabeledValue";
import { TooltipCompat } from "./TooltipCompat";
import { TruncatedText } from "./TruncatedText";

// The limit from both sides: ten characters stay, the eleventh brings the ellipsis.
it.each([
  ["Front door", "Front door"],
  ["Front doors", "Front door…"],
])("cut to ten characters, %s reads %s and is whole in the tooltip", async (text, shown) => {
  render(
    <TruncatedText maxLength={10} showTooltip>
      {text}
    </TruncatedText>,
  );
  await userEvent.hover(screen.getByText(shown));
  expect(await screen.findByRole("tooltip")).toHaveTextContent(text);
});

it.each([
  { props: { content: "Offline", background: "danger" }, surface: "#c62828" },
  { props: { title: "Offline" }, surface: "#1976d2" },
  { props: { content: "Offline", background: "teal" }, surface: "teal" },
])("a tooltip with $props lies on $surface", async ({ props, surface }) => {
  render(<TooltipCompat {...props}>Rack</TooltipCompat>);
  await userEvent.hover(screen.getByText("Rack"));
  // The text sits in a Typography; the surface is on the bubble around it.
  expect((await screen.findByText("Offline")).parentElement).toHaveStyle({ backgroundColor: surface });
});

// An empty value draws nothing, not even the title, while 0 counts as a value.
it.each([
  { props: { value: "" }, text: "" },
  { props: { value: 0 }, text: "Title0" },
  { props: { value: { AA: true, BB: "true" }, hasMultipleMacs: true }, text: "TitleAA (Active)BB" },
  { props: { value: "AA", hasMultipleMacs: true }, text: "TitleAA" },
])("a labelled value with $props reads $text", ({ props, text }) => {
  expect(render(<LabeledValue title="Title" {...props} />).container.textContent).toBe(text);
});
