import { screen, waitFor } from "@testing-library/react";
import { useWatch } from "react-hook-form";
import { expect, it } from "vitest";
import { parseJson } from "~/services/json";
import { FormV2 } from "~/ui/form/FormV2";
import { choosePlace, field, fill } from "~test/locationForm";
import { renderInApp } from "~test/render";
import { service } from "~test/service";
import { toLocationValues } from "../form/locationValues";
import type { StoredAddress } from "./addressEntry";
import { LocationAddressFields } from "./LocationAddressFields";

const Values = () => <pre data-testid="values">{JSON.stringify(useWatch())}</pre>;
const values = () => parseJson(screen.getByTestId("values").textContent);

const openAddress = (address: StoredAddress = {}) =>
  renderInApp(
    <FormV2 values={toLocationValues(address)}>
      <LocationAddressFields address={address} />
      <Values />
      <button type="submit">Submit</button>
    </FormV2>,
  );

const mainStreet = {
  address1: "120 Main Street",
  city: "Charlotte",
  postalCode: "28202",
  countryShortCode: "US",
  lat: 35.23325,
  lng: -80.84786,
};
const unverified = { lat: 0, lng: 0, country: "", countryShortCode: "" };

it("holds the coordinates only while the search shows the chosen place", async () => {
  const { user } = openAddress();
  await fill(user, "Address Finder", "120 Ma");
  expect(values()).toMatchObject({ address1: "120 Ma", ...unverified });

  await choosePlace(user, "120 Main");
  expect(values()).toMatchObject(mainStreet);
  expect(field("Address Finder")).toHaveValue("120 Main Street, Charlotte, North Carolina 28202, United States");

  await user.keyboard("x");
  expect(screen.queryByTitle("Verified")).toBeNull();
  expect(values()).toMatchObject({ address1: "120 Main Street", ...unverified });

  await user.keyboard("{Backspace}");
  expect(values()).toMatchObject(mainStreet);
});

it("remembers each mode's place until the form is submitted", async () => {
  const { user } = openAddress();
  await choosePlace(user, "120 Main");
  await user.click(screen.getByText("Enter manually"));
  expect(values()).toMatchObject({ postalCodeOnly: true, searchAddress: "", address1: "120 Main Street", ...unverified });

  await choosePlace(user, "80202");
  expect(values()).toMatchObject({ searchAddress: "80202", postalCode: "80202", country: "United States" });
  expect(screen.getByText("Latitude").nextSibling).toHaveTextContent("39.749");

  await user.click(screen.getByText("USE ADDRESS FINDER"));
  expect(values()).toMatchObject({ postalCodeOnly: false, ...mainStreet });

  await user.click(screen.getByText("Submit"));
  await user.click(screen.getByText("Enter manually"));
  expect(values()).toMatchObject({ searchAddress: "", ...unverified });
});

it("opens a location placed by its region in the manual mode, and keeps no part of it under another region", async () => {
  const addressV2 = { address1: "Gate 4", address2: "Unit 2", city: "-", state: "Colorado", postalCode: "80202", country: "United States" };
  const { user } = openAddress({ addressV2, geometry: { lat: 39, lng: -104 }, postalCodeOnly: true });
  expect(field("City, State")).toHaveValue("Colorado");
  expect(field("Address 2")).toHaveValue("Unit 2");
  expect(screen.getByTitle("Verified")).toBeInTheDocument();

  await choosePlace(user, "Texas");
  expect(values()).toMatchObject({ address1: "Gate 4", state: "Texas", postalCode: "" });
});

it.each([
  { what: "on the equator", addressComponents: [{ long_name: "Line Road", types: ["route"] }], lat: 0, text: "Line Road" },
  { what: "without parts", addressComponents: [], lat: 5, text: "" },
])("never verifies a place $what", async ({ addressComponents, lat, text }) => {
  service.answer("GET /outside/places/details", { addressComponents, geometry: { lat, lng: 9 } });
  const { user } = openAddress();
  await fill(user, "Address Finder", "120 Main");
  await user.click(await screen.findByRole("option"));
  await waitFor(() => expect(values()).toMatchObject({ searchAddress: text, ...unverified }));
});

it("says so when the search fails, and keeps the text", async () => {
  service.refuse("GET /outside/places/autocomplete");
  const { user } = openAddress();
  await fill(user, "Address Finder", "120 Main");
  await screen.findByText("The address search is not answering. Please try again.");
  expect(field("Address Finder")).toHaveValue("120 Main");
});
