import { screen, waitFor } from "@testing-library/react";
import { expect, it } from "vitest";
import { openApp } from "~test/openApp";
import { service } from "~test/service";
import { forgetUser } from "./forgetUser";

const stored = () => JSON.stringify([{ ...localStorage }, { ...sessionStorage }]);

it("leaves nothing of a customer for the tab's next user, but the layout of the tables", async () => {
  const { user, goTo } = openApp("/customers");
  const [search] = await screen.findAllByPlaceholderText("Search");
  await user.type(search, "Harbour");
  await waitFor(() => expect(stored()).toContain("Harbour"));
  await goTo("/customers/harbour/pier-7/settings/wifi-management/client-list");
  await waitFor(() => expect(stored()).toContain("locationNetworkClientLists"));
  localStorage.setItem("RDG-gridDensity-customerList", '"compact"');

  await goTo("/", { doLogout: true });
  await screen.findByRole("button", { name: "Log In" });
  expect(stored()).not.toMatch(/harbour|pier|02:5A|dealer@/i);
  expect(localStorage.getItem("RDG-gridDensity-customerList")).toBe('"compact"');
  expect(service.world.sessions.size).toBe(0);
});

it.each([
  { mayReturn: true, keeps: ["API_URL", "CASTLINE", "deviceToken", "lastFlags-dana", "rebuild-location-7", "unsavedNotes-dana-7"] },
  { mayReturn: false, keeps: ["API_URL", "CASTLINE", "deviceToken", "rebuild-location-7"] },
])("keeps unsaved notes and flags only for a user who may return: $mayReturn", ({ mayReturn, keeps }) => {
  sessionStorage.clear();
  const gone = ["accessToken", "account", "dialog-data-add-devices-7", "datagrid-state-dealers", "visitedPath-3", "of-a-later-screen"];
  for (const key of [...gone, "API_URL", "CASTLINE", "deviceToken", "lastFlags-dana", "rebuild-location-7", "unsavedNotes-dana-7"])
    sessionStorage.setItem(key, "1");
  forgetUser([sessionStorage], { mayReturn });
  expect(Object.keys(sessionStorage).sort()).toEqual(keeps);
});
