import { act, screen } from "@testing-library/react";
import { expect, it } from "vitest";
import { LocationContext } from "~/locations/LocationContext";
import { useGetKeysteadDeviceIdHistoryV1Query } from "~/services/slices/keysteadDeviceIdHistoryV1.slice";
import type { Location } from "~/services/slices/Location";
import { store } from "~/services/store";
import { renderInApp } from "~test/render";
import { keysteadRoutinesDeviceIdV1Api } from "./keysteadRoutinesDeviceIdV1.slice";
import { routinesQueryHooks } from "./routinesQueryHooks";

const { useGetCurrentLocation, useGetLocationAutomationDevices, useGetInstalledRoutines } = routinesQueryHooks().query;

function RoutinesAndHistory() {
  const locationId = useGetCurrentLocation().locationData?.locationId ?? "";
  const deviceId =
    useGetLocationAutomationDevices({ locationId }).data?.items.find(({ projectType }) => projectType === "KT")?.deviceId ?? "";
  const routines = useGetInstalledRoutines({ deviceId }, { skip: !deviceId }).data?.data;
  const history = useGetKeysteadDeviceIdHistoryV1Query({ deviceId }, { skip: !deviceId }).data?.items;
  return routines && history && `[${routines.map(({ name }) => name)}] ${history[0]?.description ?? "No history"}`;
}

it("reads the routines and the controller's history again after each change", async () => {
  const { postKeysteadRoutinesDeviceIdV1, patchKeysteadRoutinesDeviceIdV1, deleteKeysteadRoutinesDeviceIdV1 } =
    keysteadRoutinesDeviceIdV1Api.endpoints;
  const deviceId = "controller-1";
  renderInApp(
    <LocationContext value={{ locationData: { locationId: "pier-7" } as Location }}>
      <RoutinesAndHistory />
    </LocationContext>,
  );
  await screen.findByText("[] No history");

  await act(() => store.dispatch(postKeysteadRoutinesDeviceIdV1.initiate({ deviceId, routineName: "Good Night" })));
  await screen.findByText("[Good Night] Good Night was installed");

  await act(() => store.dispatch(patchKeysteadRoutinesDeviceIdV1.initiate({ deviceId, routineId: 1, name: "Closing" })));
  await screen.findByText("[Closing] Closing was changed");

  await act(() => store.dispatch(deleteKeysteadRoutinesDeviceIdV1.initiate({ deviceId, routineId: 1 })));
  expect(await screen.findByText("[] Closing was deleted")).toBeVisible();
});
