/*
 * Drives the display pages as a user would and checks both what the page shows and what the
 * simulated service received or stored. `service` is the shared lever: `refuse` makes a request
 * fail, `hold` keeps its answer back until released, and `requests` and `bodies` tell what was
 * sent. The tests go from unlocking a display, through its sound, picture mode and input names, to
 * the backlight of older displays and those answering a batch of questions. Refusals and holds are
 * set up before the step that sends the request.
 */
import { fireEvent, screen, waitFor, within } from "@testing-library/react";
import { describe, expect, it } from "vitest";
import { DISPLAY_AUTH_KEY } from "~service/av/displayKeys.routes";
import { displayOf } from "~service/av/outdoorDisplays.routes";
import { openDevicePage, PIER_DEVICES } from "~test/devicePage";
import { controlTime, currentPath, passTime } from "~test/render";
import { changeDevice, service } from "~test/service";

const WRITE_PICTURE = "PUT /v1/solvane/picturesettings";
/**
 * Looks the display up at each call, so a test compares the record as `service.world` holds it at
 * that moment.
 */
const unlocked = () => displayOf(service.world, "unlocked-display-1");

it("a locked display reads nothing until the right key has been entered", async () => {
  const { user } = openDevicePage("display-1/details");
  await user.click(await screen.findByRole("button", { name: "Enter authorization key" }));
  // Spaces alone do not count as a key, so the button stays disabled.
  await user.type(screen.getByLabelText("Input Key"), "  ");
  expect(screen.getByText("Apply")).toBeDisabled();
  // The two spaces are still in the field, so the key is entered with blanks in front of it and is
  // refused. Input is therefore not trimmed on the way.
  await user.keyboard(`${DISPLAY_AUTH_KEY}{Enter}`);
  await screen.findByText("Failed to update authorization key");
  expect(service.requests("GET /v1/solvane/inputs")).toEqual([]);

  // The same key is accepted once the blanks are gone, and only then does the display's resolution
  // appear.
  await user.clear(screen.getByLabelText("Input Key"));
  await user.keyboard(`${DISPLAY_AUTH_KEY}{Enter}`);
  await screen.findByText("3840x2160");
  expect(screen.queryByText("Authorization key needed")).toBeNull();
});

describe("an unlocked display", () => {
  it("is muted and given a picture mode", async () => {
    const { user } = openDevicePage("unlocked-display-1/configure");
    await user.click(await screen.findByLabelText("Mute TV"));
    await screen.findByText("The sound has been turn off");
    expect(await screen.findByLabelText("Mute TV")).toBeChecked();

    await user.click(screen.getByRole("combobox"));
    await user.click(screen.getByText("Vivid"));
    await screen.findByText("Picture mode updated successfully.");
    // Looks at the service's own record, since the page could show both changes without having
    // stored them.
    expect(unlocked()).toMatchObject({ pictureMode: "vivid", output: { mute: true } });
  });

  it("shows the sound as it was after a refusal", async () => {
    service.refuse("POST /v1/solvane/mute");
    const { user } = openDevicePage("unlocked-display-1/configure");
    await user.click(await screen.findByLabelText("Mute TV"));
    await screen.findByText("Unable to turn the sound off. Please try again.");
    // The switch goes back to the stored state, as nothing was muted.
    expect(await screen.findByLabelText("Mute TV")).not.toBeChecked();
  });

  it("keeps its other inputs' names when one is named", async () => {
    const { user } = openDevicePage("unlocked-display-1/inputs-configuration");
    const field = within(await screen.findByLabelText("HDMI 2")).getByRole("textbox");
    // Changes a name in the service after the page has read the inputs, so the form now holds an
    // outdated `hdmi3`.
    unlocked().inputs.hdmi3 = "A colleague's laptop";
    await user.type(field, "Console{Enter}");
    await screen.findByText("Inputs configuration updated successfully");
    await within(await screen.findByRole("region", { name: "Inputs" })).findByText("Console");
    // A save that sent back everything the form had read would undo the colleague's name. Only
    // `hdmi2` may differ from what the service held just before.
    expect(unlocked().inputs).toMatchObject({ hdmi1: "Cable box", hdmi2: "Console", hdmi3: "A colleague's laptop" });
  });

  it.each([
    { page: "inputs-configuration", read: "GET /v1/solvane/inputs" },
    { page: "configure", read: "GET /v1/solvane/output" },
    { page: "configure", read: "GET /v2/solvane/status" },
  ])("offers no way to overwrite what $page could not read", async ({ page, read }) => {
    // Each row fails one read. The `configure` page needs two, and the loss of either must hide
    // its controls.
    service.refuse(read);
    openDevicePage(`unlocked-display-1/${page}`);
    await screen.findByText("Reload");
    // Without the stored values, these controls would start from blanks and could write them over
    // the real settings.
    expect(screen.queryByText("Save")).toBeNull();
    expect(screen.queryByLabelText("Mute TV")).toBeNull();
  });
});

