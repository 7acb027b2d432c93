/*
 * Tests the flag provider, the two treatment hooks and the debug values together, against a test
 * service that answers, refuses, stays silent or is cut off. Most tests mount a hook inside a real
 * `FlagProvider`, wait until the flags settle and compare the hook's result. What is left in local
 * and session storage matters as well, since overrides, debug values and the last answer are kept
 * there.
 */
import { act, render, renderHook, screen, waitFor } from "@testing-library/react";
import type { ReactNode } from "react";
import { describe, expect, it } from "vitest";
import { setFlags, withFlags } from "~test/flags";
import { controlTime, passTime, renderInApp } from "~test/render";
import { service } from "~test/service";
import { FeatureFlag } from "./FeatureFlag";
import { useFlagClient } from "./FlagContext";
import { FlagProvider } from "./FlagProvider";
import { useSplitService } from "./SplitService";
import { StorageService } from "./StorageService";
import { useResilientSplitTreatment } from "./useResilientSplitTreatment";
import { useSplitTreatment } from "./useSplitTreatment";

const EVALUATE = "POST /outside/flags/ofrep/v1/evaluate/flags";
const wrapper = ({ children }: { children: ReactNode }) => <FlagProvider userName="dana">{children}</FlagProvider>;

/**
 * Returns the live `result`, not a copy, so a test can read `current` again after a later change.
 * The client is rendered beside the value to tell when waiting may end.
 */
async function settled<Value>(useValue: () => Value) {
  const { result } = renderHook(() => ({ client: useFlagClient(), value: useValue() }), { wrapper });
  await waitFor(() => expect(result.current.client.isSettled).toBe(true));
  return result;
}

/**
 * One flag that is among the built-in defaults and one that is not, so the pair tells defaults
 * from a service answer.
 */
const useNewerAndOptional = () => [useSplitTreatment(FeatureFlag.newDialogs), useSplitTreatment(FeatureFlag.zigbeeMesh)];
/**
 * Each entry holds whether the flag is on, whether the flags have settled, and the treatment's
 * text.
 */
const ON_DEFAULTS = [
  [true, true, "on"],
  [false, true, "off"],
];

function Dialogs() {
  return useSplitTreatment(FeatureFlag.newDialogs)[0] ? "newer" : "older";
}

describe("the provider", () => {
  it("asks for each new user name, and keeps the last answer meanwhile", async () => {
    const as = (userName: string) => (
      <FlagProvider userName={userName}>
        <Dialogs />
      </FlagProvider>
    );
    const { rerender } = render(as("dana"));
    await screen.findByText("newer");
    // Changed before the rerender, so that the answer for "olive" differs from the one for "dana".
    setFlags({ newDialogs: false });
    rerender(as("olive"));
    // The provider keeps its old table while the new request runs and does not go back to waiting.
    expect(screen.getByText("newer")).toBeVisible();
    await screen.findByText("older");
    expect(service.bodies(EVALUATE)).toEqual([
      { context: { targetingKey: "dana", env: "local" } },
      { context: { targetingKey: "olive", env: "local" } },
    ]);
  });

  it("works inside the application's providers", async () => {
    setFlags({ newDialogs: false });
    renderInApp(withFlags(<Dialogs />));
    expect(await screen.findByText("older")).toBeVisible();
  });

  it("goes on with the built-in defaults after 3 s of silence, and ignores the late answer", async () => {
    // Has to come before the render, or the provider's time-out would start on the real clock.
    controlTime();
    // The opposite of the built-in default, so the late answer would be seen if it were let in.
    setFlags({ newDialogs: false });
    const release = service.hold(EVALUATE);
    const { result } = renderHook(useNewerAndOptional, { wrapper });
    await passTime(2000);
    expect(result.current[0]).toEqual([false, false, undefined]);
    // 2000 and 1000 ms add up to `FLAG_TIMEOUT_MS`, the moment at which the provider gives up.
    await passTime(1000);
    expect(result.current).toEqual(ON_DEFAULTS);
    release();
    await passTime(1000);
    expect(result.current).toEqual(ON_DEFAULTS);
  });

  it("goes by what the service last said while it is silent", async () => {
    // Both values are the reverse of the built-in defaults, so falling back to those would fail
    // the test.
    setFlags({ newDialogs: false, zigbeeMesh: true });
    await settled(useNewerAndOptional);
    service.disconnect(EVALUATE);
    // A second, fresh provider is mounted here. It can know the earlier answer only from storage,
    // where the first one's was kept for the same user name.
    expect((await settled(useNewerAndOptional)).current.value).toEqual([
      [false, true, "off"],
      [true, true, "on"],
    ]);
  });

  it.each([
    ["the service refuses", () => service.refuse(EVALUATE, 401)],
    ["the service is out of reach", () => service.disconnect(EVALUATE)],
  ])("uses the built-in defaults when %s", async (_case, arrange) => {
    arrange();
    expect((await settled(useNewerAndOptional)).current.value).toEqual(ON_DEFAULTS);
  });

  it.each([
    { name: "uiBulkDeviceTransfer", isOn: true },
    { name: "multiSiteManagement", isOn: true },
    { name: "debuggingEnabled", isOn: false },
    { name: "turnstileEnforceSignup", isOn: false },
    { name: "deviceRelationships", isOn: false },
  ] as const)("has $name on where no service is set: $isOn", async ({ name, isOn }) => {
    sessionStorage.setItem("FLAG_SERVICE_URL", "");
    expect((await settled(() => useSplitTreatment(FeatureFlag[name])[0])).current.value).toBe(isOn);
    // Without a service the provider starts settled on its own table, so no request goes out.
    expect(service.requests()).toEqual([]);
  });

  it("stays settled when it is disconnected", async () => {
    const result = await settled(useNewerAndOptional);
    // The provider drops the service's table but its source is not "waiting", so the client stays
    // settled.
    act(() => result.current.client.disconnect());
    expect(result.current.value).toEqual(ON_DEFAULTS);
  });
});

