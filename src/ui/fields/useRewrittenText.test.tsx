/*
 * Plays a phone keyboard's composition on an upper-casing field whose owner displays the word
 * reported to it. The field keeps its letters as typed until the composition ends.
 */
import { fireEvent, screen } from "@testing-library/react";
import { useState } from "react";
import { expect, it } from "vitest";
import { renderInApp } from "~test/render";
import { UpperCaseField } from "../dialogs/UpperCaseField";

function Confirmation() {
  const [word, setWord] = useState("");
  return (
    <>
      <UpperCaseField value={word} onChange={setWord} />
      <output>{word}</output>
    </>
  );
}

it("changes no letter of a word that a phone's keyboard is still composing", () => {
  renderInApp(<Confirmation />);
  const field = screen.getByRole("textbox");
  for (const composed of ["d", "de"]) {
    fireEvent.input(field, { target: { value: composed }, isComposing: true });
    expect(field).toHaveValue(composed);
  }
  // The owner already has the capitals while the field still shows "de".
  expect(screen.getByRole("status")).toHaveTextContent("DE");

  fireEvent.compositionEnd(field);
  expect(field).toHaveValue("DE");
});
