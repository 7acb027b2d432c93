/*
 * Exercises saving from the user's side: which fields hold it back, what is submitted, how
 * failures are told, and what can be done meanwhile. `Contact` and `fillAndSave` serve the first
 * two tests, which differ in what the save answers. The others control the save's promise
 * themselves, to act while it is still pending.
 */
import { screen, waitFor } from "@testing-library/react";
import { useState } from "react";
import { Route, Routes } from "react-router";
import { expect, it, vi } from "vitest";
import { renderInApp } from "~test/render";
import { DialogProvider } from "../../dialogs/DialogProvider";
import { useDialog } from "../../dialogs/useDialog";
import { FormActions } from "../../form/FormActions";
import { FormField } from "../../form/FormField";
import { PageContent } from "../../page/PageContent";
import { Input } from "../fields/Input";
import { Footer } from "./Footer";
import { FormPage } from "./FormPage";

/**
 * The name is optional and the phone required, and the button takes the phone field away while the
 * form stays.
 */
function Contact({ save }: { save: (values: unknown) => unknown }) {
  const [hasPhone, setHasPhone] = useState(true);
  return (
    <DialogProvider>
      <PageContent onSubmit={save} footer={<FormActions />}>
        <Input name="name" placeholder="Name" />
        {hasPhone && <Input name="phone" placeholder="Phone" required />}
        <input type="button" value="No phone" onClick={() => setHasPhone(false)} />
      </PageContent>
    </DialogProvider>
  );
}

async function fillAndSave(save: (values: unknown) => unknown) {
  const { user } = renderInApp(<Contact save={save} />);
  await user.type(await screen.findByPlaceholderText("Name"), "Ada");
  // The phone is still empty here, so this shows that a required field holds back saving. Removing
  // that field, not filling it, is what frees the button for the click below.
  expect(screen.getByText("Save")).toBeDisabled();
  await user.click(screen.getByDisplayValue("No phone"));
  await user.click(screen.getByText("Save"));
}

it("waits for its required fields, and submits those that are still there", async () => {
  const save = vi.fn();
  await fillAndSave(save);
  // Comparing the whole list of calls also proves that there was one call, with one argument.
  expect(save.mock.calls).toEqual([[{ name: "Ada" }]]);
});

// The cases are an answer with its own title and description, a status with a page of HTML in
// place of a message, and a request without an answer.
it.each([
  {
    failure: { response: { status: 409, data: { message: { title: "Taken", description: "Pick another." } } } },
    shown: ["Taken", "Pick another."],
  },
  { failure: { status: 502, data: "<html>" }, shown: ["An unexpected error has occurred. Please try again later."] },
  { failure: { request: {} }, shown: ["Connection Error"] },
])("tells of a failure with $shown and stays filled", async ({ failure, shown }) => {
  await fillAndSave(() => Promise.reject(failure));
  for (const text of shown) expect(await screen.findByText(text)).toBeInTheDocument();
  // Checked after the failure's text has appeared: the typed name has survived, and Save can be
  // pressed for another try.
  expect(screen.getByPlaceholderText("Name")).toHaveValue("Ada");
  expect(screen.getByText("Save")).toBeEnabled();
});

function NextScreen() {
  const { open } = useDialog();
  return <input type="button" value="Delete" onClick={() => open({ variant: "confirm", titleContent: "Delete it?" })} />;
}

it("leaves the next screen's question alone when it fails there", async () => {
  // Does nothing until `save` runs and puts the promise's rejection here, which lets the test
  // choose the moment of failure.
  let fail = () => {};
  const save = () =>
    new Promise((_, reject) => {
      fail = () => reject({ request: {} });
    });
  const { user, goTo } = renderInApp(
    <DialogProvider>
      <Routes>
        <Route path="/" element={<PageContent onSubmit={save} footer={<FormActions />} />} />
        <Route path="/next" element={<NextScreen />} />
      </Routes>
    </DialogProvider>,
  );
  await user.click(await screen.findByText("Save"));
  // The order matters: the save is pending when the screen changes, and the question is already
  // open when the failure arrives.
  await goTo("/next");
  await user.click(screen.getByDisplayValue("Delete"));
  fail();
  // The title and colon at the start belong to the snackbar's single line; an alert would show
  // title and content apart.
  await screen.findByText(/^Connection Error: /);
  expect(screen.getByText("Delete it?")).toBeVisible();
});

it("a form page can't be cancelled while it saves", async () => {
  // A promise that never settles keeps the form submitting, so the check on Cancel can't come too
  // late.
  const save = vi.fn(() => new Promise(() => {}));
  const { user } = renderInApp(
    <FormPage onSubmit={save} values={{ zone: "Hall" }} footer={<Footer />}>
      <FormField name="zone" />
    </FormPage>,
  );
  // A click on a button that is still disabled would be lost, and `save` would never be called.
  await waitFor(() => expect(screen.getByRole("button", { name: "Save" })).toBeEnabled());
  await user.click(screen.getByRole("button", { name: "Save" }));
  await waitFor(() => expect(save).toHaveBeenCalledWith({ zone: "Hall" }));
  expect(screen.getByRole("button", { name: "Cancel" })).toBeDisabled();
});