it("an older display's backlight stops at 100", async () => {
  const { pictureSettings } = displayOf(service.world, "older-display-1");
  // One step of 10 from 95 would give 105, so the limit has to cut it to 100.
  pictureSettings.backlightPercentage = 95;
  const { user } = openDevicePage("older-display-1/configure");
  await user.click(await screen.findByTestId("backlight-increment"));
  await waitFor(() => expect(screen.getByRole("slider")).toHaveValue("100"));
  await user.click(screen.getByRole("combobox"));
  await user.click(screen.getByText("Vivid"));
  await screen.findByText("Picture mode updated");
  // Vivid has the value 0, which must be sent like any other mode. The exact match also shows that
  // writing the mode left the backlight at 100.
  expect(pictureSettings).toEqual({ pictureMode: 0, backlightPercentage: 100 });
});

it("an older display shows the mode that it has after a refusal, so that the other can be chosen again", async () => {
  service.refuse(WRITE_PICTURE);
  const { user } = openDevicePage("older-display-1/configure");
  await user.click(await screen.findByText("Standard"));
  await user.click(screen.getByText("Vivid"));
  await screen.findByText("Unable to update picture mode, please try again");
  // The select falls back to the stored mode. Were it still on Vivid, picking Vivid again would be
  // no change and would send nothing.
  await waitFor(() => expect(screen.getByTestId("picture-mode-select")).toHaveTextContent("Standard"));
});

it("an older display is sent a backlight level once while that is under way, and the steps of its buttons add up", async () => {
  controlTime();
  // Held writes stay under way, which is the state that both the repeated level and the adding up
  // depend on.
  const release = service.hold(WRITE_PICTURE);
  const { user } = openDevicePage("older-display-1/configure");
  for (let move = 0; move < 2; move++) {
    // The slider keeps showing the stored level while the write is held, so the second round
    // reports 50 as a change again.
    fireEvent.change(await screen.findByRole("slider"), { target: { value: 50 } });
    // 100 ms is longer than the widget's quiet time of 25 ms, so each move is reported by itself.
    await passTime(100);
  }
  // Each button starts from the latest level under way: 50 + 10 = 60, 60 + 10 = 70, 70 - 10 = 60.
  for (const button of ["increment", "increment", "decrement"]) {
    await user.click(screen.getByTestId(`backlight-${button}`));
    await passTime(100);
  }
  release();
  await waitFor(() => expect(screen.getByRole("slider")).toHaveValue("60"));
  // The repeated 50 was sent once. The second 60 does go out, because 70 was the latest level by
  // then.
  expect(service.bodies(WRITE_PICTURE)).toMatchObject([50, 60, 70, 60].map((backlightPercentage) => ({ backlightPercentage })));
});

describe("a display that answers for itself", () => {
  it("is asked in one batch, and its firmware leads to the update", async () => {
    // A time in the year 1 must not reach the page as a date; the check for `000` and `Invalid`
    // below guards this.
    changeDevice("television-1", { firstSeenTime: "0001-01-01T00:00:00Z" });
    const { user } = openDevicePage("television-1/summary");
    await screen.findByText("Cable box");
    // The list has one entry, so four questions in separate requests would fail here.
    expect(service.bodies("POST /v1/devices/jsonrpc")).toMatchObject([
      { methods: [{ id: "1", method: "device_properties_get", jsonrpc: "2.0" }, { id: "2" }, { id: "3" }, { id: "4" }] },
    ]);
    expect(screen.queryByText(/^000|Invalid/)).toBeNull();
    await user.click(screen.getByText("6.4.1", { selector: "button" }));
    expect(currentPath()).toBe(`${PIER_DEVICES}/television-1/update-firmware`);
  });

  it("shows no empty list while it is asked", async () => {
    // Holding the answer keeps the page in its waiting state long enough to look at it.
    const release = service.hold("POST /v1/devices/jsonrpc");
    openDevicePage("television-1/summary");
    await screen.findByText("Device Properties");
    expect(screen.queryByText("Looks like there's nothing here.")).toBeNull();
    release();
    await screen.findByText("Cable box");
  });

  it("has no inputs under another template", async () => {
    // The template stands in the second entry of `options`, so the first is left empty to keep its
    // position.
    const widgets = [{ type: "DISPLAY_DETAILS", options: [{}, { template: "projector" }] }];
    changeDevice("television-1", { widgets: [{ type: "CONTAINER_TAB", title: "Summary", localPath: "/summary", widgets }] });
    openDevicePage("television-1/summary");
    await screen.findByText("Display Details");
    expect(screen.queryByText("Input")).toBeNull();
  });
});
