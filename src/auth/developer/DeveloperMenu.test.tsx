/*
 * Drives the developer menu through the login page as a user would: the sequence is entered by
 * keys or touches, the menu appears, and its fields are changed. The tests then look at the
 * snackbars, the browser's storage and the requests that reached the test service. Where a pause
 * matters, `controlTime` comes before the page is opened and `passTime` moves the clock. The
 * environment switch's refusal is tested on the hook alone, since the menu lists known
 * environments only.
 */
import { Capacitor } from "@capacitor/core";
import { act, fireEvent, renderHook, screen, waitFor } from "@testing-library/react";
import { SnackbarProvider } from "notistack";
import { expect, it, vi } from "vitest";
import { loadEnvironment } from "~/services/environment";
import { fakeBiometrics } from "~/services/phone/biometrics.fake";
import { press } from "~test/buttons";
import { controlTime, passTime, renderInApp } from "~test/render";
import { service } from "~test/service";
import { fillIn } from "~test/signIn";
import { UnauthenticatedShell } from "../UnauthenticatedShell";
import { touchEntry, UNLOCK_SEQUENCE } from "./useCheatCode";
import { useEnvironmentSwitch } from "./useEnvironmentSwitch";

const open = () => renderInApp(<UnauthenticatedShell />, { as: null, path: "/login" });

/**
 * The keys are let go without being pressed, because the cheat code listens to `keyup` alone.
 */
function releaseKeys(codes: string[]) {
  for (const code of codes) fireEvent.keyUp(document.body, { code });
}

/**
 * The wait for the link makes sure that the page is mounted and listening before the first key;
 * earlier keys would be lost. The menu is loaded lazily, so it has to be waited for too.
 */
async function unlock() {
  await screen.findByText("Forgot password?");
  releaseKeys(UNLOCK_SEQUENCE);
  await screen.findByText("Developer Menu");
}

// The longer of the two distances decides. At 29 it is still below the 30 pixels of a swipe, at 30
// it is enough. For -80, 60 the sideways part is longer, so the touch goes left; for 60, -80 it
// goes up.
it.each([
  { dx: 0, dy: 0, entry: "Tap" },
  { dx: 29, dy: -29, entry: "Tap" },
  { dx: 30, dy: 0, entry: "ArrowRight" },
  { dx: -80, dy: 60, entry: "ArrowLeft" },
  { dx: 0, dy: 30, entry: "ArrowDown" },
  { dx: 60, dy: -80, entry: "ArrowUp" },
])("a touch that moves by $dx, $dy is $entry", ({ dx, dy, entry }) => expect(touchEntry(dx, dy)).toBe(entry));

it("is turned on by the exact keys after a pause, and off by swipes and taps", async () => {
  controlTime();
  open();
  await screen.findByText("Forgot password?");
  // The extra key in front makes the entered text differ from the sequence. The two seconds
  // afterwards empty it, or the next entry would be spoiled as well.
  releaseKeys(["KeyX", ...UNLOCK_SEQUENCE]);
  await passTime(2000);
  expect(screen.queryByText("Developer mode is now enabled.")).toBeNull();

  await unlock();
  expect(screen.getByText("Developer mode is now enabled.")).toBeVisible();
  expect(screen.queryByLabelText("Enable Biometric Authentication")).toBeNull();
  // No pause has passed since the first entry, so the text now holds the sequence twice and
  // matches nothing: the mode stays on. The wait then clears it for the touches.
  releaseKeys(UNLOCK_SEQUENCE);
  await passTime(2000);
  expect(screen.getByText("Developer Menu")).toBeVisible();

  // Each swipe moves 50 pixels along one axis and 5 along the other. The letters are not in the
  // table and fall back to 2, 2, which is a tap.
  const moves: Record<string, number[]> = { ArrowLeft: [-50, 5], ArrowRight: [50, 5], ArrowUp: [5, -50], ArrowDown: [5, 50] };
  for (const [dx, dy] of UNLOCK_SEQUENCE.map((code) => moves[code] ?? [2, 2])) {
    fireEvent.touchStart(document.body, { changedTouches: [{ screenX: 100, screenY: 300 }] });
    fireEvent.touchEnd(document.body, { changedTouches: [{ screenX: 100 + dx, screenY: 300 + dy }] });
  }
  expect(await screen.findByText("Developer mode is now disabled.")).toBeVisible();
  expect(screen.queryByText("Developer Menu")).toBeNull();
});

