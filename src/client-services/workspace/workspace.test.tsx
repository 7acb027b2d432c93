/*
 * Drives a household's workspace through the screen against a simulated service, and checks both
 * what is shown and what the service stored. Tests first shape the service's records or its
 * answers, then open the household at a path, then click. The support contact tests also cover
 * timing: held, refused and overlapping writes. Records are changed in place, so a change has to
 * come before the page reads them.
 */
import { screen, waitFor } from "@testing-library/react";
import { expect, it } from "vitest";
import { DEALER_COMPANY } from "~service/seed/people";
import { setBrowserZone } from "~test/clock";
import { byId, clickId, HOME, openHousehold, rowOf } from "~test/household";
import { currentPath } from "~test/render";
import { service } from "~test/service";

const desk = { email: "desk@dealer.example", phone: "555-0102", phoneExt: "" };
/**
 * Empties the first contact and sets the second to the given one, or to none when called without a
 * contact. It edits the company record directly, so it runs before openHousehold.
 */
const setOnlyContact = (supportProfile2?: typeof desk) =>
  Object.assign(service.world.companies.get(DEALER_COMPANY) ?? {}, { supportProfile1: undefined, supportProfile2 });

it("lands on the commands, without a support section while the company has no contact, and leads users to Manage Access", async () => {
  setOnlyContact(undefined);
  const { user } = openHousehold("");
  await screen.findByText("Fix the music");
  expect(currentPath()).toBe(`${HOME}/client-services/commands`);
  expect(screen.queryByText("Support Profile")).toBeNull();

  await user.click(byId("users__tab"));
  await user.click(await screen.findByText("Manage Access"));
  expect(currentPath()).toBe(`${HOME}/project-settings/manage-access`);
  // React Router keeps a navigation's state under usr in the browser's history entry, so this
  // checks what the link handed to the next page.
  expect(history.state.usr).toEqual({ connect: true });
});

it.each([false, true])("keeps the second contact in its place and stores the choice (shared in: %s)", async (isSharedIn) => {
  setOnlyContact(desk);
  Object.assign(service.world.customers.get("underhill") ?? {}, { isSharedIn });
  const { user } = openHousehold("/users");
  expect(await screen.findByLabelText("1")).toBeChecked();
  // Choice 1 is selected but its contact is empty, so the second contact's address must not slip
  // into its place.
  expect(screen.queryByText(/desk@/)).toBeNull();

  await user.click(screen.getByLabelText("2"));
  await screen.findByText("Location set to support profile number 2");
  expect(screen.getByText("desk@dealer.example 555-0102")).toBeVisible();
  expect(service.world.locations.get("underhill-home")?.supportProfile).toBe(2);
  // Only for a customer shared in does the page ask for the contacts by a request of their own;
  // otherwise that endpoint must stay untouched.
  expect(service.requests("GET /v1/companies/supportprofiles").length > 0).toBe(isSharedIn);
});

it("tells the household's activity by the clocks of the site", async () => {
  // The browser is put in a zone far from the site's, so a time ending in EST or EDT can only come
  // from the site's own zone.
  setBrowserZone("Asia/Kolkata");
  openHousehold("/activity");
  const row = await rowOf('Vera Underhill paused the profile "Theodore James"');
  expect(await row.findByText(/ E[SD]T$/)).toBeVisible();
});

it("sends quick choices one after the other, and shows the last one throughout", async () => {
  setOnlyContact(desk);
  const READ = "GET /v3/locations";
  const answers: (() => void)[] = [];
  // Holds back each write until its entry in answers is called, and only then lets it through to
  // the service. The test thus decides when each one finishes.
  service.intercept("PUT /v1/locations", (_request, pass) => new Promise<void>((answer) => answers.push(answer)).then(pass));
  const { user } = openHousehold("/users");
  await user.click(await screen.findByLabelText("2"));
  await user.click(screen.getByLabelText("1"));
  // Two clicks, yet one write has arrived: the second waits for the first to be answered.
  await waitFor(() => expect(answers).toHaveLength(1));
  // Counted before the first answer, so that a higher number later proves the locations were read
  // again after it.
  const reads = service.requests(READ).length;
  answers[0]();
  await screen.findByText("Location set to support profile number 2");
  await waitFor(() => expect(service.requests(READ).length).toBeGreaterThan(reads));
  // The inner wait is meant to fail. For 300 ms choice 1 has to stay checked, although the fresh
  // read brings back 2 from the first write.
  await expect(waitFor(() => expect(screen.getByLabelText("1")).not.toBeChecked(), { timeout: 300 })).rejects.toThrow();
  answers[1]();
  await screen.findByText("Location set to support profile number 1");
  expect(service.world.locations.get("underhill-home")?.supportProfile).toBe(1);
});

it("takes back a refused choice", async () => {
  setOnlyContact(desk);
  service.refuse("PUT /v1/locations");
  const { user } = openHousehold("/users");
  await user.click(await screen.findByLabelText("2"));
  await screen.findByText("Unable to change support profile");
  expect(screen.getByLabelText("1")).toBeChecked();
});

it("moves a feature's switch only when the service agrees", async () => {
  const { user } = openHousehold("/commands");
  service.answer("PUT /v1/customers", { message: { code: 202 } });
  await clickId(user, "toggle-commands");
  await waitFor(() => expect(service.requests("PUT /v1/customers")).toHaveLength(1));
  await waitFor(() => expect(byId("toggle-commands").closest("[aria-busy=true]")).toBeNull());

  const mend = service.refuse("PUT /v1/customers");
  await clickId(user, "toggle-commands");
  await screen.findByText("Commands could not be enabled.");
  expect(byId("toggle-commands")).toBeChecked();
  // Covers both tries so far: neither the 202 answer nor the refusal may be announced as a
  // success.
  expect(screen.queryByText("Commands disabled.")).toBeNull();

  mend();
  await clickId(user, "toggle-commands");
  await screen.findByText("Commands disabled.");
  expect(byId("toggle-commands")).not.toBeChecked();
  expect(service.world.customers.get("underhill")?.hasCommandsEnabled).toBe(false);
});
