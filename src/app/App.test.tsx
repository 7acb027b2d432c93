import { act, screen } from "@testing-library/react";
import { expect, it } from "vitest";
import { API_RESET, store } from "~/services/store";
import { openApp } from "~test/openApp";
import { service } from "~test/service";

it("tells why a stale token ends on the sign-in page", async () => {
  localStorage.setItem("accessToken", "stale");
  localStorage.setItem("deviceToken", "this-browser");
  openApp("/customers", { as: null });

  expect(await screen.findByText("Your session has expired. Please log in again.")).toBeVisible();
  expect(localStorage.getItem("accessToken")).toBeNull();
  expect(localStorage.getItem("deviceToken")).toBe("this-browser");
});

it("stays on the sign-in page after a failed start, even when the cache is emptied", async () => {
  const reconnect = service.disconnect("GET /v1/users/mydetails");
  openApp("/customers");
  await screen.findByLabelText("Password");
  reconnect();
  await act(async () => void store.dispatch(API_RESET));

  expect(screen.getByLabelText("Password")).toBeVisible();
  expect(service.requests("GET /v1/users/mydetails")).toHaveLength(1);
});
