/*
 * Joins the prompt and the actions as a dialog would and checks which typed words enable the
 * button. The parent holds both the step and the match: the prompt reports the match, and the
 * button reads it. A second table checks the heading of the item box.
 */
import { screen } from "@testing-library/react";
import { useState } from "react";
import { expect, it } from "vitest";
import { renderInApp } from "~test/render";
import { DeleteItemActions } from "./DeleteItemActions";
import { DeleteItemBox } from "./DeleteItemBox";
import { DeleteItemPrompt } from "./DeleteItemPrompt";

function DenyCustomers() {
  const [isConfirmedStep, setIsConfirmedStep] = useState(false);
  const [canDelete, setCanDelete] = useState(false);
  return (
    <>
      <DeleteItemPrompt itemName="customer" itemCount={2} actionType="deny" isConfirmedStep={isConfirmedStep} setCanDelete={setCanDelete} />
      <DeleteItemActions
        isConfirmedStep={isConfirmedStep}
        canDelete={canDelete}
        handleDelete={() => setIsConfirmedStep(true)}
        closeDialog={() => {}}
        submitButtonName="Go on"
      />
    </>
  );
}

// Lower case passes because the field converts it, but the comparison is otherwise exact: a
// doubled space, a trailing space or a plural keeps the button disabled.
it.each([
  { typed: "deny customer", disabled: false, type: "submit" },
  { typed: "deny  customer", disabled: true, type: "button" },
  { typed: "deny customer ", disabled: true, type: "button" },
  { typed: "deny customers", disabled: true, type: "button" },
])("after $typed the action is disabled: $disabled", async ({ typed, disabled, type }) => {
  const { user } = renderInApp(<DenyCustomers />);
  expect(screen.getByText("Are you sure you wish to deny the customers?")).toBeInTheDocument();

  // Enter presses the focused button and moves to the second step, where the field takes the focus
  // and receives the letters.
  await user.keyboard(`{Enter}${typed}`);
  // The prompt shows non-breaking spaces, while the words are typed with an ordinary one.
  expect(screen.getByText(/^To deny/).textContent).toBe("To deny the selected\u00a0customers, type ‘DENY\u00a0CUSTOMER’ below.");
  expect(screen.getByText("Go on")).toMatchObject({ id: "dialog-id-deleteButton", disabled, type });
});

// The title and the count are separate elements, so their texts join without a space. The count
// appears only from two items up.
it.each([
  [0, "Selected locations"],
  [1, "Selected location"],
  [3, "Selected locations3 locations"],
])("heads a box of %i items", (itemCount, header) => {
  renderInApp(<DeleteItemBox itemName="location" itemCount={itemCount} dialogId="box" />);
  expect(document.getElementById("box-selectedItems")?.textContent).toBe(header);
});
