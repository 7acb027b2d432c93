import { use } from "react";
import { LocationContext } from "~/locations/LocationContext";
import { useGetAutomationControllersV1Query } from "~/services/slices/automationControllers.slice";
import { useGetKeysteadRoutinesDeviceIdV1Query } from "./routines.slice";

const query = {
  useGetCurrentLocation: () => ({ locationData: use(LocationContext).locationData }),
  useGetLocationAutomationDevices: useGetAutomationControllersV1Query,
  useGetInstalledRoutines: useGetKeysteadRoutinesDeviceIdV1Query,
};

/** The reads that lead from the open location, by way of its controller, to the routines. */
export const routinesQueryHooks = () => ({ query });
