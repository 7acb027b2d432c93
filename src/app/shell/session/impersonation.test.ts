import { expect, it, onTestFinished, vi } from "vitest";
import { watchSessionToken } from "~/services/session/endSession";
import { service } from "~test/service";
import { impersonate, stopImpersonating } from "./sessionOperations";

it("makes the other tabs load anew, whose token now speaks for another company", async () => {
  service.signIn("ops");
  const reload = vi.spyOn(location, "reload").mockImplementation(() => {});
  for (const change of [() => impersonate("brightwire", "/customers"), stopImpersonating]) {
    const stopWatching = watchSessionToken();
    onTestFinished(stopWatching);
    await change();
    reload.mockClear();
    window.dispatchEvent(new StorageEvent("storage"));
    expect(reload).toHaveBeenCalledOnce();
    stopWatching();
  }
});
