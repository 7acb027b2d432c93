/*
 * Runs the speed, LAN and WAN controls in a workspace page whose onChange rejects. The cases
 * compare the arguments it receives, and the refusal shows whether a control returns to the stored
 * job.
 */
import { screen, waitFor } from "@testing-library/react";
import type { ComponentType } from "react";
import { expect, it, vi } from "vitest";
import { service } from "~test/service";
import { openWorkspace } from "~test/workspace";
import { LanLatencyControls, SpeedTestControls, WanLatencyControls } from "./testControls";
import type { ProbeJobProps } from "./useProbeJobForm";

const devices = [
  { deviceId: "hub", name: "Hub", connected: true },
  { deviceId: "router", name: "Router", connected: true },
  { deviceId: "old", name: "Old hub", connected: false },
];

/**
 * The props come last and may replace the defaults. Because onChange rejects, a control that did
 * not catch the refusal would fail the run with an unhandled rejection.
 */
function open(Controls: ComponentType<ProbeJobProps>, props: ProbeJobProps) {
  const onChange = vi.fn(() => Promise.reject(new Error("Refused")));
  const page = <Controls devices={devices} deviceOptions={devices} onChange={onChange} {...props} />;
  return { onChange, ...openWorkspace("/customers/harbour/pier-7", { page }) };
}

it("tests daily with a newly chosen device, and shows the stored one again after a refusal", async () => {
  const { user, onChange } = open(SpeedTestControls, { proData: { deviceId: "hub", frequency: 3600 } });
  const select = await screen.findByLabelText("Test Device");
  expect(screen.getByRole("option", { name: "Old hub" })).toBeDisabled();
  await user.selectOptions(select, "Router");
  // The stored 3600 is not sent: choosing a device here also sets the frequency to once a day.
  expect(onChange.mock.calls).toEqual([["router", "86400", undefined]]);
  await waitFor(() => expect(select).toHaveValue("hub"));

  await user.click(screen.getByText("VIEW HISTORY"));
  await screen.findByRole("img", { name: "Internet Test History" });
  expect(document.getElementById("dataFilter")).toHaveTextContent("both");
  expect(screen.getByText("Test Device: Hub")).toBeVisible();
  expect(service.requests("GET /v1/locations/speedtesthistory").at(-1)?.query).toEqual({ locationId: "pier-7" });
});

// 7200 seconds divide evenly by 3600, so the extra option reads "2 Hours", and choosing a host
// sends 7200 along unchanged.
it("keeps a frequency that is not on offer", async () => {
  const { user, onChange } = open(LanLatencyControls, { proData: { hosts: ["router"], frequency: 7200 } });
  await screen.findByRole("option", { name: "2 Hours" });
  await user.selectOptions(screen.getByLabelText("Host"), "Hub");
  expect(onChange.mock.calls).toEqual([["hub", "7200", ["hub"]]]);
});

it("saves the LAN host as the device and as the only host", async () => {
  const { user, onChange } = open(LanLatencyControls, { proData: { deviceId: "old", hosts: ["router"], frequency: 3600 } });
  await user.selectOptions(await screen.findByLabelText("Frequency"), "6 Hours");
  // The first save has to end before the next choice, as the selects are disabled and handleUpdate
  // returns early while one is under way.
  await waitFor(() => expect(screen.getByLabelText("Host")).toBeEnabled());
  await user.selectOptions(screen.getByLabelText("Host"), "Hub");
  // The second call carries 3600, not 21600, because the refused first save left proData as it
  // was. The stored deviceId "old" plays no part, since the LAN job reads its host from hosts.
  expect(onChange.mock.calls).toEqual([
    ["router", "21600", ["router"]],
    ["hub", "3600", ["hub"]],
  ]);
});

it("saves only a public WAN address, on UPDATE or Enter", async () => {
  // A frequency of 0 counts as nothing stored, so the first latency option, 600, is selected.
  const { user, onChange } = open(WanLatencyControls, { proData: { frequency: 0, hosts: [""] } });
  const address = await screen.findByPlaceholderText("IP Address or URL");
  expect(screen.getByText("UPDATE")).toBeDisabled();
  await user.type(address, "192.168.1.1{Enter}");
  expect(screen.getByText("UPDATE")).toBeDisabled();
  await user.clear(address);
  await user.type(address, "example.com");
  await user.click(screen.getByText("UPDATE"));
  // Typing only a slash proves that the refused save kept the text: it is added to "example.com".
  await user.type(address, "/{Enter}");
  expect(onChange.mock.calls).toEqual([
    ["", "600", ["example.com"]],
    ["", "600", ["example.com/"]],
  ]);
});

it.each([{ isEnabled: false }, { isUpdating: true }, { isLoading: true }])("saves nothing while %o", async (state) => {
  open(WanLatencyControls, { proData: { frequency: 3600, hosts: ["example.com"] }, ...state });
  expect(await screen.findByText("UPDATE")).toBeDisabled();
});
