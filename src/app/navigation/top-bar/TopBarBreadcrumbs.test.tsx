import { screen } from "@testing-library/react";
import { Route, Routes } from "react-router";
import { expect, it } from "vitest";
import { BreadcrumbProvider, useBreadcrumbChoices, useBreadcrumbName, useBreadcrumbTabs } from "~/ui/breadcrumbs/BreadcrumbContext";
import { currentPath, renderInApp } from "~test/render";
import { TopBarBreadcrumbs } from "./TopBarBreadcrumbs";

/**
 * Renders nothing; it exists for its registrations, each of which ties a name to an id from the
 * address.
 */
function DevicePage() {
  useBreadcrumbName("C", "Harbour");
  // The id "1" can occur under any device, so this name must not survive the page that gave it.
  useBreadcrumbName("1", "First radio", { forgetOnLeaving: true });
  useBreadcrumbName("D", "Access point");
  useBreadcrumbTabs(["UPnP"]);
  return null;
}

/**
 * Offers two sibling pages, which a phone shows as a select.
 */
function CategoriesPage() {
  useBreadcrumbChoices("categories", [
    { id: "overview", name: "Overview" },
    { id: "power", name: "Power" },
  ]);
  return null;
}

/**
 * The provider encloses both the bar and the pages, since the pages write the names that the bar
 * reads.
 */
const pages = (
  <BreadcrumbProvider>
    <TopBarBreadcrumbs />
    <Routes>
      <Route path="/customers/C/L/device/D/*" element={<DevicePage />} />
      <Route path="/customers/C/L/categories/*" element={<CategoriesPage />} />
      <Route path="*" element={null} />
    </Routes>
  </BreadcrumbProvider>
);

/**
 * Collects links only, so a crumb shown as plain text, such as the current page, does not appear
 * in these lists.
 */
const crumbs = () => screen.getAllByRole("link").map((link) => link.textContent);

it("keeps the names that a page registers, except those that mean something else on the next record", async () => {
  const { goTo } = renderInApp(pages, { path: "/customers/C/L/device/D/radio/1/edit" });
  expect(crumbs()).toEqual(["Customers", "Harbour", "Devices", "Access point", "First radio"]);

  await goTo("/customers/C/L/device/D/UPnP");
  expect(crumbs()).toEqual(["Customers", "Harbour", "Devices"]);

  // No page is mounted for this device. "Harbour" is still known from before, but "First radio"
  // must not reappear, although the radio's id is again "1".
  await goTo("/customers/C/L/device/other/radio/1/edit");
  expect(crumbs()).toEqual(["Customers", "Harbour", "Devices"]);
});

it("on a phone folds the trail and offers the sibling pages", async () => {
  const { user } = renderInApp(pages, { path: "/customers/C/L/categories/overview", phone: true });
  await user.click(await screen.findByRole("combobox", { name: /Go to/ }));
  await user.click(screen.getByRole("option", { name: "Power" }));
  // Choosing an option navigates, and the path proves it, not merely the select's value.
  expect(currentPath()).toBe("/customers/C/L/categories/power");
  expect(screen.queryByText("Categories")).toBeNull();
});

it("on a phone folds an opened trail again on a deeper page", async () => {
  const { user, goTo } = renderInApp(pages, { path: "/customers/C/L/device/D/UPnP", phone: true });
  // Opening the trail by hand reveals the crumbs in between.
  await user.click(screen.getByRole("button", { name: "Show path" }));
  expect(crumbs()).toEqual(["Customers", "Harbour", "Devices"]);

  await goTo("/customers/C/L/device/D/radio/1/edit");
  // Had the trail stayed open, "Harbour", "Devices" and "Access point" would be listed between
  // these two.
  expect(crumbs()).toEqual(["Customers", "First radio"]);
});
