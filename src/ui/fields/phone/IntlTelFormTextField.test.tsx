/*
 * Drives the phone field through a whole form: numbers are loaded, typed, reset and submitted, and
 * the assertions look at the text on screen and the values handed to `onSuccess`. Most tests go
 * through `openForm`, which renders two phone fields, so that a mix-up between them can show.
 * `NumberOfRecord` instead feeds the form through `values`, to change the record after it has been
 * rendered.
 */
import { screen, waitFor } from "@testing-library/react";
import { useState } from "react";
import { expect, it, vi } from "vitest";
import { FormV2 } from "~/ui/form/FormV2";
import { renderInApp } from "~test/render";
import { IntlTelFormTextField } from "./IntlTelFormTextField";

function openForm(defaultValues: Record<string, string | number> = {}) {
  const saved = vi.fn();
  // Replaced once the form hands over its own reset. The buttons call it through arrow functions,
  // so they use whatever is set at the time of the click.
  let reset = (_values?: Record<string, string>) => {};
  const { user } = renderInApp(
    <FormV2
      defaultValues={defaultValues}
      onSuccess={saved}
      onReset={(formReset) => {
        reset = formReset;
      }}
    >
      <IntlTelFormTextField name="home" label="Home" />
      <IntlTelFormTextField name="work" label="Work" />
      <button type="submit">Save</button>
      <button type="button" onClick={() => reset()}>
        Discard
      </button>
      <button type="button" onClick={() => reset({ home: "", homeIntl: "+33612345678" })}>
        Load
      </button>
    </FormV2>,
  );
  // Looks at the last save and ignores any further fields in it.
  const expectSaved = (values: object) => waitFor(() => expect(saved).toHaveBeenLastCalledWith(expect.objectContaining(values)));
  return { user, saved, expectSaved, home: screen.getByLabelText("Home") };
}

it("splits two loaded numbers, each into its own country and national part", async () => {
  const { user, home, expectSaved } = openForm({ homeIntl: "+442079460958", workIntl: "+14165550123" });
  await waitFor(() => expect(home).toHaveValue("20 7946 0958"));
  // The dial code 1 is shared; the area code 416 makes this Canada and not the United States.
  expect(screen.getByLabelText("Country: Canada +1")).toBeVisible();
  await user.click(screen.getByText("Save"));
  await expectSaved({ home: "2079460958", homeDialCode: "44", homeIntl: "+442079460958", work: "4165550123", workDialCode: "1" });
});

// Digits without a plus are read with their dial code if they have one, while the ten digits alone
// are taken as a United States number. The last row is stored as a number and must be saved as
// one, not as a string.
it.each([
  { stored: "442079460958", shown: "20 7946 0958", country: "United Kingdom +44" },
  { stored: "12025550123", shown: "202 555 0123", country: "United States +1" },
  { stored: "2025550123", shown: "202 555 0123", country: "United States +1" },
  { stored: 442079460958, shown: "20 7946 0958", country: "United Kingdom +44" },
])("takes the stored $stored as a whole number, and leaves it as it is", async ({ stored, shown, country }) => {
  const { user, home, expectSaved } = openForm({ homeIntl: stored });
  await waitFor(() => expect(home).toHaveValue(shown));
  // The empty Work field shows the United States too, so there can be more than one match.
  expect(screen.getAllByLabelText(`Country: ${country}`)).not.toEqual([]);
  await user.click(screen.getByText("Save"));
  await expectSaved({ homeIntl: stored });
});

