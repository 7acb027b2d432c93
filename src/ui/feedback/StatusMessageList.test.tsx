/*
 * Renders the list from timestamps in mixed order and reads its paragraphs back, to check sorting,
 * the limit and equal timestamps.
 */
import { render } from "@testing-library/react";
import { expect, it } from "vitest";
import { StatusMessageList } from "./StatusMessageList";

// In the first row 9 is the oldest; sorted as text it would come last and be shown.
it.each([
  { times: [40, 9, 500, 10, 30], maxMessages: undefined, shown: ["30", "40", "500"] },
  { times: [2, 1], maxMessages: undefined, shown: ["1", "2"] },
  { times: [7, 7, 1], maxMessages: 2, shown: ["7", "7"] },
  { times: [1], maxMessages: 0, shown: [] },
])("of messages at $times it shows $shown", ({ times, maxMessages, shown }) => {
  // Frozen, as the request cache hands them out.
  const messages = Object.freeze(times.map((timestamp) => ({ timestamp, message: String(timestamp) })));
  const { container } = render(<StatusMessageList statusMessages={messages} maxMessages={maxMessages} />);
  expect([...container.querySelectorAll("p")].map((line) => line.textContent)).toEqual(shown);
});
