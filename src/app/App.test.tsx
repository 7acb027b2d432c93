import { screen } from "@testing-library/react";
import { expect, it } from "vitest";
import { openApp } from "~test/openApp";

it("tells why a stale token ends on the sign-in page", async () => {
  localStorage.setItem("accessToken", "stale");
  localStorage.setItem("deviceToken", "this-browser");
  openApp("/customers", { as: null });

  expect(await screen.findByText("Your session has expired. Please log in again.")).toBeVisible();
  expect(localStorage.getItem("accessToken")).toBeNull();
  expect(localStorage.getItem("deviceToken")).toBe("this-browser");
});
