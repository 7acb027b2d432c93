/*
 * Runs saves through the real components and checks what the user meets: an inert area while the
 * save runs, one call to `save`, and the focus led back afterwards. The first two tests hold the
 * pending promise themselves, so they can look at the form in mid-wait before they call `end`. One
 * table puts the same steps through three forms and a page that has no form; the later tests use
 * FormV2 alone, with a value still on its way and with a refused field.
 */
import TextField from "@mui/material/TextField";
import { fireEvent, screen, waitFor } from "@testing-library/react";
import { type ReactNode, useState } from "react";
import { useForm } from "react-hook-form";
import { expect, it, vi } from "vitest";
import { button } from "~test/buttons";
import { renderInApp } from "~test/render";
import { DialogForm } from "../dialogs/DialogForm";
import { LegacyForm } from "../older/form/LegacyForm";
import { FormField } from "./FormField";
import { FormV2 } from "./FormV2";
import { Resting } from "./Resting";
import { useFormField } from "./useFormField";
import { useOwedValue } from "./useOwedValue";

type FrameProps = { save(): Promise<unknown>; children: ReactNode };

/**
 * Without a form element the Save button among the children submits nothing, so Apply alone calls
 * `save`. The flag is cleared in `finally`, which ends the rest after a rejected save too.
 */
function Settings({ save, children }: FrameProps) {
  const [isSaving, setIsSaving] = useState(false);
  return (
    <Resting isResting={isSaving}>
      {children}
      <button type="button" onClick={() => [setIsSaving(true), save().finally(() => setIsSaving(false))]}>
        Apply
      </button>
    </Resting>
  );
}

const frames: Record<string, (props: FrameProps) => ReactNode> = {
  FormV2: ({ save, children }) => <FormV2 onSuccess={save}>{children}</FormV2>,
  "the older form": ({ save, children }) => <LegacyForm onSubmit={() => save()}>{children}</LegacyForm>,
  "a dialog's form": ({ save, children }) => <DialogForm onSubmit={save}>{children}</DialogForm>,
  "a settings page": Settings,
};

it.each(Object.entries(frames))("%s is inert while it saves, sends nothing twice, and gives the focus back", async (_, Frame) => {
  // Replaced only when `save` runs, so `end()` has an effect only after the wait for that call.
  let end = () => {};
  const save = vi.fn(() => new Promise<void>((resolve) => (end = resolve)));
  const { user } = renderInApp(
    <Frame save={save}>
      <TextField label="Name" />
      <button type="submit">Save</button>
    </Frame>,
  );
  const name = screen.getByLabelText("Name");
  await user.type(name, "Hall");
  // `fireEvent.click` sends the bare click and moves no focus, so the text field is still the
  // active element when the rest begins. A `user.click` would focus the button, and the focus
  // would go back there.
  fireEvent.click(button(Frame === Settings ? "Apply" : "Save"));
  await waitFor(() => expect(save).toHaveBeenCalled());
  expect(name.closest("[inert]")).not.toBeNull();
  // As a browser does.
  name.blur();
  // This click is dispatched although the button is inert. In FormV2 the early return in
  // RestingForm's `submit` is what stops it.
  fireEvent.click(button("Save"));

  end();
  await waitFor(() => expect(name.closest("[inert]")).toBeNull());
  expect(name).toHaveFocus();
  expect(save).toHaveBeenCalledOnce();
});

function Place({ lookUp }: { lookUp(): Promise<string> }) {
  const [field] = useFormField({ name: "place" }, "" as string);
  const owe = useOwedValue();
  return (
    <button type="button" onClick={() => owe(lookUp().then(field.setValue)).catch(() => {})}>
      Harbour
    </button>
  );
}

it.each([
  { isFound: true, sent: [[{ place: "7 Quay Street" }]] },
  { isFound: false, sent: [] },
])("a submit waits for a value that is on its way, and is sent if it comes: $isFound", async ({ isFound, sent }) => {
  const save = vi.fn();
  let end = () => {};
  const lookUp = () =>
    new Promise<string>((resolve, reject) => {
      // A rejection ends `Promise.all(owed)` in RestingForm's `submit`, which then lifts the rest
      // without handing the event over.
      end = () => (isFound ? resolve("7 Quay Street") : reject(new Error("No place")));
    });
  const { user } = renderInApp(
    <FormV2 onSuccess={save}>
      <Place lookUp={lookUp} />
      <button type="submit">Save</button>
    </FormV2>,
  );
  await user.click(button("Harbour"));
  await user.click(button("Save"));
  const form = button("Save").closest("form");
  expect(form).toHaveAttribute("inert");
  expect(save).not.toHaveBeenCalled();
  end();
  await waitFor(() => expect(form).not.toHaveAttribute("inert"));
  // The outer list holds the calls, each inner one its arguments: `[]` means that nothing was
  // sent.
  expect(save.mock.calls).toEqual(sent);
});

function TakenName() {
  const form = useForm({ defaultValues: { name: "Hall" } });
  return (
    <FormV2 formContext={form} onSuccess={async () => form.setError("name", { message: "Taken" })}>
      <FormField name="name" label="Name" />
      <button type="submit">Save</button>
    </FormV2>
  );
}

// Save had the focus last, yet `focusForm` looks for an `aria-invalid` field first. The error has
// to be set before the answer settles, since the focus moves when the rest ends.
it("a save that refuses a field leads to it", async () => {
  const { user } = renderInApp(<TakenName />);
  await user.click(button("Save"));
  await waitFor(() => expect(screen.getByLabelText("Name")).toHaveFocus());
});
