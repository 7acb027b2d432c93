/*
 * Checks `FormV2` as a whole: when it can be saved, what it submits, how it rests meanwhile, and
 * how it takes in values that are read again while someone is editing. Small components stand for
 * the pages around it, such as `Ports` for a list of rows and `PolledForm` for a page whose data
 * is read repeatedly. The state of the Save button serves as the sign of whether the form is
 * valid. Further cases try the buttons outside any form and the locks that mark unfinished text.
 */
import { act, fireEvent, screen, waitFor } from "@testing-library/react";
import { Profiler, type ReactNode, useImperativeHandle, useState } from "react";
import { createPortal } from "react-dom";
import { type FieldValues, useController, useFieldArray, useFormContext } from "react-hook-form";
import { describe, expect, it, onTestFinished, vi } from "vitest";
import { watchTypedText } from "~/services/session/unfinishedWork";
import { button } from "~test/buttons";
import { keepLocks } from "~test/locks";
import { currentPath, renderInApp } from "~test/render";
import { FormActions } from "./FormActions";
import { FormField } from "./FormField";
import { FormV2 } from "./FormV2";
import { SubmitButton } from "./SubmitButton";

/**
 * Validity is worked out asynchronously after a change, so both helpers wait for the button to
 * reach its state.
 */
const canSave = () => waitFor(() => expect(button("Save")).toBeEnabled());
const cannotSave = () => waitFor(() => expect(button("Save")).toBeDisabled());

/**
 * The "1.1" in `dns` is shorter than 7 characters, so the form is refused as long as that field is
 * drawn. "S1" breaks its rule too, but that field is disabled through `validation`, which must
 * keep it from barring the save.
 */
function Settings({ save }: { save: () => void }) {
  const [isStatic, setIsStatic] = useState(true);
  return (
    <FormV2 defaultValues={{ dns: "1.1", mac: "AA", serial: "S1" }} onSuccess={save}>
      <input type="checkbox" aria-label="Static" checked={isStatic} onChange={() => setIsStatic(!isStatic)} />
      {isStatic && <FormField name="dns" validation={{ minLength: 7 }} />}
      <FormField name="mac" disabled />
      <FormField name="serial" label="Serial" validation={{ disabled: true, minLength: 9 }} />
      <FormActions />
    </FormV2>
  );
}

/**
 * The rows are keyed by `row.id`, so a moved row keeps its identity. Each sits in a `Profiler`
 * that reports "Port 1", "Port 2" and so on to `drawn` when it renders. "Remove" takes out the
 * third row and "Move" swaps the first two.
 */
function Ports({ drawn = () => {} }: { drawn?: (port: string) => void }) {
  const { fields, append, move, remove } = useFieldArray({ name: "ports" });
  return (
    <>
      {fields.map((row, index) => (
        <Profiler key={row.id} id={`Port ${index + 1}`} onRender={drawn}>
          <FormField name={`ports[${index}].name`} label={`Port ${index + 1}`} required />
        </Profiler>
      ))}
      <input type="button" value="Add" onClick={() => append({ name: "" })} />
      <input type="button" value="Move" onClick={() => move(0, 1)} />
      <input type="button" value="Remove" onClick={() => remove(2)} />
    </>
  );
}

/**
 * Sets a value through the form's context, as code would, without going through the field.
 */
function AutoChannel({ path }: { path: string }) {
  const { setValue } = useFormContext();
  return <input type="button" value="Auto" onClick={() => setValue(path, "6")} />;
}

/**
 * A control without any element: it is required and never filled, so each submit is refused, and
 * the form then calls the given `focus` through the ref.
 */
function Sketch({ focus }: { focus: () => void }) {
  const { field } = useController({ name: "sketch", rules: { required: true } });
  useImperativeHandle(field.ref, () => ({ focus }));
  return null;
}

