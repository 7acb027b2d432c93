/*
 * Checks that a request carrying the hook's token succeeds while the component is mounted, even
 * after strict mode's extra unmount, and is cancelled by the real one.
 */
import { renderHook } from "@testing-library/react";
import { isCancel } from "axios";
import { expect, it } from "vitest";
import { service } from "~test/service";
import { apiClient } from "./apiClient";
import { useCancelToken } from "./useCancelToken";

it("lets requests through while the component lives, strict mode or not, and cancels them after", async () => {
  service.answer("GET /v1/ping", "pong");
  const { result, unmount } = renderHook(useCancelToken, { reactStrictMode: true });
  const ping = () => apiClient.get("/v1/ping", { cancelToken: result.current });
  expect((await ping()).data).toBe("pong");

  // Not awaited yet, so that the unmount comes before its answer.
  const inFlight = ping();
  unmount();
  await expect(inFlight).rejects.toSatisfy(isCancel);
});
