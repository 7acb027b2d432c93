/*
 * Runs the device tools in the whole app against the test service. A test fills a page, submits,
 * waits for the message, and where it matters reads the bodies sent or the service's state.
 * Several pages share one set of helpers, since their fields and buttons differ only in label.
 */
import { screen, waitFor } from "@testing-library/react";
import { expect, it } from "vitest";
import { apiClient } from "~/services/apiClient";
import { openApp } from "~test/openApp";
import { service } from "~test/service";

/**
 * A function, so that the address is read while a test runs and not when the tables below are
 * built.
 */
const hubMac = () => service.world.devices.get("hub-1")?.macAddress ?? "";
const field = (label: string) => screen.findByLabelText(new RegExp(`^${label}`));
/**
 * Covers the two wordings of the button; the anchors keep longer names from matching.
 */
const submitButton = () => screen.getByRole("button", { name: /^(Submit|Download)$/ });

async function fill(page: string, fields: Record<string, string>) {
  const { user } = openApp(`/ops/${page}`, { as: "ops" });
  for (const [label, text] of Object.entries(fields)) {
    // `paste` goes to the focused element, so the field has to be clicked first.
    await user.click(await field(label));
    // Pasting enters the text as one change, so a field that reformats its value gets it whole
    // instead of letter by letter.
    await user.paste(text);
  }
  return user;
}

it("points a device at another server, with the port as text and no CVM URL", async () => {
  const user = await fill("cloud-server", { "MAC Address": hubMac().toLowerCase(), URL: "wss:// cloud.example", Port: "70000" });
  await user.click(submitButton());
  await screen.findByText("You have successfully changed cloud server URL");
  // The body names the device by the ID that the lookup found. It has neither the MAC address nor
  // a `cvmUrl`, and the port is still a string.
  expect(service.bodies("POST /v1/ops/cloudserver")).toEqual([
    { deviceId: "hub-1", url: "wss://cloud.example", port: "70000", connection: "enabled", velmoraEnable: true, pkiEnable: false },
  ]);
});

// The CVM URL stays empty throughout, so the checkbox alone decides whether the form is valid.
// This holds only if a tick has the other field judged again.
it("needs a CVM URL only while PKI is on", async () => {
  const user = await fill("cloud-server", { "MAC Address": hubMac(), URL: "ws://cloud.example", Port: "1" });
  await user.click(screen.getByRole("checkbox", { name: "Enable PKI" }));
  await waitFor(() => expect(submitButton()).toBeDisabled());
  await user.click(screen.getByRole("checkbox", { name: "Enable PKI" }));
  await waitFor(() => expect(submitButton()).toBeEnabled());
});

// Nothing is submitted: the messages must appear from filling in alone. "080" fails because the
// first digit may not be 0. The CVM URL is refused although PKI is off, since its pattern does not
// depend on the checkbox.
it.each([
  ["URL", "https://cloud.example", "URL must start with either ws:// or wss://"],
  ["Port", "080", "Port must be a positive whole number"],
  ["CVM URL", "http://cvm.example", "CVM URL must start with https://"],
])("refuses the %s %s", async (label, text, message) => {
  await fill("cloud-server", { [label]: text });
  expect(await screen.findByText(message)).toBeVisible();
});

// In the last case the lookup fails, so the update is never queued and the service's reason is
// shown.
it.each([
  { page: "cache-buster", label: "Location ID", value: () => "boathouse", text: "You have successfully invalidated cache." },
  { page: "app-update", label: "MAC Address", value: hubMac, text: "You have successfully queued the pro app update" },
  { page: "app-update", label: "MAC Address", value: () => "FFFFFFFFFFFF", text: "The device could not be found." },
])("$page says $text", async ({ page, label, value, text }) => {
  const user = await fill(page, { [label]: value() });
  await user.click(submitButton());
  expect(await screen.findByText(text)).toBeVisible();
});

// A query with equal arguments could be answered from the cache, and then the second mail would be
// missing.
it("asks for the same logs twice", async () => {
  const user = await fill("logs", { "Email Address": "olive@velmora.example", "Mac Address": hubMac() });
  await user.click(submitButton());
  await screen.findByText("Successfully requested");
  await user.click(submitButton());
  // The success text of the first request may still be on screen, so the outbox is counted
  // instead.
  await waitFor(() => expect(service.world.outbox.filter(({ to }) => to === "olive@velmora.example")).toHaveLength(2));
});

// The second click needs no new input because the form keeps its values after a success.
it("revokes a certificate once", async () => {
  const user = await fill("revoke-certificate", { "MAC Address": hubMac() });
  await user.click(submitButton());
  await screen.findByText("Successfully Revoked");
  await user.click(submitButton());
  expect(await screen.findByText("The certificate has already been revoked.")).toBeVisible();
});

it("adds a record that a dealer can then find", async () => {
  const user = await fill("manual-entry", { "MAC Address": "025a00000099", "Service Tag": "ST 99", Model: "X 1" });
  await user.click(submitButton());
  await screen.findByText("You have successfully added a new device record");
  // Shows the tidied values: colons and capitals in the address, no blanks in the tag or model.
  expect(service.bodies("POST /v1/ops/devicerecord")).toEqual([{ macAddress: "02:5A:00:00:00:99", serviceTag: "ST99", model: "X1" }]);

  // The record was added by operations; the find below is made as a dealer, to show that it is
  // visible there too.
  service.signIn("dealer");
  const { data } = await apiClient.get("/v1/devices/find", { params: { macAddress: "02:5A:00:00:00:99", searchOrigin: "INVENTORY" } });
  expect(JSON.stringify(data)).toContain("X1");
});
