/*
 * Draws the add-device flow without the rest of the app and waits until its MAC address field can
 * be used.
 */
import { screen } from "@testing-library/react";
import { ClaimDeviceFlow } from "~/devices/claim/ClaimDeviceFlow";
import { LocationProvider } from "~/locations/LocationProvider";
import { openScreens } from "./screens";

export const HOME = "/customers/solo/solo-home";

/** Opens the add-device page alone, at the sample location or in the inventory. */
export async function openAddDevice(place: typeof HOME | "/inventory" = HOME, { phone = false } = {}) {
  // Only the location's page gets a `LocationProvider`; in the inventory the flow runs without a
  // location.
  const atHome = (
    <LocationProvider customerId="solo" locationId="solo-home">
      <ClaimDeviceFlow />
    </LocationProvider>
  );
  const routes = [
    { path: "/customers/:customerId/:locationId/add-device", element: atHome },
    { path: "/inventory/add-device", element: <ClaimDeviceFlow /> },
  ];
  const view = openScreens(routes, { path: `${place}/add-device`, phone });
  // Waiting here spares each test its own wait before typing.
  return { ...view, macField: await screen.findByLabelText(/Enter MAC Address/) };
}
