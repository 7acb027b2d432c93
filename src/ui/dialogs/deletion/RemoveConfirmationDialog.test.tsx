/*
 * Drives the removal dialog as a user would: a button opens it inside a host that records the
 * clicks and submissions which reach it. `openRemoval` does that opening and hands back the host's
 * spy, and the tests then type, let a removal hang or fail, and open the dialog again. The last
 * test uses an owner of its own, whose state vanishes on cancelling.
 */
import Box from "@mui/material/Box";
import { screen, waitFor } from "@testing-library/react";
import { type ComponentProps, useState } from "react";
import { expect, it, vi } from "vitest";
import { renderInApp } from "~test/render";
import { RemoveConfirmationDialog } from "./RemoveConfirmationDialog";

type RemovalProps = Omit<ComponentProps<typeof RemoveConfirmationDialog>, "isOpen" | "onClose">;

/**
 * React events bubble through the component tree, so a click or submission inside the dialog would
 * reach this form even from a portal. The opening button stands outside the form, or its own click
 * would be counted too.
 */
function Row({ beneath, ...props }: RemovalProps & { beneath: () => void }) {
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <button type="button" onClick={() => setIsOpen(true)}>
        Open
      </button>
      <Box component="form" onClick={beneath} onSubmit={beneath}>
        <RemoveConfirmationDialog isOpen={isOpen} onClose={() => setIsOpen(false)} {...props} />
      </Box>
    </>
  );
}

async function openRemoval(props: RemovalProps) {
  const beneath = vi.fn();
  const { user } = renderInApp(<Row beneath={beneath} {...props} />);
  await user.click(screen.getByText("Open"));
  return { user, beneath };
}

const closed = () => waitFor(() => expect(screen.queryByRole("dialog")).not.toBeInTheDocument());

it("removes once, and only for the very word", async () => {
  // Replaced by the promise's own resolver once `onSubmit` is called, so the removal hangs until
  // the test ends it.
  let finish = () => {};
  const onSubmit = vi.fn(() => new Promise<void>((resolve) => (finish = resolve)));
  const { user, beneath } = await openRemoval({ validationKey: "CLEAR", onSubmit });
  await user.click(screen.getByText("Yes, Continue"));

  await user.keyboard("clear{Enter}");
  expect(screen.getByText("Your input doesn't match CLEAR")).toBeInTheDocument();
  await user.clear(screen.getByLabelText("To delete type CLEAR below:"));
  // "CLEAR!" contains the word, so no message is shown, but it isn't equal to it, so the button
  // stays disabled.
  await user.keyboard("CLEAR!{Enter}");
  expect(screen.queryByText("Your input doesn't match CLEAR")).not.toBeInTheDocument();
  expect(screen.getByText("Delete")).toBeDisabled();
  expect(onSubmit).not.toHaveBeenCalled();

  // Backspace leaves "CLEAR" and the first Enter starts the removal. The second Enter and Escape
  // arrive while it is still running and must change nothing.
  await user.keyboard("{Backspace}{Enter}{Enter}{Escape}");
  expect(onSubmit).toHaveBeenCalledOnce();
  // A dialog that closes would look like a removal that was called off.
  expect(screen.getByText("Cancel")).toBeDisabled();
  finish();
  expect(await screen.findByText("Deleted successfully")).toBeInTheDocument();
  await closed();
  expect(beneath).not.toHaveBeenCalled();
});

it.each([
  { handleMessagesExternally: false, messages: ["The group is in use."] },
  { handleMessagesExternally: true, messages: [] },
])("closes after a failure and shows $messages", async ({ handleMessagesExternally, messages }) => {
  const onSubmit = () => Promise.reject({ status: 409, data: { message: { description: "The group is in use." } } });
  // With an empty key there is neither a first question nor a field, so "Delete" can be pressed at
  // once.
  const { user } = await openRemoval({ validationKey: "", onSubmit, handleMessagesExternally });
  await user.click(screen.getByText("Delete"));
  await closed();
  expect(screen.queryAllByText(/in use|successfully/).map((message) => message.textContent)).toEqual(messages);
});

it("starts afresh when opened again", async () => {
  const { user } = await openRemoval({ onSubmit: vi.fn() });
  await user.click(screen.getByText("Yes, Continue"));
  // Without a `validationKey` the word is "REMOVE". It is typed in full but not submitted, so
  // there is text that could wrongly survive the reopening.
  await user.keyboard("REMOVE{Escape}");
  await closed();

  await user.click(screen.getByText("Open"));
  await user.click(screen.getByText("Yes, Continue"));
  expect(screen.getByRole("textbox")).toHaveValue("");
});

function GroupRemoval() {
  // One value is both the open state and the subtitle, so cancelling takes away the text in the
  // same render that closes the dialog.
  const [name, setName] = useState<string | undefined>("Technicians");
  const remove = () => setName(undefined);
  return <RemoveConfirmationDialog isOpen={Boolean(name)} subTitle={name} validationKey="" onClose={remove} onSubmit={remove} />;
}

it("says to the end what it asked about", async () => {
  const { user } = renderInApp(<GroupRemoval />);
  await user.click(screen.getByText("Cancel"));
  // Read without waiting, while the dialog still fades out and `name` is already undefined.
  expect(screen.getByRole("dialog")).toHaveTextContent("Technicians");
  await closed();
});
