import { api } from "~/services/api";
import { get } from "~/services/requests";

type ManagedAccessPoint = { deviceId?: string; id?: string; mac?: string; macAddress?: string; role?: string };

/** The same access points twice: as their controller reports them, and as the service does. */
export type ManagedControllerList = {
  orbWapList?: ManagedAccessPoint[];
  velmoraWapList?: ManagedAccessPoint[];
  hasDedicatedMaster?: boolean;
};

type ControllerInterface = { macAddress?: string; state?: string };

const managedControllerApi = api.enhanceEndpoints({ addTagTypes: ["orbWapsV1", "orbNetworksettingsV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getManagedControllerList: build.query<ManagedControllerList, { locationId: string }>({
      query: get("v1/orb/waps"),
      providesTags: ["orbWapsV1"],
    }),
    /** `deviceId` is the controller's, `macAddress` the access point's. */
    getControllerInterfaces: build.query<{ interfaces?: ControllerInterface[] }, { deviceId: string; macAddress: string }>({
      query: get("v1/orb/networksettings"),
      providesTags: ["orbNetworksettingsV1"],
    }),
  }),
});

export const { useGetManagedControllerListQuery, useGetControllerInterfacesQuery } = managedControllerApi;