it("holds the sign-in back for two seconds after a switch, then sends it to the chosen environment", async () => {
  controlTime();
  service.refuse("POST /v1/users/login", 401);
  const { user } = open();
  await unlock();
  await fillIn(user, "Email", "dana@host");
  await fillIn(user, "Password", "secret");
  expect(screen.getByLabelText("Environment")).toHaveValue("local");

  fireEvent.change(screen.getByLabelText("Environment"), { target: { value: "staging" } });
  expect(screen.getByText("Log In")).toBeDisabled();
  // The event goes straight to the form, past the disabled button, to show that the submit handler
  // refuses by itself.
  fireEvent.submit(screen.getByLabelText("Log in"));
  expect(await screen.findByText("Environment change in progress. Please wait before logging in.")).toBeVisible();
  expect(screen.getByText("Environment switched to STAGING. Login will use this environment.")).toBeVisible();

  await passTime(2000);
  await press(user, "Log In");
  await screen.findByText("Invalid username or password");
  expect(service.requests("POST /v1/users/login").map(({ url }) => url)).toEqual(["https://api.staging.velmora.invalid/v1/users/login"]);
  expect(sessionStorage.getItem("baseEnv")).toBe("staging");
});

it("offers the environments as the one that the page started in says", async () => {
  const { user, goTo, reload } = open();
  await unlock();
  await user.selectOptions(screen.getByLabelText("Environment"), "Production");
  await goTo("/forgot-password");
  await screen.findByText("Continue");
  await goTo("/login");
  // Leaving the page unmounted it and its developer mode, so the sequence is needed again. The
  // chosen environment outlives that, and so does the offer to change it, although the page now
  // runs on production.
  await unlock();
  expect(screen.getByLabelText("Environment")).toHaveValue("production");

  // Here production is loaded before the page starts anew, so it is the starting environment and
  // the field is gone.
  loadEnvironment("production");
  reload();
  await unlock();
  expect(screen.queryByLabelText("Environment")).toBeNull();
});

it("changes nothing for an environment without settings", async () => {
  const { result } = renderHook(useEnvironmentSwitch, { wrapper: SnackbarProvider });
  // Loading the settings comes first in the switch and fails here, so neither storage key is
  // written and the shown environment stays.
  act(() => result.current.changeEnvironment("moon"));

  expect(await screen.findByText("Failed to change environment")).toBeInTheDocument();
  expect(result.current).toMatchObject({ isPending: false, currentEnvironment: "local" });
  expect([sessionStorage.getItem("baseEnv"), sessionStorage.getItem("baseURL")]).toEqual([null, null]);
});

it.each([
  { label: "Use New Unauthenticated UI", key: "devMenu_newUnauthenticated", said: "New Unauthenticated UI enabled. Page will reload." },
  { label: "Enable Biometric Authentication", key: "devMenu_enableBiometric", said: "Biometric Authentication enabled." },
])("stores $key and reloads", async ({ label, key, said }) => {
  vi.spyOn(Capacitor, "isNativePlatform").mockReturnValue(true);
  fakeBiometrics();
  open();
  await unlock();
  fireEvent.click(screen.getByLabelText(label));

  // The message and the stored value are there right after the click. The reload follows from a
  // timer, so it is waited for.
  expect(screen.getByText(said)).toBeInTheDocument();
  expect(localStorage.getItem(key)).toBe("true");
  await waitFor(() => expect(location.reload).toHaveBeenCalledOnce());
});
