/*
 * Tests the older tabs with links and routes inside the test app. `Page` offers three kinds of
 * screen: one that shows state of the page around it, one with routes of its own, and one whose
 * text lives in its input alone, so that a stale or remounted screen can be told from a kept one.
 */
import { fireEvent, screen, waitFor } from "@testing-library/react";
import { use, useState } from "react";
import { Route, Routes } from "react-router";
import { expect, it } from "vitest";
import { currentPath, renderInApp } from "~test/render";
import { TabsContext } from "../../tabs/TabsContext";
import { LegacyTab } from "./LegacyTab";
import { LegacyTabs } from "./LegacyTabs";

function Notes() {
  const { goToPreviousTab } = use(TabsContext);
  return <input aria-label="Note" onKeyDown={(event) => event.key === "Escape" && goToPreviousTab()} />;
}

const Ports = () => (
  <Routes>
    <Route index element="All ports" />
    <Route path=":port" element="One port" />
  </Routes>
);

/**
 * With `preserves`, Ports has no screen, as a preserved screen gets no route around it from which
 * its own `Routes` could start. `uptime` is kept here, not in the screen, so "Up 1" appears only
 * if the open screen is drawn again with the new value.
 */
function Page({ base = "", preserves = false }) {
  const [uptime, setUptime] = useState(0);
  return (
    <LegacyTabs shouldPreserveContent={preserves}>
      <LegacyTab
        label="Status"
        path={`${base}/status`}
        render={() => <input type="button" value={`Up ${uptime}`} onClick={() => setUptime(1)} />}
      />
      <LegacyTab label="Ports" path={`${base}/ports`} component={preserves ? undefined : Ports} />
      <LegacyTab label="Notes" path={`${base}/notes`} component={Notes} />
    </LegacyTabs>
  );
}

const tab = (name: string) => screen.getByRole("link", { name });

it("leads from the root to the first tab, keeps its screen fresh and returns to the previous tab", async () => {
  const { user } = renderInApp(<Page />);
  await user.click(await screen.findByDisplayValue("Up 0"));
  expect(currentPath()).toBe("/status");
  expect(screen.getByDisplayValue("Up 1")).toBeVisible();

  await user.click(tab("Ports"));
  await user.click(tab("Notes"));
  expect(screen.queryByText("All ports")).toBeNull();
  // Notes was reached from Ports, so that is the previous tab, not Status, which stands first.
  await user.type(screen.getByLabelText("Note"), "{Escape}");
  await waitFor(() => expect(currentPath()).toBe("/ports"));
});

it("gives a tab's screen the paths below its own", () => {
  renderInApp(
    <Routes>
      <Route path="device/:name/*" element={<Page base="/device/rack 1" />} />
    </Routes>,
    { path: "/device/rack%201/ports/7" },
  );
  // The address is encoded and the tab's path is not; the two have to be taken as the same place
  // for "7" to reach the `:port` route.
  expect(screen.getByText("One port")).toBeVisible();
  expect(tab("Ports")).toHaveAttribute("aria-current", "page");
});

it("keeps hidden screens mounted when asked to, and its tab on a deeper path", async () => {
  const { user, goTo } = renderInApp(<Page preserves />, { path: "/notes" });
  await user.type(screen.getByLabelText("Note"), "Rack key");
  await user.click(tab("Status"));
  expect(screen.getByDisplayValue("Rack key")).not.toBeVisible();
  // happy-dom knows no other browser tab, and would open it here.
  window.addEventListener("click", (click) => click.preventDefault(), { once: true });
  fireEvent.click(tab("Notes"), { ctrlKey: true });
  expect(screen.getByDisplayValue("Rack key")).not.toBeVisible();

  // This path lies below Notes but is not its own, so Status stays shown until the exact path
  // comes.
  await goTo("/notes/3");
  expect(screen.getByDisplayValue("Up 0")).toBeVisible();
  await goTo("/notes");
  expect(screen.getByDisplayValue("Rack key")).toBeVisible();
});
