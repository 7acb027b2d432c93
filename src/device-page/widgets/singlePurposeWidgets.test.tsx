/*
 * Tries two small widgets on a real device page against the simulated service: the log download
 * and the link to the IP settings.
 */
import { screen } from "@testing-library/react";
import { expect, it } from "vitest";
import { openDevicePage } from "~test/devicePage";
import { changeDevice, service } from "~test/service";

it("asks for the logs anew at every click, and says how it went", async () => {
  const { user } = openDevicePage("controller-1/configure");
  await user.click(await screen.findByText("Download"));
  await screen.findByText("Started generating download link. Check your email shortly for the link");
  // The flag travels in the query, so it arrives as the text "true".
  expect(service.requests("GET /v1/keystead/snapshot")[0].query).toEqual({ deviceId: "controller-1", async: "true" });

  // Refusing only now shows that the second click sends a new request, as a remembered reply would
  // report success again.
  service.refuse("GET /v1/keystead/snapshot");
  await user.click(screen.getByText("Download"));
  await screen.findByText("Failed to download logs");
});

it.each([
  { connectionState: "STATE1", target: expect.stringMatching(/hub-1\/ip-settings$/) },
  { connectionState: "STATE4", target: undefined },
])("links to the IP settings only while connected: $connectionState", async ({ connectionState, target }) => {
  // The device must change before the page opens and reads it.
  changeDevice("hub-1", { connectionState });
  openDevicePage("hub-1/configure");
  // Without a surrounding link the chain ends in undefined, which is what the disconnected case
  // expects.
  expect((await screen.findByText("IP Settings")).closest("a")?.getAttribute("href")).toEqual(target);
});
