/*
 * Covers linking and unlinking accounts of other applications on the older settings page, from the
 * typed credentials to the request the service receives. Both cases run the whole application with
 * the flag for the newer page off. The fake service keeps its data through a reload, which shows
 * that a link was really stored.
 */
import { screen, within } from "@testing-library/react";
import { beforeEach, expect, it } from "vitest";
import { SAMPLE_PASSWORD } from "~service/seed/people";
import { linkedAccountsOf } from "~service/users/userPreferences.routes";
import { setFlags } from "~test/flags";
import { openApp } from "~test/openApp";
import { service } from "~test/service";

/**
 * Confines later queries to one application's row, since several rows may have fields with the
 * same label.
 */
const findRow = async (name: string) => within(await screen.findByLabelText(name));

beforeEach(() => setFlags({ UINewUserSettings: false }));

it("links an account from the keyboard without saving the page, and finds it linked next time", async () => {
  const { user, reload } = openApp("/user-settings");
  const row = await findRow("Satchwell");
  await user.type(row.getByLabelText("Email Address"), "dana@satchwell.example{Enter}");
  // Goes to whichever element has the focus, so Enter in the email field must have moved it to the
  // password. Two spaces alone don't enable Verify.
  await user.keyboard("  ");
  expect(row.getByRole("button", { name: "Verify" })).toBeDisabled();
  await user.keyboard("wrong{Enter}");
  expect(await screen.findByText("Unable to verify credentials. Please try again.")).toBeVisible();
  // The leading spaces are still there: a password is not trimmed, and a refusal doesn't clear it.
  expect(row.getByLabelText("Password")).toHaveValue("  wrong");

  await user.clear(row.getByLabelText("Password"));
  await user.keyboard(`${SAMPLE_PASSWORD}{Enter}`);
  expect(await row.findByText("Account Linked")).toBeVisible();
  // The first request carried the wrong password, so the accepted one is the second.
  expect(service.requests("POST /v1/users/linkedaccounts/satchwell")[1]).toMatchObject({
    query: {},
    body: { username: "dana@satchwell.example", password: SAMPLE_PASSWORD, sessionId: localStorage.getItem("accessToken") },
  });
  // Enter in these fields must not submit the settings form around them.
  expect(service.requests("POST /v1/users/preferences")).toEqual([]);

  reload();
  expect((await findRow("Satchwell")).getByText("dana@satchwell.example")).toBeVisible();
});

it("shows the newest account of an offered application, and its fields again once unlinked", async () => {
  setFlags({ satchwellCredentials: false });
  linkedAccountsOf(service.world, "dealer").accountsLinkedVantyr = [
    { integrationType: "Vantyr", username: "old@vantyr.example", timestamp: 1 },
    { integrationType: "Vantyr", username: "first@vantyr.example", timestamp: 2 },
    { integrationType: "Vantyr", username: "second@vantyr.example", timestamp: 2 },
  ];
  const { user } = openApp("/user-settings");
  await user.click(await screen.findByLabelText("Unlink Quellan Vantyr"));
  // After unlinking, the fields return with the former username filled in. The query would fail if
  // there were a second email field, so it relies on the other application being switched off by
  // its flag.
  expect(screen.getByLabelText("Email Address")).toHaveValue("first@vantyr.example");
  expect(screen.queryByLabelText("Satchwell")).toBeNull();
});
