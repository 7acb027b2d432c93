/*
 * Runs the settings page inside the whole application against a fake service, and checks what the
 * user sees, what the service receives and where the user ends up. A first group holds both
 * generations of the page to the same behaviour by setting the feature flag before each case;
 * later cases cover one generation or a special start. The dark theme is checked in two places,
 * the class on the body and the entry in localStorage, since a preview changes the first and a
 * save both. Some cases change the service's data directly, to stand for a change made in another
 * tab or on another device.
 */
import { Capacitor } from "@capacitor/core";
import { screen, waitFor } from "@testing-library/react";
import { beforeEach, describe, expect, it, vi } from "vitest";
import { notificationSwitchesOf } from "~service/users/userPreferences.routes";
import { setFlags } from "~test/flags";
import { openApp } from "~test/openApp";
import { fakePhoneShell } from "~test/phoneShell";
import { currentPath } from "~test/render";
import { service } from "~test/service";

const SAVE = "POST /v1/users/preferences";
// Inside the area, but no page of it: nothing is drawn there.
const ELSEWHERE = "/user-settings/elsewhere";
const isPageDark = () => document.body.classList.contains("darkMode");
const toggle = (title: string) => screen.getByLabelText(title);

/**
 * Starts on another path and then navigates, so that the history has an entry to go back to when
 * the page is left. The dark theme switch is awaited because both generations have it, for every
 * kind of user.
 */
async function openSettings(as = "dealer") {
  const app = openApp(ELSEWHERE, { as });
  await app.goTo(as === "ops" ? "/ops/user-settings" : "/user-settings");
  await screen.findByLabelText("Enable Dark Theme");
  return app;
}

