import Dialog from "@mui/material/Dialog";
import TextField from "@mui/material/TextField";
import { fireEvent, screen, waitFor } from "@testing-library/react";
import { type ReactNode, useState } from "react";
import { expect, it, vi } from "vitest";
import { button } from "~test/buttons";
import { renderInApp } from "~test/render";
import { DialogForm } from "../dialogs/DialogForm";
import { LegacyForm } from "../older/form/LegacyForm";
import { BaseSlider } from "../touch/BaseSlider";
import { FormV2 } from "./FormV2";
import { Resting, staysAwake } from "./Resting";
import { useFormField } from "./useFormField";
import { useOwedValue } from "./useOwedValue";

type FrameProps = { save(): Promise<unknown>; children: ReactNode };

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

function Fields({ onTry, onLeave }: { onTry(delay: string): void; onLeave(): void }) {
  const [name, setName] = useState("Hall");
  const [volume, setVolume] = useState(40);
  return (
    <>
      <TextField label="Name" value={name} onChange={({ target }) => setName(target.value)} />
      <BaseSlider aria-label="Volume" value={volume} onChange={(_, next) => setVolume(next)} />
      <div {...staysAwake}>
        <TextField label="Latency" defaultValue="" onChange={({ target }) => onTry(target.value)} />
      </div>
      <button type="button" onClick={onLeave}>
        Cancel
      </button>
      <button type="submit">Save</button>
    </>
  );
}

it.each(Object.entries(frames))("%s takes no input while it saves, keeps the focus, and wakes with what was typed", async (_, Frame) => {
  let end = () => {};
  const save = vi.fn(() => new Promise<void>((resolve) => (end = resolve)));
  const onTry = vi.fn();
  const onLeave = vi.fn();
  const { user } = renderInApp(
    <Frame save={save}>
      <Fields onTry={onTry} onLeave={onLeave} />
    </Frame>,
  );
  const name = screen.getByLabelText<HTMLInputElement>("Name");
  await user.type(name, "way");
  fireEvent.click(button(Frame === Settings ? "Apply" : "Save"));
  await waitFor(() => expect(save).toHaveBeenCalled());
  name.focus();
  name.setSelectionRange(1, 3);

  await user.keyboard("x{Backspace}{Enter}");
  await user.paste("y");
  fireEvent.change(name, { target: { value: "Hallwayz" } });
  fireEvent.change(screen.getByLabelText("Volume"), { target: { value: 80 } });
  await user.click(button("Cancel"));
  await user.click(button("Save"));
  expect(name).toHaveValue("Hallway");
  expect(name).toHaveFocus();
  expect(screen.getByLabelText("Volume")).toHaveValue("40");
  expect(onLeave).not.toHaveBeenCalled();
  expect(save).toHaveBeenCalledOnce();

  await user.type(screen.getByLabelText("Latency"), "5");
  expect(onTry).toHaveBeenCalledWith("5");

  end();
  await waitFor(() => expect(name.closest("[aria-busy=true]")).toBeNull());
  await user.type(name, "s");
  expect(name).toHaveValue("Hallways");
});

function Choices({ onChange }: { onChange(name: string, isOn: boolean): void }) {
  return [
    { type: "checkbox", role: "switch", name: "Mesh" },
    { type: "checkbox", name: "Guest" },
    { type: "radio", name: "Static" },
  ].map((choice) => (
    <input key={choice.name} {...choice} aria-label={choice.name} onChange={({ target }) => onChange(choice.name, target.checked)} />
  ));
}

it.each(Object.entries(frames).filter(([, Frame]) => Frame !== Settings))(
  "in %s Enter flips a switch, tick or radio and saves nothing",
  async (_, Frame) => {
    const save = vi.fn(async () => {});
    const onChange = vi.fn();
    const { user } = renderInApp(
      <Frame save={save}>
        <Choices onChange={onChange} />
        <button type="submit">Save</button>
      </Frame>,
    );
    for (const name of ["Mesh", "Guest", "Static", "Mesh"]) {
      screen.getByLabelText(name).focus();
      await user.keyboard("{Enter}");
    }
    expect(onChange.mock.calls).toEqual([
      ["Mesh", true],
      ["Guest", true],
      ["Static", true],
      ["Mesh", false],
    ]);
    expect(save).not.toHaveBeenCalled();
  },
);

function Restore({ onDone }: { onDone(): void }) {
  const [goOn, setGoOn] = useState<() => void>();
  async function restore() {
    await new Promise<void>((resolve) => setGoOn(() => resolve));
    onDone();
  }
  return (
    <FormV2 onSuccess={restore}>
      <button type="submit">Restore</button>
      <Dialog open={Boolean(goOn)}>
        <button type="button" onClick={goOn}>
          Go on
        </button>
      </Dialog>
    </FormV2>
  );
}

it("a question that the save itself asks can be answered", async () => {
  const onDone = vi.fn();
  const { user } = renderInApp(<Restore onDone={onDone} />);
  await user.click(button("Restore"));
  await user.click(await screen.findByText("Go on"));
  await waitFor(() => expect(onDone).toHaveBeenCalled());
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
  expect(form).toHaveAttribute("aria-busy", "true");
  expect(save).not.toHaveBeenCalled();
  end();
  await waitFor(() => expect(form).not.toHaveAttribute("aria-busy"));
  expect(save.mock.calls).toEqual(sent);
});