describe("useSplitTreatment", () => {
  // The switch counts only as JSON `true`. "1" parses to a number and "yes" stays text, so in both
  // rows the stored "false" is ignored. In the first row it does count, yet the third entry still
  // gives the service's word, "on".
  it.each([
    { debugSwitch: "true", stored: "false", answer: [false, true, "on"] },
    { debugSwitch: "true", stored: "", answer: [true, true, "on"] },
    { debugSwitch: "1", stored: "false", answer: [true, true, "on"] },
    { debugSwitch: "yes", stored: "false", answer: [true, true, "on"] },
  ])("with the debug switch $debugSwitch and $stored stored", async ({ debugSwitch, stored, answer }) => {
    sessionStorage.setItem("splitDebugEnabled", debugSwitch);
    localStorage.setItem("Fisheye_UI", stored);
    expect((await settled(() => useSplitTreatment(FeatureFlag.fisheyeUI))).current.value).toEqual(answer);
  });

  it("counts nothing but 'on' as on", async () => {
    // Leaves `ZIGBEE_MESH` out of the answer: a flag that the service does not mention reads as
    // "off".
    service.answer(EVALUATE, { flags: [{ key: "UI_NEW_DIALOGS", value: "control" }] });
    expect((await settled(useNewerAndOptional)).current.value).toEqual([
      [false, true, "control"],
      [false, true, "off"],
    ]);
  });

  // The context's default client never settles, so the second entry stays false even for the
  // forced flag.
  it("is off without a provider, unless forced on", () => {
    localStorage.setItem("forceOn_ZIGBEE_MESH", "true");
    expect(renderHook(useNewerAndOptional).result.current).toEqual([
      [false, false, undefined],
      [true, false, "on"],
    ]);
  });
});

describe("useResilientSplitTreatment", () => {
  // The first flag is not a built-in default: it follows `fallbackValue` until the answer comes
  // and the service from then on. `newDialogs` is one, so it is on throughout, against both its
  // fallback and the service.
  it.each([
    { name: "uiUpdateUnauthenticated", fallbackValue: true, served: false, before: true, after: [false, true, "off"] },
    { name: "uiUpdateUnauthenticated", fallbackValue: false, served: true, before: false, after: [true, true, "on"] },
    { name: "newDialogs", fallbackValue: false, served: false, before: true, after: [true, true, "on"] },
  ] as const)("$name with fallback $fallbackValue, served $served", async ({ name, fallbackValue, served, before, after }) => {
    setFlags({ [name]: served });
    const { result } = renderHook(() => useResilientSplitTreatment(FeatureFlag[name], { fallbackValue }), { wrapper });
    expect(result.current).toEqual([before, false, undefined]);
    await waitFor(() => expect(result.current).toEqual(after));
  });

  it("keeps the fallback value when the answer comes after its time-out", async () => {
    controlTime();
    const release = service.hold(EVALUATE);
    const { result } = renderHook(() => useResilientSplitTreatment(FeatureFlag.zigbeeMesh, { timeout: 500 }), { wrapper });
    // 500 ms is well below the provider's own 3000, so the provider is still waiting when the
    // answer is released.
    await passTime(500);
    release();
    await waitFor(() => expect(result.current).toEqual([false, true, "off"]));
  });
});

describe("debug values", () => {
  it("are seeded for a user who may debug, without overwriting a choice", async () => {
    setFlags({ debuggingEnabled: true, zigbeeMesh: false });
    localStorage.setItem("UI_NEW_DIALOGS", "false");
    const { value: splits } = (await settled(useSplitService)).current;
    // Seeding runs in an effect after the flags settle, hence the wait. The count is one entry for
    // each of 121 flags plus the provider's `lastFlags-dana`, so it changes whenever a flag is
    // added or removed.
    await waitFor(() => expect(localStorage).toHaveLength(122));
    expect(["UI_NEW_DIALOGS", "ZIGBEE_MESH", "KT_ORRIN_upgrades"].map((key) => localStorage.getItem(key))).toEqual([
      "false",
      "false",
      "true",
    ]);

    // The debug switch is still off, so the service's "on" counts and the stored "false" does not.
    expect(splits?.useSplit(FeatureFlag.newDialogs)).toBe(true);
    sessionStorage.setItem("splitDebugEnabled", "true");
    // The switch and the stored value are read at each call, so the same object gives the new
    // answer without a render.
    expect(splits?.useSplit(FeatureFlag.newDialogs)).toBe(false);
  });

  it("are not seeded for anybody else", async () => {
    expect((await settled(useSplitService)).current.value?.hasDebug()).toBe(false);
    // The one entry is the provider's record of the last answer; no flag has been given a debug
    // value.
    expect(Object.keys(localStorage)).toEqual(["lastFlags-dana"]);
  });

  // A number or a quoted string is valid JSON but neither a record, a list nor a boolean, so it
  // reads as null. "abc" does not parse and comes back as it stands.
  it.each([
    ["5", null],
    ['"quoted"', null],
    ["abc", "abc"],
    ["false", false],
    ['{"a":1}', { a: 1 }],
  ])("read the stored text %s as %j", (text, value) => {
    expect(StorageService.getItem("entry")).toBeNull();
    localStorage.setItem("entry", text);
    expect(StorageService.getItem("entry")).toEqual(value);
  });
});