describe("a form", () => {
  it("rests while it submits and keeps every word when that fails", async () => {
    const logged = vi.spyOn(console, "error").mockImplementation(() => {});
    // Holds the `reject` of the pending save, but only after `onSuccess` has run. Calling it
    // before Save is pressed would do nothing.
    let fail = (_: Error) => {};
    const { user } = renderInApp(
      <FormV2 onSuccess={() => new Promise((_, reject) => (fail = reject))}>
        <FormField name="ssid" label="SSID" validation={{ required: true }} />
        <FormActions />
      </FormV2>,
    );
    await cannotSave();
    await user.type(screen.getByLabelText("SSID"), "Pier 7");
    await canSave();
    await user.click(button("Save"));
    await screen.findByRole("progressbar");

    fail(new Error("refused"));
    await canSave();
    expect(screen.getByLabelText("SSID")).toHaveValue("Pier 7");
    // The failed save is logged and not thrown on, which is why the console is silenced above.
    expect(logged).toHaveBeenCalledWith(new Error("refused"));
  });

  // An inert form can't take the focus, so `inert` has to be gone before the focus is moved. The
  // sketch records the state at the very moment of that call.
  it("is open by the time that the refused field is to take the focus", async () => {
    const canTakeFocus: boolean[] = [];
    const { user } = renderInApp(
      <FormV2>
        <Sketch focus={() => canTakeFocus.push(!document.querySelector("form")?.inert)} />
        <button type="submit">Save</button>
      </FormV2>,
    );
    await user.click(button("Save"));
    await waitFor(() => expect(canTakeFocus).not.toEqual([]));
    expect(canTakeFocus[0]).toBe(true);
  });

  it("drops the rules of a field that leaves, and the value only of one that is disabled by rule", async () => {
    const save = vi.fn();
    const { user } = renderInApp(<Settings save={save} />);
    expect(screen.getByLabelText("Serial")).toHaveValue("S1");
    // Unticking removes the `dns` field and its rule but leaves its value in the form.
    await user.click(screen.getByLabelText("Static"));
    await canSave();
    await user.click(button("Save"));
    // `mac`, disabled by prop, is submitted; `serial`, disabled by rule, is missing although it is
    // shown.
    await waitFor(() => expect(save).toHaveBeenCalledWith({ dns: "1.1", mac: "AA" }));

    // Once the field is back, "1.1" breaks its rule again.
    await user.click(screen.getByLabelText("Static"));
    await cannotSave();
  });

  it("is refilled through the reset function, rules and all", async () => {
    const onReset = vi.fn();
    renderInApp(
      <FormV2 defaultValues={{ ssid: "Old", note: "Old" }} onReset={onReset}>
        <FormField name="ssid" label="SSID" />
        <FormField name="note" label="Note" validation={{ required: true }} />
        <FormActions />
      </FormV2>,
    );
    await canSave();
    // `onReset` is handed a function that refills the form, and the test calls it with one of the
    // two values only.
    act(() => onReset.mock.lastCall?.[0]({ ssid: "New" }));
    expect(screen.getByLabelText("SSID")).toHaveValue("New");
    // The value that was left out falls back to empty instead of "Old", and its `required` rule
    // bars the save at once.
    expect(screen.getByLabelText("Note")).toHaveValue("");
    await cannotSave();
  });

  // Both spellings of the path have to reach the field that is named with brackets.
  it.each(["data[0].channel", "data.0.channel"])("shows a value that is set from code at %s", async (path) => {
    const { user } = renderInApp(
      <FormV2 defaultValues={{ data: [{ channel: "1" }] }}>
        <AutoChannel path={path} />
        <FormField name="data[0].channel" label="Channel" />
      </FormV2>,
    );
    await user.click(button("Auto"));
    expect(screen.getByLabelText("Channel")).toHaveValue("6");
  });

  // React passes events up the component tree even through a portal, so a submit in the dialog
  // would reach the outer form as well, although the two are apart in the page.
  it("is submitted from a dialog without submitting the form around it", async () => {
    const [savePage, saveDialog] = [vi.fn(), vi.fn()];
    // The buttons are drawn outside the dialog's form element and belong to it through
    // `form="rename"`.
    const dialog = (
      <FormV2 id="rename" onSuccess={saveDialog}>
        {createPortal(<FormActions form="rename" />, document.body)}
      </FormV2>
    );
    const { user } = renderInApp(<FormV2 onSuccess={savePage}>{createPortal(dialog, document.body)}</FormV2>);
    await canSave();
    await user.click(button("Save"));
    await waitFor(() => expect(saveDialog).toHaveBeenCalledOnce());
    expect(savePage).not.toHaveBeenCalled();
  });

  it("adds, moves and removes rows, and redraws only the row that is typed in", async () => {
    const save = vi.fn();
    const drawn = vi.fn();
    const { user } = renderInApp(
      <FormV2 defaultValues={{ ports: [{ name: "wan" }, { name: "lan" }] }} onSuccess={save}>
        <Ports drawn={drawn} />
        <FormActions />
      </FormV2>,
    );
    await canSave();
    // The first renders draw every row, so they are forgotten before the typing starts.
    drawn.mockClear();
    await user.type(screen.getByLabelText(/Port 2/), "1");
    expect(new Set(drawn.mock.calls.map(([port]) => port))).toEqual(new Set(["Port 2"]));

    // The rows go from wan, lan1 to wan, lan1 and an empty one, which is required and bars the
    // save. Moving gives lan1, wan and the empty one; removing the third leaves the two that are
    // saved.
    await user.click(button("Add"));
    await cannotSave();
    await user.click(button("Move"));
    await user.click(button("Remove"));
    await canSave();
    await user.click(button("Save"));
    await waitFor(() => expect(save).toHaveBeenCalledWith({ ports: [{ name: "lan1" }, { name: "wan" }] }));
  });
});

