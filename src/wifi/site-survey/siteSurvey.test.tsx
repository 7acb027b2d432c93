/*
 * Drives the site survey through the access point screen and reads the requests that the test
 * service recorded, so it shows when a survey is sent as well as what is drawn. The two rules
 * behind the dialog, which bands are offered and when an answer counts as whole, are tested
 * directly at the end.
 */
import { screen, waitFor, within } from "@testing-library/react";
import { expect, it } from "vitest";
import { answerDialog, bandSelect, card, editAccessPoints } from "~test/accessPoints";
import { press } from "~test/buttons";
import { columnTexts } from "~test/grid";
import { controlTime, passTime } from "~test/render";
import { changeDevice, service } from "~test/service";
import { surveyBandOptions, toSurveyEntries } from "./surveyRules";

/**
 * The bands asked for so far, in order; a repeated band stands for a repeated request.
 */
const surveyed = () => service.bodies("POST /v1/wifi/sitesurvey").map((body) => (body as { radio: string }).radio);
const channelInDialog = () => within(screen.getByRole("dialog")).getAllByLabelText("Channel")[0];

it("surveys a band once, keeps its results for a card that was not drawn meanwhile, and waits after a failure", async () => {
  controlTime();
  // The survey of 5 GHz fails on this device while 2.4 GHz still answers, so one dialog shows both
  // outcomes.
  changeDevice("hotel-bar", { deafBand: "5g_1" });
  const { user } = await editAccessPoints("hotel");
  await user.click(card("Bar AP").getByText("Site Survey"));
  expect(screen.getByText("Changes Pending - Apply changes for the most accurate results")).toBeVisible();
  await passTime(5100);
  await waitFor(() => expect(columnTexts("utilization", screen.getByRole("dialog"))).toEqual(["52%", "37%", "37%", "22%", "0%"]));
  await answerDialog(user, "Save");

  // Filtering by "z" and clearing it again takes the card off the screen and draws it anew. The
  // results have to outlive that, since they are held above the cards.
  await user.type(screen.getByLabelText("Search access points"), "z{Backspace}");
  await user.click(card("Bar AP").getByText("Site Survey"));
  await screen.findByText("Cafe Guests");
  await user.click(screen.getByLabelText("5 GHz"));
  await passTime(5100);
  await screen.findByText("Failed to fetch Site Survey");
  // One "24g" despite two openings, and one "5g_1": the failure did not set off another request by
  // itself.
  expect(surveyed()).toEqual(["24g", "5g_1"]);
  await press(user, "Refresh Survey");
  await waitFor(() => expect(surveyed()).toEqual(["24g", "5g_1", "5g_1"]));
});

it("Save keeps a channel chosen in the dialog; Cancel takes back that alone", async () => {
  service.answer("POST /v1/wifi/sitesurvey", { data: { deviceResponse: { siteSurveyResult: { "24g": { scanResult: [] } } } } });
  const { user } = await editAccessPoints("hotel");
  // The rounds build on each other: Cancel after 3 goes back to 0, but Cancel after 5 goes back to
  // the 4 saved in between.
  for (const [channel, action, kept] of [
    ["3", "Cancel", "0"],
    ["4", "Save", "4"],
    ["5", "Cancel", "4"],
  ]) {
    await user.click(card("Bar AP").getByText("Site Survey"));
    await user.selectOptions(channelInDialog(), channel);
    await answerDialog(user, action);
    expect(bandSelect("Bar AP", "2.4GHz", "Channel")).toHaveValue(kept);
  }
  // Save in the dialog changes the form and sends nothing.
  expect(service.requests("PUT /v1/wifi/radios/ax7")).toEqual([]);
});

it.each([
  [{ radios: "BOTH" }, true, ["24g", "5g_1"]],
  [{ radios: ["5GHz", "6GHz"] }, true, ["5g_1", "6g"]],
  [{ radios: "6" }, false, []],
  [{ radios: "2.4", enabled: false }, true, []],
  [{ radios: "BOTH", deviceFamily: "QVA" as const }, true, []],
])("a network with %j (6 GHz radio: %s) offers %j", (network, hasBand6, bands) => {
  // The case is spread last, so its `enabled: false` or `deviceFamily` replaces the default.
  expect(surveyBandOptions([{ deviceFamily: "AX7", enabled: true, ...network }], hasBand6).map(({ id }) => id)).toEqual(bands);
});

it("takes networks without a summary for a failure", () => expect(toSurveyEntries({ scanResult: [{ bssid: "a" }] })).toBeUndefined());
