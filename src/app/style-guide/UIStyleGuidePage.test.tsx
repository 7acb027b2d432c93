import { screen } from "@testing-library/react";
import { Route, Routes } from "react-router";
import { expect, it } from "vitest";
import { renderInApp } from "~test/render";
import { service } from "~test/service";
import { UIStyleGuidePage } from "./UIStyleGuidePage";

it.each([
  ["", "Palette"],
  ["newer", "Banners and Waiting"],
  ["older/second", "Dialogs and Pop-ups"],
  ["data", "Charts and Maps"],
  ["frames", "Routed Tabs"],
  ["icons", "FontIcon"],
])("draws /style-guide/%s in both themes, and neither asks nor stores anything", async (tab, lastHeading) => {
  const routes = (
    <Routes>
      <Route path="/style-guide/*" element={<UIStyleGuidePage />} />
    </Routes>
  );
  const { user } = renderInApp(routes, { path: `/style-guide/${tab}` });
  await screen.findByText(lastHeading);
  await user.click(screen.getByLabelText("Dark theme"));
  expect(document.body).toHaveClass("darkMode");
  expect(screen.getByText(lastHeading)).toBeVisible();
  expect(service.requests()).toEqual([]);
  expect(Object.keys(localStorage)).toEqual(["accessToken"]);
});