// The newer form has the theme among its fields and sends it along. The older page sends the
// notification switches alone, so nothing is added to the expected body there.
describe.each([
  { generation: "newer", isNewer: true, sentTheme: { darkmode: true } },
  { generation: "older", isNewer: false, sentTheme: {} },
])("the $generation page", ({ isNewer, sentTheme }) => {
  beforeEach(() => setFlags({ UINewUserSettings: isNewer }));

  it("keeps the choices through a refusal, then stores them, hidden ones included, and goes back", async () => {
    const { user } = await openSettings();
    await user.click(toggle("Enable Dark Theme"));
    await user.click(toggle("Receive Notifications via Email"));
    // Email was switched on just before, and this hides its row. The body checked below must still
    // say emailEnabled: true.
    await user.click(toggle("Enable Notifications"));
    expect(screen.queryByText("Receive Limited Device Events")).toBeNull();

    const recover = service.refuse(SAVE);
    await user.click(screen.getByText(/^save$/i));
    expect(await screen.findByText("Your settings could not be updated, please try again later")).toBeVisible();
    // After a refusal the preview is still on the page, but nothing has been stored.
    expect([isPageDark(), localStorage.getItem("darkTheme")]).toEqual([true, null]);

    recover();
    await user.click(screen.getByText(/^save$/i));
    expect(await screen.findByText("Your settings have been updated")).toBeVisible();
    // The refused attempt is counted too, so the second request is the one that went through.
    expect(service.requests(SAVE)[1].body).toEqual({
      ...sentTheme,
      notificationsEnabled: false,
      inAppEnabled: true,
      emailEnabled: true,
      deviceOnline: true,
      deviceOffline: true,
      deviceDegraded: false,
    });
    // Leaving the page ends an unsaved preview, so a page that is still dark here shows that the
    // save has made the choice last.
    await waitFor(() => expect(screen.queryByText("Account Settings")).toBeNull());
    expect([currentPath(), isPageDark(), localStorage.getItem("darkTheme")]).toEqual([ELSEWHERE, true, "true"]);
  });

  it("ends an unsaved preview when the user goes elsewhere", async () => {
    const { user, goTo } = await openSettings();
    await user.click(toggle("Enable Dark Theme"));
    expect(isPageDark()).toBe(true);
    await goTo(ELSEWHERE);
    expect([isPageDark(), localStorage.getItem("darkTheme")]).toEqual([false, null]);
  });

  it("saves nothing over what was changed elsewhere since the session began", async () => {
    const { user, goTo } = await openSettings();
    await goTo(ELSEWHERE);
    // Changes the service behind the application's back. The session still has the old value, and
    // a save made from it would undo this change.
    notificationSwitchesOf(service.world, "dealer").deviceDegraded = true;
    const recover = service.refuse("GET /v1/users/preferences", 400);
    await goTo("/user-settings");
    await screen.findByText("Your settings could not be read.");
    expect(screen.getByText(/^save$/i)).toBeDisabled();

    // The refusal lasts until it is lifted, so Reload can only succeed after this.
    recover();
    await user.click(screen.getByText("Reload"));
    await waitFor(() => expect(toggle("Receive Limited Device Events")).toBeChecked());
    expect(screen.getByText(/^save$/i)).toBeEnabled();

    // In another tab.
    await user.click(toggle("Receive Notifications via Email"));
    notificationSwitchesOf(service.world, "dealer").deviceDegraded = false;
    // Coming back to the window is what makes the page read again. The switch the user left alone
    // has to follow the service, while the unsaved email choice has to survive.
    window.dispatchEvent(new Event("focus"));
    await waitFor(() => expect(toggle("Receive Limited Device Events")).not.toBeChecked());
    expect(toggle("Receive Notifications via Email")).toBeChecked();

    // On the phone.
    notificationSwitchesOf(service.world, "dealer").deviceOnline = false;
    // No focus event has announced the last change, so the page hasn't been prompted to read it.
    // The save must still leave deviceOnline off, because the user never touched that switch.
    await user.click(screen.getByText(/^save$/i));
    await screen.findByText("Your settings have been updated");
    expect(notificationSwitchesOf(service.world, "dealer")).toMatchObject({ emailEnabled: true, deviceOnline: false });
  });

  it.each([
    { as: "email", twoFactor: "enabled", hasLinks: true, hasNotifications: true },
    { as: "ops", twoFactor: "disabled", hasLinks: false, hasNotifications: false },
    { as: "sso", twoFactor: "absent", hasLinks: false, hasNotifications: true },
  ])("offers $as only what is theirs to change", async ({ as, ...offered }) => {
    // Two-factor authentication is on for all three users, so the differences in the table come
    // from the kind of user alone.
    Object.assign(service.world.users.get(as) ?? {}, { mfaEnabled: true });
    await openSettings(as);
    // A query that may find nothing is needed here, since an absent switch is one of the expected
    // outcomes.
    const twoFactor = screen.queryByLabelText<HTMLInputElement>(/Two-Factor Authentication/);
    expect({
      twoFactor: twoFactor ? (twoFactor.disabled ? "disabled" : "enabled") : "absent",
      hasLinks: screen.queryByText("Known Devices") !== null,
      hasNotifications: screen.queryByText("Enable Notifications") !== null,
    }).toEqual(offered);
  });
});

// The first click turns off a switch that is stored as on. Turning notifications off and on must
// forget that edit. The older page, in contrast, keeps its edits through this.
it("starts the dependent switches from their stored values when notifications come on again", async () => {
  const { user } = await openSettings();
  await user.click(toggle("Receive Connected Device Events"));
  await user.click(toggle("Enable Notifications"));
  await user.click(toggle("Enable Notifications"));
  expect(toggle("Receive Connected Device Events")).toBeChecked();
});

describe("the older page, where a navigation leads to itself,", () => {
  beforeEach(() => setFlags({ UINewUserSettings: false }));

  // Both navigations lead to the page that is already open, so it isn't left and the preview has
  // no other reason to end. State on the second one is what makes the difference.
  it("ends the preview only if the navigation carries state", async () => {
    const { user, goTo } = await openSettings();
    await user.click(toggle("Enable Dark Theme"));
    await goTo("/user-settings");
    expect(isPageDark()).toBe(true);
    await goTo("/user-settings", { from: "menu" });
    expect(isPageDark()).toBe(false);
  });

  // After the extra navigation, one step back is this same page. It isn't built anew, so Cancel
  // has to clear the edits itself.
  it("drops the edits on Cancel", async () => {
    const { user, goTo } = await openSettings();
    await goTo("/user-settings");
    await user.click(toggle("Enable Notifications"));
    await user.click(screen.getByText("Cancel"));
    expect(currentPath()).toBe("/user-settings");
    expect(toggle("Enable Notifications")).toBeChecked();
  });
});