// The leading 1 and the British 0 are dropped, while the Italian 0 belongs to the number and
// stays. 00 stands for the plus, and invisible direction marks and special dashes are ignored.
it.each([
  { typed: "(202) 555-0123", homeIntl: "+12025550123" },
  { typed: "1 202 555 0123", homeIntl: "+12025550123" },
  { typed: "+44 020 7946 0958", homeIntl: "+442079460958" },
  { typed: "+39 06 6988 4857", homeIntl: "+390669884857" },
  { typed: "0044 20 7946 0958", homeIntl: "+442079460958" },
  { typed: "\u202d(+44) 20 7946\u20130958\u202c", homeIntl: "+442079460958" },
  { typed: "\u202a202\u2011555\u20110123", homeIntl: "+12025550123" },
])("submits $typed by Enter as $homeIntl", async ({ typed, homeIntl }) => {
  const { user, home, expectSaved } = openForm();
  await user.type(home, `${typed}{Enter}`);
  await expectSaved({ homeIntl });
});

it("saves the country that is shown, also after discarding a change of it", async () => {
  const { user, expectSaved } = openForm({ homeIntl: "+12025550123" });
  // Home is rendered first, so the first match is its picker.
  await user.click((await screen.findAllByLabelText("Country: United States +1"))[0] as HTMLElement);
  await user.click(screen.getByText("United Kingdom +44"));
  await user.click(screen.getByText("Save"));
  // The national digits stay, and only the dial code changes, from 1 to 44.
  await expectSaved({ home: "2025550123", homeDialCode: "44", homeIntl: "+442025550123" });

  await user.click(screen.getByText("Discard"));
  expect(screen.queryByLabelText("Country: United Kingdom +44")).toBeNull();
  await user.click(screen.getByText("Save"));
  await expectSaved({ home: "2025550123", homeDialCode: "1", homeIntl: "+12025550123" });
});

it("fills from a record that arrives later, but not a field that the user empties", async () => {
  const { user, home, expectSaved } = openForm();
  await user.click(screen.getByText("Load"));
  await waitFor(() => expect(home).toHaveValue("6 12 34 56 78"));
  // `homeIntl` still has a number at this point, and the emptied `home` must not be filled from it
  // again.
  await user.clear(home);
  await user.keyboard("{Enter}");
  await expectSaved({ home: "", homeIntl: "" });
});

/**
 * A changed `homeIntl` reaches the form as new `values`, without the user touching the field.
 */
function NumberOfRecord() {
  const [homeIntl, setHomeIntl] = useState("+12025550123");
  return (
    <FormV2 values={{ homeIntl }}>
      <IntlTelFormTextField name="home" label="Home" />
      <button type="button" onClick={() => setHomeIntl("")}>
        Read again
      </button>
    </FormV2>
  );
}

it("is emptied when the number has been taken from the record elsewhere", async () => {
  const { user } = renderInApp(<NumberOfRecord />);
  await waitFor(() => expect(screen.getByLabelText("Home")).toHaveValue("202 555 0123"));
  await user.click(screen.getByText("Read again"));
  await waitFor(() => expect(screen.getByLabelText("Home")).toHaveValue(""));
});

// Too few digits, letters after a full number, and a plus with nothing behind it.
it.each(["202555", "2025550123 ext", "+"])("refuses %s", async (typed) => {
  const { user, home, saved } = openForm();
  await user.type(home, `${typed}{Enter}`);
  expect(await screen.findByText("Please input a valid phone number.")).toBeInTheDocument();
  expect(saved).not.toHaveBeenCalled();
});

it("takes a stored dial code without a number as an empty field of that country", async () => {
  const { home } = openForm({ homeIntl: "+44" });
  expect(await screen.findByLabelText("Country: United Kingdom +44")).toBeVisible();
  expect(home).toHaveValue("");
});

it("keeps the list of countries open at the blank in a typed name", async () => {
  const { user } = openForm();
  await user.click(screen.getAllByLabelText("Country: United States +1")[0]);
  expect(screen.getByText("United States +1")).toHaveFocus();
  // The United States entry has the focus, so an unhandled blank would choose it and close the
  // list.
  await user.keyboard(" ");
  expect(screen.getByText("United Kingdom +44")).toBeInTheDocument();
});
