import { screen } from "@testing-library/react";
import { Route, Routes } from "react-router";
import { ClaimDeviceFlow } from "~/devices/claim/ClaimDeviceFlow";
import { LocationProvider } from "~/locations/LocationProvider";
import { withFlags } from "./flags";
import { renderInApp } from "./render";

export const HOME = "/customers/solo/solo-home";

/** Opens the add-device page alone, at the sample location or in the inventory. */
export async function openAddDevice(place: typeof HOME | "/inventory" = HOME, { phone = false } = {}) {
  const atHome = (
    <LocationProvider customerId="solo" locationId="solo-home">
      <ClaimDeviceFlow />
    </LocationProvider>
  );
  const routes = (
    <Routes>
      <Route path="/customers/:customerId/:locationId/add-device" element={atHome} />
      <Route path="/inventory/add-device" element={<ClaimDeviceFlow />} />
      <Route path="*" element={null} />
    </Routes>
  );
  const view = renderInApp(withFlags(routes), { path: `${place}/add-device`, phone });
  return { ...view, macField: await screen.findByLabelText(/Enter MAC Address/) };
}