it("starts with the system's dark theme, and keeps it with a save", async () => {
  // Bound before the spy is set, so that the replacement calls the real function and not itself.
  const matchMedia = window.matchMedia.bind(window);
  // A question about the dark scheme is passed on as one about the light scheme, so a test browser
  // that prefers light appears to prefer dark.
  vi.spyOn(window, "matchMedia").mockImplementation((query) => matchMedia(query.replace("scheme: dark", "scheme: light")));
  const { user } = await openSettings();
  expect(toggle("Enable Dark Theme")).toBeChecked();
  await user.click(screen.getByText("SAVE"));
  await screen.findByText("Your settings have been updated");
  // The switch was never clicked: saving alone turns the system's preference into a stored choice.
  expect([isPageDark(), localStorage.getItem("darkTheme")]).toEqual([true, "true"]);
});

it("registers the phone for pushes as soon as they are wanted", async () => {
  // This is the service's own record and not a copy, so it can be prepared here and shows the
  // result of the save at the end.
  const stored = notificationSwitchesOf(service.world, "dealer");
  stored.notificationsEnabled = false;
  const { call } = fakePhoneShell("android");
  // Permission counts as already granted, and any other call to the phone answers with nothing.
  call.mockImplementation(async (name) => (name === "PushNotifications.checkPermissions" ? { receive: "granted" } : undefined));
  const { user } = await openSettings();
  await user.click(toggle("Enable Notifications"));
  await user.click(screen.getByText("SAVE"));
  await waitFor(() => expect(call.mock.calls.map(([name]) => name)).toContain("PushNotifications.register"));
  expect(stored.notificationsEnabled).toBe(true);
});

it("shows what was saved, and says so, when it can't be read back", async () => {
  const { user, goTo } = await openSettings();
  await user.click(toggle("Receive Notifications via Email"));
  // The reading is refused only once the save arrives, so the page can still open normally. The
  // save itself is let through.
  service.intercept(SAVE, (_request, pass) => {
    service.refuse("GET /v1/users/preferences");
    return pass();
  });
  await user.click(screen.getByText("SAVE"));
  await screen.findByText(/^The change was saved, but the present state could not be read/);
  await goTo("/user-settings");
  expect(await screen.findByLabelText("Receive Notifications via Email")).toBeChecked();
});

// There is no earlier page in the history here, so Cancel can't simply step back.
it("stays in the application after a page that was opened by its address", async () => {
  const { user } = openApp("/user-settings");
  await user.click(await screen.findByText("Cancel"));
  await waitFor(() => expect(currentPath()).toBe("/customers"));
});

it.each([
  { as: "dealer", start: "/customers" },
  { as: "ops", start: "/ops/search" },
])("leaves for the first page of $as on an iOS phone", async ({ as, start }) => {
  const { user } = await openSettings(as);
  // The platform is switched after the page has opened. The history does hold an earlier page, yet
  // Cancel has to lead to the user's first page.
  vi.spyOn(Capacitor, "isNativePlatform").mockReturnValue(true);
  vi.spyOn(Capacitor, "getPlatform").mockReturnValue("ios");
  await user.click(screen.getByText("Cancel"));
  await waitFor(() => expect(currentPath()).toBe(start));
});

it("does not pull back a user who left while the save was under way", async () => {
  const { user, goTo } = await openSettings();
  // Keeps the answer to the save back until release is called, which gives the user time to leave.
  const release = service.hold(SAVE);
  await user.click(toggle("Enable Dark Theme"));
  await user.click(screen.getByText("SAVE"));
  await goTo(ELSEWHERE);
  release();
  await screen.findByText("Your settings have been updated");
  // A step back at this point would have led to the settings page again. The theme stays dark
  // because the save succeeded.
  expect([currentPath(), isPageDark()]).toEqual([ELSEWHERE, true]);
});