type Radio = { name: string; bands: { channel: number }[] };

const radioFields = (
  <>
    <FormField name="name" label="Name" />
    <FormField name="bands[0].channel" label="Channel" />
  </>
);

type PolledFormProps = { reads: FieldValues[]; onSave?: (read: () => void) => unknown; children?: ReactNode };

/**
 * Each entry of `reads` stands for one reading of the data, and `read` steps on to the next.
 * `onSave` gets the same function, so that a save can bring new values while it is still running.
 */
function PolledForm({ reads, onSave, children = radioFields }: PolledFormProps) {
  const [count, setCount] = useState(0);
  const read = () => setCount((last) => last + 1);
  return (
    <FormV2 values={reads[count]} onSuccess={() => onSave?.(read)}>
      {children}
      <input type="button" value="Read" onClick={read} />
      <FormActions />
    </FormV2>
  );
}

describe("the latest read values", () => {
  const radio = (name: string, channel: number): Radio => ({ name, bands: [{ channel }] });

  const shown = () => ["Name", "Channel"].map((label) => screen.getByLabelText<HTMLInputElement>(label).value);

  // The draft is "ax". The first reading brings b and 6: the edited name stays, the untouched
  // channel follows. The second brings "ax" itself, which settles the edit, so the third may fill
  // both fields.
  it("fill untouched fields, and an edited one again once the edit has come back", async () => {
    const { user } = renderInApp(<PolledForm reads={[radio("a", 1), radio("b", 6), radio("ax", 6), radio("c", 11)]} />);
    await user.type(screen.getByLabelText("Name"), "x");
    await user.click(button("Read"));
    expect(shown()).toEqual(["ax", "6"]);
    await user.click(button("Read"));
    await user.click(button("Read"));
    expect(shown()).toEqual(["c", "11"]);
  });

  it("keep the row that is typed in, and add the rows that are new", async () => {
    // The comma at the end of the last text makes a third row with an empty name.
    const reads = ["wan,lan", "uplink,lan", "uplink,lan1", "uplink,lan1,"].map((names) => ({
      ports: names.split(",").map((name) => ({ name })),
    }));
    const { user } = renderInApp(
      <PolledForm reads={reads}>
        <Ports />
      </PolledForm>,
    );
    // Unlike a user's click, it leaves the focus where it is.
    const poll = () => fireEvent.click(screen.getByText("Read"));
    // The draft of the second row is now "lan1", while the first reading still says "lan" there.
    await user.type(screen.getByLabelText(/Port 2/), "1");
    poll();
    expect(screen.getByLabelText(/Port 1/)).toHaveValue("uplink");
    expect(screen.getByDisplayValue("lan1")).toHaveFocus();

    poll();
    poll();
    // By now a reading has brought "lan1" back, and the next one adds the third row. Its empty
    // name is required, so the form can't be saved.
    expect(screen.getByLabelText(/Port 3/)).toHaveValue("");
    await cannotSave();
  });

  it("are checked in work that grows with the fields, not with their square", async () => {
    const names = Array.from({ length: 60 }, (_, index) => `outlet${index}`);
    // Only the last field's new value is refused, so "Taken" shows that the check has got that
    // far.
    const validate = vi.fn((value: unknown) => value !== "new outlet59" || "Taken");
    const reads = ["old", "new"].map((age) => Object.fromEntries(names.map((name) => [name, `${age} ${name}`])));
    const { user } = renderInApp(
      <PolledForm reads={reads}>
        {names.map((name) => (
          <FormField key={name} name={name} validation={{ validate }} />
        ))}
      </PolledForm>,
    );
    await waitFor(() => expect(screen.getByText("Save")).toBeEnabled());
    validate.mockClear();
    await user.click(screen.getByText("Read"));
    await screen.findByText("Taken");
    expect(screen.getByDisplayValue("new outlet0")).toBeInTheDocument();
    // With 60 fields the bound is 600 calls; checking all fields once for each of them would take
    // 3600.
    expect(validate.mock.calls.length).toBeLessThan(names.length * 10);
  });

  it("leave the draft alone when an optimistic change is undone", async () => {
    let undo = () => {};
    // The save first reads the optimistic value and then stays pending. `undo` reads once more,
    // which brings the old name back, and only then lets the save end.
    const onSave = (read: () => void) =>
      new Promise<void>((end) => {
        read();
        undo = () => end(read());
      });
    const { user } = renderInApp(<PolledForm reads={[radio("a", 1), radio("ax", 1), radio("a", 6)]} onSave={onSave} />);
    await user.type(screen.getByLabelText("Name"), "x{Enter}");
    await screen.findByRole("progressbar");
    undo();
    // The last reading says "a" again, yet the typed "ax" stays; the untouched channel takes the
    // 6.
    await waitFor(() => expect(shown()).toEqual(["ax", "6"]));
  });
});

