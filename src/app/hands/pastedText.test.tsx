/*
 * Pastes texts into a controlled field and reads two results: the text that has reached React's
 * state, and the notice if the paste was refused. The state is shown in an output element, so a
 * value that changes only in the DOM would not pass.
 */
import { fireEvent, screen } from "@testing-library/react";
import { type ComponentProps, useState } from "react";
import { expect, it, onTestFinished } from "vitest";
import { renderInApp } from "~test/render";

function Field(props: ComponentProps<"input">) {
  const [text, setText] = useState("");
  return (
    <>
      <input aria-label="Field" {...props} value={text} onChange={({ target }) => setText(target.value)} />
      <output>{text}</output>
    </>
  );
}

const ADDRESS = { maxLength: 15 };

/** happy-dom has no such command. */
function takeInsertions() {
  // Answers true unless the change was prevented, and the guard then stops the browser's own
  // paste. Otherwise the text would go in twice.
  document.execCommand = (_command, _ui, value) => fireEvent.change(screen.getByLabelText("Field"), { target: { value } });
  onTestFinished(() => void Reflect.deleteProperty(document, "execCommand"));
}

// The first address has 17 characters with its blanks and 15 without, so it fits. The second has
// 16 and no blank inside, so it is refused, whereas the sentence may be cut at 15.
it.each([
  { props: ADDRESS, pasted: " 192.168.100.100\n", text: "192.168.100.100" },
  { props: ADDRESS, pasted: "192.168.100.1001", reason: "at most 15 characters" },
  { props: ADDRESS, pasted: "The house by the lake", text: "The house by th" },
  { props: {}, pasted: "\u200e10.0.0.7 ", text: "10.0.0.7" },
  { props: { autoComplete: "new-password" }, pasted: " key ", text: " key " },
  { props: { type: "password", maxLength: 8 }, pasted: "tide and time", reason: "at most 8 characters" },
  { props: { type: "number" }, pasted: "+80 ", text: "80" },
  { props: { type: "number" }, pasted: "1,5", reason: "only a number, such as 1.5" },
])("$pasted pasted into a field with $props becomes '$text'", async ({ props, pasted, text = "", reason }) => {
  takeInsertions();
  const { user } = renderInApp(<Field {...props} />);
  await user.click(screen.getByLabelText("Field"));
  await user.paste(pasted);
  expect(screen.getByRole("status")).toHaveTextContent(text, { normalizeWhitespace: false });
  expect(screen.queryAllByText(/^Not pasted/).map((notice) => notice.textContent)).toEqual(
    reason ? [`Not pasted: this field takes ${reason}.`] : [],
  );
});