/**
 * There is no form around these buttons. The cancel handler closes over `draft`, so a stale one
 * would report an older text.
 */
function Editor({ cancel }: { cancel: (draft: string) => void }) {
  const [draft, setDraft] = useState("");
  return (
    <>
      <input aria-label="Draft" value={draft} onChange={(event) => setDraft(event.target.value)} />
      <FormActions onCancel={() => cancel(draft)} />
      <FormActions closeButtonContent="Leave" />
    </>
  );
}

describe("the buttons", () => {
  // Without a form the button is disabled by default, and `isButtonEnabled` wins even over
  // `disabled`.
  it.each([
    { props: {}, isDisabled: true },
    { props: { isButtonEnabled: true, disabled: true }, isDisabled: false },
  ])("outside any form, Save with $props has disabled $isDisabled", ({ props, isDisabled }) => {
    renderInApp(<SubmitButton {...props}>Save</SubmitButton>);
    expect(button("Save")).toHaveProperty("disabled", isDisabled);
  });

  it("Cancel calls the newest handler, and goes back without one", async () => {
    const cancel = vi.fn();
    const { user, goTo } = renderInApp(<Editor cancel={cancel} />, { path: "/list" });
    // Going on to a second page gives the later "Leave" an entry in the history to return to.
    await goTo("/edit");
    await user.type(screen.getByLabelText("Draft"), "x");
    await user.click(button("Cancel"));
    expect(cancel).toHaveBeenCalledWith("x");
    // With a handler of its own, Cancel doesn't leave the page.
    expect(currentPath()).toBe("/edit");

    await user.click(button("Leave"));
    await waitFor(() => expect(currentPath()).toBe("/list"));
  });
});

it("keeps the text of a refused save unfinished for the other tabs", async () => {
  const held = keepLocks();
  // The watch is ended with the test, so that it doesn't go on in the next one.
  onTestFinished(watchTypedText());
  // The first save resolves to undefined, which counts as refused; the second resolves to true and
  // settles the text.
  const save = vi.fn().mockResolvedValueOnce(undefined).mockResolvedValueOnce(true);
  const { user } = renderInApp(
    <FormV2 aria-label="Rack" onSuccess={save}>
      <FormField name="name" label="Name" />
      <button type="submit">Save</button>
    </FormV2>,
  );
  await user.type(screen.getByLabelText("Name"), "Cellar{Enter}");
  await waitFor(() => expect(save).toHaveBeenCalled());
  // The lock is looked at only after the submit has ended; during it, a held lock would prove
  // nothing.
  await waitFor(() => expect(screen.getByRole("form")).not.toHaveAttribute("inert"));
  expect(held).toHaveLength(1);
  await user.keyboard("{Enter}");
  await waitFor(() => expect(held).toEqual([]));
});
